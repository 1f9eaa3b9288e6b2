using System.Globalization;
using Client;

namespace Game;

/// <summary>Signs a staged hero in, shows windows or a map without anybody playing, and on demand saves pictures and ends the program.</summary>
internal static class Photographer
{
    /// <summary>Frames in which pictures load.</summary>
    private const int SettlingFrames = 30;

    /// <summary>The seconds in which a window opens. Tips don't stay much longer.</summary>
    private const float OpeningSeconds = 0.6f;

    /// <summary>The seconds in which a scene of a window's own has shown all.</summary>
    private const float StageSeconds = 6;

    private const float PatienceSeconds = 300;

    private static TarvoWindowMgr Windows => TarvoWindowMgr.Instance!;

    public static void Start(Component host, Arguments arguments) => host.StartRoutine(Work(arguments).GetEnumerator());

    private static IEnumerable<object?> Work(Arguments arguments)
    {
        yield return Await("the login screen",
            () => Trouble.Current != null || (IsIn(EGameStateType.LoginState) && GameRoot.Instance!.LoadThread.CheckLoadSystemDone()));
        if (Trouble.Current != null)
        {
            arguments = arguments with { Hero = null, Window = null, Map = null, Shots = null };
        }
        ShowFPS.IsQuiet = (arguments.Shot ?? arguments.Shots) != null;
        var views = Views(arguments).ToArray();
        if (arguments.Map is { } id && MapMgr.FindMap(id) is not { sceneTranID: [_, ..] } && !IsDungeon(id))
        {
            Fail($"No map has the number {id}.");
        }
        List<string> pictures = [];
        var needsHero = arguments.Hero != null && (arguments.Map != null || views.Length == 0 || views.Any(view => !view.Stop.IsBeforeLogin));
        IEnumerable<object?>[] steps =
        [
            Settle(),
            arguments.Walk is { } scene ? ArtWalk.Begin(scene).Concat(Settle()) : [],
            Show(views.Where(view => view.Stop.Window == TarvoWindowEnum.login_ui_window), arguments.Shots, pictures),
            needsHero || views.Any(view => view.Stop.Window != TarvoWindowEnum.login_ui_window) ? SignIn(arguments.Account!) : [],
            Show(views.Where(view => view.Stop is { IsBeforeLogin: true, Window: not TarvoWindowEnum.login_ui_window }).OrderBy(view => view.Stop.Stage),
                arguments.Shots, pictures),
            needsHero ? Travel(arguments.Map).Concat(Settle()) : [],
            Show(views.Where(view => !view.Stop.IsBeforeLogin), arguments.Shots, pictures),
            arguments.View is { } places ? LookRound(places, arguments.Shot) : new[] { arguments.Shot }.OfType<string>().Select(Shoot),
        ];
        foreach (var wait in steps.SelectMany(step => step).TakeWhile(_ => !App.IsQuitting))
        {
            yield return wait;
        }
        if (arguments.Shots != null)
        {
            Sheets.Write(pictures, arguments.Shots);
        }
        if ((arguments.Shot ?? arguments.Shots) != null)
        {
            App.Quit();
        }
    }

    private static void Fail(string reason)
    {
        Log.Error(reason);
        Environment.ExitCode = 1;
        App.Quit();
    }

    /// <summary>Waits, but not for ever: nobody may be watching.</summary>
    private static Wait Await(string what, Func<bool> hasCome)
    {
        var patience = Wait.RealSeconds(PatienceSeconds);
        return Wait.Until(() =>
        {
            if (hasCome())
            {
                return true;
            }
            if (patience.IsOver && !App.IsQuitting)
            {
                Fail($"Waited {PatienceSeconds} s in vain for {what}.");
            }
            return false;
        });
    }

