/*
 * Drives the pointer over an X connection of its own, so that input reaches the game from outside
 * its process code. The constructor looks the window up once, so the window must be open by then;
 * Move and Set act on that handle. Both end with XSync, which returns after the server has handled
 * the request.
 */
using System.Runtime.InteropServices;

namespace WindowTests;

/// <summary>Moves the pointer of the virtual screen and presses its button, as another program would.</summary>
internal sealed partial class RealMouse : IDisposable
{
    private const int ButtonPress = 4, ButtonRelease = 5;

    private readonly nint _display = XOpenDisplay(null);
    private readonly nint _window;

    /// <summary>Finds the one large window on the screen.</summary>
    public RealMouse()
    {
        _ = XQueryTree(_display, XDefaultRootWindow(_display), out _, out _, out var children, out var count);
        for (var i = 0; i < count; i++)
        {
            // The list is an array of window ids, each as wide as a native pointer.
            var window = Marshal.ReadIntPtr(children, i * nint.Size);
            _ = XGetGeometry(_display, window, out _, out _, out _, out var width, out _, out _, out _);
            // Narrow windows are passed over. If several are wider than 300 the last one wins, and
            // if none is, the handle stays zero.
            _window = width > 300 ? window : _window;
        }
    }

    /// <summary>In pixels from the window's top left corner.</summary>
    public void Move(int x, int y)
    {
        // With no source window the move is unconditional, and x and y count from the target
        // window's corner.
        _ = XWarpPointer(_display, 0, _window, 0, 0, 0, 0, x, y);
        _ = XSync(_display, false);
    }

    public void Set(bool pressed)
    {
        ButtonEvent click = new() { Type = pressed ? ButtonPress : ButtonRelease, Display = _display, Window = _window, Button = 1, SameScreen = 1 };
        // The mask must suit the event type: 4 selects button presses, 8 releases. The event's own
        // coordinates stay zero, so callers Move first.
        _ = XSendEvent(_display, _window, true, pressed ? 4 : 8, ref click);
        _ = XSync(_display, false);
    }

    public void Dispose() => _ = XCloseDisplay(_display);

    /// <summary>
    /// Keeps the field order of Xlib's XButtonEvent. XSendEvent takes a pointer to the XEvent
    /// union, which is 24 longs, so the struct is padded to 24 × 8 = 192 bytes.
    /// </summary>
    [StructLayout(LayoutKind.Sequential, Size = 192)]
    private struct ButtonEvent
    {
        public int Type;
        public nuint Serial;
        public int SendEvent;
        public nint Display, Window, Root, Child;
        public nuint Time;
        public int X, Y, RootX, RootY;
        public uint State, Button;
        public int SameScreen;
    }

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XQueryTree(nint display, nint window, out nint root, out nint parent, out nint children, out uint count);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetGeometry(
        nint display, nint window, out nint root, out int x, out int y, out uint width, out uint height, out uint border, out uint depth);

    [LibraryImport("libX11.so.6")]
    private static partial int XWarpPointer(nint display, nint from, nint to, int fromX, int fromY, uint width, uint height, int x, int y);

    [LibraryImport("libX11.so.6")]
    private static partial int XSendEvent(nint display, nint window, [MarshalAs(UnmanagedType.Bool)] bool propagate, nint mask, ref ButtonEvent sent);

    [LibraryImport("libX11.so.6")]
    private static partial int XSync(nint display, [MarshalAs(UnmanagedType.Bool)] bool discard);
}
