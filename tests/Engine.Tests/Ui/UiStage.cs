/*
 * Builds a small UI scene for tests and feeds it simulated input. The constructor sets up root,
 * window and camera and makes the shared Raw the current input; Box then adds widgets that can be
 * hit. The static helpers change Raw first and then call Tick, which lets the game loop read it.
 * As Raw is static, the helpers act on whichever stage was made last.
 */
namespace EngineTests;

/// <summary>A screen of 1280 x 720 UI units with a camera, and a mouse to act on it. Places count from the middle.</summary>
internal sealed class UiStage
{
    public UiStage(float depth = 0, string name = "UIRoot")
    {
        App.Resize(1280, 720);
        Root = new(name) { LocalScale = new(2f / 720), Layer = 21 };
        Root.Add<Panel>();
        Window = new("window", Root) { Layer = 21 };
        Proxy = Window.Add<UIEventHandleProxy>();
        Node eye = new("camera", Root);
        Camera = eye.Add<Camera>();
        Camera.Orthographic = true;
        // With a scale of 2 / 720 this gives 360, half the screen's height in UI units.
        Camera.HalfHeight = 1 / Root.LocalScale.Y;
        Camera.Near = -5;
        Camera.Far = 5;
        (Camera.LayerMask, Camera.Depth) = (1 << 21, depth);
        Events = eye.Add<EventCamera>();
        RawInput.Current = Raw;
        // Raw outlives a stage, so keys and strokes left by an earlier one are cleared here.
        Raw.ReleaseAll();
        Raw.BeginFrame();
    }

    public static RawInput Raw { get; } = new();

    public Node Root { get; }

    public Node Window { get; }

    public UIEventHandleProxy Proxy { get; }

    public Camera Camera { get; }

    public EventCamera Events { get; }

    public Node Box(string name, float x, float y, int width, int height, int depth = 0, Node? parent = null)
    {
        Node node = new(name, parent ?? Window) { Layer = 21, LocalPosition = new(x, y, 0) };
        var widget = node.Add<Widget>();
        (widget.Width, widget.Height, widget.Depth) = (width, height, depth);
        node.Add<BoxCollider>().Size = new(width, height, 1);
        return node;
    }

    public static void Tick(float seconds = 0.02f, int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            GameLoop.Tick(seconds);
            // Comes after the game loop has read the input; otherwise a press would be gone before
            // anyone saw it.
            Raw.BeginFrame();
        }
    }

    public static void Press(float x, float y)
    {
        // Does not tick, so the pointer's move and the press arrive in the same frame.
        Move(x, y, false);
        Raw.Set(MouseButton.Left, true);
        Tick();
    }

    public static void Move(float x, float y, bool ticks = true)
    {
        Raw.Pointer = new Vector2(640 + x, 360 + y);
        if (ticks)
        {
            Tick();
        }
    }

    public static void Release()
    {
        Raw.Set(MouseButton.Left, false);
        Tick();
    }

    public static void Click(float x, float y)
    {
        Press(x, y);
        Release();
    }

    public static void Type(Key key, params Key[] with)
    {
        // The other keys go down first and come up last, so that key is pressed while they are
        // held.
        foreach (var other in with)
        {
            Raw.Set(other, true);
        }
        Raw.Set(key, true);
        Tick();
        Raw.Set(key, false);
        foreach (var other in with)
        {
            Raw.Set(other, false);
        }
        Tick();
    }

    public static void Type(string text)
    {
        Raw.Type(text);
        Tick();
    }
}
