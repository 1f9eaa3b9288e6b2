using static tarvo.enPworldMapType;

namespace Client;

/// <summary>Peace and war between players: who is the hero's enemy, his mode, his bad name, and whether he is in a fight.</summary>
[RegisterSystem(typeof(PVPSys), isInitNeed: false)]
public sealed partial class PVPSys : TCoreSystem<PVPSys>, IInitializeable, IResetable, IUpdateable
{
    private const int NoTimer = -1;

    /// <summary>The game's time of the hero's last hit.</summary>
    public float m_last_attack_time = float.MinValue;

    private readonly TimeCount m_PVPStateLeftTime = new(false);
    private PvpModel m_HeroPVPState = PvpModel.Free;
    private readonly ServerNews _news = new();
    private int m_TimerEventID = NoTimer;
    private bool _IsInFight, hasSend;

    /// <summary>A map has forced the hero out of peace, and the next free one gives it back.</summary>
    private bool m_changePvpModel;

    private SceneActor? pvpKiller;

    /// <summary>The time until the hero may go back to peace.</summary>
    public TimeCount m_PVPChangeCoolDown { get; } = new(isRealTime: false);

    /// <summary>Players below this level are nobody's enemies.</summary>
    public static int PVP_NOVICEPLAYER_PROTECT_LEVEL { get; private set; }

    /// <summary>Seconds for which the hero is at war after the last blow.</summary>
    public static float PVP_STATE_DURATION { get; private set; }

    /// <summary>Seconds for which an attacker stays an enemy.</summary>
    public static float PVP_TEMP_ENEMY_TIME { get; private set; }

    public PvpModel HeroPVPState
    {
        get => m_HeroPVPState;
        set
        {
            m_HeroPVPState = value;
            EventSys.Instance.AddEvent(Event.RefreshActorName, Hero, null);
        }
    }

    /// <summary>The hero has lately exchanged blows with another player.</summary>
    public bool m_IsPVPState => m_PVPStateLeftTime.Value > 0;

    public double m_PVPStateLeftTime_Value
    {
        get => m_PVPStateLeftTime.Value;
        set => m_PVPStateLeftTime.Value = value;
    }

    /// <summary>The hero is in a fight, as the area server has last confirmed it.</summary>
    public bool m_IsInFight
    {
        get => _IsInFight;
        set => (_IsInFight, m_last_attack_time) = (value, value ? m_last_attack_time : float.MinValue);
    }

    private static SceneActor? Hero => ActorManager.Instance?.GetHeroActor();

    private static PlayerData? HeroData => Hero?.attributeComponent?.creatureData as PlayerData;

    private static enPworldMapType MapType => MapMgr.Instance.CurrentMapType;

    private static bool IsOpenLand => MapType is enPworldMapType_MainCity or enPworldMapType_Mine or enPworldMapType_GuildLord;

