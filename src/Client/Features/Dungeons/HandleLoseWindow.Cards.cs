/*
 * Picks the hero's weakest areas and shows them as cards on the lose window. s_groups ties an area
 * to the function that opens it, its score, its grade and the window that improves it; the
 * position in that table is the one id used throughout. GetSysCards asks FindLowFightSys to rank
 * the opened areas into smallIndex, then fills the card nodes from it. DealGOBtnClick takes the
 * same position back and opens the matching window.
 */
using static Client.CombatValue;

namespace Client;

/// <summary>Cards that lead to where the hero is weakest.</summary>
public sealed partial class HandleLoseWindow
{
    private const int Cards = 4, FirstCardText = 4018550;
    private const string card = "btn";

    /// <summary>In the order of <see cref="EnumSysGroup"/>.</summary>
    private static readonly (EnumFunctionID Function, Func<int> Score, Func<EnumCombatGrade> Grade, TarvoWindowEnum Window, int State)[] s_groups =
    [
        (EnumFunctionID.WeaponSystem, GetTotalNewEquipCombat, GetNewEquipCombatGrade, TarvoWindowEnum.qianghua_ui_window, 10),
        (EnumFunctionID.EquipSystem, GetTotalEquipCombat, GetEquipmentsCombatGrade, TarvoWindowEnum.ornament_main_ui_window, 0),
        (EnumFunctionID.SkillSystem, () => GetTotalAttSkillCombatValue(CombatValueType.AttackCombat), GetSkillCombatGrade,
            TarvoWindowEnum.skill_interior_ui_window, 0),
        (EnumFunctionID.Fujiang1System, () => GetCurrentUseCardTeamCombat(), GetCardCombatGrade, TarvoWindowEnum.CardSys_ui_window, 0),
        (EnumFunctionID.FuWen, GetTotalFuWenCombat, GetFuWenCombatGrade, TarvoWindowEnum.rune_main_ui_window, 0),
    ];

    private List<int> smallIndex = [];
    private int showNum = 3;

    public enum EnumSysGroup
    {
        EBG_Equip,
        EBG_Weapon,
        EBG_Skill,
        EBG_MingJang,
        EBG_Gem,
        EBG_Fashon,
    }

    /// <summary>
    /// Filters positions by the hero's level and casts them to the enum, so a result is usable as
    /// an index into s_groups.
    /// </summary>
    public static List<EnumSysGroup> SplitOpenedSys() =>
    [
        .. Enumerable.Range(0, s_groups.Length)
            .Where(group => CAccMgr.Instance.Level >= OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(s_groups[group].Function))
            .Cast<EnumSysGroup>(),
    ];

    public static void DealGOBtnClick(int sysType)
    {
        // The list is emptied before the range check, so an index outside the table still clears
        // it but opens nothing.
        TarvoWindowMgr.Instance?.ClearOpenedWindowList();
        if (sysType >= 0 && sysType < s_groups.Length)
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(s_groups[sysType].Window, true, s_groups[sysType].State);
        }
    }

    public static bool CheckCanEnterBtn()
    {
        var isContest = MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_PVP;
        if (isContest)
        {
            ShowTips(EnumText.ET_NotFromHere);
        }
        return !isContest;
    }

    public void GetSysCards(bool bGetCard)
    {
        // Capping at the number of opened areas guarantees that smallIndex holds showNum entries,
        // which the loop below relies on when it indexes.
        FindLowFightSys(showNum = bGetCard ? Math.Min(SplitOpenedSys().Count, Cards) : 0);
        for (var i = 0; i < Cards; i++)
        {
            SetActive(card + (i + 1), i < showNum);
            if (i < showNum)
            {
                SetLabel(GetTrans(card + (i + 1), "label"), TextData.GetText(FirstCardText + smallIndex[i]));
                // Cuts the four characters of "ECG_" off the enum name and shows the rest.
                SetLabel(GetTrans(card + (i + 1), "zdl"), s_groups[smallIndex[i]].Grade().ToString()["ECG_".Length..]);
            }
        }
    }

    /// <summary>
    /// Lowest score first; equal scores keep table order because OrderBy is stable. Scores of 500,
    /// 200 and 300 with num 2 give the indices 1 and 2.
    /// </summary>
    public void FindLowFightSys(int num) => smallIndex =
        [.. SplitOpenedSys().Select(group => new FightInfo(s_groups[(int)group].Score(), (int)group)).OrderBy(info => info.fightPower).Take(num)
            .Select(info => info.sysIndex)];

    public void PlayTweenAnim() => Array.ForEach(["bg5", "title_fx", "bg_title", "details"], name => PlayTweenAnim(TryGetTrans(name)));

    private sealed record FightInfo(int fightPower, int sysIndex);
}
