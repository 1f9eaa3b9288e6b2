using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Drawing;
using Raylib_cs;

namespace Engine;

/// <summary>
/// The program's window on the desktop: its size, focus and frame rate, and what keyboard and mouse do in it.
/// There is one at most. Main thread only.
/// </summary>
public sealed class GameWindow : IDisposable
{
    private readonly InputReader _reader = new();
    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private double _nextFrame;
    private bool _isOpen;

    private GameWindow(WindowOptions options)
    {
        FrameRate = options.FrameRate;
        _isOpen = true;
        MeasureSize();
    }

    /// <summary>Size of the picture in pixels.</summary>
    public int Width { get; private set; }

    public int Height { get; private set; }

    /// <summary>Pixels of this display for one of an ordinary display, 2 on a high-density one.</summary>
    public float Density { get; private set; } = 1;

    public bool IsFocused { get; private set; } = true;

    public bool IsMinimized { get; private set; }

    /// <summary>Frames a second that <see cref="EndFrame"/> keeps to; 0 waits for the display only.</summary>
    public int FrameRate { get; set; }

    /// <summary>What keyboard and mouse did in this frame.</summary>
    public RawInput Input => RawInput.Current;

    /// <summary>The player asked to close the window. It stays open until the program disposes of it.</summary>
    public bool IsCloseWanted { get; set; }

    public event Action? Resized;

    /// <summary>Minimised (true) and back again (false).</summary>
    public event Action<bool>? Paused;

    /// <summary>Opens the window, or answers null and says in words for the player why it cannot.</summary>
    public static unsafe GameWindow? Open(WindowOptions options, out string problem)
    {
        problem = DisplayCheck.FindProblem() ?? "";
        if (problem.Length > 0)
        {
            return null;
        }
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&TakeLogLine);
        // Without AlwaysRunWindow a minimised window would stop the network too.
        ConfigFlags flags = ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow;
        Raylib.SetConfigFlags(options.VerticalSync ? flags | ConfigFlags.VSyncHint : flags);
        Raylib.InitWindow(options.Width, options.Height, options.Title);
        if (!Raylib.IsWindowReady())
        {
            problem = "The window cannot be opened: this computer's graphics driver offers no OpenGL 3.3.";
            return null;
        }
        Raylib.SetExitKey(KeyboardKey.Null);
        Gl.Load();
        GameWindow window = new(options);
        window.FitToScreen(options);
        Clipboard.Read = Raylib.GetClipboardText_;
        Clipboard.Write = Raylib.SetClipboardText;
        return window;
    }

    /// <summary>Takes in what happened since the last frame. The first thing that a frame does.</summary>
    public void BeginFrame()
    {
        if (!_isOpen)
        {
            return;
        }
        Poll();
        bool wasMinimized = IsMinimized;
        IsMinimized = Raylib.IsWindowMinimized();
        IsFocused = Raylib.IsWindowFocused();
        if (IsMinimized != wasMinimized)
        {
            Paused?.Invoke(IsMinimized);
        }
        if (!IsMinimized && MeasureSize())
        {
            Resized?.Invoke();
        }
        _reader.Deliver(Input, Height, IsFocused);
    }

    /// <summary>Shows the finished picture and waits until the next frame is due.</summary>
    public void EndFrame()
    {
        if (!_isOpen)
        {
            return;
        }
        Poll();
        Raylib.SwapScreenBuffer();
        double now = _clock.Elapsed.TotalSeconds;
        double length = FrameRate > 0 ? 1.0 / FrameRate : 0;
        // A late frame starts the count anew instead of being caught up with.
        _nextFrame = Math.Max(_nextFrame + length, now);
        if (_nextFrame - now <= length && _nextFrame > now)
        {
            Raylib.WaitTime(_nextFrame - now);
        }
    }

    public void SetTitle(string title) => Raylib.SetWindowTitle(title);

    public void SetSize(int width, int height) => Raylib.SetWindowSize(width, height);

    public void ToggleFullScreen() => Raylib.ToggleBorderlessWindowed();

    public void Dispose()
    {
        if (_isOpen)
        {
            _isOpen = false;
            Clipboard.Read = null;
            Clipboard.Write = null;
            Raylib.CloseWindow();
        }
    }

    private void Poll()
    {
        _reader.Poll();
        IsCloseWanted |= Raylib.WindowShouldClose();
    }

    private bool MeasureSize()
    {
        int width = Math.Max(1, Raylib.GetRenderWidth());
        int height = Math.Max(1, Raylib.GetRenderHeight());
        Vector2 density = Raylib.GetWindowScaleDPI();
        Density = density.X > 0 ? density.X : 1;
        bool changed = width != Width || height != Height;
        Width = width;
        Height = height;
        return changed;
    }

    private void FitToScreen(WindowOptions options)
    {
        int monitor = Raylib.GetCurrentMonitor();
        int screenWidth = Raylib.GetMonitorWidth(monitor);
        int screenHeight = Raylib.GetMonitorHeight(monitor);
        float scale = Density;
        if (screenWidth > 0 && screenHeight > 0)
        {
            scale = Math.Min(scale, Math.Min(screenWidth / (float)options.Width, screenHeight / (float)options.Height));
        }
        Raylib.SetWindowMinSize(320, 200);
        if (scale is > 0 and not 1)
        {
            Raylib.SetWindowSize((int)(options.Width * scale), (int)(options.Height * scale));
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void TakeLogLine(int level, sbyte* text, sbyte* arguments)
    {
        try
        {
            string line = Logging.GetLogMessage((nint)text, (nint)arguments);
            if (level >= (int)TraceLogLevel.Error)
            {
                Log.Error(line);
            }
            else
            {
                Log.Warning(line);
            }
        }
        catch (Exception)
        {
            // A fault may not cross into native code.
        }
    }
}
