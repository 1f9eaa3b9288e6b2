/*
 * Keeps the client's view of the melee: a list of players with camp, state and score, the hero's
 * own entry in it, and the deadlines of the turn. EnableModule registers for server pushes and
 * local events. Rank updates and revivals change the list directly, whereas new rooms, newly mixed
 * camps and the rank list travel as WeaponKing_SendMsgToState events, so that the state machine
 * can match them to its stage before calling back into this module. The turn number has to be set
 * before the turn's deadlines are worked out. Reset drops the players and the hero, and Release
 * also removes the handlers.
 */
namespace Client;

/// <summary>
/// The melee of the tournament: all who are in one room fight in two camps, which the server mixes anew now and then. Who is felled stays on
/// his feet, without name and skills, until the server lets him go on.
/// </summary>
public sealed partial class WeaponKingMeleeMgrModule : ISystemModule
{
    private static readonly string[] s_fightKeys = ["X", "1", "2", "3", "4"];

    private WeaponKingSys? m_parentInstance;
    /// <summary>
    /// hasSend is true while a request for the rank list is unanswered, and holds back a second
    /// one.
    /// </summary>
    private bool m_enable, hasSend;
    private List<PlayerInfo> m_playerInfoList = [];
    /// <summary>
    /// The same object as the hero's entry in the list, so a change made through the list shows
    /// here too. While it is null the hero's properties give None, null and false.
    /// </summary>
    private PlayerInfo? m_Hero;

    public enum CampType
    {
        None = 0,
        Red = 1,
        Blue = 2,
    }

    public enum MeleeState
    {
        Normal = 0,

        /// <summary>Felled: nobody can strike him.</summary>
        Invincible = 1,
    }

    /// <summary>The number of the turn, from 1 on.</summary>
    public int MeleeTurn { get; set; }

    /// <summary>How often the camps have been mixed in this turn.</summary>
    public int MeleeResetTime { get; set; }

    /// <summary>What shows on somebody who is felled.</summary>
    public List<int> m_DeadBuffList { get; private set; } = [];

    /// <summary>In the server's order.</summary>
    public List<WeaponOfKingRankItem>? RankInfoList { get; private set; }

    public WeaponOfKingRankItem? MyRankInfo { get; private set; }

    /// <summary>When the felled hero goes on, in seconds of the server; 0 while he fights.</summary>
    public int MeleeHeroReviveTime { get; private set; }

    public int MeleeWaitingEndTime { get; private set; }

    public int MeleeCurTurnEndTime { get; private set; }

    /// <summary>
    /// When the waiting before this turn's fight ends: the turn's end less the length of the fight.
    /// An end of 5000 and a fight of 300 give 4700.
    /// </summary>
    public int MeleeCurTurnWaitingEndTime { get; private set; }

    public CampType HeroCampType => m_Hero?.campType ?? CampType.None;

    public RankInfo? HeroRankInfo => m_Hero?.rankInfo;

    public bool IsHeroDead => m_Hero is { meleeState: MeleeState.Invincible };

    /// <summary>When the camps are mixed next.</summary>
    public int MeleeSwitchCampTime => Times.NextMix(MeleeCurTurnEndTime, MeleeResetTime);

    /// <summary>
    /// Passes 0 mixes instead of the real count, so it compares with the first mix of the turn and
    /// stays true after later ones.
    /// </summary>
    public bool NeedShowSwitchCampLeftTimeTips => TimerSys.Instance.GetCurrentDateTime() > Times.NextMix(MeleeCurTurnEndTime, 0);

    /// <summary>
    /// Built anew at each read, so it follows the tournament chosen at that moment and its starting
    /// time.
    /// </summary>
    private static CupTimes Times => WeaponKingSys.Instance.Times;

    public override void Init()
    {
        const int Untouchable = 803, Ghost = 301033;
        (m_playerInfoList, m_DeadBuffList) = ([], [Untouchable, Ghost]);
    }

