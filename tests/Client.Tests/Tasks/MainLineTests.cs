using Task = tarvo_resource.Task;

namespace Client.Tests;

public sealed class MainLineTests(ClientFixture client) : TaskPlayer(client)
{
    private static Task[] Line => Array.FindAll(TableLoader.Instance.All<Task>(), task => task.type == TaskKind.Main);

    private static bool IsHandedIn(Task task) => Tasks.GetTaskHistoryCommitTimes(task.ID) > 0;

    /// <summary>Each task of the first chapter is interrupted as it begins, and again as its hand-in is on the way.</summary>
    [Fact]
    public void The_story_goes_on_after_a_cut_or_a_restart_and_pays_once()
    {
        Enter("new");
        var chapter = Line[..7];
        foreach (var (i, task) in chapter.Index())
        {
            Interrupt(i);
            Play(() => task.ID, () => Tasks.CheckIDComplete(task.ID) || IsHandedIn(task));
            Interrupt(i + 1);
            Play(() => task.ID, () => IsHandedIn(task));
        }
        SignOut();
        EnterAgain("new");
        Until(() => IsInTown && Tasks.m_data != null);
        Assert.All(chapter, task => Assert.Equal(1, Tasks.GetTaskHistoryCommitTimes(task.ID)));
        Assert.Equal(1, Tasks.GetItemNumInPack(TaskSys.XIAOFEIXIE_ID) / 3);
    }

    /// <summary>The hero goes on by himself when a task is handed in.</summary>
    [Fact]
    public void The_main_screen_names_the_task_that_the_hero_walks_to()
    {
        Enter("new");
        var wrong = new HashSet<string>();
        void Note()
        {
            if (Tasks.m_data != null && Showing("zidongxunlu/label") is { } label && label.Get<Label>()!.Text is var text
                && Tasks.GetNeedShowTasks()!.TrueForAll(shown => shown.Row.taskName != text))
            {
                wrong.Add($"{text} in place of {Tasks.GetNeedShowTasks()!.Last().Row.taskName}");
            }
        }
        _client.Stepping += Note;
        foreach (var task in Line[..9])
        {
            Play(() => task.ID, () => IsHandedIn(task));
        }
        _client.Stepping -= Note;
        Assert.Empty(wrong);
    }

    [Fact]
    public void Who_lacks_a_level_is_shown_what_brings_experience_and_who_has_it_the_way_to_a_new_land()
    {
        const int Altar = 1000830, Carp = 2000110, Pirates = 2000120, Halt = 2000160, Lake = 114;
        Enter("adept");
        Gm($"story {Altar}");
        SignOut();
        EnterAgain("adept");
        Until(() => Showing($"taskitem{Altar}") != null);
        Press($"taskitem{Altar}");
        Until(() => Showing("item3/task_card_1/btn_goahead") != null);
        Press(Key.Escape);
        Press("sysBtnRoot/daily");
        Until(() => Showing("item440015") != null);
        Press(Key.Escape);

        Gm("level 35");
        Play(() => Carp, () => IsHandedIn(Tasks.GetResTaskById(Carp)!));
        Play(() => Pirates, () => IsHandedIn(Tasks.GetResTaskById(Pirates)!));
        Assert.Equal(Lake, MapMgr.Instance.CurrentMapID);

        // He has passed two of the gates before.
        Gm("level 36");
        Play(() => Halt, () => Showing("level_name") != null && TextOf("level_name") == "Gate 3");
    }

    [Fact]
    public void An_errand_to_the_tower_opens_it_and_leads_away_nobody_who_has_won_there_before()
    {
        const int Tower = 2000150;
        Enter("new");
        Gm("level 24");
        Play(() => Tower, () => Showing("climbetower_ui_window") != null);
        Press(Key.Escape);
        var place = Hero!.viewComponent.position;
        Gm("challenges 20");
        Gm("level 25");
        Until(() => Tasks.GetTask(Tower)?.GetIsFinish() == true);
        _client.Frames(400, 0.1);
        Assert.True(Vector3.Distance(place, Hero.viewComponent.position) < 0.1f);
        Play(() => Tower, () => IsHandedIn(Tasks.GetResTaskById(Tower)!));
    }

    [Fact]
    public void The_title_of_a_chapter_is_read_first_and_then_the_hero_goes_on()
    {
        const int Guest = 1000210, EastRoad = 1000220;
        Enter("new");
        Gm("level 12");
        Gm($"story {Guest}");
        SignOut();
        EnterAgain("new");
        Until(() => IsInTown && Tasks.m_data != null);
        Play(() => Guest, () => Showing("chapter_ui_window") != null);
        var place = Hero!.viewComponent.position;
        Until(() => Showing("guanbi") != null);
        Assert.True(Vector3.Distance(place, Hero.viewComponent.position) < 0.1f && Showing("chapter_ui_window") != null);
        Until(() => Showing("chapter_ui_window") == null);
        Until(() => MapMgr.Instance.CurrentMapID == 113 && IsInTown && MapMgr.Instance.m_ChangeMapEnd, 60);
        Until(() => Hero!.StateType != ActorStateType.Idle || Tasks.CheckIDComplete(EastRoad), 10);
    }

    /// <summary>He presses the space bar more often than there are lines.</summary>
    [Fact]
    public void Who_presses_on_after_a_talk_does_not_stop_the_hero()
    {
        Enter("new");
        bool IsOnHisWay() => IsHandedIn(Line[0]) && Hero!.attributeComponent.IsNav;
        void PressOn()
        {
            foreach (var isHeld in (bool[])[true, false])
            {
                RawInput.Current.Set(Key.Space, isHeld);
                _client.Frames(1, 0.05);
                RawInput.Current.BeginFrame();
            }
            _client.Frames(10, 0.05);
        }
        Press("taskitem" + Line[0].ID);
        Until(() => TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.plot_ui_window));
        for (var tries = 0; tries < 100 && !IsOnHisWay(); tries++)
        {
            PressOn();
        }
        for (var more = 0; more < 5; more++)
        {
            PressOn();
            Assert.True(IsOnHisWay());
        }
    }

    private void Interrupt(int how)
    {
        if (how % 3 != 0)
        {
            _world.LogicPlug.Pull();
            _client.Frames(100, 0.05);
            return;
        }
        SignOut();
        _world.Restart();
        EnterAgain("new");
        Until(() => IsInTown && Tasks.m_data != null);
    }
}
