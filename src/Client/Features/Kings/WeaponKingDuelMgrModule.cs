namespace Client;

/// <summary>
/// The duels of the tournament. In up to four turns those who are left fight in pairs, each pair on a stage of its own, and the others watch.
/// The server sends the pairs; all times follow from when the tournament has begun.
/// </summary>
public sealed partial class WeaponKingDuelMgrModule : ISystemModule
{
    private const int Turns = 4;

    /// <summary>The heights of the stages and of the ground about them.</summary>
    private const float OnStage = 201.22f, OnGround = 200.141f;

    private static readonly string[] s_fightKeys = ["X", "1", "2", "3", "4"];

    private readonly List<PlayerInfo> m_currentPlayers = [];
    private WeaponKingSys? m_parentInstance;
    private Vector3 actorPos, m_placeInYard;
    private bool m_IsEnterArena = true, m_IsDuelBegin = true, m_IsReqDuelOnline = true;
    private PlayerInfo? m_opponent;
    private DuelState m_nextDuelState, m_JumpDuelState;
    private string m_roundOf16Label = "", m_final8Label = "", m_semiFinalLabel = "", m_finalLabel = "", m_duelFinishLabel = "";
    private int m_arenaId;
    private bool m_isOnArena, m_isJumpState, m_enable;
    private int m_earlyEnterArenaTime;

    /// <summary>A turn goes by how many are left after it.</summary>
    public enum DuelState
    {
        Waitting = 0,
        Final = 1,
        SemiFinal = 2,
        Final8 = 3,
        RoundOf16 = 4,
    }

    public enum PlayerState
    {
        OnLook = 0,
        Duel = 1,
    }

    public enum ArenaState
    {
        On = 0,
        Out = 1,
    }

    public enum CampType
    {
        None = 0,
        Red = 1,
        Blue = 2,
    }

    public PlayerState WeaponKingPlayerState { get; private set; }

    public bool IsPlayerOnDuel => WeaponKingPlayerState == PlayerState.Duel;

    /// <summary>The turn that is fought now.</summary>
    public DuelState WeaponKingDuelState { get; private set; }

    public bool IsDuelStart => WeaponKingDuelState != DuelState.Waitting;

    /// <summary>The turn of the latest pairs.</summary>
    public DuelState CurrentDuelState => m_nextDuelState;

    /// <summary>The hero does not fight, or no longer.</summary>
    public bool IsGoOutOfArena { get; private set; }

    public bool IsDuelFinish { get; private set; }

    public int DuelBeginTime { get; private set; }

    public int DuelCurTurnWaittingTime { get; private set; }

    public int DuelCurTurnBattleTime { get; private set; }

    public int DuelFinishTime { get; private set; }

    private static SceneActor? Hero => ActorManager.Instance?.GetHeroActor();

    private static int Now => TimerSys.Instance.GetCurrentDateTime();

    public override void Init() => IsGoOutOfArena = true;

    public override void SetParent(object? instance) => m_parentInstance = instance as WeaponKingSys;

