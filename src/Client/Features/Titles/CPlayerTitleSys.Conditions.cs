/*
 * Judges the conditions of titles and ranks, and writes progress as text. Measure is the centre:
 * it turns a condition into a pair of what the hero has and what is needed, or null.
 * CheckConditionAccept compares the pair, GetCurDegreeNum shows its first half, and MeetsAll joins
 * the conditions of one title for the activation checks and red points. Ask and AskSystem fetch
 * the numbers that live in scripts.
 */
namespace Client;

/// <summary>
/// What a title takes, and how far the hero has come. Nothing is remembered: each question goes to the system that knows.
/// Mostly Param1 says what counts, and Param2 how much is needed. Kinds that nothing counts are never met: only the server gives such titles.
/// </summary>
public sealed partial class CPlayerTitleSys
{
    /// <summary>
    /// Ranks are climbed by ID, one at a time, so their IDs must follow each other without a gap.
    /// From rank 0 the next is 1; where no row has the next ID, the ladder ends.
    /// </summary>
    private CTitleData? NextTouxian => GetTouxianDataByID(m_curTouxianID + 1);

    /// <summary>"(a/b)" in two colours, which stay open.</summary>
    public static string AddColor(int a, int b, string colorA, string colorB) => $"{colorB}({AddColorNOFlag(a, b, colorA, colorB)})";

    /// <summary>
    /// The colours don't depend on whether a reaches b. With 3, 5, "[05d300]" and "[ffffff]" the
    /// text is "[05d300]3[ffffff]/5".
    /// </summary>
    public static string AddColorNOFlag(int a, int b, string colorA, string colorB) => $"{colorA}{a}{colorB}/{b}";

    /// <summary>
    /// A null from Measure doesn't match the pattern, so such a condition is unmet whatever it
    /// needs.
    /// </summary>
    public bool CheckConditionAccept(CTitleData record, int index) => Measure(record, index) is var (value, needed) && value >= needed;

    /// <summary>
    /// The sign-in streak is judged by the longest one, but shown as the running one until the goal
    /// is met. With 7 needed, a best of 5 and a current streak of 2 shows 2; a best of 8 shows 8.
    /// </summary>
    public int GetCurDegreeNum(CTitleData? record, int index) => record == null || Measure(record, index) is not var (value, needed) ? 0
        : record.m_typeList[index] == ConditionType.CheckStill && value < needed ? (int)Ask("checkinData", "GetCurSignSeries")
        : (int)value;

    public bool hasNextTouxian() => NextTouxian != null;

    /// <summary>
    /// False at the top of the ladder. Init binds this to the red point "touxian_upgrade".
    /// </summary>
    public bool CheckTouxianDataCanActivate() => NextTouxian is { } next && MeetsAll(next);

    /// <summary>How many conditions of the next rank are met; -1 at the top.</summary>
    public int GetTouxianDataCanactiveNum() =>
        NextTouxian is { } next ? Enumerable.Range(0, next.m_typeList.Count).Count(i => CheckConditionAccept(next, i)) : -1;

    /// <summary>
    /// IDs that aren't in the title map, such as those of ranks, don't count.
    /// </summary>
    public int GetActiveNum(List<int> ids) => ids.Count(id => GetTitleDataByID(id) is { m_isGet: true });

    public string GetSingleActiveNumStr(List<int> ids) => AddColor(GetActiveNum(ids), ids.Count, "[05d300]", "[ffffff]");

    /// <summary>
    /// Sums over the tabs of m_sortedTitleMap, so ranks and the titles of other channels are in
    /// neither number.
    /// </summary>
    public string GetTotalActiveNumStr() => $"({m_sortedTitleMap.Values.Sum(GetActiveNum)}/{m_sortedTitleMap.Values.Sum(ids => ids.Count)})";

    /// <summary>A number from a table of the scripts.</summary>
    private static double Ask(string table, string function) =>
        WindowBaseLua.GetValueFrom<object>(table, function, true) switch { double number => number, long number => number, _ => 0 };

    /// <summary>
    /// A missing system or a missing answer counts as 0, and a fraction is dropped: 2.9 becomes 2.
    /// </summary>
    private static double AskSystem(string system, string function, params object?[] args) =>
        (int)(LuaRootSys.Instance.GetLuaSystem(system)?.GetLuaDoubleData(function, args) ?? 0);

