/*
 * Keeps one score line per player of a battle and raises events when scores change. InitBattleInfo
 * comes first: it empties the record, sets the headline and the notice timers, and adds the
 * members. Later pushes change the lines, and ShowScores then sorts them, sums both sides and
 * notifies. m_playerInfoDict finds a line by player id and m_playerInfoList holds the order; both
 * refer to the same objects, so they must be filled and cleared together.
 */
namespace Client;

/// <summary>A battle for Jing Province as it stands: everybody's score, both sides, the headline, and the titles that scores earn.</summary>
public sealed partial class BattleInfoMgr
{
    private const int Fighters = 80, NoticeKind = 3;

    private readonly MyScoreInfo m_myScoreInfo = new();
    private readonly TeamInfo m_teamInfo = new();
    private readonly BattleInfo m_battleInfo = new();
    private readonly JingZhouBattleMgr m_jzMgr;
    private readonly Dictionary<long, PlayerScoreInfo> m_playerInfoDict = new(Fighters);
    private readonly List<PlayerScoreInfo> m_playerInfoList = new(Fighters);
    private readonly int[] m_monsterCreateNotifTimerArr = new int[4];
    private int battleTime, reviveTime;
    private bool m_isInSafeZone;

    public BattleInfoMgr(JingZhouBattleMgr jzMgr)
    {
        m_jzMgr = jzMgr;
        // Reads the battle's kind through m_jzMgr, so that field has to be set before.
        InitStaticData();
    }

    /// <summary>The hero stands in his camp.</summary>
    public bool IsInSafeZone => m_isInSafeZone;

    /// <summary>Leaving the camp will ask for the bonus.</summary>
    public bool m_isHasAddBuff { get; set; } = true;

    private static long OwnId => CAccMgr.Instance.RID;

    private JingZhouBattleType Kind => m_jzMgr.GetJingZhouBattleType();

    private bool IsForAll => Kind == JingZhouBattleType.NormalJingZhou;

    /// <summary>The record of a battle that starts, or goes on without the player having seen its start.</summary>
    public void InitBattleInfo(SCJingZhouStartPush? data)
    {
        if (data == null)
        {
            return;
        }
        Reset();
        // Guild titles had the former teams' names written into them, so the ladders must be
        // copied from the table again.
        chInialized = false;
        var now = TimerSys.Instance.GetCurrentDateTimeLong();
        // The start is worked out from the finish: a battle of 600 seconds with 500 left has 100
        // behind it.
        var past = (int)(now + battleTime - data.finish_time);
        Log.Info("jingzhou battle time already past: " + past);
        m_battleInfo.myTeamId = data.camp;
        m_battleInfo.finishTime = data.finish_time;
        m_battleInfo.leftTime = (int)(data.finish_time - now);
        m_battleInfo.startTime = data.finish_time - battleTime;
        // Somebody who joins after the ready time gets 0 instead of a negative count.
        m_battleInfo.readyLeftTime = Math.Max(reviveTime - past, 0);
        // The old timers must go first, since the setup overwrites their numbers and they could
        // not be removed afterwards.
        CleanMonsterCreatedNotifyTimer();
        SetupMonsterCreatedNotifyTimer(past);
        // The headline and the timers are already set at this point; only the team names and the
        // players are left out.
        if (data.teams.Count == 0)
        {
            Log.Error("team data is empty");
            return;
        }
        if (IsForAll)
        {
            (m_battleInfo.battleType, m_battleInfo.name) = (0, TextData.GetText(EnumText.ET_BattleOfJing));
            (m_battleInfo.teamName1, m_battleInfo.teamName2) = (TextData.GetText(EnumText.ET_RedSide), TextData.GetText(EnumText.ET_BlueSide));
        }
        else if (Kind == JingZhouBattleType.GuildJingZhou)
        {
            (m_battleInfo.battleType, m_battleInfo.name) = (1, TextData.GetText(EnumText.ET_GatheringOfHeroes));
            // The last team of the camp with a name counts; without one the former name stays.
            // This has to precede the adding of members, whose first title already contains the
            // team's name.
            m_battleInfo.teamName1 = data.teams.FindLast(static team => team is { camp: 1, name.Length: > 0 })?.name ?? m_battleInfo.teamName1;
            m_battleInfo.teamName2 = data.teams.FindLast(static team => team is { camp: 2, name.Length: > 0 })?.name ?? m_battleInfo.teamName2;
        }
        foreach (var team in data.teams)
        {
            // An empty team is only logged, and the other teams are still added.
            if (team.memebers.Count == 0)
            {
                Log.Error("member data is empty");
            }
            team.memebers.ForEach(member => Add(member, team.camp));
        }
    }

    public void UpdatePlayerInfos(List<JingZhouPointUpdateEntry>? list)
    {
        if (list is not { Count: > 0 })
        {
            Log.Info("server pushed empty data");
            return;
        }
        // All lines are changed before the one sort, so a push of many entries notifies once.
        list.ForEach(UpdatePlayerData);
        ShowScores();
    }

