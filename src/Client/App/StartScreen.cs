namespace Client;

/// <summary>
/// What the player sees where no window or scene covers it: the game's name, something that moves while it loads, and every
/// <see cref="Trouble"/> with its ways out. It needs nothing but the engine, and shows plain boxes when even the pictures are missing.
/// </summary>
public sealed class StartScreen : Component
{
    private const int Layer = 5;
    private const float DesignHeight = 720;
    private const float BarWidth = 420;
    private const float AboveAllWindows = 5000;

    private static readonly Color s_ink = new(0.13f, 0.105f, 0.095f);
    private static readonly Color s_paper = new(0.96f, 0.92f, 0.83f);
    private static readonly Color s_gold = new(0.91f, 0.74f, 0.42f);

    private Node _title = null!;
    private Node _bar = null!;
    private Widget _done = null!;
    private Node? _question;
    private Trouble? _shown;

    /// <summary>Puts the screen up. It stays for the whole run and shows itself when it is needed.</summary>
    public static void Open()
    {
        var node = new Node("StartScreen") { Layer = Layer };
        node.KeepAcrossScenes();
        node.Add<StartScreen>();
    }

    protected override void OnWake()
    {
        _title = NewRoot("title", 0, -100, CameraClear.Color);
        Write(_title, "Tarvo", new(0, 190), 84, s_gold);
        Draw(_title, "divider_gold", new(0, 115), new(420, 14), s_gold);
        _bar = new Node("bar", _title) { Layer = Layer, LocalPosition = new(0, -210, 0) };
        Draw(_bar, "bar_thin_back", Vector2.Zero, new(BarWidth, 12), new(0.25f, 0.2f, 0.18f));
        _done = Draw(_bar, "bar_gold", Vector2.Zero, new(8, 8), s_gold with { A = 0.5f }, 1);
        var light = Draw(_bar, "bar_gold", Vector2.Zero, new(90, 8), s_gold, 2);
        var sweep = light.Node.Add<TweenPosition>();
        (sweep.From, sweep.To) = (new(50 - (BarWidth / 2), 0, 0), new((BarWidth / 2) - 50, 0, 0));
        (sweep.Duration, sweep.Style, sweep.Easing) = (1.1f, TweenStyle.PingPong, Easing.InOut);
        Write(_bar, "Loading", new(0, -36), 22, s_paper);
    }

    protected override void OnFrame()
    {
        var state = GameStateMgr.Instance?.GetCurStateType() ?? EGameStateType.StateNone;
        var isLoading = state == EGameStateType.LoadingState || LoadingState.m_lastSceneName.Length == 0;
        _title.SetActive(isLoading || state is EGameStateType.StateNone or EGameStateType.LoginState);
        _bar.SetActive(isLoading && Trouble.Current == null);
        if (_bar.Active)
        {
            Fill(HandleUpdateWindow.Progress);
        }
        if (_shown != Trouble.Current)
        {
            _shown = Trouble.Current;
            _question?.DestroyNow();
            _question = _shown == null ? null : Show(_shown);
        }
    }

    private void Fill(float share)
    {
        _done.Node.SetActive(share > 0);
        _done.Width = (int)MathF.Ceiling(float.Lerp(_done.Width, (BarWidth - 4) * share, Math.Min(Clock.RealDelta * 10, 1)));
        _done.Node.LocalPosition = new((_done.Width - BarWidth + 4) / 2, 0, 0);
    }

    private Node Show(Trouble trouble)
    {
        var root = NewRoot("question", 100, AboveAllWindows, CameraClear.Nothing);
        Draw(root, "white", Vector2.Zero, new(4000, 800), s_ink with { A = 0.5f }).Node.Add<BoxCollider>().Size = new(4000, 800, 1);
        Draw(root, "frame_paper", new(0, -80), new(600, 300), s_paper, 1);
        var text = Write(root, trouble.Message, new(0, -40), 26, s_ink);
        (text.Size, text.Overflow) = (new(500, 150), TextOverflow.Shrink);
        const float ButtonWidth = 240;
        for (var i = 0; i < trouble.Choices.Count; i++)
        {
            var choice = i;
            var place = new Vector2((i - ((trouble.Choices.Count - 1) / 2f)) * (ButtonWidth + 20), -165);
            var button = Draw(root, i == 0 ? "button_red" : "button_dark", place, new(ButtonWidth, 62), i == 0 ? new(0.7f, 0.2f, 0.15f) : s_ink, 2).Node;
            button.Add<BoxCollider>().Size = new(ButtonWidth, 62, 1);
            Listener.Of(button).Click = _ => trouble.Choose(choice);
            Write(button, trouble.Choices[i].Label, Vector2.Zero, 22, s_paper);
        }
        return root;
    }

    /// <summary>A stage with a camera of its own, far enough from the other one that neither sees both.</summary>
    private Node NewRoot(string name, float place, float depth, CameraClear clear)
    {
        var root = new Node(name, Node) { Layer = Layer, LocalPosition = new(place, 0, 0) };
        root.Add<UiRoot>();
        root.Add<Panel>();
        var eye = new Node("camera", root);
        var camera = eye.Add<Camera>();
        camera.Orthographic = true;
        camera.HalfHeight = DesignHeight / 2;
        camera.Near = -5;
        camera.Far = 5;
        camera.LayerMask = 1 << Layer;
        camera.Depth = depth;
        camera.Clear = clear;
        camera.BackColor = s_ink;
        eye.Add<EventCamera>();
        return root;
    }

    /// <summary>A sprite of the skin, or a plain box when there is no skin.</summary>
    private static Widget Draw(Node parent, string sprite, Vector2 place, Vector2 size, Color plain, int depth = 0)
    {
        var node = new Node(sprite, parent) { Layer = Layer, LocalPosition = new(place, 0) };
        Widget widget;
        if (UiResources.AtlasOf(sprite) is { } atlas)
        {
            var picture = node.Add<Sprite>();
            (picture.Atlas, picture.SpriteName, picture.Kind) = (atlas, sprite, SpriteKind.Sliced);
            picture.Color = sprite == "white" ? plain : Color.White;
            widget = picture;
        }
        else
        {
            var box = node.Add<TextureView>();
            box.Texture = new Texture(sprite, 1, 1, pixels: [255, 255, 255, 255]);
            box.Color = plain;
            widget = box;
        }
        (widget.Size, widget.Depth) = (size, depth);
        return widget;
    }

    private static Label Write(Node parent, string text, Vector2 place, int size, Color color)
    {
        var label = new Node("text", parent) { Layer = Layer, LocalPosition = new(place, 0) }.Add<Label>();
        label.Text = text;
        label.FontSize = size;
        label.Color = color;
        label.Depth = 10;
        (label.Alignment, label.Overflow) = (TextAlignment.Center, TextOverflow.Grow);
        return label;
    }
}
