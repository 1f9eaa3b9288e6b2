/*
 * Forwards static calls to the one GuildSys instance and adds a default, a filter or a question
 * where a plain call is not enough. The war methods share the list m_wildWarGuilds and address a
 * guild by its index there, so an index holds good only while that list stays the same; the index
 * last shown is kept in GuildSys. The feast methods walk the hero to the spot at once when he is
 * on the guild's grounds, and otherwise hand the walk as a callback to the journey there.
 */
namespace Client;

public static partial class WrapSys
{
    private static GuildSys Guild => GuildSys.Instance;

    public static void GuildSys_ShowGuildUI() => Guild.ShowGuildUI(true);

    public static void GuildSys_ShowGuildUI(bool show) => Guild.ShowGuildUI(show);

    public static void GuildSys_ShowRank() => Guild.ShowGuildRankWindow(true);

    public static string GuildSys_GetGuildName() => Guild.GetGuildName();

    public static string GuildSys_GetMemberNameByRid(long rid) => Guild.GetMyGuildMemberByRid(rid).name;

    public static SCGuildInfoRsp? GuildSys_GetMyGuildData() => Guild.getGuildInfo();

    public static SCGuildInfoRsp? GuildSys_getGuildInfo() => Guild.getGuildInfo();

    public static GuildMineInfo? GuildSys_GetGuildMineInfo() => Guild.getGuildMineInfo();

    public static List<GuildListItem>? GuildSys_GetGuildList() => Guild.GetGuildList();

    public static List<GuildWildWarData>? GuildSys_GetWildGuildList() => Guild.m_wildWarGuilds;

    /// <summary>
    /// Gives the same m_wildWarGuilds as GuildSys_GetWildGuildList, so whatever changes that list
    /// shows through both methods.
    /// </summary>
    public static List<GuildWildWarData>? GuildSys_GetSearchedGuildList() => Guild.m_wildWarGuilds;

    /// <summary>
    /// The last entry with this id wins. Without guild data or such an entry the caller gets a
    /// fresh building of level 1, which is not added to the guild's list, so changes made to it are
    /// not kept.
    /// </summary>
    public static SCGuildBuilding GuildSys_GetMyGuildBuildData(int id) =>
        Guild.getGuildInfo()?.buildings.FindLast(building => building.id == id) ?? new() { id = id, level = 1 };

    public static bool Guild_CheclSelfIsLeaderOrViceLeader() => Guild.CheclSelfIsLeaderOrViceLeader();

    /// <summary>
    /// FindAll builds a new list in the stored order, so callers may change the list itself, but
    /// its war objects are those that GuildSys holds.
    /// </summary>
    public static List<WildGuildWarState> GuildSys_GetCurWaringState(int iGuildIndex) => WarsOf(iGuildIndex).FindAll(war => !war.is_finish);

    /// <summary>
    /// No key is compared: the stored order is turned round, last war first. Enumerable.Reverse is
    /// named outright because List has a Reverse of its own that would turn the stored list in
    /// place.
    /// </summary>
    public static List<WildGuildWarState> GuildSys_GetSortedWarState(int iGuildIndex) => [.. Enumerable.Reverse(WarsOf(iGuildIndex))];

    public static void GuildSys_SearchGuildItem(string strName) => Guild.SearchGuildItem(strName);

    /// <param name="iGuildIndex">-1 for the one that was last shown.</param>
    public static void GuildSys_OpenGuildWarInfoUI(int iGuildIndex) =>
        BaseUI.OpenWindow(TarvoWindowEnum.guild_information_ui_window,
            iGuildIndex == -1 ? Guild.m_iSelWildGuildIndex : Guild.m_iSelWildGuildIndex = iGuildIndex);

    public static void GuildSys_GuildWildWarState(long iWarId, int iGuildId) => Guild.GetWildWarState(iWarId, iGuildId);

    public static void GuildSys_GuildWildWarEnableInfo() => Guild.GetMyWildWarEnableInfo();

    public static void GuildSys_ViewGuildInfo(int iGuildId) => Guild.ViewGuild(iGuildId);

    /// <summary>
    /// Declares nothing by itself. The window gets two callbacks, and DecWarToGuild runs from the
    /// first of them; the second closes the window. The two constants are put into the question as
    /// text.
    /// </summary>
    public static void GuildSys_DecWarInfo(int iGuildId)
    {
        const int Title = 2500001, QuestionText = 2500002, Minutes = 907001, Price = 907002;
        Guild.ShowGuildTipsWindow(
            true, TextData.GetText(Title), TextData.GetText(QuestionText, $"{ConstantsData.GetValue(Minutes)}", $"{ConstantsData.GetValue(Price)}"),
            () => Guild.DecWarToGuild(iGuildId), Guild.CloseGuildTips, GuildOperatorType.None);
    }

