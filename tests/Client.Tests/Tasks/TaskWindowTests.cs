namespace Client.Tests;

public sealed class TaskWindowTests(ClientFixture client) : TownTests(client)
{
    private static TaskSys Tasks => TaskSys.Instance;

    [Fact]
    public void A_finished_card_comes_first_and_is_paid_once()
    {
        const int Card = 2100020;
        Enter("adept");
        Gm($"task {Card}");
        Open(TarvoWindowEnum.task_ui_window, 2);
        var gold = PackSys.Instance.GetMoney();
        Assert.True(Showing($"task_card_{Card}")!.Position.Y > Showing("task_card_2100010")!.Position.Y);
        Press($"task_card_{Card}/task_card_0/btn_receive");
        Until(() => Showing($"task_card_{Card}") == null);
        Assert.Equal(gold + 3000, PackSys.Instance.GetMoney());
        SignOut();
        EnterAgain("adept");
        Assert.Null(Tasks.GetTask(Card));
    }

    [Fact]
    public void The_story_is_read_and_taken_up_in_the_window()
    {
        Enter("new");
        Open(TarvoWindowEnum.task_ui_window);
        Assert.Equal("Meet the Magistrate", TextOf("right/title"));
        Press("tab1");
        Assert.Null(Showing("taskItem1000010"));
        Press("tab0");
        Press("btn_abandon");
        Until(() => Showing("npc_showing_ui_window") != null, 60);
    }

    [Fact]
    public void Go_leads_to_who_offers_a_task_and_on_with_a_chain()
    {
        const int Catch = 2000040, Collars = 2000060, Ring = TaskSys.CEMATIANXIA_ID;
        Enter("adept");
        Go(Catch);
        Until(() => Tasks.GetTask(Catch)?.m_state == TaskStateType.TST_Accepted, 120);
        Tasks.ClearAutoTaskState();
        Settle();

        // She lives in the town, and the wolves in the fields where he is.
        Go(Collars);
        Until(() => Tasks.GetTask(Collars)?.m_state == TaskStateType.TST_Accepted, 120);
        Tasks.SendTaskAcceptReq(Ring, null);
        Until(() => Tasks.GetChildTask(Ring) != null);
        Tasks.ClearAutoTaskState();
        Settle();
        Go(Ring);
        Until(() => Hero?.StateType == ActorStateType.Move || !MapMgr.Instance.CanSendMapReq);

        void Go(int task)
        {
            Open(TarvoWindowEnum.task_ui_window);
            Press("tab1");
            Press($"taskItem{task}");
            Press("btn_abandon");
        }
    }

    [Fact]
    public void Whoever_has_handed_a_task_in_is_not_called_back()
    {
        const int Proof = 2000080;
        Enter("adept");
        Tasks.SendTaskAcceptReq(Proof, null);
        Until(() => Tasks.GetTask(Proof)?.m_state == TaskStateType.TST_Accepted);
        Gm($"task {Proof}");
        BaseUI.ClickParentTask(Proof);
        Until(() => Tasks.CheckIDCommitted(Proof), 90);
        Settle();
        Assert.Null(Tasks.GetTask(Proof));
        Assert.Equal((false, false), (Tasks.currentTask?.ID == Proof, Tasks.m_canAcceptMap.ContainsKey(Proof)));
    }

    [Fact]
    public void A_chapter_pays_and_shows_what_it_gave()
    {
        const int Chapter = 1100001;
        Enter("new");
        Gm($"task {Chapter}");
        Settle();
        BaseUI.OpenWindow(TarvoWindowEnum.chapter_reward_ui_window, 0, Chapter);
        Settle();
        Press("btn_ok");
        Until(() => Showing("txt_tips") != null);
        Assert.True(Tasks.CheckIDCommitted(Chapter));
        Until(() => Showing(HandleTaskResultWindow.WindowName) == null);
    }

    [Fact]
    public void The_story_ends_with_words_of_its_own_and_its_page_knows_that_it_is_told()
    {
        const int LastStep = 1000910, LastChapter = 1100009;
        Enter("veteran");
        Gm($"story {LastStep}");
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown && Tasks.GetTask(LastStep) != null);
        Open(TarvoWindowEnum.task_ui_window);
        Assert.Null(Showing("mainline_task/empty"));

        Press(Key.Escape);
        Gm($"task {LastStep}");
        Tasks.SendReceiveReward(LastStep, null);
        Until(() => Tasks.GetTask(LastChapter)?.GetIsFinish() == true && Tasks.GetTask(LastStep) == null);
        Open(TarvoWindowEnum.task_ui_window);
        Assert.Contains("is told", TextOf("mainline_task/empty"));
        Press(Key.Escape);
        Press($"taskitem{LastChapter}");
        Until(() => Showing("btn_ok") != null);
        Assert.Contains("Thank you", TextOf("frame/text"));
    }

    [Fact]
    public void Tokens_settle_as_many_bounties_as_are_chosen()
    {
        const int Ring = TaskSys.CEMATIANXIA_ID;
        var token = ConstantsData.GetIntValue(1331501);
        Enter("adept");
        Gm($"item {token} {2 - Tasks.GetItemNumInPack(token)}");
        Tasks.SendTaskAcceptReq(Ring, null);
        Until(() => Tasks.GetChildTask(Ring) != null);
        BaseUI.ShowUseItem(Tasks.GetChildTask(Ring)!.m_task!.ID, token, 2, 10);
        Settle();
        Press("btn_reduce");
        Press("btn_plus");
        Assert.Equal("2/10", TextOf("ItemNum"));
        Press("buttonOk");
        Until(() => Tasks.GetCemaProgress() == 2 && Tasks.GetItemNumInPack(token) == 0);
    }

    [Fact]
    public void Rewards_are_summed_with_currencies_first()
    {
        CombinedItemList list = new();
        list.TranslateFromRewardData(new("", [new(421101, 1), new(ItemIds.Gold, 5), new(7, 3), new(414201, 0), new(421101, 2), new(ItemIds.Gold, 6)]));
        Assert.Equal([(ItemIds.Gold, 11), (421101, 3)], list.Lines.Select(entry => (entry.Line.id, entry.Line.num)));
    }
}
