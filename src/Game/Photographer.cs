using System.Collections;
using Client;
using Engine;

namespace Game;

/// <summary>Waits until the game stands, opens a window if one was asked for, saves a picture and ends the program.</summary>
internal static class Photographer
{
    /// <summary>Frames in which windows open and pictures load.</summary>
    private const int SettlingFrames = 60;

    public static void Start(Component host, string? window, string file) => host.StartRoutine(TakePicture(window, file));

    private static IEnumerator TakePicture(string? window, string file)
    {
        yield return Wait.Until(() => Trouble.Current != null || GameStateMgr.Instance?.GetCurStateType() == EGameStateType.LoginState);
        if (window != null)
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
        Graphics.SaveShot(file, _ => App.Quit());
    }
}
