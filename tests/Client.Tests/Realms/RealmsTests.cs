/*
 * Plays the way to the first realm against a running server. One test goes through the tasks and
 * the duel as a player would, and the other gets the tasks done by commands and then asks for the
 * breakthrough after signing in again. Both read the outcome from the realm data, the hero or the
 * map he stands on.
 */
namespace Client.Tests;

public sealed class RealmsTests(ClientFixture client) : TaskPlayer(client)
{
    private static LimitBreakSys Realms => LimitBreakSys.Instance;

    [Fact]
    public void Three_sections_and_a_duel_lead_to_the_first_realm()
    {
        Enter("adept");
        // Each section ends when its last task is committed. The third is played after the loop,
        // since it ends with the challenge button instead.
        foreach (var last in new[] { 1800112, 1800122 })
        {
            Open(TarvoWindowEnum.LimitBreak_ui_window);
            Press("btn_Ac");
            Press("btn_GA");
            Play(Realms.GetCurrentLimitBreakTask, () => Tasks.CheckIDCommitted(last), 600);
        }
        Open(TarvoWindowEnum.LimitBreak_ui_window);
        // Read before the chest is pressed, as the check is for exactly 20 more.
        var diamonds = PackSys.Instance.GetDiamond();
        Press("menu_0/treasure_icon");
        Until(() => Showing("menu_0/Hook") != null && PackSys.Instance.GetDiamond() == diamonds + 20);
        Press("btn_Ac");
        Press("btn_GA");
        Play(Realms.GetCurrentLimitBreakTask, () => Showing("btn_challenge") != null, 600);

        // Taken before the duel, so that the rise can be seen afterwards.
        var power = CombatSys.Instance.GetNetCombatValue();
        Press("btn_challenge");
        Until(() => Showing("btn_certain") != null, 200);
        Assert.Equal(1, Realms.GetLBData()!.stage);
        Assert.Equal(1, Hero!.attributeComponent.limitBreakLv);
        Assert.True(CombatSys.Instance.GetNetCombatValue() > power);
    }

    [Fact]
    public void A_lost_breakthrough_can_be_asked_for_again_and_opens_the_terrace()
    {
        Enter("adept");
        Gm("level 45");
        foreach (var task in new[] { 1800112, 1800122, 1800132 })
        {
            Gm($"task {task}");
            CNetSys.Instance.SendNetMsg(tarvo.CS_CMD.CS_LOGIC_CMD_TASK_COMMIT, new() { taskCommit = new() { id = task } }, null, needPopErrWindow: false);
        }
        // Signing in again makes the client fetch its realm data anew, which the wait below looks
        // for.
        SignOut();
        EnterAgain("adept");
        Until(() => IsInTown && Realms.GetLBData() != null);
        Open(TarvoWindowEnum.map_world_ui_window);
        Press("ZoneMap118");
        // Before the breakthrough the map only answers with a hint. The same press leads to map
        // 118 at the end.
        Assert.Contains("Still Water", HandleErrTipsWindow.m_contentStr);

        Open(TarvoWindowEnum.LimitBreak_ui_window);
        Press("btn_LB");
        Press("btn_certain");
        Open(TarvoWindowEnum.map_world_ui_window);
        Press("ZoneMap118");
        Until(() => MapMgr.Instance.CurrentMapID == 118 && Hero != null);
    }
}
