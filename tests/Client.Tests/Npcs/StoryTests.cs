namespace Client.Tests;

public sealed class StoryTests(ClientFixture client) : TownTests(client)
{
    private const int Greeting = 421201, Alone = 421205;

    private static bool IsTelling => TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.plot_ui_window);

    [Fact]
    public void A_story_is_told_line_by_line_and_only_once()
    {
        Enter("adept");
        CPlotSys.Instance.InitNPCTalkPlot(Greeting, false);
        Until(() => Showing("dialog1/label_name") != null);
        Assert.Equal("Magistrate Lu", TextOf("dialog1/label_name"));
        Until(() => TextOf("dialog1/label_dialog").EndsWith("Sit.", StringComparison.Ordinal));
        Assert.StartsWith($"{CAccMgr.Instance.Name}, is it?", TextOf("dialog1/label_dialog"));

        Press("dialog_bg");
        Settle();
        Press("dialog_bg");
        Until(() => Showing("dialog0/label_name") != null);
        Assert.Equal(CAccMgr.Instance.Name, TextOf("dialog0/label_name"));
        // Left alone, it goes on by itself.
        Until(() => !IsTelling);

        CPlotSys.Instance.InitNPCTalkPlot(Alone, false);
        Until(() => IsTelling);
        Press(Key.Escape);
        Until(() => !CPlotSys.Instance.CheckIsPlayingPlot());
        Settle();

        SignOut();
        EnterAgain("adept");
        foreach (var told in (int[])[Greeting, Alone])
        {
            CPlotSys.Instance.InitNPCTalkPlot(told, false);
            Settle();
            Assert.False(CPlotSys.Instance.CheckIsPlayingPlot());
        }
    }

    [Fact]
    public void Whoever_waits_for_a_story_that_does_not_exist_hears_of_its_end()
    {
        Enter("adept");
        UITempDataPool.InsetData(EnumUITempData.ETD_PlotTalkID, 7);
        BaseUI.OpenWindow(TarvoWindowEnum.plot_ui_window);
        Await(Event.NPC_TALK_FINISH);
        Assert.False(IsTelling);

        // One that is closed before it shows stays closed.
        UITempDataPool.InsetData(EnumUITempData.ETD_PlotTalkID, Greeting);
        BaseUI.OpenWindow(TarvoWindowEnum.plot_ui_window);
        TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.plot_ui_window, false);
        Settle();
        Assert.False(IsTelling);
    }

    [Fact]
    public void A_story_waits_for_the_banner_of_a_level_and_ends_when_the_hero_is_called_away()
    {
        Enter("adept");
        Gm($"level {CAccMgr.Instance.Level + 1}");
        Until(() => PopupWindowManager.getinstance().IsShowingLevel);
        CPlotSys.Instance.InitNPCTalkPlot(Greeting, false);
        Settle();
        Assert.False(IsTelling);
        Until(() => IsTelling);
        Gm("cave");
        Until(() => IsInTown && MapMgr.Instance is { CanSendMapReq: true } maps && maps.isDongkuWait());
        Assert.False(CPlotSys.Instance.CheckIsPlayingPlot());
    }

    [Fact]
    public void Neighbours_answer_each_other_in_bubbles()
    {
        const int Talk = 421303, Merchant = 1002;
        Enter("adept");
        var (merchant, said) = (TaskNPCSys.Instance.GetNpcSceneActorByID(Merchant)!, new List<string>());
        Hero!.viewComponent.position = merchant.viewComponent.position + new System.Numerics.Vector3(3, 0, -2);
        void Hear(SceneActor _, object line) => said.Add((line as BubbleMsg)?.Msg ?? "");
        EventSys.Instance.AddHandler(Event.UI_Msg_AddOrUpdateBubbleMsg, Hear);
        try
        {
            Assert.Equal(Talk, BubbleSys.Instance.GetTalkId(merchant));
            Assert.Equal(-1, BubbleSys.Instance.GetTalkId(Hero));
            Until(() => said.Contains("Half off for a comedy."), 90);
            Assert.InRange(said.IndexOf("I do not write tragedies."), said.IndexOf("A poem about my prices, scholar?") + 1,
                said.IndexOf("Half off for a comedy."));
        }
        finally
        {
            EventSys.Instance.RemoveHandleByEventType(Event.UI_Msg_AddOrUpdateBubbleMsg, Hear);
        }
    }
}
