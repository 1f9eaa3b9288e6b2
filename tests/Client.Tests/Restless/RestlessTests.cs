using System.Text.RegularExpressions;

namespace Client.Tests;

/// <summary>
/// What must be true whenever the restless player is left in peace. Each number stands for a world of its own and all that he does there;
/// RESTLESS=17 plays that one, RESTLESS=FILE the steps in a file, and --long new ones for as long as TEST_SECONDS allows.
/// </summary>
public sealed partial class RestlessTests(ClientFixture client) : RestlessPlayer(client)
{
    private const string Peace = "peace", NextHero = "next hero";
    private const int Steps = 160, StepsToPeace = 40;

    /// <summary>What "new" saw in the untouched program.</summary>
    private static Dictionary<string, string>? s_firstSight;

    private static bool IsInRace =>
        MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_HorseRace or enPworldMapType.enPworldMapType_SingleHorseRace;

    private static bool IsConnected =>
        CNetSys.Instance.CheckConnected() && (!MapMgr.Instance.CurrentMapIsOnlion || MapNetSys.Instance.CheckIsConnected());

    private static NewPlayerGuideStep? Lesson => NewPlayerGuideSys.Instance.IsExecutingGuide() ? NewPlayerGuideSys.Instance.GetCurGuide()?.m_step : null;

    private static IEnumerable<CS_CMD> Awaited => CNetSys.Instance.NetStateConnect.Awaited.Where(request => request != CS_CMD.CS_LOGIC_CMD_HEARTBEAT);

    [Fact]
    public void Whatever_he_did_he_can_play_on()
    {
        // Who lingers in a team's dungeon that is over is taken out of it, and the log says so.
        Expect("ExitCurMap");
        Assert.Null(Play([NextHero]));
        if (File.Exists(Environment.GetEnvironmentVariable("RESTLESS")))
        {
            Log.Threshold = LogLevel.Info;
            if (Play(File.ReadLines(Environment.GetEnvironmentVariable("RESTLESS")!).Select(Told)) is { } trouble)
            {
                Assert.Fail(trouble);
            }
            return;
        }
        Dictionary<string, string> findings = [];
        List<string> steps = [];
        foreach (var number in Numbers())
        {
            var before = steps;
            steps = [];
            _places.Clear();
            if (Play(Made(new(number))) is { } failure && !findings.ContainsKey(KindOf(failure)))
            {
                // What he did in the last world may have left something behind.
                var shortest = Shorten(steps, KindOf(failure)) ?? Shorten([.. before, .. steps], KindOf(failure))
                    ?? ["It takes more than this number:", .. steps];
                // What has spoilt the program fails without any step, and can be done again only in a new one.
                shortest = shortest is [NextHero] ? steps : shortest;
                findings.Add(KindOf(failure), $"RESTLESS={number} {failure}\n    {string.Join("\n    ", shortest)}");
                Console.WriteLine(findings[KindOf(failure)]);
            }
            Console.WriteLine($"{number}: {steps.Count} steps; {string.Join(", ", _places.Select(place => place.ToString().Split('_')[^1]))}");

            IEnumerable<string> Made(Random dice)
            {
                var isOnTheRoad = dice.Next(2) == 0;
                for (var i = 1; i <= Steps; i++)
                {
                    steps.Add(i == 1 && dice.Next(2) == 0 ? "lessons"
                        // A minute before eight in the evening.
                        : i == 2 && dice.Next(3) == 0 ? $"later {479 + (1440 * dice.Next(7))}"
                        : i % StepsToPeace == 0 ? $"{Peace} {Any(s_pages.Value, dice).Name}"
                        : Choose(dice, isOnTheRoad));
                    yield return steps[^1];
                }
                steps.Add(NextHero);
                yield return NextHero;
            }
        }
        Assert.True(findings.Count == 0, string.Join('\n', findings.Values));

        static string Told(string line)
        {
            // The name of a node may end in a blank.
            Log.Info($"- {line.TrimStart()}");
            return line.TrimStart();
        }
    }

    private static IEnumerable<int> Numbers()
    {
        if (Environment.GetEnvironmentVariable("RESTLESS") is { } chosen)
        {
            return chosen.Split(' ').Select(int.Parse);
        }
        if (Environment.GetEnvironmentVariable("TEST_LONG") == null)
        {
            return Enumerable.Range(1, 3);
        }
        // The rest of the time is for finding the fewest steps.
        var end = 0.7 * int.Parse(Environment.GetEnvironmentVariable("TEST_SECONDS") ?? "3600");
        return Enumerable.Range(Environment.ProcessId % 1_000_000 * 1000, 1_000_000).TakeWhile(_ => Environment.CpuUsage.TotalTime.TotalSeconds < end);
    }

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();

