namespace Client;

public static partial class WrapSys
{
    private const int BonfireActivity = 18;

    private static DailySys Calendar => DailySys.Instance;

    public static void DailySys_PullData(LuaFunction? cb) => Calendar.PullDailyData(() => cb?.Call());

    public static List<DailyStatus> DailySys_GetData() => Calendar.GetData();

    public static DailyStatus DailySys_GetDataByID(int id) => Calendar.GetDailyStatusById(id) ?? new();

    public static bool CheckQianRenZhanRedPoint() => Calendar.CheckQianrenRedPoint();

    public static bool CheckShilianRedPoint() => Calendar.CheckShilianRedPoint();

    public static void DailySys_OnItemClick(ResCampaign? row) => Calendar.OnItemClick(row);

    public static void DailySys_OnItemClick(int id) => Calendar.OnItemClick(TableLoader.Instance.Find<ResCampaign>(id));

    public static bool DailySys_IsInTime(ResCampaign row) => Calendar.IsInTime(row);

    public static bool DailySys_IsInTimeByID(double id) => Calendar.IsInTime(ActivityRow(id));

    public static bool DailySys_IsInOpenDayByID(double id) => Calendar.IsInOpenDay(ActivityRow(id));

    public static List<int> DailySys_GetLimitState(ResCampaign row) => Calendar.GetLimitState(row);

    public static int GetPassTimeOfDayInSecond() => Calendar.GetPassTimeOfDayInSecond();

    public static bool GuildSys_Kaohuo_IsToOpen() => Calendar.IsToOpen(ActivityRow(BonfireActivity));

    public static bool GuildSys_Kaohuo_IsInTime() => Calendar.IsInTime(ActivityRow(BonfireActivity));

    public static bool GuildSys_Kaohuo_CheckLevel() => CAccMgr_Level >= ActivityRow(BonfireActivity).openLevelID;

    public static List<int> GuldSys_Kaohuo_GetTimeToOpen() => Calendar.GetLimitState(ActivityRow(BonfireActivity));

    public static int TaskSys_GetTotalActivePoint() => Calendar.GetTotalActivePoint();

    public static void DailySys_SendReceiveActiveReward(int id) => Calendar.SendReceiveActiveReward(id);

    public static bool DailySys_CheckHasGetReward(int id) => Calendar.CheckHasGetReward(id);

    public static SCAactiveYuxi? DailySys_GetYuxiInfo() => Calendar.yuxiInfo;

    public static List<faBaoShuxingList> DailySys_GetJingpoInfo() => Calendar.m_jingpoInfo;

    public static NewShuxingList? DailySys_GetNewJingpoInfo() => Calendar.m_newJingpoInfo;

    public static int DailySys_GetJingpoTotalScore() => Calendar.GetJingpoTotalScore();

    public static void DailySys_ReqYuxiReward(LuaFunction? cb) => Calendar.ReqYuxiReward(() => cb?.Call());

    public static void DailySys_ActivateYuxi() => BaseUI.OpenWindow(TarvoWindowEnum.cardGet_ui_window, 3000);

    public static void DailySys_YuxiZhuling(LuaFunction? cb) => Calendar.YuxiZhuling(rate => cb?.Call(rate));

    public static void DailySys_YuxiRising(LuaFunction? cb) => Calendar.YuxiShengxingOrJingjie(() => cb?.Call());

    public static void DailySys_SetJingpoSelectAdv(int stage) => Calendar.SetJingpoSelectAdv(stage);

    public static void DailySys_SetJingpoLockReq(int number, bool isLocked) => Calendar.SetLockOrUnlockReq(number, isLocked);

    public static void DailySys_LockOrUnlockJingpo(LuaFunction? cb) => Calendar.JingpoLockOrUnlock(() => cb?.Call());

    public static void DailySys_OpenJingpo(LuaFunction? cb) => Calendar.JingpoOpen(() => cb?.Call());

    public static void DailySys_XilianJingpo(LuaFunction? cb) => Calendar.JingpoXilian(() => cb?.Call());

