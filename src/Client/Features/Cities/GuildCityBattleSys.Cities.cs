namespace Client;

// Who holds each city, who has declared war on it, and how that has changed. The server judges; the windows show its answers.
public sealed partial class GuildCityBattleSys
{
    /// <summary>Text and constant of a kind of city are these and its number: royal 1, prefecture 2, field 3.</summary>
    internal const int CityBattleTab = 4;

    private const int KindText = 1001030, MapOfKind = 907310, Field = 3, NoCity = -1;

    private Dictionary<int, CbCityInfo>? m_cityDic;
    private int m_reqPlayerCountEvent;

    /// <summary>In the order of the table.</summary>
    public List<int>? m_cityIdList { get; private set; }

    public List<int>? m_OwnedCitys { get; private set; }

    /// <summary>The city on which the guild has declared war; -1 for none.</summary>
    public int m_DeclaredCityId { get; private set; }

    /// <summary>The royal city comes first.</summary>
    public List<CbHistory>? m_HistoryList { get; private set; }

    public void InitCityInfo()
    {
        (m_cityDic, m_cityIdList, m_OwnedCitys) = (new(16), new(4), new(2));
        foreach (var row in TableLoader.Instance.All<ResGuildCityBattle>())
        {
            if (m_cityDic.TryAdd(row.ID, new(row)))
            {
                m_cityIdList.Add(row.ID);
            }
            else
            {
                Log.Error("city id has existed!");
            }
        }
    }

    public Dictionary<int, CbCityInfo>? GetCityInfoDic() => m_cityDic;

    public CbCityInfo? GetCityInfo(int cityId) => Cities().GetValueOrDefault(cityId);

    public void RequestCityBattleInfo(Action<SCPackageBody>? cb) =>
        Ask(CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_INFO, null, SetCityBattleInfo, cb, "CityBattle get info Error!!", "Citybattle invalid info reponse!!");

    public void RequestSingleCityInfo(int cityId, Action<SCPackageBody>? cb) => Ask(
        CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_CITY_INFO, new() { cityBattleCityDetailReq = new() { city_id = cityId } }, SetSingleCityInfo, cb,
        "SingleCityBattle get info Error!!", "SingleCitybattle invalid info reponse!!");

    /// <summary>The server has checked right, funds and cities that must be held first when the callback runs.</summary>
    public void SendDeclareWarMsg(int cityId, Action<SCPackageBody>? cb)
    {
        Log.Info("CityBattleSys send declareWar msg");
        Ask(
            CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_DECLARE_WAR, new() { cityBattleDeclareWar = new() { city_id = cityId } },
            answer =>
            {
                SetCityBattleInfo(answer);
                m_DeclaredCityId = cityId;
            },
            cb, "Citybattle get declare msg failed", "Citybattle invalid declare msg reponse");
    }

    public void SendCancelDeclareMsg(Action<SCPackageBody>? cb)
    {
        Log.Info("CityBattleSys send cancelDeclare msg");
        Ask(
            CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_DECLARE_WAR_CANCEL, null,
            answer =>
            {
                SetCityBattleInfo(answer);
                m_DeclaredCityId = NoCity;
            },
            cb, "Citybattle get declare cancel msg failed", "Citybattle invalid declare cancel msg reponse");
    }

    public void RequestCityBattleHistoryInfo(Action<SCPackageBody>? cb) => Ask(
        CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_HISTORY, null, SetHistoryInfo, cb, "CityBattle history get info Error!!", "Citybattle history invalid info reponse!!");

    public void SetCityBattleInfo(SCPackageBody answer)
    {
        var cities = Cities();
        Dictionary<int, CityReward> rewards = [];
        foreach (var reward in answer.cityReward?.rewards ?? [])
        {
            rewards[reward.city_id] = reward;
            cities.GetValueOrDefault(reward.city_id)?.SetRewards(reward);
        }
        m_DeclaredCityId = NoCity;
        (m_OwnedCitys ??= []).Clear();
        var guild = GuildSys.Instance.getGuildInfo()?.id;
        foreach (var told in answer.cityBattleInfoRsp?.citys ?? [])
        {
            if (!cities.TryGetValue(told.city_id, out var city))
            {
                Log.Error($"CityDic is null or No such cityId:{told.city_id}");
                continue;
            }
            (city.owner, city.attackers) = (told.owner, told.attackers);
            if (guild != null && city.owner?.id == guild)
            {
                m_OwnedCitys.Add(told.city_id);
            }
            if (guild != null && city.attackers.Exists(attacker => attacker.id == guild))
            {
                m_DeclaredCityId = told.city_id;
            }
            var reward = rewards.GetValueOrDefault(told.city_id);
            (city.star, city.star_Now) = (reward?.star ?? 0, reward?.now_star ?? 0);
        }
    }

