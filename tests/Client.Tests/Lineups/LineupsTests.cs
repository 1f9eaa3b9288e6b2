/*
 * Plays the lineup, formation and bond windows as a player would and checks what the client then
 * holds, and in part what the server answers. A test enters as a named hero, opens a window,
 * presses widgets by name and waits with Until, since a press may take effect only once an answer
 * has come. The state under test lies in the shared instances behind Generals and Formation.
 */
namespace Client.Tests;

public sealed class LineupsTests(ClientFixture client) : TownTests(client)
{
    private static CCardSys Generals => CCardSys.Instance;

    private static PhalanxSys Formation => PhalanxSys.Instance;

    [Fact]
    public void A_second_lineup_is_filled_and_used_and_a_refused_pick_blocks_nothing()
    {
        Enter("veteran");
        Open(TarvoWindowEnum.cardlineup_ui_window);
        Press("btn_team2");
        // 999 marks the lineup, so that the press on a head after reopening can be seen to leave
        // it untouched.
        Generals.m_cardTeamList[11] = [999];
        Press("confirm_btn");
        Press("btn_team2");
        Press("0_cardHeadItem");
        Assert.Equal([999], Generals.m_cardTeamList[11]);
        Press("selectHeroRoot/hero_1");
        Press("0_cardHeadItem");
        Until(() => Generals.m_cardTeamList[11] is [var best] && best == Generals.GetEnableCardList()[0].m_id);
        Press("confirm_btn");
        Press("check2");
        Until(() => Generals.GetCanCallCardLs().Count == 1);
        Press(Engine.Key.Escape);
        Press("fujiangSwitch_btn");
        Until(() => Generals.m_useTeamPos == 3);
    }

    [Fact]
    public void A_run_that_is_not_watched_counts_and_the_server_agrees_on_the_power()
    {
        Enter("veteran");
        Open(TarvoWindowEnum.phalanx_ui_window);
        // Both powers are taken before anything is pressed, because only their growth is compared
        // later.
        var (own, net) = ((int)Formation.GetCurCombatValue(), CombatSys.Instance.GetNetCombatValue());
        Press("btn1");
        Until(Formation.IsAllPosHaveCard);
        Press("upgradeBtn1");
        var window = TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.phalanx_upgrade_ui_window)!;
        // The window is closed and destroyed in the same frame as the click, so the upgrade has to
        // count without its window.
        window.HandleWidgetClick(Showing("okbtn/btn")!);
        window.InitWindow(false, 0);
        TarvoWindowMgr.Instance.DestroyWindow(new(TarvoWindowEnum.phalanx_upgrade_ui_window, null), window);
        Settle();
        // The pairs are copied out now, to be compared with the places after the fresh answer.
        var (levels, gain) = (Formation.m_data!.spaces.ConvertAll(space => (space.level, space.exp)), (int)Formation.GetCurCombatValue() - own);
        Assert.True(Formation.GetCurAllPosLevel() > 7 * 8);
        // Casting to int drops fractions: a rise from 10.9 to 12.1 is 1.2 but gives a gain of 2,
        // hence the leeway of 1.
        Assert.InRange(CombatSys.Instance.GetNetCombatValue() - net, gain - 1, gain + 1);

        SCPackage? fresh = null;
        Formation.ReqPhalanxData(answer => fresh = answer);
        Until(() => fresh != null);
        Assert.Equal(levels, Formation.m_data.spaces.ConvertAll(space => (space.level, space.exp)));
    }

    [Fact]
    public void The_formation_rises_when_its_places_have_and_gains_one()
    {
        Enter("adept");
        Gm("level 38");
        Gm("item 442001 200");
        Gm("item 100180 1");
        Until(() => Formation.m_hasPulledData);
        Open(TarvoWindowEnum.phalanx_ui_window);
        Press("upgradeBtn1");
        Press("skipAnim");
        // Stops after three runs, or sooner when no place can be upgraded.
        for (var run = 0; run < 3 && Formation.GetCanUpgradePos() != null; run++)
        {
            Press("okbtn/btn");
            Settle();
        }
        Press("upgradeBtn");
        Until(() => Formation.m_curPhalanxPosCount == 4 && Formation.m_data!.low_space == 4);
    }

    [Fact]
    public void Picks_on_a_slow_line_begin_with_what_was_filled_at_once()
    {
        Enter("veteran");
        Open(TarvoWindowEnum.phalanx_ui_window);
        _world.LogicPlug.Delay = () => 3;
        Press("btn1");
        Press("btn2");
        // Read while the answers are still held back, so it includes what has only been asked for.
        var best = Formation.PlacedOrAsked;
        Press("selectHeroRoot/hero_0");
        Press("selectHeroRoot/hero_0");
        Assert.NotEqual(best, Formation.GetUsedCardLs());
        // The two presses on hero_0 must take away the first two of the whole request, leaving
        // best from index 2 on, with empty places (0) left out.
        Until(() => Formation.GetUsedCardLs().FindAll(id => id != 0).SequenceEqual(best[2..]));
    }

    [Fact]
    public void A_bond_gains_a_star()
    {
        const int Oath = 425001;
        Enter("veteran");
        var power = CombatSys.Instance.GetNetCombatValue();
        BaseUI.OpenWindow(TarvoWindowEnum.fujiang_bro_ui_window, 0, Oath);
        Settle();
        Press("btn_starup");
        Until(() => Generals.getRelationInfo(Oath).m_starLevel == 3 && CombatSys.Instance.GetNetCombatValue() > power);
    }
}