    private static string KindOf(string failure) => Digits().Replace(failure.Split('\n')[0], "");

    /// <summary>Leaves out what is not needed to fail in the same way, as far as a few minutes suffice; null if he doesn't fail again.</summary>
    private List<string>? Shorten(List<string> steps, string kind)
    {
        if (!Fails(steps))
        {
            return null;
        }
        var end = Environment.CpuUsage.TotalTime + TimeSpan.FromMinutes(3);
        for (var (length, before) = (steps.Count / 2, 0); length > 0; length = length > 1 || steps.Count == before ? length / 2 : 1)
        {
            before = steps.Count;
            for (var from = steps.Count - length; from >= 0 && Environment.CpuUsage.TotalTime < end; from -= length)
            {
                List<string> fewer = [.. steps[..from], .. steps[(from + length)..]];
                steps = Fails(fewer) ? fewer : steps;
            }
        }
        return steps;

        bool Fails(List<string> some) => Play(some) is { } failure && KindOf(failure) == kind;
    }

    /// <summary>What goes wrong with these steps in a new world; null when all is well.</summary>
    private string? Play(IEnumerable<string> steps)
    {
        try
        {
            Begin();
            foreach (var step in steps)
            {
                if (step == NextHero)
                {
                    Begin();
                    SignIn("new");
                    s_firstSight ??= See();
                    Same("in the untouched program", s_firstSight, See(), _ => true);
                }
                else if (step.StartsWith(Peace))
                {
                    LookRound(step[Peace.Length..].Trim());
                }
                else
                {
                    Do(step);
                }
                Logged.Check();
            }
            return null;
        }
        catch (Exception failure) when (failure is Xunit.Sdk.XunitException or InvalidOperationException)
        {
            return failure.Message;
        }
    }

    /// <param name="page">A window that must read the same after signing in anew.</param>
    private void LookRound(string page)
    {
        BeQuiet();
        // What he has asked for may come late and open a window, and a lost line comes back by itself.
        for (var (calm, frames) = (0, 0); calm < 60 && frames < 2000; frames++)
        {
            GoToMainScreen("veteran");
            Frames(1);
            calm = Awaited.Any() || !IsConnected ? 0 : calm + 1;
        }
        GoToMainScreen("veteran");
        Assert.True(IsConnected, "The line doesn't come back.");
        // The last terrace asks for its ranks again and again.
        for (var frames = 0; frames < 40 && Awaited.Any(); frames++)
        {
            Frames(1);
        }
        Assert.False(Awaited.Any(), $"Nobody answers {string.Join(", ", Awaited)}.");

        // A task that he has begun may lead him on.
        var fault = Misplaced();
        for (var frames = 0; frames < 600 && fault != null; frames++)
        {
            Frames(1);
            fault = Misplaced();
        }
        Assert.True(fault == null, fault);

        // In a fight he may fall, and must get up first.
        Assert.True(
            IsInRace || Enumerable.Range(0, 5).Any(_ => WalksAndStrikes()), $"He can't walk and strike: state {Hero!.StateType}."
            + $"\n{MapMgr.Instance.CurrentMapType} {MapMgr.Instance.CurrentMapID}, {GameState.GetLevelStateType()}, {(Hero.m_ActorController!.m_disableInput ? "held" : "free")}; "
            + string.Join(", ", OpenWindows().Select(window => window.m_windowName)));

        if (MapMgr.Instance.IsInMainCity())
        {
            // The dots of offers that he has looked at come back when he signs in.
            HideRedpointSystem.Instance.Reset();
            EventSys.Instance.AddEvent(Event.HideRedPointSys_ChangeColor);
            // On a hunt he would earn more while he looks.
            TaskSys.Instance.CloseAutoRunTask();
            // Signing out leaves the voice room.
            RTVoiceChatSys.Instance.EnterChannel(ChatMessageType.Silent);
            var (titles, before) = (CountTitles(), See(page));
            if (!MapMgr.Instance.IsInMainCity())
            {
                // He was called away while he looked.
                return;
            }
            var name = CNetSys.Instance.m_stClientData.name!;
            SignOut();
            SignIn(name);
            var now = See(page);
            if (!MapMgr.Instance.IsInMainCity() || CountTitles() != titles)
            {
                // He was called to a battle, and has said yes; or his guild has won a city, and its lord has more power.
                return;
            }
            // He may have folded things away, but texts and dots stay the same.
            Same("before he signed in anew", before, now,
                path => before.TryGetValue(path, out var was) && now.TryGetValue(path, out var sight) ? (was + sight).Contains('"') : IsDot(path));

            bool IsDot(string path) => before.GetValueOrDefault(path, now.GetValueOrDefault(path, "")) == "red_dot"
                && path[..path.LastIndexOf('/')] is var parent
                && before.ContainsKey(parent) && now.ContainsKey(parent);
        }
    }

