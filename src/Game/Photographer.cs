using System.Collections;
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
        if (arguments.Shot is { } file)
        {
            Graphics.SaveShot(file, _ => App.Quit());
        }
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
