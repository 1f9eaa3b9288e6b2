using System.Runtime.InteropServices;
using Engine;

namespace Bench;

/// <summary>
/// The window that drawing is measured in. Start with GALLIUM_NOOP=1, which lets Mesa's driver take all calls and draw nothing, and with
/// GALLIUM_THREAD=0, without which it takes more time than a real one:
/// "GALLIUM_NOOP=1 GALLIUM_THREAD=0 xvfb-run -a dotnet run -c Release --project bench -- --filter *Drawing*".
/// </summary>
internal static partial class BenchWindow
{
    private static GameWindow? s_window;
    private static nint s_display, s_drawable, s_context;

    /// <summary>Every benchmark runs on a thread of its own, and OpenGL follows only when told.</summary>
    public static void Open()
    {
        GameLoop.Reset();
        if (s_window is null)
        {
            s_window = GameWindow.Open(new() { Title = "Bench", VerticalSync = false }, out var problem)
                ?? throw new InvalidOperationException(problem);
            (s_display, s_drawable, s_context) = (glXGetCurrentDisplay(), glXGetCurrentDrawable(), glXGetCurrentContext());
        }
        _ = glXMakeCurrent(s_display, s_drawable, s_context);
        App.TargetFrameRate = 0;
        s_window.RunFrame();
    }

    public static void Leave() => _ = glXMakeCurrent(s_display, 0, 0);

    [LibraryImport("libGL.so.1")]
    private static partial nint glXGetCurrentDisplay();

    [LibraryImport("libGL.so.1")]
    private static partial nint glXGetCurrentDrawable();

    [LibraryImport("libGL.so.1")]
    private static partial nint glXGetCurrentContext();

    [LibraryImport("libGL.so.1")]
    private static partial int glXMakeCurrent(nint display, nint drawable, nint context);
}
