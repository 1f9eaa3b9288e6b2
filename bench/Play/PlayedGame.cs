/*
 * Starts the servers and the client, brings a hero into town and runs the parts named on the
 * command line in their order. Run calls Enter first, because the parts expect a hero in the game.
 * The game's loop turns only while frames are asked for: Frames runs a fixed number, Until runs
 * them until a condition holds, and Measure puts a meter around Frames. The parts share one
 * running game, so a level, a bag or a quality setting from one is still there in the next.
 */
using System.Diagnostics;
using System.Numerics;
using Client;
using Engine;
using Game;
using tarvo;

namespace Bench;

/// <summary>
/// Plays the real game in its window and tells what that costs. Its hero lives in build/bench; the first run makes him, so the time to
/// enter counts from the second run on. "GALLIUM_NOOP=1 GALLIUM_THREAD=0 xvfb-run -a dotnet run -c Release --project bench -- play crowd"
/// measures frames without a graphics card. Look at the resident memory without these two, since that driver frees little.
/// </summary>
internal sealed partial class PlayedGame(GameWindow window)
{
    private const string Account = "Bench";
    private const int Town = 112;
    private const int ToTheFields = 11301;
    private const int ToTown = 11202;

    /// <summary>
    /// Folders are set before the servers, the window and the game start. At the end the root node
    /// goes first, then the using declarations close the window and after it the servers.
    /// </summary>
    public static void Run(string[] parts)
    {
        var arguments = Arguments.Read(["--data", Path.Combine("build", "bench", "client")], out _)!;
        Folders.Set(arguments.Content, arguments.Data);
        using var servers = new GameServers(arguments);
        using var window = GameWindow.Open(new() { Title = "Bench" }, out var problem) ?? throw new InvalidOperationException(problem);
        var root = GameStart.Begin();
        var game = new PlayedGame(window);
        game.Enter();
        foreach (var part in parts)
        {
            Console.WriteLine($"- {part}");
            switch (part)
            {
                case "Low" or "Medium" or "High" or "Perfect": game.Choose(Enum.Parse<QualityLevel>(part)); break;
                case "idle": game.Measure(300, static () => { }); break;
                case "figure": game.ShowFigure(); break;
                case "crowd": game.MeetCrowd(); break;
                case "fight": game.Fight(); break;
                case "minds": game.Think(); break;
                case "walk": game.Walk(); break;
                case "travel": game.Travel(); break;
                case "dungeon": game.EnterDungeons(); break;
                case "thousand": game.FaceThousand(); break;
                case "windows": game.OpenWindows(); break;
                case "wardrobe": game.TryOnCostumes(); break;
                case "shop": game.GoShopping(); break;
                case "activities": game.WatchActivities(); break;
                case "race": game.Race(); break;
                case "battle": game.Battle(); break;
                case "melee": game.Melee(); break;
                case "bag": game.OpenBag(); break;
                case "tasks": game.ListTasks(); break;
                case "dots": game.CheckDots(); break;
                case "chat": game.Talk(); break;
                case "guild": game.OpenGuild(); break;
                case "generals": GeneralDots.Measure(); break;
                case "look": game.LookAtResident(); break;
                default: Console.WriteLine("  is not known: Low to Perfect, idle, figure, crowd, fight, minds, walk, travel, dungeon, thousand, windows, wardrobe, shop, activities, race, battle, melee, bag, tasks, generals, look, dots, chat, guild"); break;
            }
        }
        root.Node.DestroyNow();
    }

    /// <summary>
    /// The state alone is not enough, as the loading window may still be up. Travel waits on this
    /// for both its maps, so it holds in the fields too.
    /// </summary>
    private static bool IsInTown => Is(EGameStateType.MainCityState) && HandleLoadingWindow.m_loadingOver;

    private static SceneActor? Hero => ActorManager.Instance.GetHeroActor();

    private static bool Is(EGameStateType state) => GameStateMgr.Instance?.GetCurStateType() == state;