    /// <summary>What the hero has, and what is needed; null for what can't be met.</summary>
    private static (double Value, int Needed)? Measure(CTitleData record, int index)
    {
        // An index beyond the row's conditions ends here with null. This also guards
        // m_typeList[index] below, because that list is made from the same conditions.
        if (record.m_resData.type.ElementAtOrDefault(index) is not { Param1: var what, Param2: var needed })
        {
            return null;
        }
        var (kind, equipment) = (record.m_typeList[index], EquipSys.Instance);
        // These kinds are answered with yes or no. For the ranks and the stage Param1 is the
        // threshold itself, and Param2 is not used. Without limit break data the comparison gives
        // false, not null, so the condition can still be measured.
        bool? isMet = kind switch
        {
            ConditionType.FullStarEquip => equipment.CheckEquipStar(what, needed),
            ConditionType.TVTRankAchieve => Ask("ZhengBaSys", "GetCur3v3Level") >= what,
            ConditionType.OVORankAchieve => Ask("ZhengBaSys", "GetCur1v1Level") >= what,
            ConditionType.BreakStateStage => LimitBreakSys.Instance.GetLBData()?.stage >= what,
            _ => null,
        };
        // These kinds give an amount to hold against Param2; where they use Param1, it narrows
        // what is counted. A new kind belongs in just one of the two switches, since an answer
        // from the first hides the second.
        double? count = kind switch
        {
            ConditionType.ObtainItemNeedDelete or ConditionType.ObtainItemNoNeedDelete => PackSys.Instance.GetItemByID(what).num,
            ConditionType.CheckStill => Ask("checkinData", "GetSignMaxSeries"),
            ConditionType.UnlockWeaponTypeNum => equipment.CheckActivedWeaponNum(),
            ConditionType.LevelWeaponSkillTypeNum => PSkillSys.Instance.CheckWeaponAdvCount(what),
            ConditionType.ObtainStarCardNum => CCardSys.Instance.GetEnableCardNumByStar(what),
            ConditionType.ObtainQualityCardNum => CCardSys.Instance.GetEnableCardNumByQuality(what),
            ConditionType.PlayerLevel => CAccMgr.Instance.Level,
            ConditionType.SignInTotalNum => Ask("checkinData", "GetSignTotalCount"),
            ConditionType.SpecialStarNumAllEquipAchieveNum => equipment.GetReachSpecialStarNumEquipNum(what),
            ConditionType.StrongthLevelAllWeapomAchieveNum => WeaponSys.CreateInstance().CheckStrongthLevelNum(what),
            ConditionType.StrongthLevelAllEquipAchieveNum => equipment.GetReachUpLevelEquipNum(what),
            ConditionType.CombatValueAchieve => CombatSys.Instance.GetNetCombatValue(),
            ConditionType.QualityWeaponTypeNum => PSkillSys.Instance.CheckWeaponSkillLevelCount(what),
            ConditionType.UnlockClothNum => FashionSys.Instance.getCurActiveFashionNum(),
            ConditionType.LevelGemMosaicNum => CFuWenSys.Instance.CheckLevelAchieveNum(what),
            ConditionType.ObtainQualityMountsNum => MountSys.Instance.CheckMountAdvNum(what),
            ConditionType.ObtainFriendNum => FriendSys.Instance.GetFriendList().Count,
            ConditionType.FinishTaskNum => TaskSys.Instance.GetTaskHistoryCommitTimes(what),
            ConditionType.LevelPetNum => AskSystem("PetSys", "GetPetNumByLevel", what),
            ConditionType.ClimbTowerLevel => AskSystem("ClimbeTowerSys", "GetHistoryLayer"),
            ConditionType.SkillPetNum => AskSystem("PetSys", "GetPetNumBySkillNum", what),
            ConditionType.PetPolymerization => AskSystem("PetSys", "GetPolymerizationTime"),
            ConditionType.ThreeGradeWingNum => WingSys.Instance.GetGradeWingNumByGrade(what),
            ConditionType.ChengQualityWingNum => WingSys.Instance.GetQualityWingNumByQuality(what),
            _ => null,
        };
        // A yes or no becomes 1 or 0 out of 1, so callers compare both sorts alike: level 4 where
        // 5 is asked gives (0, 1), and 3 friends out of 5 give (3, 5).
        return isMet != null ? (isMet.Value ? 1 : 0, 1) : count != null ? (count.Value, needed) : null;
    }

    /// <summary>
    /// A title with an empty list of conditions passes, since nothing is left unmet.
    /// </summary>
    private bool MeetsAll(CTitleData record) => Enumerable.Range(0, record.m_typeList.Count).All(i => CheckConditionAccept(record, i));
}
