using System.Globalization;
using Task = tarvo_resource.Task;

namespace Client.Tests;

/// <summary>
/// A new player's whole way, by nothing but keys and buttons: the first fight, the making of a hero, the lessons and the story, which leads to
/// level 30. With --long he goes on to level 60. How long each level took him stands in the log.
/// </summary>
public sealed class JourneyTests(ClientFixture client) : TaskPlayer(client)
{
    private const int Ring = TaskSys.CEMATIANXIA_ID;

    private static readonly bool s_isLong = Environment.GetEnvironmentVariable("TEST_LONG") != null;

    /// <summary>When he reached each level.</summary>
    private readonly SortedDictionary<int, TimeSpan> _levels = [];

    private static readonly TarvoWindowEnum[] s_cards =
        [TarvoWindowEnum.new_weapon_get_ui_window, TarvoWindowEnum.tip_unlock_ui_window, TarvoWindowEnum.upgrade_ui_window, TarvoWindowEnum.cardGet_ui_window];

    /// <summary>The steps of lessons that he has been shown, and what has lain over his fights and stories.</summary>
    private readonly HashSet<int> _taught = [];
    private readonly HashSet<TarvoWindowEnum> _inTheWay = [];

    /// <summary>The dungeons into which he went although a general could have come along.</summary>
    private readonly HashSet<int> _foughtAlone = [];

    private static int Level => CAccMgr.Instance.Level;

    public override void Dispose()
    {
        _client.Stepping -= NoteLevel;
        _client.Stepping -= LookAround;
        LogUIMgr.IsAutoTest = true;
        base.Dispose();
    }

    [Fact]
    public void Who_is_escorted_walks_beside_the_hero_and_stands_with_him()
    {
        const int WalkWithTian = 1000160;
        Enter("new");
        TaskEscortSys.Instance.StartEscort(Tasks.GetResTaskById(WalkWithTian));
        var (hero, friend, start) = (Hero!.viewComponent, TaskEscortSys.Instance.m_npcActor!, Hero.viewComponent.position);
        EventSys.Instance.AddEventNow(Event.DORNIK2_PlayerGotoPos, new SceneNavRequest(new(-36, 0, 9), null, 0.5f, SceneNavType.Manual));
        Until(() => Vector3.Distance(start, hero.position) > 15);
        var way = friend.viewComponent.position - hero.position;
        Assert.InRange(Vector3.Dot(way, hero.forward), -1, 1);
        Assert.InRange(way.Length(), 1, 3);
        // What stands in his way he walks round.
        var farthest = 0f;
        Until(() =>
        {
            farthest = Math.Max(farthest, Vector3.Distance(friend.viewComponent.position, hero.position));
            return Hero.StateType == ActorStateType.Idle;
        });
        Assert.InRange(farthest, 1, 5);
        Until(() => friend.StateType == ActorStateType.Idle, 5);
        Assert.True(Vector3.Distance(friend.viewComponent.position, hero.position) < 4);
        _client.Frames(60, 0.05);
        Assert.Equal(ActorStateType.Idle, friend.StateType);
    }

    [Fact]
    public void A_newcomer_plays_from_the_first_fight_to_the_end_of_the_story()
    {
        LogUIMgr.IsAutoTest = false;
        EnterAgain("newcomer");
        _client.Stepping += NoteLevel;
        _client.Stepping += LookAround;
        Fight(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.CreateCharacterState && HandleLoadingWindow.m_loadingOver);
        Press("start_game");
        Until(() => IsInTown && Tasks.m_data != null);
        foreach (var task in TableLoader.Instance.All<Task>().Where(task => task.type == TaskKind.Main).TakeWhile(task => task.npcID == 0))
        {
            Play(() => task.ID, () => Tasks.GetTaskHistoryCommitTimes(task.ID) > 0);
        }
        Assert.Empty(TableLoader.Instance.All<ResGuide>().Where(lesson => lesson is { minLevel: < 30, loop: 0 }).Select(lesson => lesson.step).Except(_taught));
        Assert.Empty(_inTheWay);
        Assert.Empty(_foughtAlone);
        // He doesn't read. Who does needs half as long again.
        Assert.InRange(_levels[30].TotalMinutes, 40, 75);
        Assert.True(EquipSys.Instance.GetMainWeapon(WeaponSwapType.Normal)!.m_tableData!.equiplevel >= 30);
        if (s_isLong)
        {
            Grow(60);
            Assert.InRange(_levels[60].TotalHours, 4, 7);
            Assert.Equal(MadeUpTime.Start.Date, _client.Time.Now.Date);
        }
    }