    /// <summary>The windows that are wanted, each in its states.</summary>
    private static IEnumerable<(TourStop Stop, int State)> Views(Arguments arguments)
    {
        if (arguments.Window == null)
        {
            return arguments.Shots == null ? [] : Tour.All().SelectMany(stop => stop.States.Select(state => (stop, state)));
        }
        return arguments.Window.Split(',').Select(window => window.Split(':')).SelectMany(words =>
        {
            int? wanted = words.Length > 1 && int.TryParse(words[1], out var number) ? number : null;
            if (Tour.Find(words[0], wanted ?? 0) is not { } stop)
            {
                Fail($"No window is called \"{words[0]}\".");
                return [];
            }
            return (wanted is { } only ? [only] : arguments.Shots == null ? stop.States[..1] : stop.States).Select(state => (stop, state));
        });
    }

    private static IEnumerable<object?> Settle() => Enumerable.Repeat<object?>(null, SettlingFrames);

    private static Wait Shoot(string file)
    {
        var isSaved = false;
        Graphics.SaveShot(file, _ => isSaved = true);
        return Await($"the picture {file}", () => isSaved);
    }

    /// <summary>Opens windows; with a folder, each has its picture taken and is closed again.</summary>
    private static IEnumerable<object?> Show(IEnumerable<(TourStop Stop, int State)> views, string? folder, List<string> pictures)
    {
        // Questions asked at signing in would hide what is wanted, and come back if only their window closed. Whoever plays must answer them.
        if (ShowFPS.IsQuiet || views.Any())
        {
            QuestionSys.Instance?.Reset();
            Windows.SetWindowStatus(TarvoWindowEnum.error_ui_window, false, 0, animated: false);
        }
        var standing = Windows.GetOpenedWindowLs().Where(window => window.m_currentWindowEnum != TarvoWindowEnum.error_ui_window).ToArray();
        foreach (var (stop, state) in views)
        {
            if (stop.Stage is { } stage && !IsIn(stage))
            {
                GameRoot.Instance!.StartInitNeedSys(() => EventSys.Instance.AddEvent(Event.ChangeGameState, stage, null));
                yield return Await($"the scene of {stop.Name}", () => IsIn(stage) && HandleLoadingWindow.m_loadingOver);
                yield return Wait.Seconds(StageSeconds);
                Windows.SetWindowStatus(TarvoWindowEnum.wait_ui_window, false);
            }
            var answers = 0;
            Array.ForEach(stop.Commands, command => GmCommands.Send(command, (_, _) => answers++));
            yield return Await($"the commands that prepare {stop.Name}", () => answers == stop.Commands.Length);
            TarvoUITools.TellsOfMissing = true;
            try
            {
                if (stop.When?.Invoke() == false)
                {
                    Log.Warning($"This hero can't get to {stop.Name}.");
                    continue;
                }
                if (stop.Shown == null)
                {
                    stop.Show(state);
                }
            }
            catch (Exception fault)
            {
                Log.Exception(fault, $"showing {stop.Name}");
            }
            var patience = Wait.RealSeconds(3);
            yield return Wait.Until(() => stop.Shown != null || patience.IsOver);
            yield return Wait.RealSeconds(OpeningSeconds);
            yield return null;
            TarvoUITools.TellsOfMissing = false;
            if (folder == null)
            {
                continue;
            }
            pictures.Add(Path.Combine(Directory.CreateDirectory(folder).FullName, $"{stop.Name}-{state}.png"));
            yield return Shoot(pictures[^1]);
            QuestionSys.Instance?.Reset();
            foreach (var window in Windows.GetOpenedWindowLs().Except(standing).ToArray())
            {
                Windows.SetWindowStatus(window.m_currentWindowEnum, false, 0, window.m_windowName, animated: false);
            }
        }
    }

