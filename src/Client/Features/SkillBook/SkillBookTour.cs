/*
 * Lists the windows a tour goes through for the skill book, each stop with the states to show, a
 * condition or an opener of its own.
 */
namespace Client;

internal sealed class SkillBookTour : Tour
{
    private const int RisingDragon = 910100;

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.skill_interior_ui_window)
        {
            States = [NewSkillDetailWindow.DetailPage, NewSkillDetailWindow.KeysPage],
            When = () => OpenFunctionAdvanceSys.Instance.CheckConditionFitById((int)EnumFunctionID.SkillSystem),
        },
        new(TarvoWindowEnum.skill_preview_ui_window) { States = [1, 2] },
        new(TarvoWindowEnum.skill_jinjie_ui_window)
        {
            Open = _ => BaseUI.OpenWindow(
                TarvoWindowEnum.skill_jinjie_ui_window,
                parameters: new SkillItem { m_SkillInfo = new() { id = RisingDragon, lev = 25, adv = 2 },
                    m_SkillDetail = PSkillSys.GetSkillDetailTableData(RisingDragon + 2) }),
        },
    ];
}
