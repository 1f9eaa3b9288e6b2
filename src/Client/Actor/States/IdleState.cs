/*
 * Chooses the standing pose of an actor and changes it after a time. EnterState and ReplicateState
 * both look at the state before this one and leave the choice to PlayIdleAnim, which plays a
 * mounted, guarding or plain pose and sets m_timeCount to match. Update counts that down to the
 * next change of pose, and runs a separate timer for the stretches of pets.
 */
namespace Client;

/// <summary>The actor stands: at ease, on guard after a fight, or on its mount.</summary>
public sealed class IdleState : ActorState
{
    /// <summary>Seconds on guard, in places where nobody fights.</summary>
    private const float PlayerFightIdleInterval = 4;
    private const float FirstMountRiseInterval = 3;
    private const float NextMountRiseInterval = 20;
    private const int LongestRemoteWait = 20;

    /// <summary>Seconds until the pose changes; 0 or less for never.</summary>
    private float m_timeCount = -1;

    /// <summary>Since a pet's last stretch; below 0 before the first.</summary>
    private float playTime = -1;
    /// <summary>
    /// Seconds from one stretch to the next. The first stretch comes without a wait and draws a new
    /// value, so the 10 is replaced before it is compared.
    /// </summary>
    private float PlayDiffTime = 10;
    private float PetStandByIntervalMin;
    private float PetStandByIntervalMax;

    private ActorViewComponent View => m_Owner.viewComponent;

    public override void Create()
    {
        // These are keys into ConstantsData, not seconds; the values found there bound the random
        // pause between stretches.
        const int ShortestStretch = 911715, LongestStretch = 911739;
        StateLeaveTransit(ActorStateType.Skill, (_, _) => !IsSilenced);
        (PetStandByIntervalMin, PetStandByIntervalMax) = (ConstantsData.GetValue(ShortestStretch), ConstantsData.GetValue(LongestStretch));
    }

    public override int GetStateType() => ActorStateType.Idle;

    public override bool IsStateEnded() => false;

    public override void EnterState(ActorState? preState, IStateEvent? evt)
    {
        if (m_Owner.attributeComponent.creatureData is MonsterData { m_type: MonsterSkillState.Gate })
        {
            Log.Info("Gate enter idle state!");
        }
        // Going from idle to idle keeps the running animation and timer, but the position below is
        // still sent.
        if (preState != this)
        {
            SendState();
            PlayIdleAnim(IsAfterAction(preState), false);
        }
        SendPosPkg();
    }

    public override void Update(float deltaTime)
    {
        // The second test counts down and fires only on the frame that crosses zero: 0.01 less
        // 0.02 gives -0.01 and fires, and on the next frame the first test fails. A timer at -1 is
        // thus never touched.
        if (m_timeCount > 0 && (m_timeCount -= deltaTime) <= 0 && m_Owner is PlayerActor player)
        {
            if (player.mountComponent.IsRide)
            {
                player.mountComponent.PlayMountStandby();
                // While the rider stands on, the mount's first rise is followed by another every
                // 20 seconds.
                m_timeCount = NextMountRiseInterval;
            }
            else
            {
                View.m_AnimationContext.PlayFight2Idle(1);
                m_timeCount = -1;
            }
        }
        if (m_Owner is NPCActor { attributeComponent.m_PetData: not null })
        {
            PlayPetStandBy(deltaTime);
        }
    }

    public override void ReplicateState(object? param)
    {
        // No previous state is handed in, so the machine is asked for its active one. That works
        // only as long as this state has not yet been made the active one.
        if (m_StateMachine.GetActiveState() is var before && before != this)
        {
            PlayIdleAnim(IsAfterAction(before), true);
        }
    }

    public override void HandleEvent(IStateEvent evt)
    {
        // Getting on or off a mount does not change the state, so the pose has to be chosen again
        // here. Passing false lets a rider who gets off stand at ease, not on guard.
        if (evt is RideMountStateEvent)
        {
            PlayIdleAnim(false, false);
        }
        else
        {
            base.HandleEvent(evt);
        }
    }

    private static bool IsAfterAction(ActorState? before) =>
        before?.GetStateType() is ActorStateType.Skill or ActorStateType.Move or ActorStateType.Damage;

    private static bool IsPeaceful(enPworldMapType map) => map is enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_GuildLord
        or enPworldMapType.enPworldMapType_HorseRace or enPworldMapType.enPworldMapType_WeaponKingWaiting
        or enPworldMapType.enPworldMapType_JingzhouWaiting or enPworldMapType.enPworldMapType_DongkuWaiting or enPworldMapType.enPworldMapType_Mine;

    private void PlayIdleAnim(bool playFightIdle, bool isReplicate)
    {
        if (m_Owner is PlayerActor { mountComponent: { IsRide: true } mount })
        {
            mount.PlayMountIdle();
            // Players who are neither controlled here nor replicated draw their wait at random,
            // which keeps a group of riders from rising all at once.
            m_timeCount = m_Owner.IsAuthorizedActor || isReplicate ? FirstMountRiseInterval : Dice.Shared.Range(0, LongestRemoteWait);
        }
        else if (m_Owner is PlayerActor && playFightIdle)
        {
            View.m_AnimationContext.PlayPlayerIdle(1);
            // On other maps the timer is left alone, so at -1 the guard pose has no end.
            m_timeCount = IsPeaceful(MapMgr.Instance.CurrentMapType) ? PlayerFightIdleInterval : m_timeCount;
        }
        else
        {
            View.m_AnimationContext.PlayIdle(1);
            m_timeCount = -1;
        }
    }

    private void PlayPetStandBy(float deltaTime)
    {
        // A negative playTime falls through and stretches at once. After that, with 12 drawn,
        // playTime runs from 0 up to 12 and the next Update plays the stretch.
        if (playTime >= 0 && playTime < PlayDiffTime)
        {
            playTime += deltaTime;
            return;
        }
        View.m_AnimationContext.playStandby(1, "standby");
        (playTime, PlayDiffTime) = (0, Dice.Shared.Range(PetStandByIntervalMin, PetStandByIntervalMax));
    }

    /// <summary>Tells the server where the actor came to a stand.</summary>
    private void SendPosPkg()
    {
        // A speed of 0 stands for a stop, just as in the command MoveState sends when it is left.
        if (m_Owner.IsAuthorizedActor && m_Owner.attributeComponent.isSupportNetWork && m_Owner.m_ActorController != null)
        {
            m_Owner.m_ActorCommandComponent.SendCommand(new SendMoveEvent(View.forward, 0));
        }
    }
}
