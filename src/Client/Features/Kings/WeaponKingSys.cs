namespace Client;

/// <summary>
/// The tournament: the kings of weapons, and its twin, the contest for a general's hand. From the sign-up through the melee and the duels to
/// the results the servers lead, and this follows. It moves the hero between the three maps and brings him back when a connection was lost.
/// </summary>
[RegisterSystem(typeof(WeaponKingSys), isInitNeed: false)]
public sealed partial class WeaponKingSys : TCoreSystem<WeaponKingSys>, IInitializeable, IUpdateable, IResetable
{
    private readonly WeaponKingMeleeMgrModule m_meleeMgrModule = new();
    private readonly WeaponKingDuelMgrModule m_duelMgrModule = new();
    private readonly WeaponKingSyncStateModule m_syncStateModule = new();

    public WeaponKingMeleeMgrModule MeleeMgrModule => m_meleeMgrModule;

    public WeaponKingDuelMgrModule DuelMgrModule => m_duelMgrModule;

    public WeaponKingSyncStateModule SyncStateModule => m_syncStateModule;

    public WeaponKingSyncStateModule.WeaponKingActivityState CurWeaponKingState
    {
        get => m_syncStateModule.m_curActState;
        set => m_syncStateModule.m_curActState = value;
    }

    public bool IsInWeaponKingCampaign => MapMgr.Instance?.IsWeaponKing() == true;

    public bool IsInWeaponKingMelee => MapMgr.Instance?.CurrentMapType == enPworldMapType.enPworldMapType_WeaponKingTangle;

    public bool IsInWeaponKingDuel => MapMgr.Instance?.CurrentMapType == enPworldMapType.enPworldMapType_WeaponKingArena;

    /// <summary>One may leave while the others still gather.</summary>
    public bool CanExitScene => !IsInWeaponKingMelee && !IsInWeaponKingDuel;

    /// <summary>The chest of the tournament can be reached from where the hero is.</summary>
    public bool CanNavToBoxPos => m_fsm?.CurrentStateId is WeaponKingState.DuelStart or WeaponKingState.Finished;

    public static bool CheckIsInCampain(int mapType) =>
        mapType is >= (int)enPworldMapType.enPworldMapType_WeaponKingWaiting and <= (int)enPworldMapType.enPworldMapType_WeaponKingArena;

    public void Init()
    {
        m_meleeMgrModule.Init();
        m_duelMgrModule.Init();
        m_syncStateModule.Init();
        m_meleeMgrModule.SetParent(this);
        m_duelMgrModule.SetParent(this);
        m_syncStateModule.SetParent(this);
        var events = EventSys.Instance;
        events.AddHandler(Event.EnterMainCityAfterLogin, _OnEnterMainCityAfterLogin);
        events.AddHandler(Event.WeaponKing_SwitchState, HandleSwitchState);
        events.AddHandler(Event.WeaponKing_SendMsgToState, HandleSendMsg);
        events.AddHandler(Event.MapNetReconnectSuccess, SyncActivityState);
        InitConfig();
    }

    public void Release()
    {
        m_meleeMgrModule.Release();
        m_duelMgrModule.Release();
        m_syncStateModule.Release();
        CNetSys.Instance?.RemoveHander(this);
    }

    /// <summary>The player signs out, also in the middle of a tournament.</summary>
    public void Reset()
    {
        m_meleeMgrModule.Reset();
        m_duelMgrModule.Reset();
        m_syncStateModule.Reset();
        (m_configType, m_fsm, _staysAway, _wayBack) = (WeaponKingActivity.ConfigType.None, null, false, null);
        DisableSubModule();
        GiveQualityBack();
    }

    public void Update()
    {
        m_meleeMgrModule.Update();
        m_duelMgrModule.Update();
        m_syncStateModule.Update();
    }

    public bool CheckIsEnemy(long rid) => m_fsm?.CurrentStateId switch
    {
        WeaponKingState.DuelStart => m_duelMgrModule.CheckIsEnemy(rid),
        WeaponKingState.MeleeStart => m_meleeMgrModule.CheckIsEnemy(rid),
        _ => false,
    };

    /// <summary>The hero has entered a map of the tournament; its answer says who is there.</summary>
    public void InitGroupInfoByState(SCPackageBody? body, WeaponKingState state)
    {
        if (body?.weaponOfKingEnter is not { } enter)
        {
            return;
        }
        if (state == WeaponKingState.DuelStart)
        {
            m_duelMgrModule.InitDuelPlayers(enter);
        }
        else if (state is WeaponKingState.MeleeWaiting or WeaponKingState.MeleeStart && enter.list is [var room, ..])
        {
            m_meleeMgrModule.InitPlayersCampInfo(room.members, enter.in_wait);
            m_meleeMgrModule.UpdatePlayerRankInfo(enter.my_rank_info);
        }
    }

    /// <summary>All later times follow from this one.</summary>
    public void InitWeaponKingEnterTime(int startTime)
    {
        WeaponKingEnterTime = startTime;
        m_meleeMgrModule.InitMeleeWaitingEndTime();
        m_meleeMgrModule.InitMeleeCurTurnEndTime();
        m_duelMgrModule.InitDuelBeginTime();
        m_duelMgrModule.InitDuelFinishTime();
    }

    /// <summary>Announces a stage on a node of a script's window.</summary>
    public void ShowStateTip(Node? tip, string strMapName)
    {
        if (tip is { IsDestroyed: false })
        {
            tip.SetActive(true);
            TarvoUITools.SetLabel(TarvoUITools.GetTrans(tip, "blackText"), strMapName);
            TarvoUITools.PlayForceAnimation(tip, () => tip.SetActive(false));
        }
    }

    private void EnableSubModule()
    {
        m_meleeMgrModule.EnableModule();
        m_duelMgrModule.EnableModule();
        m_syncStateModule.EnableModule();
    }

    private void DisableSubModule()
    {
        m_meleeMgrModule.DisableModule();
        m_duelMgrModule.DisableModule();
        m_syncStateModule.DisableModule();
    }
}
