using System.Collections;
using System.Globalization;
using Client;
using Engine;

namespace Game;

/// <summary>Shows a window or a map without anybody playing, and on demand saves a picture of it and ends the program.</summary>
internal static class Photographer
{
    /// <summary>Frames in which windows open and pictures load.</summary>
    private const int SettlingFrames = 60;

    private const string Account = "Photographer";

    public static void Start(Component host, Arguments arguments) => host.StartRoutine(TakePicture(arguments));

    private static IEnumerator TakePicture(Arguments arguments)
    {
        yield return Wait.Until(() => Trouble.Current != null || GameStateMgr.Instance?.GetCurStateType() == EGameStateType.LoginState);
        if (arguments.Map is { } map)
        {
            for (var travel = Travel(map); travel.MoveNext();)
            {
                yield return travel.Current;
            }
        }
        if (arguments.Window is { } window)
        {
            if (!EnumParser<TarvoWindowEnum>.TryParse(window, out var id))
            {
                Log.Error($"No window is called \"{window}\".");
                App.Quit();
                yield break;
            }
            TarvoWindowMgr.Instance?.SetWindowStatus(id, true);
        }
        for (var i = 0; i < SettlingFrames; i++)
        {
            yield return null;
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
        var camera = new Node("photographer").Add<Camera>();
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
            yield return null;
            yield return null;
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

    /// <summary>Signs in, makes a hero the first time, and goes to the map.</summary>
    private static IEnumerator Travel(int map)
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
            var way = MapMgr.FindMap(map)?.sceneTranID.FirstOrDefault() ?? 0;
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
