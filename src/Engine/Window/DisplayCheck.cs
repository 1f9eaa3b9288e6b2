using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Asks whether a window can open at all: the window library would end the process with a crash.</summary>
internal static partial class DisplayCheck
{
    /// <summary>What is missing, in words for the player, or null when all is there.</summary>
    public static string? FindProblem()
    {
        if (!OperatingSystem.IsLinux())
        {
            return null;
        }
        try
        {
            nint display = XOpenDisplay(null);
            if (display == 0)
            {
                string name = Environment.GetEnvironmentVariable("DISPLAY") ?? "";
                return name.Length == 0
                    ? "There is no screen to open the window on: DISPLAY is not set."
                    : $"The screen \"{name}\" cannot be opened.";
            }
            // The connection stays open: a virtual screen starts anew when its last client leaves, and would refuse the window meanwhile.
            return glXQueryExtension(display, out _, out _) ? null : "This screen cannot draw with OpenGL: the GLX extension is missing.";
        }
        catch (DllNotFoundException missing)
        {
            return $"A system library for windows is missing: {missing.Message}";
        }
    }

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport("libGL.so.1")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool glXQueryExtension(nint display, out int errorBase, out int eventBase);
}