    /// <summary>The hero is about to take part.</summary>
    public void EnableModule()
    {
        const int LastSixteenText = 1600541, FinishedText = 1600582;
        // The two tournaments differ in their texts.
        (m_roundOf16Label, m_final8Label) = (Text(LastSixteenText), Text(LastSixteenText + 1));
        (m_semiFinalLabel, m_finalLabel, m_duelFinishLabel) = (Text(LastSixteenText + 2), Text(LastSixteenText + 3), Text(FinishedText));
        m_earlyEnterArenaTime = Times.StepUp;
        if (m_enable)
        {
            return;
        }
        m_enable = true;
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_WEAPON_OF_KING_GROUP_DUEL_PUSH, OnServerPushGroupDuelBattle);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_WEAPON_OF_KING_DUEL_END_PUSH, OnServerPushDuelEnd);
        MapNetSys.Instance.RegPvpPush(CS_CMD.SC_AREA_CMD_WEAPON_OF_KING_TEAM_CHANGE, HandleChangeDuelState);
        MapNetSys.Instance.RegPvpPush(CS_CMD.SC_AREA_CMD_WEAPON_OF_KING_DOWN_ARENA_PUSH, OnServerPushPeopleOutOfArena);
    }

    public void DisableModule() { }

    /// <summary>Each frame, on the map of the duels.</summary>
    public override void Update()
    {
        if (m_parentInstance?.IsInWeaponKingDuel != true || !m_enable)
        {
            return;
        }
        if (Hero is { viewComponent: { } view })
        {
            actorPos = view.position with { Y = m_isOnArena ? OnStage : OnGround };
            view.position = actorPos;
        }
        if (IsDuelFinish)
        {
            return;
        }
        if (WeaponKingDuelState == DuelState.Waitting)
        {
            var left = DuelCurTurnWaittingTime - Now;
            if (IsPlayerOnDuel && left <= m_earlyEnterArenaTime && !m_IsEnterArena)
            {
                m_IsEnterArena = m_isOnArena = true;
                HandleDuelPosition(m_arenaId);
            }
            if (left <= 0 && !m_IsDuelBegin)
            {
                m_IsDuelBegin = true;
                BeginDuel();
            }
        }
        else if (DuelCurTurnBattleTime - Now == 1 && IsPlayerOnDuel && !m_IsReqDuelOnline)
        {
            m_IsReqDuelOnline = true;
            Send(CS_CMD.CS_AREA_CMD_WEAPON_OF_KING_UP_ARENA);
        }
    }

    public override void Reset()
    {
        m_enable = false;
        m_isJumpState = false;
        m_isOnArena = false;
        m_opponent = null;
        m_nextDuelState = DuelState.Waitting;
        m_arenaId = 0;
        WeaponKingPlayerState = PlayerState.OnLook;
        WeaponKingDuelState = DuelState.Waitting;
        IsGoOutOfArena = true;
        IsDuelFinish = false;
        m_currentPlayers.Clear();
        ClearBracket();
        FightInput.Instance?.UnRegisterAllForbiddenSkill(enPworldMapType.enPworldMapType_WeaponKingArena);
    }

    public override void Release()
    {
        Reset();
        CNetSys.Instance?.RemoveHander(this);
    }

    public bool CheckIsEnemy(long rid) => IsPlayerOnDuel && !IsGoOutOfArena && m_opponent?.rid == rid;

    /// <summary>Adds the hero's opponent, if he is missing.</summary>
    public void OpponentHandle(List<SceneActor> enemyList)
    {
        if (IsDuelStart && ActorOf(m_opponent?.rid ?? 0) is { } opponent && !enemyList.Contains(opponent))
        {
            enemyList.Add(opponent);
        }
    }

    /// <summary>Who watches sees the health of all who fight; who fights sees none over heads.</summary>
    public bool CheckIfShowDuelHp(SceneActor actor) =>
        (!IsPlayerOnDuel || IsGoOutOfArena) && m_currentPlayers.Exists(player => player.rid == actor.m_SerialID && player.arenaState == ArenaState.On);

    /// <summary>In a crowd, those who fight come first.</summary>
    public bool CheckIfShowFirst(long rid) =>
        m_currentPlayers.Exists(player => player.rid == rid && player.arenaState == ArenaState.On) || (m_currentPlayers.Count > 0 && m_opponent?.rid == rid);

    /// <param name="isEnable">True forbids the skills.</param>
    public void EnableOrDisableSkill(bool isEnable)
    {
        const enPworldMapType Map = enPworldMapType.enPworldMapType_WeaponKingArena;
        if (isEnable)
        {
            Array.ForEach(s_fightKeys, key => FightInput.Instance?.RegisterForbiddenSkill(Map, key));
        }
        else
        {
            FightInput.Instance?.UnRegisterAllForbiddenSkill(Map);
        }
    }

    public void RemoveDuelArenaHpItem() => EventSys.Instance.AddEventNow(Event.WeaponKing_RemoveArenaHpItem);

    public string GetDuelStateLabel()
    {
        switch (m_nextDuelState)
        {
            case DuelState.Waitting:
                return IsDuelFinish ? m_duelFinishLabel : "";
            case >= DuelState.Final and <= DuelState.RoundOf16:
                return NameOf(m_nextDuelState);
            default:
                Log.Error("There is no duelLabel");
                return "";
        }
    }

    public void InitDuelBeginTime() => DuelBeginTime = Times.MeleeEnd;

    public void InitDuelFinishTime() => DuelFinishTime = DuelBeginTime + (Turns * Times.DuelTurn) + Times.AfterDuels;

    /// <summary>All duels are over; the results are still to come.</summary>
    public void SetDuelFinishState()
    {
        RemoveDuelArenaHpItem();
        ComeDownAtLast();
        // The last duel has ended when somebody fell, not with its time.
        (IsDuelFinish, DuelFinishTime) = (true, Now + Times.AfterDuels);
        WeaponKingDuelState = m_nextDuelState = DuelState.Waitting;
        m_currentPlayers.Clear();
    }

    /// <summary>The next tournament may be a whole one again.</summary>
    public void SetWeaponKingFinishState() => m_isJumpState = false;

    /// <summary>Opens the bracket, which then shows what the last turn has changed.</summary>
    public void ShowBracket()
    {
        if (m_parentInstance?.IsInWeaponKingCampaign == true)
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.encounter_list_ui_window, true);
            EventSys.Instance.AddEventNow(Event.WeaponKing_ShowEncounterInfo);
        }
    }

    private static CupTimes Times => WeaponKingSys.Instance.Times;

    private static SceneActor? ActorOf(long rid) => ActorManager.Instance?.GetActorByID(rid) as SceneActor;

    private static void Send(CS_CMD command) => MapNetSys.Instance.SendMsgToPVPSrv(command, null, needErrowWindow: false);

    private string Text(int id, params string[] args) => m_parentInstance?.GetWeaponKingText(id, args) ?? "";

    private string NameOf(DuelState turn) => turn switch
    {
        DuelState.Final => m_finalLabel,
        DuelState.SemiFinal => m_semiFinalLabel,
        DuelState.Final8 => m_final8Label,
        _ => m_roundOf16Label,
    };

    /// <summary>One who fights in the current turn.</summary>
    public sealed class PlayerInfo
    {
        public int rid, ArenaId;
        public PlayerState playerState;
        public CampType campType;
        public ArenaState arenaState;
    }
}
