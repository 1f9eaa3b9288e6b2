using System.ComponentModel;
using System.Diagnostics;

namespace Engine;

/// <summary>Shows web pages in the player's own browser.</summary>
public static class Browser
{
    /// <summary>Gets the pages in place of the browser. For tests.</summary>
    public static Action<Uri>? StandIn { get; set; }

    /// <summary>False, and nothing opens, for anything but an http or https address: it may come from a server or a script.</summary>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || page.Scheme is not ("http" or "https"))
        {
            Log.Warning($"\"{address}\" is no address of a web page.");
            return false;
        }
        if (StandIn != null)
        {
            StandIn(page);
            return true;
        }
        try
        {
            using var browser = Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true });
            return true;
        }
        catch (Exception fault) when (fault is Win32Exception or FileNotFoundException)
        {
            Log.Warning($"No browser opens {page}: {fault.Message}");
            return false;
        }
    }
}