    public static void GuildSys_GetStateUpdateTime(int iTime) => TimerSys.Instance.AddTimerEventByLeftTime(() =>
    {
        // Tested when the timer fires, with the iTime of the call: at zero or below the timer
        // still runs, but no event is raised.
        if (iTime > 0)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_UpdateWildStateUpdateTime, iTime);
        }
    }, 1);

    public static ResGonghuiBuilding? GuildSys_GetGuildBuildItem(int id) => Guild.GetGuildBuildItem(id);

    public static List<ResGonghuiBuilding> GuildSys_GetGuildBuildList() => Guild.GetGuildBuildList();

    public static ResGonghuiBuildingLvl? GuildSys_GetGuildBuildingLv(int iLev) => Guild.GetGuildBuildLvTable(iLev);

    public static ResGonghuiTraining? GuildSys_GetGuildBuildTrain(int id) => Guild.GetGuildBuildTrain(id);

    public static ResGonghuiTrainingLvl? GuildSys_GetGuildBuildTrainLv(int iLev) => Guild.GetGuildBuildTrainLvTable(iLev);

    public static List<ResGonghuiTrainingLvl> GuildSys_GetBuildTrainLvList() => Guild.GetGuildBuildTrainLvList();

    public static ResGuild? GuildSys_GetGuildInfoTable() => Guild.GetGuildInfoTable();

    public static SCGuildTrainData? GuildSys_GetGuildBuildTrainData(int id) => Guild.GetGuildBuildTrainData(id);

    public static void GuildSys_UpdateGuildBuildTrainData(int id, int iLev) => Guild.UpdateGuildBuildTrainData(id, iLev);

    public static List<ResGonghuiShop> GuildSys_GetGuildShopList(int iBuildId) => Guild.GetGuildShopList(iBuildId);

    public static ResGonghuiShop? GuildSys_GetGuildShopItem(int id) => Guild.GetGuildShopItem(id);

    /// <summary>
    /// The row is looked up by the hero's own job, so without his own guild record the result is
    /// null.
    /// </summary>
    public static ResGonghuiPower? GuildSys_GetGonghuiPower() => Guild.getGuildMineInfo() is { } own ? Guild.GetGonghuiPower(own.job) : null;

    public static bool GuildSys_CheckHasJoinGuild() => Guild.CheckHasJoinGuild();

    public static bool GuildSys_CheckInXiwuList(long rid) => Guild.CheckInXiWuList(rid);

    public static bool GuildSys_CheckInSelfGuildLord() => Guild.CheckInSelfGuildLord();

    public static void GuildSys_ShowXiWuTips()
    {
        // A rid of 0 stands for no drill running, and then nothing is shown.
        if (Guild.m_curXiWuRid != 0)
        {
            BaseUI.ShowTips(EnumText.ET_DrillRunning);
        }
    }

    public static string GuildSys_GetMyGuildMemberListLua() => Guild.GetMyGuildMemberListLua();

    /// <summary>Walks to the place of the feast.</summary>
    public static void GuildSys_GoToGuildLordZhujiu()
    {
        Vector3 spot = new(ConstantsData.GetValue(810006), ConstantsData.GetValue(810007), ConstantsData.GetValue(810008));
        // Spot and name are read before the journey and captured by Walk, so it uses these values
        // however late it is called. A missing Lua system or value gives an empty name.
        var name = LuaRootSys.Instance.GetLuaSystem("ZhujiuSys")?.GetLuaStringData("GetLevelName") ?? "";
        if (MapMgr.Instance.IsInGuildLord())
        {
            Walk();
        }
        else
        {
            Guild.GoToGuildLord(null, Walk, 0, "", false);
        }

        void Walk()
        {
            BaseUI.AddNavTarget(name);
            EventSys.Instance.AddEvent(Event.DORNIK2_PlayerGotoPos, new SceneNavRequest(spot, null, 0.5f, SceneNavType.Manual));
        }
    }

    public static void GuildSys_GoToGuildLord() => Guild.GoToGuildLord(null, null, 0, "", false);

    public static void GuildSys_GoToGuildXiWu(long rid, float x, float y, float z, int dir) => Guild.GoToGuildXiWu(rid, x, y, z, dir);

    public static void GuildSys_EndGuildXiWu() => Guild.EndGuildXiWu();

    /// <summary>
    /// Reads 0 while there is no guild data.
    /// </summary>
    public static int GetLeftZhujiuTime() => Guild.getGuildInfo()?.has_khero_count ?? 0;

    /// <summary>
    /// Changes the client's copy by one, say from 4 to 5; no message is sent here.
    /// </summary>
    public static void AddLeftZhuJiuTime() => SetLeftZhujiuTime(GetLeftZhujiuTime() + 1);

    /// <summary>
    /// Without guild data the value is dropped silently, so a later read gives 0 again.
    /// </summary>
    public static void SetLeftZhujiuTime(int times) => Guild.getGuildInfo()?.has_khero_count = times;

    public static void ShowZhujiuEndAsk()
    {
        const int QuestionText = 189340;
        // On the guild's grounds it is only a walk, so he goes unasked; from elsewhere he would
        // change maps, so the window asks first and gets the walk as its callback.
        if (MapMgr.Instance.IsInGuildLord())
        {
            GuildSys_GoToGuildLordZhujiu();
        }
        else
        {
            HandleErrorWindow.Ask(TextData.GetText(QuestionText), GuildSys_GoToGuildLordZhujiu);
        }
    }

    /// <summary>
    /// An index out of range, a negative one included, a missing list and missing states all give a
    /// new empty list, so callers need no null check.
    /// </summary>
    private static List<WildGuildWarState> WarsOf(int guildIndex) => Guild.m_wildWarGuilds?.ElementAtOrDefault(guildIndex)?.states ?? [];
}
