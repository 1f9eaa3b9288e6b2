namespace Client;

/// <summary>The guild's grounds, and what stands there: buildings, training, shops, the chest and the mount.</summary>
public sealed partial class GuildSys
{
    /// <summary>Null until the data of the sign-in have come.</summary>
    public List<SCGuildTrainData>? m_GuildBuildTrains;

    private readonly OrderedDictionary<int, GuildDonateData> m_donateData = [];

    /// <summary>The monster that stands for a guild's mount.</summary>
    public static int MountMonsterID { get; private set; } = 29999;

    /// <summary>Who stands for the guild's mount in its territory.</summary>
    public int MountNPCId { get; private set; } = 9999;

    /// <param name="guildID">0 for the player's own.</param>
    public void GoToGuildLord(Possition? defaultPos, Action? endCreateCallBack, int guildID, string guildName, bool isXiwu) =>
        GoToTerritory(defaultPos, MapMgr.IfThere(endCreateCallBack), guildID, guildName, isXiwu);

    /// <param name="told">Learns once whether the hero is there.</param>
    internal void GoToTerritory(Possition? defaultPos, Action<bool>? told, int guildID, string guildName, bool isXiwu)
    {
        if (MarriageSys.Instance.CheckInParade(true))
        {
            told?.Invoke(false);
            return;
        }
        if (guildID == 0 || guildID == m_data.m_guildID)
        {
            (guildID, guildName) = (m_data.m_guildID, m_data.m_guildInfo?.name ?? guildName);
            defaultPos ??= !isXiwu && WrapSys.GuildSys_Kaohuo_IsInTime() ? new(new(89, 185, 126), 0) : null;
        }
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_GUILD_MAP_REQ, new() { guildAddrReq = new() { gid = guildID } }, answer =>
        {
            if (answer.body?.areaEnterNotify is not { } order)
            {
                told?.Invoke(false);
                return;
            }
            EnterMapInfo info = new(order.aid, defaultPos ?? order.pos)
            {
                ip = order.ip,
                port = order.port,
                identifyID = order.pword_id,
                enterGuildId = guildID,
                mapType = enPworldMapType.enPworldMapType_GuildLord,
            };
            MapMgr.Instance.GoAtOnceOrWhenReady(() =>
            {
                MapMgr.Instance.SetOut(info, told, false);
                var territory = GuildLordMap.Instance;
                (territory.NowGuildID, territory.NowGuildMountLevel, territory.NowGuildName) = (guildID, order.guild_mount_level, guildName);
            });
        }, () => told?.Invoke(false));
    }

    public bool CheckInSelfGuildLord() => MapMgr.Instance.IsInGuildLord() && GuildLordMap.Instance.NowGuildID == m_data.m_guildID;

    /// <summary>Only tells whether the game is in the territory's own state.</summary>
    public bool EnterGuildTerritory(int type) => GameStateMgr.Instance.GetCurStateType() == EGameStateType.GuildTerritoryState;

    public ResGonghuiMount? GetResGonghuiMount(int level) => Tables.Find<ResGonghuiMount>(level);

    public ResMount? GetGuildLoardMount(int level) =>
        GetResGonghuiMount(level) is { } row ? MountSys.Instance.GetMountForId_Level(row.mountSpecies, row.mountLevel) : null;

    public ResGonghuiBuilding? GetGuildBuildItem(int ID) => Tables.Find<ResGonghuiBuilding>(ID);

    public ResGonghuiBuildingLvl? GetGuildBuildLvTable(int iLev) => Tables.Find<ResGonghuiBuildingLvl>(iLev);

    public ResGonghuiTraining? GetGuildBuildTrain(int ID) => Tables.Find<ResGonghuiTraining>(ID);

    public ResGonghuiTrainingLvl? GetGuildBuildTrainLvTable(int iLev) => Tables.Find<ResGonghuiTrainingLvl>(iLev);

    public List<ResGonghuiBuilding> GetGuildBuildList() => [.. Tables.All<ResGonghuiBuilding>()];

    public List<ResGonghuiTrainingLvl> GetGuildBuildTrainLvList() => [.. Tables.All<ResGonghuiTrainingLvl>()];

    public List<ResGonghuiShop> GetGuildShopList(int iBuildId) =>
        [.. Tables.All<ResGonghuiShop>().Where(row => row.bldgID == iBuildId).OrderBy(row => (row.requiredBldgLvl * 100000) + row.order)];

    public ResGonghuiShop? GetGuildShopItem(int ID) => Tables.Find<ResGonghuiShop>(ID);

    public void InitMyGuildBuildTrainInfo(SCPackage answer)
    {
        const int Trainings = 6;
        if (answer.body?.guildTrainDataAck is { } told)
        {
            m_GuildBuildTrains = [.. Enumerable.Range(1, Trainings).Select(id => new SCGuildTrainData { id = id })];
            told.trains.ForEach(training => UpdateGuildBuildTrainData(training.id, training.level));
        }
    }

    public SCGuildTrainData? GetGuildBuildTrainData(int id) => m_GuildBuildTrains?.Find(training => training.id == id);

    public void UpdateGuildBuildTrainData(int ID, int iLev) => GetGuildBuildTrainData(ID)?.level = iLev;

    public IReadOnlyDictionary<int, GuildDonateData> GetGuildDonateTable() => m_donateData;

    public GuildDonateData? GetDonateDataById(int id) => m_donateData.GetValueOrDefault(id);

    public bool CheckDonateRedPoint() =>
        GetCanGainExpMemberNum(GuildActivity.Donate) > 0 && m_data.m_guildInfo?.donate_times < ConstantsData.GetIntValue(EnumConstants.GuildDonateRewardCount);

    private void InitGuildDonateTable()
    {
        foreach (var row in Tables.All<ResGuildDonate>())
        {
            m_donateData.TryAdd(row.ID, new(row.ID, row.cost, row.item, row.gonghuiExp, row.gonghuiFund));
        }
    }

    private void InitGuildMount() => (MountNPCId, MountMonsterID) = (ConstantsData.GetIntValue(907107), ConstantsData.GetIntValue(907106));

    private void OnUpdateMyGuildBuildingData(SCPackage msg)
    {
        if (msg.body?.guildBuildingPush is not { } built)
        {
            Log.Error("The push about a guild's building names none.");
            return;
        }
        if (m_data.m_guildInfo?.buildings.Find(building => building.id == built.id) is { } known)
        {
            known.level = built.level;
        }
        else
        {
            m_data.m_guildInfo?.buildings.Add(built);
        }
        Events.AddEvent(Event.UI_Msg_UpdateGuildBuildInfo, 0, 0);
        Events.AddEvent(Event.Guild_RefreshBuildings);
    }
}
