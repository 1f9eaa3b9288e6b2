using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Asks whether a window can open at all: the window library would end the process with a crash. Keep it until the window is open,
/// since a screen that nobody uses for a moment may start anew just then.
/// </summary>
internal sealed partial class DisplayCheck : IDisposable
{
    private nint _display;

    /// <summary>What is missing, in words for the player, or null when all is there.</summary>
    public string? FindProblem() =>
        FindScreenProblem() ?? (NativeLibrary.TryLoad(Raylib.NativeLibName, typeof(Raylib).Assembly, null, out _) ? null
            : $"The game can't open its window on this kind of computer ({RuntimeInformation.RuntimeIdentifier}): there is no library for that.");

    private string? FindScreenProblem()
    {
        if (!OperatingSystem.IsLinux())
        {
            return null;
        }
        try
        {
            _display = XOpenDisplay(null);
            if (_display == 0)
            {
                var name = Environment.GetEnvironmentVariable("DISPLAY") ?? "";
                return name.Length == 0
                    ? "There is no screen to open the window on: DISPLAY is not set."
                    : $"The screen \"{name}\" cannot be opened.";
            }
            return glXQueryExtension(_display, out _, out _) ? null : "This screen cannot draw with OpenGL: the GLX extension is missing.";
        }
        catch (DllNotFoundException missing)
        {
            return $"A system library for windows is missing: {missing.Message}";
        }
    }

    public void Dispose()
    {
        if (_display != 0)
        {
            _ = XCloseDisplay(_display);
        }
    }

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport("libGL.so.1")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool glXQueryExtension(nint display, out int errorBase, out int eventBase);
}