    private int? CountTitles() => _world.Server.Run(world => world.Find(CAccMgr.Instance.RID)?.Get<Server.Honours>().Titles.Count);

    /// <summary>What is wrong with where he is; null when scene, ground and server agree.</summary>
    private string? Misplaced()
    {
        if (Hero is not { m_IsActive: true } hero)
        {
            return "There is no hero.";
        }
        var (maps, place) = (MapMgr.Instance, hero.viewComponent.position);
        const int Solid = 1 << LayerConstants.Ground | 1 << LayerConstants.Building;
        if (hero.StateType == ActorStateType.Idle && !Physics.Ray(place + Vector3.UnitY, -Vector3.UnitY, out _, 2, Solid))
        {
            return $"There is no ground below him at {place}.";
        }
        if (!maps.CurrentMapIsOnlion)
        {
            return null;
        }
        if (!GameStateMgr.Instance.CheckIsSameScene(maps.GetMapFileName(maps.CurrentMapID) ?? "")
            || Scenes.Active.Name != GameStateMgr.Instance.GetCurSceneName())
        {
            return $"He sees {Scenes.Active.Name} on map {maps.CurrentMapID}.";
        }
        return _world.Server.Run(world => world.Find(CAccMgr.Instance.RID) is { } role ? world.Get<Server.Places>().VisitorOf(role) : null) switch
        {
            null => $"He is on map {maps.CurrentMapID}, and for the server nowhere.",
            var visitor when visitor.Room.Map.ID != maps.CurrentMapID =>
                $"He is on map {maps.CurrentMapID}, and for the server on {visitor.Room.Map.ID}.",
            var visitor when hero.StateType == ActorStateType.Idle && (place - visitor.Position.ToMetres()).Length() > 3 =>
                $"He is at {place}, and for the server at {visitor.Position.ToMetres()}.",
            var visitor when hero.StateType == ActorStateType.Idle && maps.IsInMainCity()
                && (float)Server.Health.Of(visitor) / Server.Health.Whole(visitor) is var health
                && Math.Abs(hero.attributeComponent.HPRatio - health) > 0.03 =>
                $"He has {hero.attributeComponent.HPRatio:P0} of his health, and for the server {health:P0}.",
            var visitor when CombatSys.Instance.GetNetCombatValue() != visitor.Role.Attributes.Fight =>
                $"He has a power of {CombatSys.Instance.GetNetCombatValue()}, and for the server of {visitor.Role.Attributes.Fight}.",
            _ => null,
        };
    }

    private bool WalksAndStrikes()
    {
        var from = Hero!.viewComponent.position;
        foreach (var key in (Key[])[Key.W, Key.S, Key.A, Key.D])
        {
            RawInput.Current.Set(key, true);
            Frames(15);
            RawInput.Current.Set(key, false);
            Frames(2);
            if (Hero != null && (Hero.viewComponent.position - from).Length() > 1)
            {
                Frames(10);
                Tap(Key.J);
                // In a fight others may be quicker.
                if (Hero.StateType == ActorStateType.Skill || IsWaiting)
                {
                    return true;
                }
            }
        }
        Frames(100);
        GoToMainScreen("veteran");
        return false;
    }

    private void SignIn(string name)
    {
        Do($"sign in {name}");
        GoToMainScreen(name);
    }