    public static void DailySys_SaveJingpo(LuaFunction? cb) => Calendar.JingpoSave(() => cb?.Call());

    public static void DailySys_AbandonSaveJingpo(LuaFunction? cb) => Calendar.JingpoAbandonSave(() => cb?.Call());

    /// <summary>Only the newest of these timers can be removed.</summary>
    public static void QuizzSys_CloseByLeftTime(float time) => QuizzSys_Seq = TimerSys.Instance.AddTimerEventByLeftTime(
        static () =>
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.quizz_ui_window, false);
            QuizzSys_Seq = -1;
        },
        time);

    /// <summary>Consoles for a wrong answer in the competition.</summary>
    public static void QuizzSys_ShowRewardItems(int taskID, bool isRight)
    {
        const int ConsolationText = 1601006, Share = 905004;
        if (!isRight && QuizzSys_taskstatus?.m_task?.ID == QuizzSys_CompetitionId)
        {
            BaseUI.ShowTips(ConsolationText, ConstantsData.GetValue(Share).ToString(System.Globalization.CultureInfo.InvariantCulture));
        }
    }

    public static bool QuizzSys_isRightTime() => QuizzSys_taskstatus?.m_task is { } task
        && Array.Find(TableLoader.Instance.All<ResCampaign>(), row => row.relatedTaskId == (task.hastask == 0 ? task.ID : task.hastask)) is { } activity
        && Calendar.IsInTime(activity);

    public static void PrimarySysBtn_OnQuestionClick() => QuestionnaireModule.OnQuestionClick();

    public static void ActivityGuideSys_OpenWindow(int state) => ActivityGuideSys.Instance.RefreshActivityGuidedWindow(state);

    public static int ActivityGuideSys_GetDicCount() => ActivityGuideSys.Instance.GetDicCount();

    public static int ActivityGuideSys_GetCurShowIndex() => ActivityGuideSys.Instance.GetCurShowIndex();

    public static void ReqServerLevelInfo() => ServerLevelBreakthroughSys.Instance.ReqServelLevelInfo(null);

    public static int ServerLevelBreakthroughSys_GetCurServerLevel() => ServerLevelBreakthroughSys.Instance.m_serverLevel;

    public static ResRedPacket? RedPacketSys_GetResRedPacket(int id) => RedPacketSys.GetResRedPacket(id);

    public static RedPacketSys.RedPacket? RedPacketSys_GetOpenigRedPacket() => RedPacketSys.Instance.m_OpeningRP;

    public static RedPacketSys.RedPacketPool.PoolList? RedPacketSys_GetCanSendRedPacketPoolList() =>
        RedPacketSys.RedPacketPool.Instance.GetPoolList(RedPacketSys.RedPacketPool.Status.CanSend, RedPacketSys.RPSendPos.None);

    public static void RedPacketSys_SendRedPacket(int money, int num, int configID, bool hasKouling, string content, int pos, int uidSeed) =>
        RedPacketSys.Instance.SendRedPacket(money, num, configID, hasKouling, content, (RedPacketSys.RPSendPos)pos, uidSeed);

    public static void RedPacketSys_LookOrOpenRedPacketDetail(int uID, RedPacketSys.RPSendPos place, bool isOpen) =>
        RedPacketSys.Instance.LookOrOpenRedPacketDetail(uID, place, isOpen);

    public static void RedPacketSys_SendThankMsg(int uID, RedPacketSys.RPSendPos place, int type) => RedPacketSys.Instance.SendThankMsg(uID, place, type);

    public static bool RedPacketSys_CheckIsLegalKouling(string? text) => RedPacketSys.Instance.CheckIsLegalKouling(text);

    public static int RedPacketSys_PosToInt(RedPacketSys.RPSendPos place) => (int)place;

    private static ResCampaign ActivityRow(double id) =>
        TableLoader.Instance.Find<ResCampaign>((int)id) ?? throw new LuaException($"there is no activity {id}");
}
