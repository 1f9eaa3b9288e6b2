namespace Client;

/// <summary>The ways into levels and out of them, and the tower.</summary>
public static partial class WrapSys
{
    public static int CLevelLeftSys_BuyTime => CLevelLeftSys.Instance.BUY_TIME;

    public static int CLevelLeftSys_GetTotalTime() => CLevelLeftSys.Instance.GetTotalTimes();

    public static void EnterRepeatAndOncePass(Task task) => MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(task.param_1, false), null, false);

    public static void GotoGuoGuanMap(int guoguanId) => MapMgr.Instance.GoToMap(
        TableLoader.Instance.Find<GuoGuanZhanJiang>(guoguanId) != null ? GuoGuanMap.GetEnterInfoByID(guoguanId)
            : throw new LuaException($"there is no gate {guoguanId}"), null, false);

    public static GuoGuanZhanJiang? CurrentGuoGuanInfo() =>
        MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_GuoGuanZhanJiang ? GuoGuanMap.Instance.CurGuoGuanInfo : null;

    public static void GotoMysteryMap(int mysteryMapId) => MapMgr.Instance.GoToMap(MysteryMap.GetEnterMapInfo(mysteryMapId), null, false);

    public static void FubenMapFightComplete()
    {
        GameState.SetLevelStateType(GameState.ELevelStateType.Level_Complete, true);
        EnableAI(false);
    }

    public static void QuitFuben() => SceneSys.Instance.curSceneController?.GiveupAndQuitFuben();

    public static void OnlineFuBenSys_PreEnterOnlineFuBen(int onlineFubenID, int instID, bool autoCreateTeam, bool isSkip) =>
        OnlineFuBenSys.Instance.PreEnterOnlineFuBen(onlineFubenID, instID, autoCreateTeam, null, isSkip);

    public static ResTrialBoxReward? ShilianSys_GetShilianBoxById(int id) => TableLoader.Instance.Find<ResTrialBoxReward>(id);

    public static ResBattle? BattleSys_GetBattleDataByID(int battle, int diff) =>
        TableLoader.Instance.Find<ResBattle>(new ResBattleId { battle = battle, battleDiff = diff });

    public static string BattleSys_GetFubenName(int ID) => TableLoader.Instance.Find<tarvo_resource.OnlineMap>(ID)?.name ?? "";

    public static int BattleSys_GetStandardCombat(int diff) => BattleSys_GetStandardCombat(diff, 0);

    public static int BattleSys_GetStandardCombat(int diff, int maxLevel)
    {
        const int Difficulties = 909330, Factors = 10030;
        var level = maxLevel > 0 ? Math.Min(maxLevel, CAccMgr.Instance.Level) : CAccMgr.Instance.Level;
        var advised = TableLoader.Instance.Find<ResLevelFunctionItem>(level)?.suggestFight ?? 0;
        return (int)(advised * ConstantsData.GetValue(ConstantsData.GetIntValue(Difficulties + diff) + Factors));
    }

    public static void ClimbeTowerSys_InitBossIDList() =>
        ClimbeTowerSys_bossID_list ??= [.. TableLoader.Instance.All<ResClimbeTower>().Select(floor => floor.bossId)];

    public static string[]? ClimbeTowerSys_GetBossHeadIconAndNameByID(int id) =>
        TableLoader.Instance.Find<ResMonster>(id) is { } boss ? [boss.head, boss.name] : null;

    public static ResClimbeTower? ClimbeTowerSys_GetTowerInfoByLayer(int layer) => TableLoader.Instance.Find<ResClimbeTower>(layer);

    public static int ClimbeTowerSys_GetTowerNum() => TableLoader.Instance.All<ResClimbeTower>().Length;

    public static void ClimbeTowerSys_TowerStart(int TowerID)
    {
        const int NotFromHereText = 2606063;
        const enPworldMapType Tower = enPworldMapType.enPworldMapType_SingleClimbeTower;
        var maps = MapMgr.Instance;
        if (maps.CurrentMapType is not (Tower or enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine
            or enPworldMapType.enPworldMapType_GuildLord))
        {
            BaseUI.ShowTips(NotFromHereText);
        }
        else if (ClimbeTowerSys_GetTowerInfoByLayer(TowerID) is { } floor)
        {
            ClimbeTowerSys_curSelectTowerID = TowerID;
            if (maps.CurrentMapID > 0 && maps.CurrentMapType != Tower)
            {
                MapBase.SaveLastMapInfo();
            }
            // The same floor again needs another id to count as a change.
            var id = TowerID == Math.Abs(maps.CurrentMapID) ? -maps.CurrentMapID : TowerID;
            maps.GoToMap(new SingleFubenEnterInfo
            {
                mapType = Tower,
                mapID = id,
                m_curDiffcult = floor.levelDifficulty,
                m_IsFirstEnter = true,
                m_mapName = floor.mapName
            }, null, false);
        }
    }

    public static void ClimbeTowerSys_HandleTimeStart()
    {
        const int HurryText = 2606039;
        ClimbeTowerSys_totalTime = RequireFloor(ClimbeTowerSys_curSelectTowerID).timeLimit;
        ClimbeTowerSys_leftTimeCounter = new() { Value = ClimbeTowerSys_totalTime };
        BaseUI.ShowTips(HurryText);
        SceneSys.Instance.NextState();
        ClimbTowerSys_EnableTimeCount = true;
    }

    /// <summary>Shows what floors pay on a sweep: with -1 only the first of them, with -2 only in the chat.</summary>
    public static void ClimbeTowerSys_ShowRewardByLayer(int layer_start, int layer_end, int showType)
    {
        var first = Math.Max(layer_start, 1);
        List<RewardItem> items =
        [
            .. Enumerable.Range(first, showType == -1 ? 1 : Math.Max(layer_end - first + 1, 0))
                .SelectMany(layer => RequireFloor(layer).sweep).Select(line => new RewardItem(line.id, line.number, 0, false)),
        ];
        if (showType == -2)
        {
            items.ForEach(item => TaskSys.Instance.GettedItemNotify(item.m_id, item.m_num, 0));
        }
        else
        {
            TaskSys.Instance.ShowGettedRewardItems(items, true);
        }
    }

    public static void ClimbeTowerSys_ShowSysReward(int layer, bool isFirst)
    {
        var floor = ClimbeTowerSys_GetTowerInfoByLayer(layer);
        (isFirst ? floor?.reward : floor?.sweep)?.ForEach(line => TaskSys.Instance.GettedItemNotify(line.id, line.number, 0));
    }

    public static void ClimbeTowerSys_LeftTower()
    {
        (ClimbTowerSys_EnableTimeCount, ClimbeTowerSys_mID_dic) = (false, null);
        MapMgr.Instance.ExitCurMap(() => TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.climbetower_ui_window, true));
    }

    public static List<ResBuff?>? ClimbeTowerSys_GetTowerBuffByNum(int num) =>
        TableLoader.Instance.All<ResClimbeTowerBuff>().Where(row => row.ID <= num).MaxBy(row => row.ID)?.BUFF.ConvertAll(TableLoader.Instance.Find<ResBuff>);

    public static void ClimbTower_SendLogData() => SingleClimbeTowerMap.Instance.SendLogData();

    private static ResClimbeTower RequireFloor(int layer) =>
        ClimbeTowerSys_GetTowerInfoByLayer(layer) ?? throw new LuaException($"the tower has no floor {layer}");
}
