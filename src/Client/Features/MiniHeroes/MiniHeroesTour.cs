using static Client.TarvoWindowEnum;

namespace Client;

internal sealed class MiniHeroesTour : Tour
{
    private static MiniHeroSys Minis => MiniHeroSys.Instance;

    public override TourStop[] Stops =>
    [
        new(MiniHero_collection_ui_window) { States = [1, 2] },
        new(MiniHeroBag_ui_window) { When = () => Minis.CheckHasAnyMiniHero(), Open = _ => OpenWith(MiniHeroBag_ui_window, Minis.GetMiniHeroList()) },
        new(MiniHero_intimacy_ui_window) { When = () => Minis.CheckHasAnyMiniHero(), Open = _ => OpenWith(MiniHero_intimacy_ui_window, null) },
        new(TarvoWindowEnum.MiniHeroNameChangeWindow) { When = () => Minis.CheckHasAnyMiniHero(), Open = _ => OpenWith(TarvoWindowEnum.MiniHeroNameChangeWindow, Minis.GetMiniHeroList()[0]) },
        new(MiniHeroDivorce_ui_window) { States = [1], Prepare = () => MiniHeroDivorceWindow.m_contentID = 2650076 },
        new(TarvoWindowEnum.MiniHeroRewardWindow) { When = () => Minis.m_rewardDic.Count > 0, Open = _ => BaseUI.OpenWindow(TarvoWindowEnum.MiniHeroRewardWindow, 0, Minis.m_rewardDic.Keys.First()) },
    ];

    private static void OpenWith(TarvoWindowEnum window, object? parameters)
    {
        Minis.SetCurrentMiniHero(0);
        BaseUI.OpenWindow(window, 0, parameters);
    }
}
