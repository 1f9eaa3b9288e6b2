namespace Client;

internal sealed class GrowthTour : Tour
{
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.tip_lvlup_ui_window)
        {
            Prepare = () =>
            {
                CAccMgr.Instance.m_lastShowLv = 0;
                UITempDataPool.InsetData(EnumUITempData.ETD_CPlayerPreLv, CAccMgr.Instance.Level);
            },
        },
        new(TarvoWindowEnum.upgrade_ui_window)
        {
            States = [5, 30],
            Open = level => TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.upgrade_ui_window, true, level, parameters: -1),
        },
        new(TarvoWindowEnum.tip_unlock_ui_window) { States = [(int)EnumFunctionID.SkillSystem],
            Prepare = () => WindowRoot.s_argc1 = HandleUnlockTipWindow.Function },
        new(TarvoWindowEnum.combatVauleTips_ui_window)
        {
            Prepare = () => (HandleCombatValueTipsWindow.m_oldCombatValue, HandleCombatValueTipsWindow.m_newCombatValue) = (12480, 12935),
            ClosesItself = true,
        },
        new(TarvoWindowEnum.strengthen_ui_window),
        new(TarvoWindowEnum.newzdl_ui_window) { States = [1, 3] },
        new(TarvoWindowEnum.physicPower_ui_window) { States = [0, 1, 2, 3, 4, ItemIds.Stamina], ClosesItself = true },
        new(TarvoWindowEnum.message_ui_window)
        {
            Open = _ => (TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.message_ui_window, true) as HandleMessageWindow)
                ?.HandleNewFunctionOpen(new((int)EnumFunctionID.SkillSystem, null, false)),
            ClosesItself = true,
        },
    ];
}
