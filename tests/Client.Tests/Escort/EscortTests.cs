/*
 * Plays both kinds of escort in the running client: the hero's own load, kept by PVEEscortSys, and
 * the guild cart, kept by YaBiaoSys. AskFor walks the hero to the giver of a task and opens its
 * window, and SetOutAlone builds on it to start a ride. The tests then disturb the trip with
 * ambushes, lost connections, a new sign-in or death, and check that it goes on, ends or asks
 * again as it should.
 */
namespace Client.Tests;

public sealed class EscortTests(ClientFixture client) : TownTests(client)
{
    private const int OwnTask = 438501;

    private static YaBiaoSys Carts => YaBiaoSys.Instance;

    private static PVEEscortSys Hauls => PVEEscortSys.Instance;

    private static bool IsUp(TarvoWindowEnum window) => TarvoWindowMgr.Instance!.CheckWindowOpen(window);

    private void AskFor(int task, TarvoWindowEnum window)
    {
        // The click sends the hero on his way, so the talk button may take long to appear, hence
        // the wider limit of 90.
        BaseUI.ClickParentTask(task);
        Until(() => Showing("btn_main") != null, 90);
        Settle();
        Press("btn_main");
        Until(() => IsUp(window), 90);
        Settle();
    }

    private void SetOutAlone()
    {
        Enter("veteran");
        AskFor(OwnTask, TarvoWindowEnum.pveEscort_ui_window);
        Press("btn_begin");
        // The ride has begun only when all three agree: the escort state, the mount and the button
        // on screen.
        Until(() => Hauls.IsPVEEScortting && Hero!.attributeComponent.Mount?.id == 202 && Showing("speedup") != null);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    public void The_hero_rides_his_load_to_its_end_and_is_paid(int ambushes)
    {
        // Remembers the rate of each route point that can bring a fight. The rows belong to the
        // shared table, so the finally block has to put them back even when the test fails.
        var points = TableLoader.Instance.All<tarvo_resource.ResPVERoute>().Where(point => point.fightRate > 0)
            .ToDictionary(point => point, point => point.fightRate);
        points.Keys.ToList().ForEach(point => point.fightRate = ambushes);
        try
        {
            SetOutAlone();
            Press("speedup");
            // The speed-up has taken effect once its skill is no longer ready.
            Until(() => !Hero!.GetActorComponent<ActorPlayerComponent>()!.CheckSkillCD(ActorPlayerComponent.EscortKey));
            var (hasFought, wasScolded) = (false, false);
            // A fight or a message may be over before the ride ends, so both flags are gathered at
            // each poll. "is var _" is true for any value, which lets the chain go on to the task
            // count, the only part that decides.
            Until(() => (hasFought |= MapMgr.Instance.isSinglePlot()) is var _
                && (wasScolded |= HandleErrTipsWindow.m_contentStr == TextData.GetText(EnumText.ET_InEscort)) is var _ && TaskSys.Instance.GetTaskCommitTimes(OwnTask) == 1, 240);
            // With rate 0 no fight may occur and with 100 one must; the message about being in an
            // escort may appear in neither case.
            Assert.Equal((ambushes > 0, false), (hasFought, wasScolded));
            Until(() => HandleErrorWindow.m_isOpen && Hero!.attributeComponent.Mount == null);
            Assert.False(Hero!.m_ActorController!.m_disableInput);
        }
        finally
        {
            points.ToList().ForEach(pair => pair.Key.fightRate = pair.Value);
        }
    }

    [Fact]
    public void A_line_lost_at_the_gate_does_not_stop_the_load()
    {
        SetOutAlone();
        var here = MapMgr.Instance.CurrentMapID;
        // Waits for the moment when a map request is under way, so that the line is lost in the
        // middle of the change.
        Until(() => !MapMgr.Instance.CanSendMapReq, 90);
        _world.AreaPlug.Pull();
        Until(() => MapMgr.Instance.CurrentMapID != here && IsInTown, 60);
        _world.AreaPlug.Pull();
        var place = Hero!.viewComponent.position;
        // Arriving is not enough: the hero has to cover more than 10 units after the second loss,
        // without any input.
        Until(() => System.Numerics.Vector3.Distance(place, Hero!.viewComponent.position) > 10, 60);
    }

    [Fact]
    public void A_load_waits_for_its_hero_and_can_be_given_up()
    {
        SetOutAlone();
        SignOut();
        EnterAgain("veteran");
        Until(() => MapMgr.Instance is { CurrentMapID: 113, m_ChangeMapEnd: true } && Showing("speedup") != null);
        Press("bt_pause");
        var place = Hero!.viewComponent.position;
        _world.AreaPlug.Pull();
        // 200 frames of 0.05 make 10 seconds, in which neither the lost line nor its return may
        // set the paused hero moving.
        _client.Frames(200, 0.05);
        Assert.Equal(place, Hero!.viewComponent.position);
        Press("YesBtn");
        // The task must still be listed: if it were missing, the comparison with null would be
        // false and the wait would not end.
        Until(() => Hauls.IsPVEEscortDone() && Showing("speedup") == null && TaskSys.Instance.GetNeedRunTask(OwnTask)?.m_state < TaskStateType.TST_Accepted);
        Assert.False(Hero!.m_ActorController!.m_disableInput);
    }

    [Fact]
    public void Who_was_robbed_and_felled_is_asked_about_another_cart_when_he_stands()
    {
        Enter("veteran");
        Until(() => Carts.GuildEscortInfo != null);
        // The news of the cart comes before that of his fall.
        _world.Server.Run(world => world.Find(CAccMgr.Instance.RID)!.Push(
            CS_CMD.SC_LOGIC_CMD_GUILD_ESCORT_FINISH_PUSH, new() { guildEscortFinishedRsp = new() { escorted_times = 1 } }));
        Gm("die");
        Until(() => Hero!.StateType == ActorStateType.Dead);
        _client.Frames(60, 0.05);
        // After 3 seconds of play the question must still be held back, because the hero is dead.
        Assert.False(HandleErrorWindow.m_isOpen);
        ReviveSys.Instance.MoneyRevive();
        Until(() => HandleErrorWindow.m_isOpen);
        Gm("map 113");
        // The question has to be there after a change of map as well.
        Until(() => IsInTown && MapMgr.Instance.CurrentMapID == 113 && HandleErrorWindow.m_isOpen);
        Gm("die");
        Until(() => Hero!.StateType == ActorStateType.Dead);
        // The answer is given while the hero is dead. It has to be kept until he can act, and then
        // lead him to the giver.
        Press("YesBtn");
        Gm("map 112");
        Until(() => Showing("btn_main") != null, 90);
    }

    [Fact]
    public void The_hero_takes_the_best_cart_and_follows_it_on_every_route()
    {
        Enter("veteran");
        Until(() => GuildSys.Instance.getGuildInfo() != null);
        for (var trip = 1; trip <= 3; trip++)
        {
            Gm("item 100066 1");
            AskFor(YaBiaoSys.YaBiaoTaskID, TarvoWindowEnum.yabiao_main_ui_window);
            // The label counts what is left: 3/3 on the first trip, 1/3 on the third.
            Assert.Equal($"{4 - trip}/3", TextOf("label_todayCount"));
            Press("btn_getMax");
            Settle();
            Press("YesBtn");
            Until(() => Showing("CarItem_4/Select") != null);
            Press("btn_begin");
            Until(() => IsUp(TarvoWindowEnum.start_yunbiao_main_ui_window));
            Settle();
            Press("btn_confirm");
            // The cart must also exist as an actor on the client, or the hero would have nothing
            // to follow.
            Until(() => Carts.GetMyCarQuality() == 4 && ActorManager.Instance.GetActorByID(Carts.GuildEscortInfo!.escort_state.monster_seq) != null);
            Until(() => TaskSys.Instance.GetTaskCommitTimes(YaBiaoSys.YaBiaoTaskID) == trip, 240);
            // Another cart is offered after the first two trips only. After the third, 3 seconds
            // pass without a question.
            if (trip < 3)
            {
                Until(() => HandleErrorWindow.m_isOpen);
                Press("NoBtn");
            }
        }
        Assert.True(Carts.CheckTaskComp());
        _client.Frames(60, 0.05);
        Assert.False(HandleErrorWindow.m_isOpen);
    }
}