    public void Init()
    {
        PVP_NOVICEPLAYER_PROTECT_LEVEL = (int)ConstantsData.GetValue(EnumConstants.PVP_NovicePlayerProtectLV);
        PVP_STATE_DURATION = ConstantsData.GetValue(EnumConstants.PVP_State_Duration);
        PVP_TEMP_ENEMY_TIME = ConstantsData.GetValue(EnumConstants.PVP_Temp_Enemy_Time);
        var events = EventSys.Instance;
        events.AddHandler(Event.UpdateOtherPlayerInfo, HandleOtherPlayerEvilChange);
        events.AddHandler(Event.PVP_RefreshPVPStateTime, RefreshPVPStateTime);
        events.AddHandler(Event.PVP_EnterSafeArea, OnPlayerEnterSafeArea);
        events.AddHandler(Event.ActorFallDown, HandleActorFall);
        events.AddHandler(Event.PVP_RefreshActorPVPCamp, LocalRefreshActorCampByID);
        events.AddHandler(Event.PVP_RefreshAllActorPVPCamp, RefreshPVPCamp);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_WILD_PVP_CHANGE_EVIL, OnHeroEvilValueChange);
        m_EvilList = [.. TableLoader.Instance.All<tarvo_resource.ResWildPvpEvil>()];
        m_IsInFight = false;
    }

    /// <summary>Mode and evil value come anew with the next sign-in.</summary>
    public void Reset()
    {
        m_IsInFight = hasSend = m_needShowTips_login = m_needShowTips_switchMap = m_changePvpModel = false;
        (pvpKiller, m_PVPChangeCoolDown.Value) = (null, 0);
        StopPVPState();
    }

    public void Release()
    {
        Reset();
        ClearEvtHandler();
    }

    public void ClearEvtHandler()
    {
        CNetSys.Instance?.RemoveHander(this);
        EventSys.Instance?.RemoveHander(this);
        MapNetSys.Instance?.RemoveByTarget(this);
    }

    public void OnHeroLogin(SCWildPvpInfoRsp? msg)
    {
        if (msg != null)
        {
            (m_HeroEvilValue, m_needShowTips_login, HeroPVPState) = (msg.evil, msg.evil > 0, (PvpModel)msg.mode);
        }
    }

    /// <summary>Who has last felled the hero; null when it was no player.</summary>
    public SceneActor? GetPvPKiller() => pvpKiller;

    /// <summary>The hero has fallen again, and his client did not see by whose hand.</summary>
    internal void ForgetPvPKiller() => pvpKiller = null;

    /// <summary>Tells the area server that the hero's fight has begun (1) or ended (0).</summary>
    /// <param name="force">Also away from open land.</param>
    /// <param name="isFromSingleMap">There is no server to tell: it holds at once.</param>
    public void CSStateChange(int state, bool force, NetMsgCallBack? sucCb, bool isFromSingleMap)
    {
        if (!force && !IsOpenLand)
        {
            return;
        }
        if (isFromSingleMap)
        {
            m_IsInFight = state == 1;
            return;
        }
        // No fight goes on because its end could not be told: the hero is on his way to another map then.
        MapNetSys.Instance.SendMsgToPVPSrv(
            CS_CMD.CS_AREA_CMD_COMBAT_FLAG, new() { battleReadStateReq = new() { flag = state } },
            reply =>
            {
                m_IsInFight = state == 1;
                sucCb?.Invoke(reply);
            },
            _ => m_IsInFight &= state == 1, () => m_IsInFight &= state == 1, needErrowWindow: false);
    }

    /// <summary>The hero and another player have exchanged a blow.</summary>
    public void RefreshPVPStateTime()
    {
        if (m_IsPVPState)
        {
            RestartPVPState();
        }
        else
        {
            CSStateChange(1, false, _ => RestartPVPState(), false);
        }
    }

    public void RefreshPVEStateTime()
    {
        if (Hero is not { attributeComponent: var attributes } hero)
        {
            return;
        }
        if (!attributes.m_IsPVEState)
        {
            CSStateChange(1, false, null, false);
        }
        attributes.StartPVEState(ConstantsData.GetValue(EnumConstants.PVE_State_Duration), () => EndFight(hero));
    }

    /// <summary>Changes from peace to war, or back.</summary>
    public void RequestChangePVPModel()
    {
        const int TooYoungText = 2600008;
        if (HeroData is not { } data || hasSend)
        {
            return;
        }
        if (CAccMgr.Instance.Level >= PVP_NOVICEPLAYER_PROTECT_LEVEL)
        {
            RequestChangePVPModel(data.m_PVPState != PvpModel.Free);
        }
        else
        {
            BaseUI.ShowTips(TooYoungText, PVP_NOVICEPLAYER_PROTECT_LEVEL.ToString());
        }
    }

    /// <summary>The new mode itself comes with the hero's model.</summary>
    /// <param name="model">True asks for <see cref="PvpModel.Free"/>.</param>
    public void RequestChangePVPModel(bool model)
    {
        const int ChangedToFree = 3304001;
        var mode = model ? PvpModel.Free : PvpModel.Peace;
        if (HeroData is not { } data || data.m_PVPState == mode)
        {
            return;
        }
        hasSend = true;
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_WILD_PVP_CHANGE_MODE, new() { wildPvpChangeMode = new() { mode = (int)mode } },
            _ =>
            {
                hasSend = false;
                GameAnalyzeSys.Instance.AddDataPacket(data.m_PVPState == PvpModel.Free ? ChangedToFree : ChangedToFree + 1);
            },
            failCallBack: () => hasSend = false, notConnectCB: () => hasSend = false);
    }

    /// <summary>Takes the rule of the map that the hero has entered.</summary>
    public void SetPvPModeFromTable()
    {
        if (TableLoader.Instance.Find<tarvo_resource.ResSceneMap>(MapMgr.Instance.CurrentMapID) is not { } map)
        {
            return;
        }
        MapMgr.Instance.SetCurMapPvpSetting((MapPvPSetting)map.pvpMode);
        if (HeroData is not { } data)
        {
            return;
        }
        switch ((MapPvPSetting)map.pvpMode)
        {
            case MapPvPSetting.Default:
                if (GetHeroEvilColor() >= OutlawColor)
                {
                    RequestChangePVPModel(true);
                }
                if (m_changePvpModel)
                {
                    m_changePvpModel = false;
                    RequestChangePVPModel(false);
                }
                break;
            case MapPvPSetting.LockPeace:
                RequestChangePVPModel(false);
                break;
            case MapPvPSetting.LockFree:
                m_changePvpModel |= data.m_PVPState == PvpModel.Peace;
                RequestChangePVPModel(true);
                break;
        }
    }

    public void OnPlayerEnterSafeArea(SceneActor? actor, bool isEnter)
    {
        const int EnterText = 2600004, LeaveText = 2600005;
        if (actor?.attributeComponent is not { } attributes || attributes.inSafeArea == isEnter)
        {
            return;
        }
        attributes.inSafeArea = isEnter;
        if (!actor.m_IsHero)
        {
            SetActorCamp(actor);
            return;
        }
        if (isEnter)
        {
            CSStateChange(0, false, null, false);
            StopPVPState();
            attributes.StopPVEState();
        }
        if (MapType is not (enPworldMapType_SinglePlot or enPworldMapType_OnlienFuben))
        {
            BaseUI.ShowPlaceTips(isEnter ? EnterText : LeaveText);
            var change = isEnter ? Event.OpenPrimaryBtn : Event.ClosePrimaryBtn;
            TimerSys.Instance.AddTimerEventByLeftTime(() => EventSys.Instance.AddEvent(change), 0.5f);
        }
        RefreshPVPCamp();
    }

    private void RestartPVPState()
    {
        StopPVPState();
        (m_IsInFight, m_PVPStateLeftTime.Value) = (true, PVP_STATE_DURATION);
        m_TimerEventID = TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                if (Hero is { attributeComponent.m_IsPVEState: false } hero)
                {
                    EndFight(hero);
                }
                m_TimerEventID = NoTimer;
            },
            PVP_STATE_DURATION);
    }

    private void StopPVPState()
    {
        TimerSys.Instance?.RemoveTimerEvt(m_TimerEventID);
        (m_TimerEventID, m_PVPStateLeftTime.Value) = (NoTimer, 0);
    }

    private void EndFight(SceneActor hero)
    {
        CSStateChange(0, false, null, false);
        if (hero.StateType != ActorStateType.Dead && IsOpenLand)
        {
            BaseUI.ShowPlaceTips((int)EnumText.ET_FightIsOver);
        }
    }

    private void HandleActorFall(SceneActor? killer, SceneActor fallen)
    {
        if (fallen is { m_IsHero: true })
        {
            pvpKiller = killer is PlayerActor { m_IsHero: false } player ? player : null;
        }
    }

    /// <summary>Another player as the rank window shows him.</summary>
    public sealed class EnemyInfo
    {
        public float start_time;
        public Opponent? base_data;
        public DetailInfo? data;

        public void Reset()
        {
            start_time = 0;
            base_data = null;
            data = null;
            PVPMap.Instance.needShowPVPTips = false;
        }
    }
}
