namespace Client;

/// <summary>What scripts and the client keep for each other: quizzes, battles of generals, journeys and the tower.
/// The numbers of the tables are read once.</summary>
public static partial class WrapSys
{
    /// <summary>The tips of a general were opened from the chat.</summary>
    public static bool IsEnterCardTipsFromChatSys;

    /// <summary>The general that was last picked to be shown in the chat.</summary>
    public static CCardSys.CCard? CChatSys_SelectCCard;

    public static int QuizzSys_Seq = -1;
    public static float QuizzSys_LeftTimeClose = ConstantsData.GetValue(EnumConstants.QuizzSys_LeftTimeClose);
    public static float QuizzSys_Ratio = ConstantsData.GetValue(EnumConstants.QuizzSys_Ratio);
    public static int QuizzSys_CompetitionId = ConstantsData.GetIntValue(EnumConstants.QuizzSys_CompetitionId);
    public static int QuizzSys_QuizId = ConstantsData.GetIntValue(905007);
    public static int QuizzSys_taskID;
    public static TaskStatus? QuizzSys_taskstatus;
    public static bool QuizzSys_isWindowOpen;
    public static int TalkRightOrWrongID;

    public static float CardBattleSys_TotalSuccessRate = ConstantsData.GetValue(EnumConstants.CardBattle_TotalSuccessRate);
    public static float CardBattleSys_BaseAwardPercentWhenFailed = ConstantsData.GetValue(EnumConstants.CardBattle_BaseAwardPercentWhenFailed);
    public static int CardBattleSys_MostBattleNum = ConstantsData.GetIntValue(EnumConstants.CardBattle_MostBattleNumInTheSameTime);
    public static int CardBattleSys_ItemIDWhenNotFree = ConstantsData.GetIntValue(EnumConstants.CardBattle_ItemIDWhenNotFree);
    public static int CardBattleSys_ItemNumWhenNotFree = ConstantsData.GetIntValue(EnumConstants.CardBattle_ItemNumWhenNotFree);

    public static float AdventureBattleSys_TotalSuccessRate = ConstantsData.GetValue(EnumConstants.AdventureBattle_TotalSuccessRate);
    public static float AdventureBattleSys_BaseAwardPercentWhenFailed = ConstantsData.GetValue(EnumConstants.AdventureBattle_BaseAwardPercentWhenFailed);
    public static int AdventureBattleSys_MostBattleNum = ConstantsData.GetIntValue(EnumConstants.AdventureBattle_MostBattleNumInTheSameTime);
    public static int AdventureBattleSys_ItemIDWhenNotFree = ConstantsData.GetIntValue(EnumConstants.AdventureBattle_ItemIDWhenNotFree);
    public static int AdventureBattleSys_ItemNumWhenNotFree = ConstantsData.GetIntValue(EnumConstants.AdventureBattle_ItemNumWhenNotFree);

    public static bool ClimbTowerSys_EnableTimeCount;
    public static TimeCount? ClimbeTowerSys_leftTimeCounter;
    public static int ClimbeTowerSys_totalTime;

    /// <summary>The floor that the player is on.</summary>
    public static int ClimbeTowerSys_curSelectTowerID;

    /// <summary>Which monster stands in the place of each of the map's.</summary>
    public static Dictionary<int, int>? ClimbeTowerSys_mID_dic;

    public static int ClimbeTowerSys_boosRandomSeed;

    /// <summary>The boss of each floor.</summary>
    public static List<int>? ClimbeTowerSys_bossID_list;
}