    private void GoToMainScreen(string name)
    {
        var refused = "";
        for (var i = 0; i < 60 && !IsOnMainScreen; i++)
        {
            switch (TarvoWindowMgr.Instance!.GetCurWindowRoot())
            {
                case var _ when Trouble.Current is { } trouble:
                    trouble.Choose(0);
                    break;
                case LoginWindow:
                    Do($"sign in {name}");
                    break;
                case HandleCreateWindow:
                    // Of two quick clicks only the first counts.
                    PressFirst(i % 2 == 0 ? "dice_ui_root " : "start_game");
                    break;
                case HandleNetTimeOutWindow:
                    PressFirst("animation_ui_root/okbtn", "animation_ui_root/yesbtn", "animation_ui_root/confirmBtn");
                    break;
                // "Do you want to lose your changes?" comes back until he says yes.
                case var _ when Question != "" && Question == refused && !IsAskedToQuit:
                    PressFirst("YesBtn", "OKBtn");
                    break;
                // He does what Master Yun asks for, until he may skip it.
                case var _ when Question == "" && Lesson is { } step:
                    PressFirst("skipbtn", step.m_uiName, "newplayerguidemaskbtn");
                    break;
                default:
                    refused = Question == "" ? refused : Question;
                    Tap(Key.Escape);
                    break;
            }
            Frames(20);
        }
        Assert.True(
            IsOnMainScreen,
            $"Escape doesn't lead to the main screen: {(EventCamera.NodeAt(App.ScreenSize / 2) is { } node ? PathOf(node) : "nothing")} covers it."
            + $"\n{GameStateMgr.Instance.GetCurStateType()}; {(Question == "" ? "" : $"\"{Question}\"; ")}{string.Join(", ", OpenWindows().Select(window => window.m_windowName))}");
    }

    private void PressFirst(params string[] names) =>
        Do($"press {(names.Where(name => name != "").Select(Showing).FirstOrDefault(node => node != null) is { } button ? PathOf(button) : "")}");

    /// <summary>What shows at each node of the main screen, with its texts and dots; and the sounds that go on.</summary>
    private Dictionary<string, string> See(string page = "")
    {
        Frames(100);
        List<WindowRoot> windows = [.. OpenWindows().OfType<HandlePrimaryWindow>()];
        if (Array.Find(s_pages.Value, stop => stop.Name == page) is { } stop)
        {
            stop.Show(stop.States[0]);
        }
        Frames(20);
        windows.AddRange(OpenWindows().Where(window => window.m_windowName == page));
        var sights = windows.SelectMany(window => Below(window.Node)).Select(node => (Path: PathOf(node), Sight: SightOf(node)))
            .Append((Path: "sounds", Sight: string.Join(", ",
                Sounds.Voices.Where(voice => voice is { Loops: true, IsPlaying: true, IsPaused: false }).Select(voice => voice.Clip.Name).Distinct().Order())))
            .Where(part => !Changing().IsMatch(part.Path + part.Sight))
            .GroupBy(part => part.Path, part => part.Sight).ToDictionary(group => group.Key, group => string.Join(" | ", group.Order()));
        GoToMainScreen(CNetSys.Instance.m_stClientData.name!);
        return sights;
    }

    private static string SightOf(Node node) =>
        node.Get<Label>() is { Enabled: true } label ? $"\"{Clocks().Replace(label.Text, "#")}\"" : node.Get<Sprite>() is { Enabled: true } sprite
            ? sprite.SpriteName : "";

    /// <summary>Pictures that take turns, news told once, stamina that grows, infamy that fades, and blows and a boss's health, as others strike too.</summary>
    [GeneratedRegex(
        "/adverts/|/bottom_tongzhi/|/newPackItem_.*/redPoint|/DamagePopupList/|/physic_power/|/mapNpc/|/glow|/coordinate|/HPnum|/boss/state|/wildbossHPBar/|/frame/evil")]
    private static partial Regex Changing();

    [GeneratedRegex(@"\d+(:\d\d)+|\d+(?=(h|min|s)\b)")]
    private static partial Regex Clocks();

    private static void Same(string when, IReadOnlyDictionary<string, string> before, IReadOnlyDictionary<string, string> now, Func<string, bool> counts)
    {
        string[] changes = [.. before.Keys.Union(now.Keys).Where(path => before.GetValueOrDefault(path) != now.GetValueOrDefault(path) && counts(path))
            .Select(path => $"{path} is {now.GetValueOrDefault(path) ?? "gone"} and not {before.GetValueOrDefault(path) ?? "hidden"} as {when}")];
        Assert.True(changes.Length == 0, string.Join("\n  ", changes));
    }
}