    /// <summary>Looks from one place after the other, without the interface; pictures get their number before the ending.</summary>
    private static IEnumerable<object?> LookRound(string places, string? file)
    {
        // Townspeople come to whom they see.
        var camera = new Node("photographer") { Tag = "MainCamera" }.Add<Camera>();
        foreach (var other in Camera.All.ToArray())
        {
            other.Enabled = other == camera;
        }
        var number = 0;
        foreach (var place in places.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            if (place.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var x, var y, var z, var pitch, var yaw])
            {
                Log.Error($"A view needs five numbers, not \"{place}\".");
                break;
            }
            camera.Node.Position = new(Number(x), Number(y), Number(z));
            camera.Node.Rotation = Geometry.Rotation(Number(pitch), Number(yaw), 0);
            yield return Wait.Seconds(1);
            if (file != null)
            {
                yield return Shoot($"{Path.ChangeExtension(file, null)}-{++number}{Path.GetExtension(file)}");
            }
        }
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>Tries again when it fails: on a busy machine the server may come too late for the first time.</summary>
    private static IEnumerable<object?> SignIn(string account)
    {
        void Ask() => EventSys.Instance.AddEvent(Event.PlayerLogin, account, QVSDKParam.m_strDebug);
        Action askAgain = () => TimerSys.Instance.AddTimerEventByLeftTime(Ask, 1);
        EventSys.Instance.AddHandler(Event.PlayerLoginFail, askAgain);
        Ask();
        yield return Await("the list of servers", () => LoginAuthSys.Instance.asMgr.Chosen != null);
        EventSys.Instance.RemoveHandleByEventType(Event.PlayerLoginFail, askAgain);
    }

    /// <summary>Enters the game, and goes to the map.</summary>
    private static IEnumerable<object?> Travel(int? map)
    {
        if (!LogUIMgr.IsAutoTest)
        {
            // He passes by the button that settles on a quality. Pictures show everybody.
            QualitySys.Instance.IsIntroduce();
        }
        EventSys.Instance.AddEvent(Event.PlayerLoginToSvr);
        var clock = System.Diagnostics.Stopwatch.StartNew();
        yield return Await("the hero", () => CAccMgr.Instance.HasPlayer && !IsIn(EGameStateType.LoginState));
        yield return Arrival(MapMgr.Instance.m_PreMapID);
        Log.Info($"In town {clock.ElapsedMilliseconds} ms after entering");
        if (map is { } goal && goal != MapMgr.Instance.CurrentMapID)
        {
            // The hero has to come to his feet first.
            yield return Await("the hero to set out", () => MapMgr.Instance.CanSendMapReq && MapMgr.Instance.CanSwitchMap());
            if (IsDungeon(goal))
            {
                MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(goal, false), null, false);
                yield return Await($"dungeon {goal}", () => CBaseGameType.m_insceneOver);
                yield break;
            }
            if (MapMgr.Instance.GetOnlineMapTypeByID(goal) is tarvo.enPworldMapType.enPworldMapType_MainCity or tarvo.enPworldMapType.enPworldMapType_GuildLord)
            {
                MapMgr.Instance.GoToMap(MapMgr.FindMap(goal)!.sceneTranID[0], null);
            }
            else
            {
                // Only the server can let somebody in there.
                var isTeamDungeon = TableLoader.Instance.Find<tarvo_resource.OnlineMap>(goal) != null;
                GmCommands.Send($"{(isTeamDungeon ? "teamdungeon" : "map")} {goal}", (isDone, answer) =>
                {
                    if (!isDone)
                    {
                        Fail($"The server does not let the hero into map {goal}: {answer}");
                    }
                });
            }
            yield return Arrival(goal);
        }
    }

    private static bool IsDungeon(int id) => TableLoader.Instance.Find<tarvo_resource.map>(id) != null;

    private static bool IsIn(EGameStateType state) => GameStateMgr.Instance?.GetCurStateType() == state;

    private static Wait Arrival(int map) =>
        Await($"map {map}", () => MapMgr.Instance.CurrentMapID == map && Scenes.Active.Name == MapMgr.FindMap(map)?.fileName
            && !IsIn(EGameStateType.LoadingState) && HandleLoadingWindow.m_loadingOver);
}
