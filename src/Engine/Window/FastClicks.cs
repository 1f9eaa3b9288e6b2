using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Hears mouse buttons go down: on Linux by a line to the screen of its own, on Windows by asking the system. The window library only tells what
/// is held when it is asked, so a quick click in a slow frame would never have happened. Elsewhere, and without the extension, it stays silent.
/// </summary>
internal sealed unsafe partial class FastClicks : IDisposable
{
    private const int GenericEvent = 35;
    private const int RawButtonPress = 15;
    private const int AllMasterDevices = 1;
    private const int ButtonsAreSwapped = 23;

    /// <summary>Windows' names for the left, right, middle, side and extra button of the mouse itself.</summary>
    private static readonly int[] s_windowsKeys = [1, 2, 4, 5, 6];

    private readonly nint _display;
    private readonly int _extension;

    public FastClicks()
    {
        if (!OperatingSystem.IsLinux())
        {
            return;
        }
        try
        {
            var display = XOpenDisplay(0);
            int major = 2, minor = 2;
            if (display == 0 || !XQueryExtension(display, "XInputExtension", out _extension, out _, out _)
                || XIQueryVersion(display, ref major, ref minor) != 0)
            {
                return;
            }
            var wanted = stackalloc byte[4] { 0, 1 << (RawButtonPress - 8), 0, 0 };
            EventMask mask = new() { Device = AllMasterDevices, Length = 4, Mask = wanted };
            _ = XISelectEvents(display, XDefaultRootWindow(display), &mask, 1);
            _ = XFlush(display);
            _display = display;
        }
        catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException)
        {
            Log.Info($"Very quick clicks may be missed: {missing.Message}");
        }
    }

    /// <summary>Counts how often each button went down anywhere on the screen since the last call.</summary>
    public void Read(Span<int> presses)
    {
        if (OperatingSystem.IsWindows())
        {
            var swaps = GetSystemMetrics(ButtonsAreSwapped) != 0 ? 1 : 0;
            for (var button = 0; button < s_windowsKeys.Length; button++)
            {
                // The lowest bit: it went down since the last question.
                presses[button < 2 ? button ^ swaps : button] += GetAsyncKeyState(s_windowsKeys[button]) & 1;
            }
        }
        if (_display == 0)
        {
            return;
        }
        var happened = stackalloc Cookie[4];
        while (XPending(_display) > 0)
        {
            _ = XNextEvent(_display, happened);
            if (happened->Type != GenericEvent || happened->Extension != _extension || XGetEventData(_display, happened) == 0)
            {
                continue;
            }
            var button = happened->Kind == RawButtonPress ? happened->Data->Button : 0;
            XFreeEventData(_display, happened);
            var place = button switch
            {
                1 => (int)MouseButton.Left,
                2 => (int)MouseButton.Middle,
                3 => (int)MouseButton.Right,
                8 => (int)MouseButton.Side,
                9 => (int)MouseButton.Extra,
                _ => -1,
            };
            if (place >= 0)
            {
                presses[place]++;
            }
        }
    }

    public void Dispose()
    {
        if (_display != 0)
        {
            _ = XCloseDisplay(_display);
        }
    }

    private struct EventMask
    {
        public int Device;
        public int Length;
        public byte* Mask;
    }

    /// <summary>What every event begins with; an event takes 192 bytes.</summary>
    [StructLayout(LayoutKind.Sequential, Size = 192)]
    private struct Cookie
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public int Extension;
        public int Kind;
        public uint Number;
        public RawEvent* Data;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct RawEvent
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public int Extension;
        public int Kind;
        public nuint Time;
        public int Device;
        public int Source;
        public int Button;
    }

    [LibraryImport("user32")]
    private static partial short GetAsyncKeyState(int key);

    [LibraryImport("user32")]
    private static partial int GetSystemMetrics(int index);

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool XQueryExtension(nint display, string name, out int code, out int firstEvent, out int firstError);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XPending(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XNextEvent(nint display, Cookie* happened);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetEventData(nint display, Cookie* happened);

    [LibraryImport("libX11.so.6")]
    private static partial void XFreeEventData(nint display, Cookie* happened);

    [LibraryImport("libXi.so.6")]
    private static partial int XIQueryVersion(nint display, ref int major, ref int minor);

    [LibraryImport("libXi.so.6")]
    private static partial int XISelectEvents(nint display, nint window, EventMask* masks, int count);
}