    private void LookAround()
    {
        if (NewPlayerGuideSys.Instance is { } guide && guide.IsExecutingGuide())
        {
            _taught.Add(guide.GetCurGuide()!.m_step!.m_ID);
        }
        if (MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_SingleFuben && CCardSys.Instance.CheckCardLineupRedPoint())
        {
            _foughtAlone.Add(MapMgr.Instance.CurrentMapID);
        }
        if (PopupWindowManager.IsFightOn)
        {
            _inTheWay.UnionWith(s_cards.Where(card => TarvoWindowMgr.Instance!.CheckWindowOpen(card)));
        }
        if (CPlotSys.Instance.CheckIsPlayingPlot() && TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.tip_lvlup_ui_window))
        {
            _inTheWay.Add(TarvoWindowEnum.tip_lvlup_ui_window);
        }
    }

    /// <summary>Ring after ring of bounties, the realms of Master Yun, and each dungeon as it opens.</summary>
    private void Grow(int level)
    {
        var (dungeons, realms) = (new Queue<int>([35, 40, 45, 50, 55, 60]), new Queue<int>([30, 45]));
        while (Level < level || dungeons.Count > 0)
        {
            if (realms.TryPeek(out var realm) && Level >= realm)
            {
                realms.Dequeue();
                BreakThrough();
            }
            else if (dungeons.TryPeek(out var dungeon) && Level >= dungeon)
            {
                dungeons.Dequeue();
                WinNextDungeon();
            }
            else
            {
                TakeRing();
                var rings = Tasks.GetTaskCommitTimes(Ring);
                Play(() => Tasks.GetChildTask(Ring)?.m_task!.ID ?? Ring, () => Tasks.GetTaskCommitTimes(Ring) > rings, 3600);
            }
        }
    }

    /// <summary>Closes what lies over the main screen.</summary>
    private void GoToTown() => Play(() => 0, () => IsInTown && Showing("sysBtnRoot/daily") != null && !TarvoWindowMgr.Instance!.IsWindowInUse());

    /// <summary>From the calendar to the guard. Whoever stops him on his way is beaten first.</summary>
    private void TakeRing()
    {
        for (var tries = 0; !Tasks.AcceptTaskContainsID(Ring); tries++)
        {
            Assert.True(tries < 9, "He doesn't get to the guard.");
            GoToTown();
            Array.ForEach(["sysBtnRoot/daily", "daily_exp", "item3/task_card_1/btn_goahead"], Press);
            for (var (idle, frames) = (0, 0); idle < 40 && frames < 1800 && !Tasks.AcceptTaskContainsID(Ring); frames++)
            {
                _client.Frames(1, 0.05);
                idle = Hero?.StateType == ActorStateType.Move || !HandleLoadingWindow.m_loadingOver ? 0 : idle + 1;
            }
            // The guard may have more than one thing to offer.
            if (((string[])["choice_0", "choice_1", "choice_2"]).FirstOrDefault(choice => Showing(choice) != null
                && TextOf(choice).StartsWith("Ring of Bounties", StringComparison.Ordinal)) is { } ring)
            {
                Press(ring);
                _client.Frames(60, 0.05);
            }
            if (!Tasks.AcceptTaskContainsID(Ring) && Showing("zidong_btn") is { } fight)
            {
                Press(fight);
                _client.Frames(300, 0.05);
            }
        }
    }

    private void WinNextDungeon()
    {
        GoToTown();
        Array.ForEach(["allFunction", "adventure"], Press);
        Until(() => Showing("btn_go") != null);
        Settle();
        var name = TextOf("detail/level_name");
        Array.ForEach(["btn_go", "btn1"], Press);
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState && HandleLoadingWindow.m_loadingOver);
        Console.WriteLine($"{name} at level {Level}");
        Play(() => 0, () => GameStateMgr.Instance.GetCurStateType() == EGameStateType.MainCityState, 600);
    }

    private void BreakThrough()
    {
        var realms = LimitBreakSys.Instance;
        var stage = realms.GetLBData()!.stage;
        for (var section = 0; section < 3; section++)
        {
            GoToTown();
            Open(TarvoWindowEnum.LimitBreak_ui_window);
            Array.ForEach(["btn_Ac", "btn_GA"], Press);
            var task = realms.GetCurrentLimitBreakTask();
            Play(
                realms.GetCurrentLimitBreakTask,
                () => section == 2 ? Showing("btn_challenge") != null : realms.GetCurrentLimitBreakTask() / 10 != task / 10, 900);
        }
        Press("btn_challenge");
        Play(() => 0, () => realms.GetLBData()!.stage > stage, 600);
        Console.WriteLine($"Realm {stage + 1} at level {Level}");
    }

    private void NoteLevel()
    {
        var passed = _client.Time.Now - MadeUpTime.Start;
        if (CAccMgr.Instance.isRealUserInfo && _levels.TryAdd(Level, passed))
        {
            Console.WriteLine($"Level {Level} after {passed:h\\:mm} ({Environment.CpuUsage.UserTime.TotalSeconds.ToString("0", CultureInfo.InvariantCulture)} s of processor)");
        }
    }

    /// <summary>Goes to the next enemy, or where the arrow points, and strikes; listens to nobody.</summary>
    private void Fight(Func<bool> until)
    {
        var input = RawInput.Current;
        for (var frame = 0; !until(); frame++)
        {
            Assert.True(frame < 6000, $"The fight doesn't end. The hero is at {Hero?.viewComponent.position}.");
            input.BeginFrame();
            if ((Showing("skipBtn") ?? Showing("newplayerguidemaskbtn")) is { } button)
            {
                Press(button);
            }
            else if (Hero is { } hero && SceneSys.Instance.curSceneController is { } level)
            {
                var here = hero.viewComponent.position;
                var enemy = SceneSys.Instance.GetEnemys(hero).Select(enemy => enemy.viewComponent.position).OrderBy(place => Vector3.Distance(here, place))
                    .Cast<Vector3?>().FirstOrDefault();
                var way = (enemy ?? level.ArrowTarget()?.m_position.GetVector3() ?? here) - here;
                var strikes = enemy != null && way.Length() < 2;
                var keys = strikes || way.Length() < 0.1f ? default
                    : Vector3.Transform(way with { Y = 0 }, Geometry.Rotation(0, -Geometry.Yaw(Camera.Main!.Node.Forward), 0)) / way.Length();
                input.Set(Key.W, keys.Z > 0.38f);
                input.Set(Key.S, keys.Z < -0.38f);
                input.Set(Key.D, keys.X > 0.38f);
                input.Set(Key.A, keys.X < -0.38f);
                input.Set(Key.J, strikes && frame % 40 < 30);
                foreach (var (i, key) in new[] { Key.V, Key.K, Key.L, Key.I }.Index())
                {
                    input.Set(key, strikes && frame % 40 == 31 + (2 * i));
                }
            }
            _client.Frames(1, 0.05);
        }
        input.ReleaseAll();
        input.BeginFrame();
    }
}