    /// <summary>
    /// Goes from the login screen to town. A hero from an earlier run takes the direct way; without
    /// one the game shows the character screen, which makes him first.
    /// </summary>
    private void Enter()
    {
        Until(() => Is(EGameStateType.LoginState) && HandleLoadingWindow.m_loadingOver);
        Console.WriteLine($"Login screen after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:0.00} s, {Spent()}");
        Until(() => GameRoot.Instance!.LoadThread.CheckLoadSystemDone());
        EventSys.Instance.AddEvent(Event.PlayerLogin, Account, QVSDKParam.m_strDebug);
        Until(() => LoginAuthSys.Instance.asMgr.Chosen != null);
        var clock = Stopwatch.StartNew();
        // The prologue is passed by.
        LogUIMgr.IsAutoTest = true;
        EventSys.Instance.AddEvent(Event.PlayerLoginToSvr);
        Until(() => IsInTown || Is(EGameStateType.CreateCharacterState));
        if (!IsInTown)
        {
            // Asked for again at each check: until the window exists the result is null, the
            // comparison with null is false and Until goes on.
            HandleCreateWindow? Maker() => TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.create_role_ui_window) as HandleCreateWindow;
            Until(() => Maker()?.m_selfOpenState >= 0);
            Frames(60);
            Maker()!.CreateAndPlay();
            Until(() => IsInTown);
        }
        Console.WriteLine($"In town {clock.Elapsed.TotalSeconds:0.00} s after entering, {Spent()}");
        Frames(120);
    }

    /// <summary>Aim: a panel of 15 tasks and the mini map add under 0.3 ms to a frame.</summary>
    private void ListTasks()
    {
        // The answer is made up here and handed straight to TaskSys, as if the server had sent it.
        // Take gives fewer than 15 if the table has fewer main tasks.
        SCTaskInfoRsp tasks = new();
        tasks.accepted.AddRange(TableLoader.Instance.All<tarvo_resource.Task>().Where(task => task.type == Protocol.TaskKind.Main).Take(15)
            .Select(task => new TaskStat { id = task.ID }));
        TaskSys.Instance.InitTask(new() { body = new() { taskInfo = tasks } });
        var screen = TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.primary_ui_window)!;
        // Off and on twice, so that a drift over time can be told from the cost of the panels: a
        // real difference shows in both pairs.
        foreach (var isShown in (bool[])[false, true, false, true])
        {
            screen.SetActive("taskRoot", isShown);
            screen.SetActive("MiniMapRoot", isShown);
            Console.WriteLine(isShown ? "  with them" : "  without them");
            Frames(60);
            Measure(300, static () => { });
        }
        TaskSys.Instance.RefreshTaskInfo();
    }

    /// <summary>Aims: 4 ms a frame, nothing allocated between the server's messages, 600 MB.</summary>
    private void MeetCrowd()
    {
        QualitySys.Instance.ScreenShowNum = 100;
        EventSys.Instance.AddEventNow(Event.SetScreenPeopleNum);
        var crowd = new Crowd(Hero!.viewComponent.position, 100);
        // Walk runs before each frame, also while the crowd is still gathering. The next 600
        // frames stay unmeasured, so that first-time costs weigh less on the 1,200 after them.
        Until(() => crowd.IsWhole, crowd.Walk);
        Frames(600, crowd.Walk);
        Measure(1200, crowd.Walk);
        Graphics.SaveShot(Path.Combine("build", "bench", "crowd.png"));
        Frames(1);
        crowd.Leave();
        Frames(60);
    }

    /// <summary>One whirlwind after the other into thirty straw men. Aim: 4 ms a frame.</summary>
    private void Fight()
    {
        var (place, whirlwind) = (Hero!.viewComponent.position, CComboMgr.GetComboBySkillLs(null, 1, SkillKey.Skill03));
        NPCActor[] dummies = [.. Enumerable.Range(0, 30).Select(i => Dummies.Stage(Dummies.Middle, (i / 6) - 2.5f, (i % 6) - 2.5f)!)];
        Until(() => Array.TrueForAll(dummies, dummy => dummy.m_IsActive));
        Frames(600, Cast);
        Measure(1200, Cast);
        Array.ForEach(dummies, dummy => ActorManager.Instance.Destroy(dummy.m_SerialID, true));

        // Runs before each frame but does nothing while the hero is still in a skill. Otherwise it
        // sets the scene back, dummies healed and everyone in place, and sends the next whirlwind,
        // so that each one meets the same thirty targets.
        void Cast()
        {
            if (Hero!.StateType == ActorStateType.Skill)
            {
                return;
            }
            foreach (var (i, dummy) in dummies.Index())
            {
                // The blows may have moved or hurt them. Number 8 returns to place + (-0.5, 0,
                // -0.5): 8 % 6 = 2 less 2.5, and 8 / 6 = 1 less 1.5.
                var data = dummy.attributeComponent.creatureData;
                (data.m_currentHP, dummy.viewComponent.position) = (data.m_maxHP, place + new Vector3((i % 6) - 2.5f, 0, (i / 6) - 1.5f));
            }
            Hero.viewComponent.position = place;
            Hero.GetActorComponent<ActorPlayerComponent>()!._RefreshSkill(default);
            (SkillEvent.Default.m_Combo, SkillEvent.Default.IsRelease) = (whirlwind, false);
            Hero.SendStateEvent(SkillEvent.Default);
        }
    }

    /// <summary>Sixty monsters of all kinds go for the hero. Aims: their thinking takes under 0.3 ms a frame and allocates nothing.</summary>
    private void Think()
    {
        const int Count = 60, Measured = 1200;
        int[] kinds = [417101, 417103, 417104, 417105, 417121, 417123, 417130, 417131, 417140, 417142];
        GmCommands.Send("level 30");
        Until(() => CAccMgr.Instance.Level >= 30 && MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(1010201, false), null, false);
        Until(() => Is(EGameStateType.GameState) && HandleLoadingWindow.m_loadingOver && CBaseGameType.m_insceneOver);
        Hero!.attributeComponent.MinHP = 1;
        // Kinds repeat after ten, as do the rows: monster 37 is of the kind at index 7, 417131,
        // and stands at 2 + 3 * 1.4 = 6.2 and 7 * 1.6 - 7 = 4.2.
        NPCActor[] monsters = [.. Enumerable.Range(0, Count).Select(i => Dummies.Stage(kinds[i % kinds.Length], 2 + (i / 10 * 1.4f), (i % 10 * 1.6f) - 7)!)];
        Array.ForEach(monsters, monster => monster.attributeComponent.MinHP = 1);
        Frames(600);
        // The bench drives their minds, to time them apart from the rest of the frame.
        ActorAIComponent[] minds = [.. monsters.Select(monster => monster.GetActorComponent<ActorAIComponent>()!)];
        // While m_animatorReady is false the frame leaves the minds alone. It is true during the
        // timed loop below and false again before Frames, or the minds would also think inside the
        // frame, where their cost can't be told apart.
        Array.ForEach(monsters, monster => monster.m_animatorReady = false);
        var (times, bytes, casts) = (new double[Measured], new long[Measured], new int[Measured]);
        for (var frame = 0; frame < Measured; frame++)
        {
            Array.ForEach(monsters, monster => monster.m_animatorReady = true);
            // Taken off before the thinking and added after it, so the entry is the rise in
            // monsters that use a skill: 3 before and 5 after give 2.
            casts[frame] -= monsters.Count(monster => monster.StateType == ActorStateType.Skill);
            var (before, taken) = (FrameMeter.Now(), GC.GetAllocatedBytesForCurrentThread());
            for (var i = 0; i < Count; i++)
            {
                // Spreads the thinking over the frames: a boss has its turn in every third, the
                // others in every tenth. In frame 3 monster 7 thinks, as 3 + 7 = 10, and if none
                // is a boss so do 17, 27, 37, 47 and 57.
                if ((frame + i) % (minds[i].AiAgent is BossAIAgent ? 3 : 10) == 0)
                {
                    minds[i].AiAgent?.BaseUpdate();
                }
            }
            (times[frame], bytes[frame]) = (FrameMeter.Now() - before, GC.GetAllocatedBytesForCurrentThread() - taken);
            casts[frame] += monsters.Count(monster => monster.StateType == ActorStateType.Skill);
            Array.ForEach(monsters, monster => monster.m_animatorReady = false);
            Frames(1);
        }
        // The second sum leaves out the frames in which skills began, so that what thinking itself
        // allocates is not mixed with what a skill does.
        Console.WriteLine($"  {minds.Count(mind => mind.AiAgent != null)} think: mean {times.Average():0.000} ms a frame; {bytes.Sum()} bytes for {casts.Sum()} skills begun, "
            + $"{bytes.Where((_, frame) => casts[frame] == 0).Sum()} of them in frames in which none began");
        Array.ForEach(monsters, monster => monster.m_animatorReady = true);
        Measure(600);
        SceneSys.Instance.curSceneController!.GiveupAndQuitFuben();
        Until(() => IsInTown);
    }

    /// <summary>The ten tabs of the strongest hero in sight, who has something in each. Aim: open within 100 ms.</summary>
    private void LookAtResident()
    {
        OtherRoleInfo? hero = null;
        // The level decides who is the strongest. The answer comes through the callback while
        // Until runs frames; hero stays null till then.
        OtherRoleInfo.Ask(ActorManager.Instance.GetActorByType(0)!.OfType<PlayerActor>().MaxBy(player => player.attributeComponent.level)!.m_SerialID,
            answer => hero = answer);
        Until(() => hero != null);
        for (var time = 1; time <= 3; time++)
        {
            // Compiling is counted for this thread alone, the one that opens the window. The
            // second and third openings show the cost with that code already compiled.
            var (before, compiling) = (FrameMeter.Now(), System.Runtime.JitInfo.GetCompilationTime(currentThread: true));
            BaseUI.OpenWindow(TarvoWindowEnum.view_information_ui_window, 1, hero);
            Frames(1);
            var compiled = (System.Runtime.JitInfo.GetCompilationTime(currentThread: true) - compiling).TotalMilliseconds;
            Console.WriteLine($"  opening {time}, of {hero!.BasicInfo!.name}: {FrameMeter.Now() - before:0.0} ms with its first frame, {compiled:0.0} of them to compile");
            Frames(30);
            TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.view_information_ui_window, false);
            Frames(30);
        }
    }

    /// <summary>Aim: under 2 s.</summary>
    private void EnterDungeons()
    {
        GmCommands.Send("level 30");
        Until(() => CAccMgr.Instance.Level >= 30);
        foreach (var id in (int[])[1010201, 1010301, 1010501, 1010701])
        {
            Until(() => MapMgr.Instance.CanSendMapReq);
            var clock = Stopwatch.StartNew();
            MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(id, false), null, false);
            Until(() => Is(EGameStateType.GameState) && HandleLoadingWindow.m_loadingOver);
            Console.WriteLine($"  in {Scenes.Active.Name} after {clock.Elapsed.TotalSeconds:0.00} s; {Memory()}");
            Frames(60);
            SceneSys.Instance.curSceneController!.GiveupAndQuitFuben();
            Until(() => IsInTown);
            Frames(60);
        }
    }

    /// <summary>Aim: a frame of the battle against a thousand, with 60 monsters, under 6 ms.</summary>
    private void FaceThousand()
    {
        GmCommands.Send("level 30");
        Until(() => CAccMgr.Instance.Level >= 30 && MapMgr.Instance.CanSendMapReq);
        GmCommands.Send("teamdungeon 418404");
        // The hero may be missing during the change of map, so he is checked before his enemies
        // are counted. MinHP is set after this, on the hero who is in the dungeon.
        Until(() => MapMgr.Instance.isOnlineleFuben() && Hero != null && SceneSys.Instance.GetEnemys(Hero).Count > 0);
        Hero!.attributeComponent.MinHP = 1;
        Frames(120);
        Console.WriteLine($"  {SceneSys.Instance.GetEnemys(Hero).Count} monsters");
        Measure(300);
        SceneSys.Instance.curSceneController!.GiveupAndQuitFuben();
        Until(() => IsInTown);
    }

    private void Choose(QualityLevel level)
    {
        QualitySys.Instance.SetAllLevels(level, false);
        EventSys.Instance.AddEventNow(Event.ManualChangeQuality);
        Until(() => !MapMgr.Instance.QualitySetNow && IsInTown);
        Frames(120);
    }

    /// <summary>Aim: a townsman stands in his dialogue within 50 ms.</summary>
    private void ShowFigure()
    {
        for (var i = 0; i < 3; i++)
        {
            var clock = Stopwatch.StartNew();
            Tour.Find(nameof(TarvoWindowEnum.task_npc_ui_window), 0)!.Open!(0);
            Frames(1);
            Console.WriteLine($"  drawn after {clock.ElapsedMilliseconds} ms");
            TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.task_npc_ui_window, false);
            Frames(30);
        }
    }

    /// <summary>Two minutes round the town's middle.</summary>
    private void Walk()
    {
        for (var i = 0; i < 4; i++)
        {
            Measure(1800, static () =>
            {
                // The goal circles the origin at a radius of 25, one round in 16 pi, about 50
                // units of Clock.Time, at a speed of 25 / 8 = 3.1. The hero is sent towards where
                // it is now, so his direction has to be renewed before each frame.
                var goal = 25 * new Vector3(MathF.Cos((float)Clock.Time / 8), 0, MathF.Sin((float)Clock.Time / 8));
                Hero!.m_ActorController!.Move(Vector3.Normalize(goal - Hero.viewComponent.position));
            });
        }
    }

    /// <summary>Twenty changes of map. Memory counts only with real drawing: the null device never frees a buffer.</summary>
    private void Travel()
    {
        for (var i = 0; i < 20; i++)
        {
            // Remembered because IsInTown may still hold just after GoToMap: without comparing the
            // scenes, the wait could end at once in the old map.
            var left = Scenes.Active;
            Until(() => MapMgr.Instance.CanSendMapReq);
            var clock = Stopwatch.StartNew();
            MapMgr.Instance.GoToMap(MapMgr.Instance.CurrentMapID == Town ? ToTheFields : ToTown, null);
            Until(() => Scenes.Active != left && IsInTown);
            Console.WriteLine($"  in {Scenes.Active.Name} after {clock.Elapsed.TotalSeconds:0.00} s; {Memory()}");
            Frames(60);
        }
    }

    /// <summary>
    /// Opens three windows 51 times each and prints at openings 0, 10 and so on to 50. Opening 0
    /// bears the cost of the first time; figures that climb over the later lines show that
    /// something stays behind.
    /// </summary>
    private void OpenWindows()
    {
        foreach (var id in (TarvoWindowEnum[])[TarvoWindowEnum.set_ui_window, TarvoWindowEnum.error_ui_window, TarvoWindowEnum.term_ui_window])
        {
            for (var i = 0; i <= 50; i++)
            {
                var before = FrameMeter.Now();
                TarvoWindowMgr.Instance!.SetWindowStatus(id, true);
                Frames(1);
                if (i % 10 == 0)
                {
                    // The time is worked out before Memory is called, as the string is filled from
                    // left to right, so the forced collection is not in it.
                    Console.WriteLine($"  {id} no. {i}: {FrameMeter.Now() - before:0.0} ms; {Memory()}");
                }
                Frames(10);
                TarvoWindowMgr.Instance.SetWindowStatus(id, false);
                Frames(10);
            }
        }
    }

    /// <summary>Aims: with 300 entries it opens in under 50 ms, and an idle frame allocates nothing.</summary>
    private void OpenBag()
    {
        var goods = TableLoader.Instance.All<tarvo_resource.ResItem>().Where(row => EquipSys.CheckItemType(row.type, 1)).ToArray();
        var bag = new tarvo.SCBagDataRsp();
        // The entries go into PackSys without the server. Ids start over when the goods run out,
        // but num differs in all of them, from 1 to 300.
        bag.items.AddRange(Enumerable.Range(0, 300).Select(i => new tarvo.BagItem { id = goods[i % goods.Length].ID, num = i + 1 }));
        PackSys.Instance.LoadItem(bag);
        Frames(600);
        Console.WriteLine("  the town alone:");
        Measure(600);
        OpenBagAgainAndAgain();
        Measure(600);
    }

    /// <summary>
    /// Shuts the window before each opening and leaves it open after the fifth: OpenBag then
    /// measures frames with it, and CheckDots has to close it itself.
    /// </summary>
    private void OpenBagAgainAndAgain()
    {
        for (var i = 0; i < 5; i++)
        {
            TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.packsack_main_ui_window, false);
            Frames(30);
            var (before, compiled) = (FrameMeter.Now(), FrameMeter.Compiled());
            TarvoWindowMgr.Instance.SetWindowStatus(TarvoWindowEnum.packsack_main_ui_window, true, WeaponMainUIWindow.BagState);
            Frames(1);
            Console.WriteLine($"  opening no. {i}: {FrameMeter.Now() - before:0.0} ms, {FrameMeter.Compiled() - compiled:0.0} of it to compile");
            Frames(120);
        }
    }

    /// <summary>What a change of the bag costs in red dots, with 1,000 spare pieces and 50 gems inlaid.</summary>
    private void CheckDots()
    {
        const int Changes = 200, FirstGem = 710001;
        CAccMgr.Instance.Level = 60;
        var (equipment, gems) = (EquipSys.Instance, CFuWenSys.Instance);
        var pieces = TableLoader.Instance.All<tarvo_resource.ResItem>()
            .Where(row => row is { type: (int)ITEM_TYPE.TYPE_Weapon, equiplevel: 1, quality: 1 }).ToArray();
        tarvo.SCfuwenInfoRsp casket = new();
        foreach (var slot in CFuWenSys.POS_ARRAY)
        {
            // Slots above 9 take a piece for position 9, so slot 10 wears the same as slot 9.
            // First throws if the table has none for a position.
            equipment.AddEquipedEquip(pieces.First(row => row.pos == Math.Min(slot, 9)).ID + 680, (EquipPos)slot, 10, 3);
            casket.equipInfo.AddRange(Enumerable.Range(0, 5)
                .Select(kind => new tarvo.fuwenPosInfo { pos = slot, index = kind < 4 ? kind + 1 : 10, fuwen_id = FirstGem + 40 + kind }));
        }
        // Four steps of five kinds: i = 7 gives 7 % 5 = 2 and 7 / 5 * 10 = 10, so id 710013.
        casket.items.AddRange(Enumerable.Range(0, 20).Select(i => new tarvo.BagItem { id = FirstGem + (i % 5) + (i / 5 * 10), num = 1 }));
        gems.OnFuWenInfoReqCallBack(new() { body = new() { fuwenInfoRsp = casket } });
        for (var i = 0; i < 1000; i++)
        {
            equipment.AddUnEquipedEquip(new EquipData(pieces[i % pieces.Length].ID, -1, false));
        }
        Frames(60);
        OpenBagAgainAndAgain();
        TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.packsack_main_ui_window, false);
        for (var round = 0; round < 3; round++)
        {
            // No frame is run within a round, so the result is the plain mean of event and check:
            // 200 changes in 50 ms would print 0.25.
            var before = FrameMeter.Now();
            for (var i = 0; i < Changes; i++)
            {
                EventSys.Instance.AddEventNow(Event.BagChange, null);
                gems.CheckAllRedPointInFuwen();
            }
            Console.WriteLine($"  round {round}: {(FrameMeter.Now() - before) / Changes:0.00} ms a change");
        }
    }

    /// <summary>
    /// The action given as before runs inside the measured stretch, so its cost is part of it. Stop
    /// is called ahead of Memory, whose forced collection would otherwise count.
    /// </summary>
    private void Measure(int frames, Action? before = null)
    {
        var meter = new FrameMeter();
        Frames(frames, before);
        Console.WriteLine($"  {meter.Stop()}\n  {Memory()}");
    }

    private void Frames(int count, Action? before = null)
    {
        for (var i = 0; i < count; i++)
        {
            before?.Invoke();
            window.RunFrame();
        }
    }

    /// <summary>
    /// Runs frames until the condition holds, and none if it holds already. What the callers wait
    /// for comes about through these frames, so a plain sleep would not do. Trouble in the game or
    /// more than 60 s ends the wait with an exception, which stops the whole run; a condition that
    /// is met wins over both.
    /// </summary>
    private void Until(Func<bool> condition, Action? before = null)
    {
        var clock = Stopwatch.StartNew();
        while (!condition())
        {
            if (Trouble.Current != null || clock.Elapsed.TotalSeconds > 60)
            {
                throw new TimeoutException($"It never came to it. {Trouble.Current?.Message}");
            }
            before?.Invoke();
            window.RunFrame();
        }
    }

    /// <summary>
    /// The first figure covers all threads of the process, the second the game's own; FrameMeter
    /// counts in milliseconds, hence the division.
    /// </summary>
    private static string Spent() =>
        $"{Process.GetCurrentProcess().TotalProcessorTime.TotalSeconds:0.00} s of the processor, {FrameMeter.Now() / 1000:0.00} s of them on the game's thread";

    /// <summary>
    /// Lua is collected first, since its dead values may still hold .NET objects, then .NET, and
    /// the figures are read after both. A full collection is slow, so call this outside timed
    /// stretches.
    /// </summary>
    private static string Memory()
    {
        LuaScriptMgr.Instance?.DoString("collectgarbage()", "bench");
        var live = GC.GetTotalMemory(forceFullCollection: true) / 1e6;
        return $"{Environment.WorkingSet / 1e6:0} MB resident, {GC.GetGCMemoryInfo().TotalCommittedBytes / 1e6:0} MB of them for objects, of which {live:0.0} MB live";
    }
}
