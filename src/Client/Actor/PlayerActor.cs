namespace Client;

/// <summary>A player's character: the hero and everyone else's.</summary>
[ScriptVisible]
public sealed class PlayerActor : SceneActor
{
    /// <summary>The model that shows only a name.</summary>
    public const uint NameObjectModel = 2;

    private static readonly Dictionary<uint, SceneActorPrefabInfo> m_PlayerPrefabs = [];

    /// <summary>At rest, running with each series of weapons, and with any other.</summary>
    private static readonly (string Male, string Female)[] s_wingBeats = Array.ConvertAll(
        ["_idle", "_knife_run", "_fazhang_run", "_doubleknife_run", "_bow_run", "_qiangdun_run", ""], (string beat) => ("male" + beat, "female" + beat));

    /// <summary>False while the actor is described: buffs that come with a description are not new.</summary>
    public bool m_needNewBuff = true;

    public override Type ControllerType => typeof(PlayerActorController);

    public override Type StateMachineType => typeof(FightStateMachine);

    public override bool IsAuthorizedActor => base.IsAuthorizedActor || pointType == PointType.PT_PlayerMonster;

    public ActorMountComponent mountComponent => field ??= GetActorComponent<ActorMountComponent>()!;

    public ActorAIComponent actorAIComponent => field ??= GetActorComponent<ActorAIComponent>()!;

    public static void RegisterPlayerPrefab(uint id, string filePath) => m_PlayerPrefabs[id] = new() { m_ResourcePath = filePath };

    /// <summary>Looks that no row tells of would leave a player without a figure: he gets his first clothes, or a beginner's.</summary>
    public static uint KnownLooks(uint looks)
    {
        const uint Beginner = 1;
        if (m_PlayerPrefabs.ContainsKey(looks))
        {
            return looks;
        }
        Log.WarnOnce($"No row of {nameof(ResAvatar)} has the looks {looks}.");
        var hero = (uint)HeroLooks.HeroOf((int)looks);
        return m_PlayerPrefabs.ContainsKey(hero) ? hero : Beginner;
    }

    public override int GetSceneActorType() => ActorManager.PlayerType;

    public override bool Equals(object? obj) => obj is PlayerActor other && other.m_SerialID == m_SerialID;

    public override int GetHashCode() => m_SerialID.GetHashCode();

    public override void Init()
    {
        AddActorComponent(new ActorViewComponent());
        var machines = new ActorStateMachineComponent();
        AddActorComponent(machines);
        machines.AddStateMachine(new FightStateMachine());
        AddActorComponent(new ActorFightLogicComponent());
        AddActorComponent(new ActorAIComponent());
        AddActorComponent(new ActorWeaponControllerComponent());
        AddActorComponent(new ActorWingComponent());
        AddActorComponent(new ActorShenqiControllerComponent());
        AddActorComponent(new ActorAttackedComponent());
        AddActorComponent(new ActorAttributeComponent());
        AddActorComponent(new ActorCommandComponent());
        AddActorComponent(new ActorFollowerComponent());
        AddActorComponent(new ActorClickComponent());
        AddActorComponent(new ActorBubbleComponent());
        AddActorComponent(new ActorMountComponent());
        AddActorComponent(new ActorBuffComponent());
        base.Init();
    }

    public override void InitData(object param)
    {
        if (param is not CreatePlayerParam player)
        {
            base.InitData(param);
            return;
        }
        m_SerialID = player.m_SerialID;
        m_IsHero = player.m_IsHero;
        m_CurrentPrefabID = player.m_PrefabID;
        name = player.m_name;
        m_needNewBuff = false;
        base.InitData(param);
        m_needNewBuff = true;
        // The gates of a race are shut for the hero alone.
        viewComponent.layer = !m_IsHero && RideMatchSys.IsOnCourse ? LayerConstants.Enemy : LayerConstants.Player;
        if (m_IsHero)
        {
            EventSys.Instance.AddHandler(Event.EndCreateScene, ChangeScene);
        }
    }

