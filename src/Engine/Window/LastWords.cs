using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Tells the player why the program can't start: in its console, and on Windows, where that closes with the program, in a box too.</summary>
public static partial class LastWords
{
    private const int ErrorIcon = 0x10;

    public static void Say(string problem)
    {
        Console.Error.WriteLine(problem);
        if (OperatingSystem.IsWindows())
        {
            _ = MessageBoxW(0, problem, null, ErrorIcon);
        }
    }

    [LibraryImport("user32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBoxW(nint owner, string text, string? title, int kind);
}