    public override void SetParent(object? instance) => m_parentInstance = instance as WeaponKingSys;

    /// <summary>The hero is about to take part.</summary>
    public void EnableModule()
    {
        // A second call while the module is enabled must not register the same handlers again.
        if (m_enable)
        {
            return;
        }
        m_enable = true;
        // Pushes arrive over two connections, logic and area, and each has its own registry.
        // Release therefore has to clean up both, and the local events as well.
        var (logic, area, events) = (CNetSys.Instance, MapNetSys.Instance, EventSys.Instance);
        logic.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_WEAPON_OF_KING_GROUP_MIX_PUSH, HandleChangeMeleeRoom);
        logic.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_WEAPON_OF_KING_MIX_RANK_UPDATE_PUSH, OnRank);
        area.RegPvpPush(CS_CMD.SC_AREA_CMD_WEAPON_OF_KING_TEAM_CHANGE, HandleChangeMeleeCamp);
        area.RegPvpPush(CS_CMD.SC_AREA_CMD_WEAPON_OF_KING_REVIVE_PUSH, OnRevived);
        events.AddHandler(Event.BeforePlayerLeaveScene, OnPlayerLeaves);
        events.AddHandler(Event.ActorCreate, HandleActorInServerSight);
    }

    public void DisableModule() { }

    public override void Reset()
    {
        m_playerInfoList.Clear();
        m_enable = false;
        hasSend = false;
        // Has to go together with the list, or the hero's properties would go on showing an entry
        // that is no longer in it.
        m_Hero = null;
        RankInfoList = null;
        MyRankInfo = null;
        MeleeHeroReviveTime = 0;
        // Lifts the skill bans registered for the melee's map type, so that they do not outlast
        // the melee.
        FightInput.Instance?.UnRegisterAllForbiddenSkill(enPworldMapType.enPworldMapType_WeaponKingTangle);
    }

    public override void Release()
    {
        Reset();
        CNetSys.Instance?.RemoveHander(this);
        MapNetSys.Instance?.RemoveByTarget(this);
        EventSys.Instance?.RemoveHander(this);
        (m_DeadBuffList, m_playerInfoList, m_parentInstance) = ([], [], null);
    }

    public void SetMeleeTurn(int turn) => MeleeTurn = turn;

    public void SetMeleeResetTime(int resetTime) => MeleeResetTime = resetTime;

    /// <summary>
    /// False when the hero or the other player is not known yet. With the hero in Red, a player in
    /// Blue gives true and one in Red gives false.
    /// </summary>
    public bool CheckIsEnemy(long rid) => m_Hero is { } hero && Find(rid) is { } other && other.campType != hero.campType;

    public bool CheckIfPlayerDead(long rid) => Find(rid) is { meleeState: MeleeState.Invincible };

    public void InitMeleeWaitingEndTime() => MeleeWaitingEndTime = Times.SignUpEnd;

    public void InitMeleeCurTurnEndTime()
    {
        // Reads MeleeTurn, so SetMeleeTurn has to come first. MeleeSwitchCampTime in turn builds
        // on the end set here.
        MeleeCurTurnEndTime = Times.MeleeTurnEnd(MeleeTurn);
        MeleeCurTurnWaitingEndTime = MeleeCurTurnEndTime - Times.MeleeFight;
    }

    public void UpdatePlayerRankInfo(WeaponOfKingRankItem? item)
    {
        // A rank for somebody who is not in the list is dropped, not kept for later.
        if (item == null || Find(item.rid) is not { } player)
        {
            return;
        }
        // Written into the existing RankInfo, so whoever holds that object sees the new numbers.
        player.rankInfo.Set(item);
        if (player.rid == CAccMgr.Instance.RID)
        {
            m_Hero = player;
            EventSys.Instance.AddEventNow(Event.UI_WeaponKing_Refresh_MeleeInfo);
        }
    }

    /// <summary>Opens the list of ranks when the server has sent it.</summary>
    public void RequestRankInfoFromServer()
    {
        if (hasSend)
        {
            return;
        }
        // Set before sending; the answer, a failure and a missing connection each clear it, so the
        // hero can ask again.
        hasSend = true;
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_WEAPON_OF_KING_MIX_RANK_LIST, null,
            answer =>
            {
                hasSend = false;
                if (answer.body?.weaponOfKingMixRank is { } ranks)
                {
                    // Bound to MeleeStart: in that stage the state machine hands the ranks to
                    // HandleReceiveRankInfo, which stores them and then opens the window.
                    EventSys.Instance.AddEventNow(Event.WeaponKing_SendMsgToState, ranks, WeaponKingState.MeleeStart);
                }
            },
            failCallBack: () => hasSend = false, notConnectCB: () => hasSend = false);
    }

    public void HandleReceiveRankInfo(SCWeaponOfKingMixRank ranks)
    {
        (RankInfoList, MyRankInfo) = (ranks.list, ranks.my_rank_info);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.weaponking_melee_rankinfo_ui_window, true);
    }

    private PlayerInfo? Find(long rid) => m_playerInfoList.Find(player => player.rid == rid);

    private void OnRank(SCPackage package) => UpdatePlayerRankInfo(package.body?.weaponOfKingMixRankUpdatePush);

    private void OnRevived(SCPackage package)
    {
        if (package.body?.weaponOfKingRevivePush is { } push)
        {
            HandlePlayerRevive(push.rid, false, true);
        }
    }

    private void OnPlayerLeaves(long player)
    {
        if (m_parentInstance?.IsInWeaponKingCampaign == true)
        {
            RemoveActorMeleeBuffByRID(player);
        }
    }

    private void HandleChangeMeleeRoom(SCPackage package)
    {
        if (package.body is { } body)
        {
            // Names no stage, because two of them take a room: MeleeWaiting moves on to MeleeStart
            // with it, and MeleeStart changes the map.
            EventSys.Instance.AddEventNow(Event.WeaponKing_SendMsgToState, body.weaponOfKingMixInfo, null);
        }
    }

    private void HandleChangeMeleeCamp(SCPackage package)
    {
        // Needs at least one group with members, and only the first group is read. Otherwise the
        // count of mixes stays as it was too.
        if (package.body?.weaponOfKingTeamChange is { list: [{ members: { } members }, ..] } change)
        {
            // Stored before the players are passed on, so that MeleeSwitchCampTime already counts
            // this mix when they are handled.
            MeleeResetTime = change.reset_times;
            EventSys.Instance.AddEventNow(Event.WeaponKing_SendMsgToState, members, WeaponKingState.MeleeStart);
        }
    }

    /// <summary>One who takes part.</summary>
    public sealed class PlayerInfo
    {
        public long rid;
        public CampType campType;
        public MeleeState meleeState;
        public RankInfo rankInfo = new(0, 0, 0);
        public string icon = "", name = "";
    }

    [ScriptVisible]
    public sealed class RankInfo(int killNum, int score, int rank)
    {
        public int killNum = killNum, score = score, rank = rank;

        public void Set(WeaponOfKingRankItem? item)
        {
            if (item != null)
            {
                (killNum, score, rank) = (item.kill_num, item.score, item.rank);
            }
        }
    }

    /// <summary>Who has felled whom.</summary>
    [ScriptVisible]
    public sealed class DeadInfoNotify(PlayerInfo felled, PlayerInfo killer)
    {
        /// <summary>
        /// Read from the player at each access, whereas campType is copied on creation: a later mix
        /// does not change the camp reported for this kill.
        /// </summary>
        public string name => felled.name;

        public string icon => felled.icon;

        public bool ishero => felled.rid == CAccMgr.Instance.RID;

        public bool isHeroKiller => killer.rid == CAccMgr.Instance.RID;

        public string killerName => killer.name;

        /// <summary>Of the felled.</summary>
        public int campType { get; } = (int)felled.campType;
    }
}