    /// <summary>Players whose full model may not be shown have a name only; the hero always has his own.</summary>
    public override SceneActorPrefabInfo? GetSceneActorPrefabInfo(uint id, object? param, bool needCheckQualtiySet)
    {
        var isNameOnly = NameObjectStatus && !m_IsHero;
        if (!m_PlayerPrefabs.TryGetValue(isNameOnly ? NameObjectModel : id, out var known))
        {
            return null;
        }
        // Whoever asks may rewrite the path.
        return new()
        {
            m_ResourcePath = needCheckQualtiySet && !isNameOnly
                ? QualitySys.Instance.ModifyResourcePathByQualitySet(QualityType.PlayerQuality, known.m_ResourcePath, true, true)
                : known.m_ResourcePath,
        };
    }

    public override bool CanShowHpbar() =>
        MapMgr.Instance.CurrentMapType is not (enPworldMapType.enPworldMapType_HorseRace or enPworldMapType.enPworldMapType_SingleHorseRace)
        && base.CanShowHpbar();

    public override string GetWingAniName()
    {
        var beat = mountComponent.IsRide || StateType != ActorStateType.Move ? 0
            : attributeComponent.scenePlayerData?.m_weaponSet is >= 1 and <= 5 and int series ? series : s_wingBeats.Length - 1;
        return attributeComponent.sex == Sex.Male ? s_wingBeats[beat].Male : s_wingBeats[beat].Female;
    }

    public override void NotifyCreate()
    {
        base.NotifyCreate();
        m_ActorCommandComponent.AddActorCommand(new SyncMove());
        m_ActorCommandComponent.AddActorCommand(new SyncAtorState());
        m_ActorCommandComponent.AddActorCommand(new SyncAttribute());
    }

    public override void NotifyInst()
    {
        base.NotifyInst();
        if (m_IsHero)
        {
            FightInput.Instance.AttachController(m_ActorController!);
            EventSys.Instance.RemoveHandleByEventType(Event.EndCreateScene, ChangeScene);
            EventSys.Instance.AddEventNow(Event.MyPlayer_OnInstall, this);
        }
        StateMachineComponent.SetActiveStateMachine(StateMachineType);
        if (attributeComponent.creatureData.m_currentHP < 1)
        {
            var dead = DeadEvent.Default;
            dead.killer = null;
            SendStateEvent(dead);
        }
        if (!m_IsHero && mIsInSight && attributeComponent.m_CurrentStatePkg is { } state)
        {
            SyncSys.Instance.OnPlayerState(state);
        }
        EventSys.Instance.AddEventNow(Event.SceneTrigger_ActorInitDone, this);
        if (CheckNeedShield())
        {
            IsShield = GameActorManager.ThisInstance.CheckPlayerNeedSheild(this);
        }
    }

    public override void NotifyInSight()
    {
        base.NotifyInSight();
        // Who is met on a ride rides.
        if (!m_IsHero && attributeComponent.m_CurrentStatePkg is { zipline: not null } ride && ride.stateId != StateType)
        {
            SyncSys.Instance.OnPlayerState(ride);
        }
    }

    public override void NotifyUnInst()
    {
        base.NotifyUnInst();
        if (m_IsHero)
        {
            FightInput.Instance.DetachController();
            EventSys.Instance.AddEventNow(Event.MyPlayer_OnUninstall, this);
        }
        StateMachineComponent.SetActiveStateMachine(null);
    }

    private bool CheckNeedShield() =>
        !m_IsHero && !NameObjectStatus
        && (Version.Instance.CheckIsVietnam() || MapMgr.Instance.CurrentMapType != enPworldMapType.enPworldMapType_PVP);

    private void ChangeScene() =>
        TimeProfiler.Time("-----------------EndCreateScene C-------------------", () =>
        {
            GoIdle();
            SendActorComponentEvent(ClearAttackEvent.Default);
        });
}