    public void UpdatePlayerData(JingZhouPointUpdateEntry data)
    {
        // An unknown player is logged and skipped; the rest of the push still counts.
        if (Find(data.rid) is not { } line)
        {
            return;
        }
        line.kills = data.total_kill;
        // The best streak only grows: a stored 5 stays 5 when 3 arrives. ProcessKillData may have
        // raised it already.
        line.maxCombo = Math.Max(line.maxCombo, data.max_win);
        line.score = data.point;
        line.killsCombo = data.kill;
        var title = GetChengHao(line.score, line.teamId);
        // IDs are compared, so two missing titles count as equal and raise no event.
        if (title?.ID != line.title?.ID)
        {
            line.title = title;
            EventSys.Instance.AddEventNow(Event.JingZhouBattle_PlayerTitleChanged, line);
        }
    }

    /// <summary>Points for what is no kill.</summary>
    public void UpdateRunPoints(SCJingZhouPointChangePush? data)
    {
        if (data != null && Find(data.rid) is { } line)
        {
            // The push carries the new total, not an increase.
            line.score = data.point;
            ShowScores();
        }
    }

    public void UpdateScoreForWinnerTeam(int winnerTeamId)
    {
        var bonus = ConstantsData.GetIntValue(EnumConstants.JingZhou_WinnerScoreAdd);
        // Each call adds the bonus anew. Ranks and team sums stay as they are until
        // ResortListAndStatistics runs.
        m_playerInfoList.FindAll(line => line.teamId == winnerTeamId).ForEach(line => line.score += bonus);
    }

    /// <summary>Tells of streaks. Scores come by themselves.</summary>
    public void ProcessKillData(SCJingZhouKillPush data)
    {
        // Both players must be in the record, since the events carry their lines; otherwise the
        // push is dropped without a log.
        if (GetPlayerInfo(data.killer) is not { } killer || GetPlayerInfo(data.be_killed) is not { } victim)
        {
            return;
        }
        var streak = ConstantsData.GetIntValue(EnumConstants.JingZhou_1stComboKillNum);
        killer.maxCombo = Math.Max(killer.maxCombo, data.killer_num);
        // With a threshold of 3, the third kill in a row is told and so is each one after it. The
        // same threshold decides whether the victim's ended streak is worth telling.
        if (data.killer_num >= streak)
        {
            EventSys.Instance.AddEventNow(Event.JingZhouBattle_PlayerKillComboNotify, killer, victim);
        }
        if (data.be_killed_num >= streak)
        {
            EventSys.Instance.AddEventNow(Event.JingZhouBattle_ComboKillTerminated, killer, victim);
        }
        NotifyTeamInfoChanged();
    }

    public void ResortListAndStatistics()
    {
        m_playerInfoList.Sort(new PlayerScoreInfoComparer());
        (m_teamInfo.scoreTeam1, m_teamInfo.scoreTeam2) = (0, 0);
        // Ranks follow the sorted order from 1, and the sums are built anew from 0. Any team id
        // other than 1 counts for the second side.
        foreach (var (place, line) in m_playerInfoList.Index())
        {
            line.rank = place + 1;
            if (line.teamId == 1)
            {
                m_teamInfo.scoreTeam1 += line.score;
            }
            else
            {
                m_teamInfo.scoreTeam2 += line.score;
            }
        }
    }

    public void NotifyInfoChanges()
    {
        // The team event goes out on each call, the hero's own only when his rank, kills or score
        // differ from those last shown.
        NotifyTeamInfoChanged();
        if (GetPlayerInfo(OwnId) is not { } own)
        {
            Log.Error("cannot find my info");
            return;
        }
        if ((own.rank, own.kills, own.score) != (m_myScoreInfo.myRank, m_myScoreInfo.myKills, m_myScoreInfo.myScore))
        {
            m_myScoreInfo.myRank = own.rank;
            m_myScoreInfo.myKills = own.kills;
            m_myScoreInfo.myScore = own.score;
            m_myScoreInfo.info = own;
            NotifyMyInfoChanged();
        }
    }

    public void ForceNotifyDataChanges() => NotifyInfoChanges();

    public void NotifyTeamInfoChanged() => EventSys.Instance.AddEvent(Event.JingZhouBattle_TeamScoreUpdated, m_teamInfo);

    public void NotifyMyInfoChanged() => EventSys.Instance.AddEvent(Event.JingZhouBattle_MyScoreUpdated, m_myScoreInfo);

    public void RefreshArrowTarget() => ActorManager.Instance?.GetHeroActor()?.SendActorComponentEvent(new ArrowEvent(true, PointType.PT_Monster, default));

