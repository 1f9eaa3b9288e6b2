using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Drawing;
using Raylib_cs;

namespace Engine;

/// <summary>
/// The program's window on the desktop: its size, focus and frame rate, what keyboard and mouse do in it, and the loudspeaker.
/// There is one at most. Main thread only.
/// </summary>
public sealed class GameWindow : IDisposable
{
    /// <summary>Seconds for which a picture can stand without being noticed.</summary>
    private const double LongestSmoothFrame = 0.08;

    /// <summary>No frame takes so many seconds: the computer slept.</summary>
    private const double LongestFrame = 20;

    /// <summary>Narrower pictures would cut off the windows' edges.</summary>
    private const float NarrowestAspect = 1.58f;

    /// <summary>How the window library begins to tell that there is no OpenGL, none so new, or none with such pictures.</summary>
    private static readonly string[] s_refusals = ["GLFW: Error: 65542", "GLFW: Error: 65543", "GLFW: Error: 65545"];

    private static bool s_isOpening;

    private readonly InputReader _reader = new();
    private double _nextFrame;
    private double _lastFrame = WakeClock.Seconds;
    private int _bottom;
    private bool _isOpen;

    private GameWindow()
    {
        _isOpen = true;
        MeasureSize();
    }

    /// <summary>Pixels of this display for one of an ordinary display, 2 on a high-density one.</summary>
    public float Density { get; private set; } = 1;

    public bool IsFocused { get; private set; } = true;

    public bool IsMinimized { get; private set; }

    /// <summary>The player wants to close the window. Whoever answers true keeps it open, perhaps to ask first.</summary>
    public Func<bool>? Closing { get; set; }

