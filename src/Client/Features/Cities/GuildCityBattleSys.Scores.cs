namespace Client;

// How the battle stands, and how it has ended.
public sealed partial class GuildCityBattleSys
{
    private int m_reqScoreRankEvent;

    /// <summary>The live ranks while it lasts, then the end.</summary>
    public BattleResult? m_result { get; private set; }

    public void HandleScoreRefresh(SCPackage push)
    {
        if (push.body?.CityBattleStatusPush is not { } status)
        {
            Log.Error("battle status push receive error!");
            return;
        }
        if (m_battleMgr != null && IsInBattleMap)
        {
            m_battleMgr.GetMyInfo().myScore = status.point;
            EventSys.Instance.AddEventNow(Event.CityBattle_ScoreRefresh, status);
        }
    }

    public void RequestScoreList(Action<SCPackageBody>? cb) => MapNetSys.Instance.SendMsgToPVPSrv(
        CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_POINT_CLEARING, null,
        answer =>
        {
            if (answer.body is { } body)
            {
                SetScoreList(body);
                cb?.Invoke(body);
            }
            else
            {
                Log.Error("Citybattle scoreList invalid reponse!!");
            }
        },
        _ => Log.Info("CityBattle get scoreList Error!!"), needErrowWindow: false);

    /// <summary>Asks now, and then every so many seconds until it is stopped.</summary>
    public void UpdateScoreRankAtTimes(int time, Action<SCPackageBody>? func) =>
        m_reqScoreRankEvent = TimerSys.Instance.AddRepeatTimerEvent(() => RequestScoreList(func), time, -1, true);

    public void StopScoreRankUpdate() => TimerSys.Instance.RemoveTimerEvt(m_reqScoreRankEvent);

    public void SetScoreList(SCPackageBody body)
    {
        if (body.CityBattlePointInfo is not { } told)
        {
            Log.Error("serverPKG ERROR:  citybattle pointinfo is null!");
        }
        else if (IsOfMyBattle(told.city_id))
        {
            m_result = new(told.city_id, IsField(told.city_id), told.ranking, told.rid_ranking);
            SetResultTotemInfo(told.totem_owner);
        }
    }

    /// <summary>Shows the end, and somewhat later what it brings. The game stands still until the hero leaves.</summary>
    public void HandleShowResultWindow(SCPackage push)
    {
        const int AwardDelay = 907318;
        if (push.body?.CityBattleClearingInfo is not { } info)
        {
            Log.Error("citybattle result push receive error!");
            return;
        }
        if (!IsInBattleMap)
        {
            Log.Info("Receive CityBattle Result not in correct Map!");
            return;
        }
        // Another city's end is none of the hero's business.
        if (!SetCityBattleResult(info))
        {
            return;
        }
        StopScoreRankUpdate();
        BaseUI.OpenWindow(TarvoWindowEnum.citybattle_jiesuan_ui_window);
        TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                if (IsInBattleMap)
                {
                    BaseUI.OpenWindow(TarvoWindowEnum.citybattle_award_ui_window);
                }
            },
            ConstantsData.GetIntValue(AwardDelay));
        EventSys.Instance.AddEventNow(Event.GamePause, true);
        StopHearingOfDeaths();
    }

    /// <summary>False for another city's.</summary>
    public bool SetCityBattleResult(SCCityBattleClearingInfo info)
    {
        if (!IsOfMyBattle(info.city_id))
        {
            return false;
        }
        m_result = new(info.city_id, IsField(info.city_id), info.ranking, info.rid_ranking)
        {
            isWin = info.owner == GuildSys.Instance.GetSelfGuildID(),
            isDefenceSuc = info.owner == info.old_city_owner,
            owner = info.owner_name,
            guildRewardList = info.guild_rewards,
            selfRewardList = info.rid_rewards,
            guildRank = info.guild_ranks?.info ?? [],
        };
        SetResultTotemInfo(info.totem_owner);
        return true;
    }

    public void SetResultTotemInfo(List<Totem_owner_info> list)
    {
        const int BeforeTotems = 91000;
        m_result!.totemInfoList =
        [
            .. list.Select(totem => new TotemInfo { guildId = totem.gid, guildName = totem.guild_name, totemId = BeforeTotems + totem.totem_type })
                .OrderBy(totem => totem.totemId),
        ];
    }

    private bool IsOfMyBattle(int cityId)
    {
        if (m_battleMgr?.m_cityId == cityId)
        {
            return true;
        }
        Log.Info($"Receive wrong citybattle results, received id: {cityId}");
        return false;
    }

    private bool IsField(int cityId) => GetCityInfo(cityId)?.type == Field;

    [ScriptVisible]
    public sealed class BattleResult(int city, bool isInField, List<RankingInfo> ranking, RankingInfo? own)
    {
        /// <summary>The hero's guild has the city now.</summary>
        public bool isWin;

        /// <summary>Whoever had it has kept it.</summary>
        public bool isDefenceSuc;

        public bool isField = isInField;
        public string? owner;
        public int cityId = city;
        public List<TotemInfo>? totemInfoList;

        /// <summary>The best first.</summary>
        public List<RankingInfo> rankInfoList = [.. ranking.OrderBy(line => line.ranking)];

        public RankingInfo? myRankInfo = own;

        /// <summary>Null until the end.</summary>
        public List<CSItem>? guildRewardList, selfRewardList;

        public List<GuildInfo>? guildRank;
    }
}