    /// <summary>The ranking as the server has closed it. Whom it does not name keeps his place.</summary>
    public List<PlayerScoreInfo> GetResultRankInfo(List<JingzhouFinishEntry> list)
    {
        // The server's ranks and scores replace those worked out here. Entries for unknown players
        // are passed over, but the hero's own rank is kept even without a line.
        foreach (var entry in list)
        {
            if (GetPlayerInfo(entry.rid) is { } line)
            {
                (line.rank, line.score) = (entry.rank, entry.point);
            }
            if (entry.rid == OwnId)
            {
                m_myScoreInfo.myRank = entry.rank;
            }
        }
        // The player id settles equal ranks, so the order is always the same.
        m_playerInfoList.Sort(static (one, other) => (one.rank, one.playerId).CompareTo((other.rank, other.playerId)));
        return m_playerInfoList;
    }

    /// <summary>It goes on changing.</summary>
    public List<PlayerScoreInfo> GetRankInfo() => m_playerInfoList;

    /// <summary>
    /// Calls back before it returns, with the live list and not a copy.
    /// </summary>
    public void RequestRankInfo(Action<List<PlayerScoreInfo>>? callback) => callback?.Invoke(m_playerInfoList);

    public PlayerScoreInfo? GetPlayerInfo(long rid) => m_playerInfoDict.GetValueOrDefault(rid);

    /// <summary>For somebody who is not in the record, the server is asked for it anew.</summary>
    public bool IsMyTeammate(long rid)
    {
        if (GetPlayerInfo(rid) is { } line)
        {
            return line.teamId == m_battleInfo.myTeamId;
        }
        // The false below holds only until the record knows the player.
        m_jzMgr.AskForMissingPlayer(rid);
        return false;
    }

    /// <summary>
    /// An unknown player counts as one of camp 1.
    /// </summary>
    public int GetTeamId(long playerId) => GetPlayerInfo(playerId)?.teamId ?? 1;

    /// <summary>0 before a battle.</summary>
    public int GetMyCampId() => m_myScoreInfo.info?.teamId ?? 0;

    public MyScoreInfo GetMyScoreInfo() => m_myScoreInfo;

    public BattleInfo GetBattleInfo()
    {
        (m_battleInfo.myInfo, m_battleInfo.teamInfo) = (m_myScoreInfo, m_teamInfo);
        return m_battleInfo;
    }

    /// <summary>A stay in the camp arms the bonus. Outside, nothing of the hero is hidden.</summary>
    public void SetInSafeZone(bool isInSafeZone)
    {
        // The field still holds the state of the previous call. So the call after a stay in the
        // camp arms the bonus, and a call after a time outside switches the hero's renderers on,
        // even if he is just entering.
        if (m_isInSafeZone)
        {
            m_isHasAddBuff = true;
        }
        else if (ActorManager.Instance?.GetHeroActor() is { } hero)
        {
            if (hero.viewComponent.m_currentTrans is { } model)
            {
                foreach (var part in model.GetAllBelow<Renderer>(true))
                {
                    part.Enabled = true;
                }
            }
            else
            {
                Log.Error("int jingzhou player gameobject is null");
            }
        }
        m_isInSafeZone = isInSafeZone;
    }

    /// <summary>
    /// Only the lines go; the headline, the hero's own score and the notice timers stay.
    /// </summary>
    public void Reset()
    {
        m_playerInfoDict.Clear();
        m_playerInfoList.Clear();
    }

    private void InitStaticData()
    {
        (battleTime, reviveTime) = Kind switch
        {
            JingZhouBattleType.NormalJingZhou =>
                (ConstantsData.GetIntValue(EnumConstants.JingZhou_BattleTime), ConstantsData.GetIntValue(EnumConstants.JingZhou_BattleReadyTime)),
            JingZhouBattleType.GuildJingZhou => (JingZhouBattleSys.Instance.battleTime, ConstantsData.GetIntValue(EnumConstants.EC_GuildReadySeconds)),
            _ => (0, 0),
        };
    }

    private void Add(JingZhouTeamMember member, int camp)
    {
        // A player who is listed twice keeps his first line; adding the id again would throw.
        if (m_playerInfoDict.ContainsKey(member.rid))
        {
            return;
        }
        // The rank is the order of arrival until the first sort, and the title is that for a score
        // of 0.
        PlayerScoreInfo line = new()
        {
            playerId = member.rid,
            playerName = member.name,
            teamId = camp,
            serverId = member.zid,
            serverName = member.zname,
            rank = m_playerInfoList.Count + 1,
            title = GetChengHao(0, camp),
            roleInfo = PlayerRoleInfo.Of(member.level, member.avatar),
        };
        m_playerInfoDict.Add(member.rid, line);
        m_playerInfoList.Add(line);
        // Linking the hero's line here lets GetMyCampId answer before any score has come.
        if (member.rid == OwnId)
        {
            (m_myScoreInfo.info, m_myScoreInfo.myRank) = (line, line.rank);
        }
    }

    private PlayerScoreInfo? Find(long rid)
    {
        var line = GetPlayerInfo(rid);
        if (line == null)
        {
            Log.Error("cannot find player with rid:" + rid);
        }
        return line;
    }

    private void ShowScores()
    {
        // Sorting comes first, because the notification reads the ranks and sums that it sets.
        ResortListAndStatistics();
        NotifyInfoChanges();
        RefreshArrowTarget();
    }
}