    public void SetSingleCityInfo(SCPackageBody answer)
    {
        if (answer.cityBattleCityDetailRsp is not { } told)
        {
            return;
        }
        if (GetCityInfo(told.city_id) is { } city)
        {
            (city.owner, city.attackers) = (told.owner, told.attackers);
        }
        else
        {
            Log.Error($"No such cityId:{told.city_id}");
        }
    }

    public void SetHistoryInfo(SCPackageBody answer)
    {
        List<CbHistory> history = [];
        foreach (var told in answer.CityBattleHistory?.history ?? [])
        {
            if (GetCityInfo(told.city_id) is not { } city)
            {
                Log.Error($"No such cityId:{told.city_id}");
                continue;
            }
            var name = $"{MapMgr.FindMap(told.city_id)?.mapName} ({TextData.GetText(KindText + city.type)})";
            history.Add(new(name, city.type, told.cur_owner, told.last_owner, told.last_last_owner));
        }
        m_HistoryList = [.. history.OrderBy(line => line.type)];
    }

    /// <summary>How many have come to each battle; asked only while there are any.</summary>
    public void ReqForPlayerCount(Action<SCPackageBody>? func)
    {
        if (InPrepareOrBattleTime())
        {
            CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_CAMP_INFO, null, answer =>
            {
                if (answer.body is { } body)
                {
                    func?.Invoke(body);
                }
            });
        }
    }

    /// <summary>Asks now, and then every so many seconds until it is stopped.</summary>
    public void UpdatePlayerCountAtTimes(int time, Action<SCPackageBody>? func) =>
        m_reqPlayerCountEvent = TimerSys.Instance.AddRepeatTimerEvent(() => ReqForPlayerCount(func), time, -1, true);

    public void StopPlayerCountUpdate() => TimerSys.Instance.RemoveTimerEvt(m_reqPlayerCountEvent);

    private static void Ask(CS_CMD command, CSPackageBody? wish, Action<SCPackageBody> store, Action<SCPackageBody>? cb, string failed, string invalid) =>
        CNetSys.Instance.SendNetMsg(
            command, wish,
            answer =>
            {
                if (answer.body is { } body)
                {
                    store(body);
                    cb?.Invoke(body);
                }
                else
                {
                    Log.Error(invalid);
                }
            },
            () => Log.Info(failed));

    private Dictionary<int, CbCityInfo> Cities()
    {
        if (m_cityDic == null)
        {
            InitCityInfo();
        }
        return m_cityDic!;
    }

    /// <summary>What is known of a city: its row, and what the server tells.</summary>
    [ScriptVisible]
    public sealed class CbCityInfo(ResGuildCityBattle row)
    {
        /// <summary>Royal 1, prefecture 2, field 3.</summary>
        public int type = row.type;

        /// <summary>One of them must be held by whoever wants this one.</summary>
        public List<int> preCityId = row.preCityID;

        public int fundCost = row.fundCost;
        public CityUserObject? owner;
        public List<CityUserObject> attackers = [];
        public List<GuildReward> guildRewards = row.guildReward;
        public List<DailyReward> dailyRewards = row.dailyReward;
        public Reward? winReward = row.winReward, loseReward = row.loseReward;

        /// <summary>What it brings next, and what it brings now.</summary>
        public int star, star_Now;

        public List<GuildReward>? guildRewards_Now;
        public List<DailyReward>? dailyRewards_Now;

        internal void SetRewards(CityReward told)
        {
            static List<GuildReward> ForGuild(List<CSItem> items) => items.ConvertAll(item => new GuildReward { id = item.id, num = item.num });
            static List<DailyReward> ForDay(List<CSItem> items) => items.ConvertAll(item => new DailyReward { id = item.id, num = item.num });
            (guildRewards, dailyRewards) = (ForGuild(told.guildReward), ForDay(told.dailyReward));
            (guildRewards_Now, dailyRewards_Now) = (ForGuild(told.now_guildReward), ForDay(told.now_dailyReward));
        }
    }

    /// <summary>Who has held a city of late.</summary>
    [ScriptVisible]
    public sealed record CbHistory(string cityName, int type, CityUserObject? curOwner, CityUserObject? lastOwner, CityUserObject? lastLastOwner);
}
