/*
 * Gives callers flat static methods over the singletons and helpers that know which functions are
 * open and what the combat values are; much of it only passes a call on. Decisions are made here
 * in the announcement test and in the filtered lists. The notice list starts from the announced
 * functions, keeps those above the hero's level, fills in skills of the main weapon at levels
 * still free, and sorts the result again. Nothing is stored between calls, so a list must be
 * fetched anew after the level or weapon changes.
 */
namespace Client;

/// <summary>Which functions are open, and how strong the hero is.</summary>
public static partial class WrapSys
{
    /// <summary>What a notice has in its openadvance when it stands for a skill.</summary>
    private const int SkillNotice = 2;

    public static int OpenFunctionAdvanceSys_GetConditionLevelByID(int id) => OpenFunctionAdvanceSys.Instance.GetConditionLevelByID(id);

    public static bool OpenFunctionAdvanceSys_CheckConditionFitById(int id) => OpenFunctionAdvanceSys.Instance.CheckConditionFitById(id);

    public static bool CheckWindowCanOpen(int funcId) => OpenFunctionAdvanceSys_CheckConditionFitById(funcId);

    public static int OpenFunctionAdvanceSys_GetConditionLevelByFunction(EnumFunctionID id) => OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(id);

    public static ResOpenNewFunctionAdvance? OpenFunctionAdvanceSys_GetNextOpenFunciton() => OpenFunctionAdvanceSys.Instance.GetNextOpenFunciton();

    public static bool OpenFunctionAdvanceSys_TryOpenWindowForFunctionId(int id, int obj) =>
        OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId(id, obj);

    public static bool OpenFunctionAdvanceSys_TryOpenWindowForFunctionId(int id, int obj, int state) =>
        OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId(id, obj, state);

    /// <summary>The player looks at the main screen, and no other announcement runs or waits.</summary>
    public static bool OpenFunctionAdvanceSys_CanAnnounce() =>
        TarvoWindowMgr_IsInMainUI() && !HandleMessageWindow.m_isPlayingAnimation && PopupWindowManager.getinstance().GetPopWindowNum() == 0;

    /// <summary>
    /// An id below 1 gives false without asking the function system.
    /// </summary>
    public static bool MountSys_OpenLingQuWin(int funcID) => funcID >= 1 && OpenFunctionAdvanceSys_TryOpenWindowForFunctionId(funcID, 0, 0);

    /// <summary>The functions that are announced, the earliest first.</summary>
    public static List<ResOpenNewFunctionAdvance> FuncOpenNoticeSys_GetFuncData() =>
        [.. TableLoader.Instance.All<ResOpenNewFunctionAdvance>().Where(row => row.openadvance == 1).OrderBy(row => row.ConditionLevel)];

    /// <summary>What is still to open, and the main weapon's skills at the levels where nothing else does.</summary>
    public static List<ResOpenNewFunctionAdvance> FuncOpenNoticeSys_GetNoticeData()
    {
        // A function that opens at the present level is already out: at level 20 a row for 20 is
        // dropped and one for 21 stays.
        var notices = FuncOpenNoticeSys_GetFuncData().FindAll(row => row.ConditionLevel > CAccMgr_Level);
        foreach (var skill in PSkillSys.Instance.GetSkillInfoByWeapon(EquipSys.Instance.GetCurMainWeaponSet()))
        {
            // The pattern with var only names the unlock level. Because the test also sees skills
            // added earlier in this loop, two skills that unlock at the same level yield one
            // notice, that of the first.
            if (PSkillSys.Instance.skill_unlock_level[skill.m_index] is var level && level > CAccMgr_Level
                && !notices.Exists(row => row.ConditionLevel == level))
            {
                // This row is built here and not read from the table. A skill with index 3 gets
                // direction -3, and its id travels in state.
                notices.Add(new()
                {
                    ConditionLevel = level,
                    SmallIcon = skill.m_icon,
                    openadvance = SkillNotice,
                    Function = skill.m_name,
                    direction = -skill.m_index,
                    state = skill.m_id
                });
            }
        }
        // Skills were appended behind the functions, so the order by level has to be made again.
        return [.. notices.OrderBy(row => row.ConditionLevel)];
    }

    public static List<ResPrimaryIcon> PrimarySysBtn_GetOpenBtn() => [.. TableLoader.Instance.All<ResPrimaryIcon>().Where(row => row.is_show == 1)];

    public static int CombatValue_GetCurrentTotalAttackCombat() => CombatValue.GetCurrentTotalAttackCombat();

    public static int CombatValue_GetCurrentTotalRTPvpCombat() => CombatValue.GetCurrentTotalRTPvpCombat();

    public static int CombatValue_GetDefenseCombatByCardTeamType(int teamType) => CombatValue.GetDefenseCombatByCardTeamType(teamType);

    public static int CombatValue_GetCardCombatByID(int id) => CombatValue.GetCardCombatByID(id);

    public static int CombatValue_GetNetCombat() => CombatSys.Instance.GetNetCombatValue();
}
