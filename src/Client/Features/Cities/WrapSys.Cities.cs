namespace Client;

public static partial class WrapSys
{
    private static GuildCityBattleSys CityBattle => GuildCityBattleSys.Instance;

    /// <summary>What a script sees between it and the system: nothing, for a callback without arguments.</summary>
    private static Action<SCPackageBody> WithoutAnswer(Action? func) => _ => func?.Invoke();

    public static List<int>? GuildCityBattleSys_GetCityIdList() => CityBattle.m_cityIdList;

    public static Dictionary<int, GuildCityBattleSys.CbCityInfo>? GuildCityBattleSys_GetCityInfoDic() => CityBattle.GetCityInfoDic();

    public static GuildCityBattleSys.CbCityInfo? GuildCityBattleSys_GetCityInfo(int cityId) => CityBattle.GetCityInfo(cityId);

    /// <summary>0 before the first battle.</summary>
    public static int GuildCityBattleSys_GetCityId() => CityBattle.GetBattleInfoMgr()?.m_cityId ?? 0;

    public static List<GuildCityBattleSys.CbHistory>? GuildCityBattleSys_GetHistoryList() => CityBattle.m_HistoryList;

    public static List<GuildCityBattleSys.TotemInfo>? GuildCityBattleSys_GetTotemList() => CityBattle.GetBattleInfoMgr()?.GetTotemList();

    public static GuildCityBattleSys.MyInfo? GuildCityBattleSys_GetMyScoreInfo() => CityBattle.GetBattleInfoMgr()?.GetMyInfo();

    public static int[]? GuildCityBattleSys_GetCampaignFrame() => CityBattle.GetActivityTimeMgr()?.GetCampaignFrame();

    public static GuildCityBattleSys.ActivityTimeMgr? GuildCityBattleSys_GetTimeMgr() => CityBattle.GetActivityTimeMgr();

    public static List<int>? GuildCityBattleSys_GetSecList() => CityBattle.GetActivityTimeMgr()?.GetSecList();

    public static GuildCityBattleSys.BattleResult? GuildCityBattleSys_GetCityBattleResult() => CityBattle.m_result;

    public static void GuildCityBattleSys_RequestCityBattleInfo(Action? func) => CityBattle.RequestCityBattleInfo(WithoutAnswer(func));

    public static void GuildCityBattleSys_UpdatePlayerCountAtTimes(int time, Action<SCPackageBody>? func) => CityBattle.UpdatePlayerCountAtTimes(time, func);

    public static void GuildCityBattleSys_StopPlayerCountUpdate() => CityBattle.StopPlayerCountUpdate();

    public static void GuildCityBattleSys_UpdateScoreRankAtTimes(int time, Action<SCPackageBody>? func) => CityBattle.UpdateScoreRankAtTimes(time, func);

    public static void GuildCityBattleSys_StopScoreRankUpdate() => CityBattle.StopScoreRankUpdate();

    public static void GuildCityBattleSys_RequestSingleCityInfo(int cityId, Action<SCPackageBody>? func) => CityBattle.RequestSingleCityInfo(cityId, func);

    public static void GuildCityBattleSys_RequestCityBattleHistoryInfo(Action<SCPackageBody>? func) => CityBattle.RequestCityBattleHistoryInfo(func);

    public static void GuildCityBattleSys_RequestScoreList(Action<SCPackageBody>? func) => CityBattle.RequestScoreList(func);

    public static void GuildCityBattleSys_SendDeclareWarMsg(int cityId, Action? func) => CityBattle.SendDeclareWarMsg(cityId, WithoutAnswer(func));

    public static void GuildCityBattleSys_SendCancelDeclareMsg(Action? func) => CityBattle.SendCancelDeclareMsg(WithoutAnswer(func));

    public static void GuildCityBattleSys_RequestEnterBattleScene(int cityId, Action? func) => CityBattle.RequestEnterBattleScene(cityId, WithoutAnswer(func));

    public static void GuildCityBattleSys_ExitBattleScene() => CityBattle.ExitBattleScene();

    public static int GuildCityBattleSys_GetDeclaredCityId() => CityBattle.m_DeclaredCityId;

    public static List<int>? GuildCityBattleSys_GetOwnedCitys() => CityBattle.m_OwnedCitys;

    public static int GuildCityBattleSys_GetCurrentState() => (int)CityBattle.GetCurrentState();

    public static float GuildCityBattleSys_GetPerfectInProcess() => CityBattle.GetActivityTimeMgr()?.GetPerfectInProcess() ?? 0;

    /// <summary>1 for one that is not in sight.</summary>
    public static float GuildCityBattleSys_GetTotemHpPerecent(long totemSeq) =>
        ActorManager.Instance.GetActorByID(totemSeq) is SceneActor { attributeComponent.creatureData: var data }
            ? Math.Max(data.m_currentHP, 0) / (float)data.m_maxHP : 1;

    public static string GuildCityBattleSys_GetColoredJunjieLable(int junjieId) =>
        CPlayerTitleSys.GetResChengHaoByID(junjieId) is { } rank ? TarvoUITools.GetColorBBCodeByStr(rank.color, true) + rank.name : "";

    public static void GuildCityBattleSys_NavToTotem(int totemId) => CityBattle.GetBattleInfoMgr()?.NavToTotem(totemId);

    public static string? HandleCityBattleErrorWindow_ContentStr { set => HandleCityBattleErrorWindow.m_contentStr = value; }

    public static string? HandleCityBattleErrorWindow_ConsumeStr { set => HandleCityBattleErrorWindow.m_consumeStr = value; }

    public static string? HandleCityBattleErrorWindow_OkStr { set => HandleCityBattleErrorWindow.m_okStr = value; }

    public static void HandleCityBattleErrorWindow_SetOkCallBack(Action<object?, object?>? func) =>
        HandleCityBattleErrorWindow.m_okCallBack = (p1, p2) => func?.Invoke(p1, p2);
}