    /// <summary>
    /// Opens the window, or answers null and says in words for the player why it cannot. Without OpenGL 3.3 it says so itself and ends the program.
    /// </summary>
    public static unsafe GameWindow? Open(WindowOptions options, out string problem)
    {
        using DisplayCheck check = new();
        problem = check.FindProblem() ?? "";
        if (problem.Length > 0)
        {
            return null;
        }
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&TakeLogLine);
        // Without AlwaysRunWindow a minimised window would stop the network too.
        var flags = ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow;
        Raylib.SetConfigFlags(options.VerticalSync ? flags | ConfigFlags.VSyncHint : flags);
        s_isOpening = true;
        Raylib.InitWindow(options.Width, options.Height, options.Title);
        s_isOpening = false;
        Raylib.SetExitKey(KeyboardKey.Null);
        Graphics.Open();
        if (!Graphics.IsSoftware)
        {
            // At any other pace than the screen's, pictures stay for different times. It is told in whole numbers: a little more, and the screen decides.
            App.TargetFrameRate = Math.Max(App.TargetFrameRate, Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()) + 1);
        }
        Sounds.Open();
        GameWindow window = new();
        window.FitToScreen(options);
        Clipboard.Read = Raylib.GetClipboardText_;
        Clipboard.Write = Raylib.SetClipboardText;
        App.FillScreen = FillScreen;
        return window;
    }

    /// <summary>Runs the game until someone calls <see cref="App.Quit"/> or the player closes the window.</summary>
    public void Run()
    {
        while (!App.IsQuitting)
        {
            RunFrame();
        }
        GameLoop.SendQuit();
    }

    /// <summary>Runs one frame and waits until the next is due.</summary>
    public void RunFrame()
    {
        BeginFrame();
        var now = WakeClock.Seconds;
        var seconds = now - _lastFrame;
        _lastFrame = now;
        var slept = seconds > LongestFrame && !IsMinimized;
        if (slept)
        {
            GameLoop.SendPause(true);
        }
        GameLoop.Tick(seconds, Math.Max(seconds - LongestSmoothFrame, 0));
        if (slept)
        {
            GameLoop.SendPause(false);
        }
        Sounds.Update((float)seconds);
        EndFrame();
    }

    public void SetTitle(string title) => Raylib.SetWindowTitle(title);

    public void SetSize(int width, int height) => Raylib.SetWindowSize(width, height);

    public void ToggleFullScreen() => Raylib.ToggleBorderlessWindowed();

    public void Dispose()
    {
        if (_isOpen)
        {
            _isOpen = false;
            _reader.Dispose();
            Graphics.Close();
            Sounds.Close();
            Clipboard.Read = null;
            Clipboard.Write = null;
            App.FillScreen = null;
            Raylib.CloseWindow();
        }
    }

    private static void FillScreen(int width, int height)
    {
        Raylib.SetWindowSize(width, height);
        if (!Raylib.IsWindowFullscreen())
        {
            Raylib.ToggleFullscreen();
        }
    }

    private void BeginFrame()
    {
        Poll();
        var wasMinimized = IsMinimized;
        IsMinimized = Raylib.IsWindowMinimized();
        Graphics.IsShown = !IsMinimized;
        IsFocused = Raylib.IsWindowFocused();
        if (IsMinimized != wasMinimized)
        {
            GameLoop.SendPause(IsMinimized);
        }
        MeasureSize();
        MemoryWatch.Look();
        var input = RawInput.Current;
        _reader.Deliver(input, new(0, _bottom), Raylib.GetRenderHeight(), IsFocused);
        if (input.WentDown(Key.F11) || input.WentDown(Key.Enter) && (input.IsHeld(Key.LeftAlt) || input.IsHeld(Key.RightAlt)))
        {
            ToggleFullScreen();
        }
    }

    /// <summary>Shows the finished picture and waits until the next frame is due.</summary>
    private void EndFrame()
    {
        Poll();
        double now = WakeClock.Seconds, length = App.TargetFrameRate > 0 ? 1.0 / App.TargetFrameRate : 0;
        if (Graphics.IsSoftware && _nextFrame + length <= now)
        {
            // Other cores are still painting: the next frame's rules needn't wait for them.
            Graphics.ShowLater();
            _nextFrame = now;
            return;
        }
        Raylib.SwapScreenBuffer();
        now = WakeClock.Seconds;
        // A late frame starts the count anew instead of being caught up with.
        _nextFrame = Math.Clamp(_nextFrame + length, now, now + length);
        if (_nextFrame > now)
        {
            Raylib.WaitTime(_nextFrame - now);
        }
    }

    private void Poll()
    {
        _reader.Poll();
        if (Raylib.WindowShouldClose() && !IsKeptOpen())
        {
            App.Quit();
        }
    }

    private bool IsKeptOpen()
    {
        try
        {
            return Closing?.Invoke() == true;
        }
        catch (Exception fault)
        {
            Log.Exception(fault, "closing the window");
            return false;
        }
    }

    private void MeasureSize()
    {
        int width = Raylib.GetRenderWidth(), height = Raylib.GetRenderHeight();
        if (IsMinimized || width <= 0 || height <= 0)
        {
            return;
        }
        var density = Raylib.GetWindowScaleDPI();
        Density = density.X > 0 ? density.X : 1;
        var shownHeight = Math.Min(height, (int)(width / NarrowestAspect));
        _bottom = (height - shownHeight) / 2;
        DrawTarget.PlaceWindow(_bottom, width, shownHeight);
        App.Resize(width, shownHeight);
    }

    private void FitToScreen(WindowOptions options)
    {
        var monitor = Raylib.GetCurrentMonitor();
        Vector2 screen = new(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        var size = options.SizeOn(screen, Density);
        Raylib.SetWindowMinSize(320, 200);
        if (size != new Vector2(options.Width, options.Height))
        {
            Raylib.SetWindowSize((int)size.X, (int)size.Y);
            if (screen is { X: > 0, Y: > 0 })
            {
                // It has grown to the right and downwards.
                var corner = Raylib.GetMonitorPosition(monitor) + ((screen - size) / 2);
                Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
            }
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void TakeLogLine(int level, sbyte* text, sbyte* arguments)
    {
        try
        {
            var line = Logging.GetLogMessage((nint)text, (nint)arguments);
            if (s_isOpening && Array.Exists(s_refusals, line.StartsWith))
            {
                // The library would go on without a window, and crash.
                LastWords.Say("The window cannot be opened: this computer's graphics driver offers no OpenGL 3.3.");
                Environment.Exit(1);
            }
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
