/*
 * Lists the mini hero windows as stops of a tour, each with what its window needs before it opens.
 * Four of the stops depend on CheckHasAnyMiniHero. Three of these open through OpenWith, which
 * selects a mini hero before it passes the parameters on, while the reward stop builds a reward
 * and stores it first.
 */
using static Client.TarvoWindowEnum;

namespace Client;

internal sealed class MiniHeroesTour : Tour
{
    private const int Picture = 430901, RiceBall = 430921;

    private static MiniHeroSys Minis => MiniHeroSys.Instance;

    public override TourStop[] Stops =>
    [
        // With gifts in the house, the question about them would hide it.
        new(MiniHeroMain_ui_window) { Prepare = () => Minis.m_rewardDic.Clear() },
        new(MiniHero_collection_ui_window) { States = [1, 2] },
        new(MiniHeroBag_ui_window) { When = () => Minis.CheckHasAnyMiniHero(), Open = _ => OpenWith(MiniHeroBag_ui_window, Minis.GetMiniHeroList()) },
        new(MiniHero_intimacy_ui_window) { When = () => Minis.CheckHasAnyMiniHero(), Open = _ => OpenWith(MiniHero_intimacy_ui_window, null) },
        new(TarvoWindowEnum.MiniHeroNameChangeWindow) { When = () => Minis.CheckHasAnyMiniHero(),
            Open = _ => OpenWith(TarvoWindowEnum.MiniHeroNameChangeWindow, Minis.GetMiniHeroList()[0]) },
        new(MiniHeroDivorce_ui_window) { States = [1], Prepare = () => MiniHeroDivorceWindow.m_contentID = 2650076 },
        new(TarvoWindowEnum.MiniHeroRewardWindow)
        {
            When = () => Minis.CheckHasAnyMiniHero(),
            Open = _ =>
            {
                // Index 0 relies on the stop's When, which asks for at least one mini hero.
                var guid = Minis.GetMiniHeroList()[0].miniHeroID!.guid;
                // The window is handed only the guid, so the reward has to be stored before it
                // opens.
                Minis.UpdateReward(new() { guid = guid, time = 1, pic = Picture, items = { new(ItemIds.Gold, 3000), new(RiceBall, 2) } });
                BaseUI.OpenWindow(TarvoWindowEnum.MiniHeroRewardWindow, 0, guid);
            },
        },
    ];

    private static void OpenWith(TarvoWindowEnum window, object? parameters)
    {
        Minis.SetCurrentMiniHero(0);
        BaseUI.OpenWindow(window, 0, parameters);
    }
}
