/*
 * Checks what a player sees of another hero: the card, the tabs of the information window, the
 * comparison of combat values, and a change of name. Tests enter the town with a staged hero,
 * fetch or make up an SCArenaOpponetModelInfoRsp, and open windows on it through OtherRoleInfo.
 * Made-up answers let them show blocks and unknown ids that no staged hero need have. Results are
 * read from the labels that show, so a test must let the window settle first.
 */
using static Client.TarvoWindowEnum;

namespace Client.Tests;

public sealed class RoleInfoTests(ClientFixture client) : TownTests(client)
{
    private static RoleInformatiomWindow Window => (RoleInformatiomWindow)TarvoWindowMgr.Instance!.GetWindowRoot(view_information_ui_window)!;

    private SCArenaOpponetModelInfoRsp Ask(long rid) =>
        _world.Ask(CS_CMD.CS_LOGIC_CMD_ARENA_OPPONENT_MODEL_INFO, new() { arenaOpponentModelInfoReq = new() { rid = rid } }).body!.arenaOpponentModelInfoRsp;

    /// <summary>
    /// Opens the window once and switches it through tabs 1 to 10, collecting the labels that are
    /// switched on. The texts are copied into a list at once, so they can be compared after the
    /// window has shown another hero.
    /// </summary>
    private List<string> ReadAllTabs(SCArenaOpponetModelInfoRsp hero)
    {
        BaseUI.OpenWindow(view_information_ui_window, 1, OtherRoleInfo.Of(hero));
        Settle();
        return [.. Enumerable.Range(1, 10).SelectMany(tab =>
        {
            Window.UpdateWindowInfo(tab);
            return Below(Window.Node).Select(node => node.Get<Label>()?.Text).OfType<string>().ToList();
        })];
    }

    [Fact]
    public void A_card_leads_to_the_tabs_and_to_the_comparison()
    {
        Enter("adept");
        var other = _world.Server.Stage(Server.StagedHero.Veteran, "Fengxian");
        var (own, his) = (CombatSys.Instance.GetNetCombatValue(), Ask(other).basicInfo.fight);
        WrapSys.WatchOtherPeple(null, other, "Fengxian", 60, 101, 0, 0, false);
        Settle();
        Press("btn_pvp");
        Press("btn_watch");
        Until(() => Showing("common_root/name") != null);
        Assert.Equal(("Fengxian", $"{his}"), (TextOf("common_root/name"), TextOf("common_root/zdl_root/zdl_value")));
        Press("btn_zhanli");
        Until(() => Showing("comparison1/result1") != null);
        Assert.Equal(($"{own}", $"{his}"), (TextOf("comparison1/me"), TextOf("comparison1/he")));
        // Looking at somebody else must leave the player's own value as it was before.
        Assert.Equal(own, CombatSys.Instance.GetNetCombatValue());
    }

    [Fact]
    public void Blocks_unfold_into_their_parts()
    {
        Enter("new");
        var hero = OtherRoleInfo.Of(Ask(CAccMgr.Instance.RID));
        // The entries come unordered, with three different rankviewIDs, and some carry nothing but
        // that ID.
        hero.ArenaFightInfo = new()
        {
            constrastinfo =
            {
                new() { rankviewID = 105, subID = 5, fight = 3, opponentfight = 9, my_params = { "0" }, opponent_params = { "7" } },
                new() { rankviewID = 105 }, new() { rankviewID = 109 }, new() { rankviewID = 999 }, new() { rankviewID = 105, subID = 4 },
            },
        };
        BaseUI.OpenWindow(zdl_comparison_ui_window, 1, hero);
        Settle();
        var folded = Showing("MenuItem_1")!.LocalPosition.Y;
        Press("MenuItem_0");
        // The entry of 3 against 9 stands first in the list but has to show as SubItem_1. The
        // lower value gets another colour than the higher one, and the own parameter "0" leaves
        // the left label empty.
        Assert.Equal(("[f82b2b]3", "[4be432]9", ""), (TextOf("SubItem_1/me"), TextOf("SubItem_1/he"), TextOf("SubItem_1/label_l")));
        Assert.Contains("7", TextOf("SubItem_1/label_r"));
        // Y falls as a node moves down, so the difference is the height that the unfolded parts
        // take.
        Assert.InRange(folded - Showing("MenuItem_1")!.LocalPosition.Y, 98, 104);
        Press("MenuItem_0");
        // Null only if both are missing: the parts are folded away again, and the three
        // rankviewIDs have made no third block.
        Assert.Null(Showing("SubItem_0") ?? Showing("MenuItem_2"));
    }

    [Fact]
    public void Nothing_of_the_hero_before_remains_and_unknown_things_break_no_tab()
    {
        const int Unknown = 987654;
        Enter("veteran");
        SCArenaOpponetModelInfoRsp nobody = new() { basicInfo = new() { name = "[ff0000]x", level = 1 }, detailInfo = new(), model = new(), property = new() };
        Expect("No MainWeapon Found", "There is no resMount", $"{Unknown}");
        // An empty hero is read before and after a full one. Equal lists show that nothing stayed
        // behind, and the unequal one between them shows that the full hero had something to
        // leave.
        var empty = ReadAllTabs(nobody);
        Assert.NotEqual(empty, ReadAllTabs(Ask(CAccMgr.Instance.RID)));
        Assert.Equal(empty, ReadAllTabs(nobody));
        // The name begins like a colour tag, and has to be shown as plain text.
        Assert.False(Showing("common_root/name")!.Get<Label>()!.Markup);

        (nobody.model.avatar, nobody.model.weapon) = (Unknown, Unknown);
        nobody.model.shenqi.Add(new() { type_id = 3, grade = Unknown });
        nobody.team_pet_info.Add(new() { petID = new() { id = Unknown } });
        nobody.detailInfo = new()
        {
            new_equips = { new() { id = Unknown, pos = 9 } },
            shipin = { new() { id = Unknown } },
            fuwenInfo = { new() { pos = 9, index = 12, fuwen_id = Unknown } },
            mount = new() { mounts = { new() { id = Unknown } } },
            phalanxData = new() { level = Unknown },
            epicEquipInfo = new() { epicequip_info = { new() { part = Unknown, is_open = true } } },
            legendWeaponInfo = new() { weapons = { new() { id = Unknown } } },
        };
        // Nothing is compared here: an exception or an unexpected error in the log is what fails
        // the test.
        ReadAllTabs(nobody);
    }

    [Fact]
    public void A_card_buys_one_new_name()
    {
        Enter("veteran");
        var cards = PackSys.Instance.GetSPItemCountByID(101101);
        BaseUI.OpenRenameWindow(101101);
        Settle();
        // This types a backslash and an n, not a line break. Both have to be gone from the name
        // that results.
        Showing("boxNum")!.Get<TextField>()!.Value = "Feng\\nxian";
        Press("buttonOk");
        Until(() => Hero!.name == "Fengxian");
        // Signing in again makes the client load name and pack anew, so the check doesn't rest on
        // what it remembered.
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown);
        Assert.Equal(("Fengxian", cards - 1), (CAccMgr.Instance.Name, PackSys.Instance.GetSPItemCountByID(101101)));
    }

    /// <summary>
    /// 10 times 50 makes 500 thousandths, so 100 grows by half to 150.
    /// </summary>
    [Fact]
    public void Feeding_raises_a_mount_by_thousandths() =>
        Assert.Equal(150, RoleInformatiomWindow.CalculateMountAttr(new() { zhuling = 10, m_resMount = new() { zhulingPercent = 50 } }, 100));
}
