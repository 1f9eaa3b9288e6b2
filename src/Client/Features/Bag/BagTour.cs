namespace Client;

internal sealed class BagTour : Tour
{
    private const int IronOre = 414101, FoldedSteel = 414103, StarSteel = 414104, BrokenSword = 414201;
    private const int PatronGift = 439203, SurpriseBag = 414311, CraftsmansChest = 414322, SleepingShards = 430521, StrawHat = 811000,
        InTheBoxText = 4014100;

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.packsack_main_ui_window) { States = [WeaponMainUIWindow.BagState, WeaponMainUIWindow.SuitState,
            WeaponMainUIWindow.AttributesState] },
        new(TarvoWindowEnum.packsack_tips_ui_window)
        {
            States = [0, PacksackTipWindow.View, PacksackTipWindow.FindTask, PacksackTipWindow.Material],
            Open = state =>
            {
                var entry = state == PacksackTipWindow.View ? WeaponBagItem.Take(new EquipData(StrawHat)) : WeaponBagItem.Take(Row(FoldedSteel), 3);
                PacksackTipWindow.SetTipsInfo(entry, isTip: false, isEpicEquipState: state == PacksackTipWindow.FindTask);
                WindowRoot.OpenWindow(TarvoWindowEnum.packsack_tips_ui_window, state);
            },
        },
        new(TarvoWindowEnum.hecheng_ui_window) { Open = _ => WindowRoot.OpenWindow(TarvoWindowEnum.hecheng_ui_window, 1, StarSteel) },
        new(TarvoWindowEnum.fenjie_tips_ui_window) { Open = _ => FenjieTipWindow.OpenFenjieTipWindow(BrokenSword) },
        new(TarvoWindowEnum.shiyong_tips_ui_window) { Open = _ => HandleRandomBagOpenWindow.OpenRandomBagOpenWindow(null, null, SurpriseBag) },
        new(TarvoWindowEnum.price1_select_ui_window)
        {
            States = [CraftsmansChest, SleepingShards],
            Open = state => HandleOptionalBagWindow.OpenWeaponSelectPriceBagWin(state, false),
        },
        new(TarvoWindowEnum.pricebag_ui_window)
        {
            Commands = [$"item {PatronGift}"],
            Prepare = () => HandlePriceBagWindow.InitData(Row(PatronGift), null, true, 0, false),
        },
        new(TarvoWindowEnum.EquipDescrib_ui_window) { Prepare = () => EquipDescribWindow.InitWindowItemForLua(EquipType.CanCombain, StarSteel, 1) },
        new(TarvoWindowEnum.AwardItemTips_ui_window)
        {
            Open = _ => WindowRoot.OpenWindow(TarvoWindowEnum.AwardItemTips_ui_window, 0, new AwardItemData
            {
                items = [new(500, Row(ItemIds.Gold)), new(6, Row(IronOre)), new(1, Row(StarSteel))],
                awardBox = true,
                textID = InTheBoxText,
            }),
        },
        new(TarvoWindowEnum.hint_ui_window)
        {
            ClosesItself = true,
            Open = _ => TaskSys.Instance.ShowGettedRewardItems([new RewardItem(IronOre, 6), new(StarSteel, 1)], showSysMsg: false),
        },
    ];

    private static ResItem Row(int id) => PackSys.Instance.GetResItem(id)!;
}
