namespace Client;

/// <summary>Bosses have a body value: hits use it up, and then they stagger for a while, open to everything.</summary>
public partial class ActorAttributeComponent
{
    private const float CollapseSeconds = 10;

    /// <summary>A collapse this soon after another lasts no longer than that one.</summary>
    private const float CollapseAgainSeconds = 30;

    private const int TimeScaleConstant = 909501;
    private const int CollapseEffectText = 5000002;

    /// <summary>What strengthens the hero meanwhile, where no server decides it.</summary>
    private static readonly int[] s_heroBuffConstants = [909503, 909504, 909505];

    private float m_lastPABodyValueHurtTime;
    private float m_leftCollapseTime;
    private float m_lastCollapseTime = float.MinValue;
    private float m_lastCollapseDuration;
    private float m_requestInterval;

    public bool isInCollapse { get; private set; }

    /// <summary>A hit takes <paramref name="changedPaVal"/>, or the server says what is left.</summary>
    public void UpdateHurtPABodyValue(float changedPaVal, int currentPaVal)
    {
        if (creatureData is not MonsterData { m_maxPABodyValue: > 0 } monster || m_isViolent || isInCollapse || monster.m_currentHP < 1
            || GetOwner().StateType == ActorStateType.Dead)
        {
            return;
        }
        monster.m_currentPABodyValue = currentPaVal == -1 ? monster.m_currentPABodyValue - changedPaVal : currentPaVal;
        ShowBodyValue(monster);
        m_lastPABodyValueHurtTime = GameRoot.m_gameTime;
        if (monster.m_currentPABodyValue <= 0)
        {
            StartCollapse(default);
        }
    }

    private static void ShowBodyValue(MonsterData monster) =>
        EventSys.Instance.AddEvent(Event.UI_Msg_UpdateBossPAValue, monster.m_currentPABodyValue / monster.m_maxPABodyValue);

    private void StartCollapse(StartCollapseEvent evt)
    {
        if (LargeSuperArmor || GameActorManager.ThisInstance.GetHero() is not { } hero)
        {
            return;
        }
        var isAgain = GameRoot.m_gameTime - m_lastCollapseTime < CollapseAgainSeconds;
        m_lastCollapseDuration = m_leftCollapseTime = isAgain ? m_lastCollapseDuration : CollapseSeconds;
        m_lastCollapseTime = GameRoot.m_gameTime;
        isInCollapse = true;
        SendActorComponentEvent(ClearAttackEvent.Default);
        EventSys.Instance.AddEventNow(Event.BossCollapseStart);
        SendActorComponentEvent(new AddFxEvent
        {
            fxName = TextData.GetText(CollapseEffectText),
            parentName = GetOwner() is NPCActor ? "MeshRenderer" : "Bip001 Spine1",
            lifeTime = 1,
            isControl = true,
        });
        if (!MapMgr.Instance.CurrentMapIsOnlion)
        {
            Clock.TimeScale = ConstantsData.GetValue(TimeScaleConstant);
            TimerSys.Instance.AddTimerEventByLeftTime(static () => Clock.TimeScale = 1, ConstantsData.GetValue(EnumConstants.EC_SlowSeconds));
            foreach (var buff in s_heroBuffConstants)
            {
                hero.SendActorComponentEvent(new ActorAddBuffEvent
                {
                    m_fromActor = hero,
                    m_targetActor = hero,
                    m_buffId = ConstantsData.GetIntValue(buff),
                    m_causeType = BuffCauseType.Other,
                });
            }
        }
        CameraRadialBlur blur = new(
            0, 800, ConstantsData.GetIntValue(EnumConstants.CollapseRadialBlurStrength), ConstantsData.GetIntValue(EnumConstants.CollapseRadialBlurSize), 0);
        EventSys.Instance.AddEventNow(Event.RadialBlur, RadialBlurType.enhance, blur);
        hero.SendActorComponentEvent(default(ActorRefreshSkillEvent));
    }

    private void EndCollapse(EndCollapseEvent evt)
    {
        if (!isInCollapse || GameActorManager.ThisInstance.GetHero() is not { } hero)
        {
            return;
        }
        isInCollapse = false;
        EventSys.Instance.AddEventNow(Event.BossCollapseEnd);
        if (!MapMgr.Instance.CurrentMapIsOnlion)
        {
            foreach (var buff in s_heroBuffConstants)
            {
                hero.SendActorComponentEvent(new ActorRemoveBuffEvent(ConstantsData.GetIntValue(buff)));
            }
        }
        EventSys.Instance.AddEventNow(Event.RadialBlur, RadialBlurType.reduce, new CameraRadialBlur());
    }

    private void UpdateCollapse(float deltaTime)
    {
        if (creatureData is not MonsterData monster || (monster.m_maxPABodyValue <= 0 && !isInCollapse))
        {
            return;
        }
        if (!isInCollapse)
        {
            if (monster.m_currentPABodyValue > monster.m_maxPABodyValue && !IsInPeerless
                && GameRoot.m_gameTime - m_lastPABodyValueHurtTime >= ConstantsData.GetIntValue(EnumConstants.EC_PABodyValueRecoveryTime))
            {
                monster.m_currentPABodyValue = monster.m_maxPABodyValue;
            }
            return;
        }
        m_leftCollapseTime -= deltaTime;
        monster.m_currentPABodyValue = monster.m_maxPABodyValue * Math.Min(1, (m_lastCollapseDuration - m_leftCollapseTime) / m_lastCollapseDuration);
        ShowBodyValue(monster);
        if (monster.m_currentHP < 1)
        {
            EndCollapse(default);
        }
        else if (m_leftCollapseTime <= 0)
        {
            // Of a monster that this client runs, the server knows less than it.
            if (MapMgr.Instance.CurrentMapIsOnlion && !GetOwner().IsAuthorizedActor)
            {
                RequestCollapseStatus(monster);
            }
            else
            {
                EndCollapse(default);
            }
        }
    }

    /// <summary>The server knows when it is over; it is asked once a second.</summary>
    private void RequestCollapseStatus(MonsterData monster)
    {
        m_requestInterval += Clock.Delta;
        if (m_requestInterval <= 1)
        {
            return;
        }
        m_requestInterval = 0;
        MapNetSys.Instance.SendMsgToPVPSrv(
            CS_CMD.CS_AREA_CMD_COLLAPSE_STATUS, new() { collapseStatusInfo = new() { seq = GetOwner().m_SerialID } },
            reply =>
            {
                if (reply.body?.collapseStatusInfo is not { } status)
                {
                    Log.Error("CollapseStatus Req invalid info reponse!!");
                }
                else if (!status.is_collapse && creatureData == monster)
                {
                    EndCollapse(default);
                    monster.m_currentPABodyValue = status.pabodyvalue;
                }
            },
            CNetSys.LogRefusal("CollapseStatus Req get info Error!!"));
    }
}
