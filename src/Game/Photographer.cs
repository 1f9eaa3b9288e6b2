using System.Collections;
using System.Globalization;
using Client;
using Engine;

namespace Game;

/// <summary>Shows a window or a map without anybody playing, and on demand saves a picture of it and ends the program.</summary>
internal static class Photographer
{
    /// <summary>Frames in which pictures load.</summary>
    private const int SettlingFrames = 60;

    /// <summary>In which a window opens. Tips don't stay much longer.</summary>
    private const float OpeningSeconds = 0.6f;

    private const int Town = 112;
    private const string Account = "Photographer";

    public static void Start(Component host, Arguments arguments) => host.StartRoutine(TakePicture(arguments));

    private static IEnumerator TakePicture(Arguments arguments)
    {
        yield return Wait.Until(() => Trouble.Current != null || GameStateMgr.Instance?.GetCurStateType() == EGameStateType.LoginState);
        TarvoUITools.TellsOfMissing = true;
        var needsHero = arguments.Window != null && Tour.Find(arguments.Window.Split(':')[0], 0) is { IsBeforeLogin: false };
        if ((arguments.Map ?? (needsHero ? Town : null)) is { } map)
        {
            if (MapMgr.FindMap(map) is not { sceneTranID: [var way, ..] })
            {
                Log.Error($"No map has the number {map}.");
                App.Quit();
                yield break;
            }
            for (var travel = Travel(map, way); travel.MoveNext();)
            {
                yield return travel.Current;
            }
        }
        for (var i = 0; i < SettlingFrames; i++)
        {
            yield return null;
        }
        if (arguments.Window is { } window)
        {
            if (!Open(window))
            {
                App.Quit();
                yield break;
            }
            yield return Wait.Seconds(OpeningSeconds);
        }
        if (arguments.View is { } places)
        {
            for (var walk = LookRound(places, arguments.Shot); walk.MoveNext();)
            {
                yield return walk.Current;
            }
        }
        else if (arguments.Shot is { } file)
        {
            Graphics.SaveShot(file, _ => App.Quit());
        }
    }

    /// <summary>Looks from one place after the other, without the interface; pictures get their number before the ending.</summary>
    private static IEnumerator LookRound(string places, string? file)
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
                var isSaved = false;
                Graphics.SaveShot($"{Path.ChangeExtension(file, null)}-{++number}{Path.GetExtension(file)}", _ => isSaved = true);
                yield return Wait.Until(() => isSaved);
            }
        }
        if (file != null)
        {
            App.Quit();
        }
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>Opens a window by its name, with ":" and a number in that state.</summary>
    private static bool Open(string window)
    {
        var colon = window.IndexOf(':', StringComparison.Ordinal);
        var name = colon < 0 ? window : window[..colon];
        var state = colon >= 0 && int.TryParse(window[(colon + 1)..], out var number) ? number : 0;
        if (Tour.Find(name, state) is not { } stop)
        {
            Log.Error($"No window is called \"{name}\".");
            return false;
        }
        stop.Show(colon < 0 ? stop.States[0] : state);
        return true;
    }

    /// <summary>Signs in, makes a hero the first time, and goes to the map.</summary>
    private static IEnumerator Travel(int map, int way)
    {
        EventSys.Instance.AddEvent(EEventType.PlayerLogin, Account, QVSDKParam.m_strDebug);
        yield return Wait.Until(() => LoginAuthSys.Instance.asMgr.Chosen != null);
        EventSys.Instance.AddEvent(EEventType.PlayerLoginToSvr);
        var clock = System.Diagnostics.Stopwatch.StartNew();
        yield return Wait.Until(() => IsIn(EGameStateType.MainCityState) || IsIn(EGameStateType.CreateCharacterState));
        if (IsIn(EGameStateType.CreateCharacterState))
        {
            yield return Wait.Until(() => CreateWindow?.m_selfOpenState >= 0);
            yield return Wait.Seconds(1);
            CreateWindow!.CreateAndPlay();
            yield return Wait.Until(() => CAccMgr.Instance.HasPlayer);
        }
        yield return Arrival(MapMgr.Instance.m_PreMapID);
        Log.Info($"In town {clock.ElapsedMilliseconds} ms after entering");
        if (map != MapMgr.Instance.CurrentMapID)
        {
            // The hero has to come to his feet first.
            yield return Wait.Until(() => MapMgr.Instance.CanSendMapReq && MapMgr.Instance.CanSwitchMap());
            MapMgr.Instance.GoToMap(way, null);
            yield return Arrival(map);
        }
    }

    private static HandleCreateWindow? CreateWindow =>
        TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.create_role_ui_window) as HandleCreateWindow;

    private static bool IsIn(EGameStateType state) => GameStateMgr.Instance.GetCurStateType() == state;

    private static Wait Arrival(int map) =>
        Wait.Until(() => MapMgr.Instance.CurrentMapID == map && IsIn(EGameStateType.MainCityState) && HandleLoadingWindow.m_loadingOver);
}
