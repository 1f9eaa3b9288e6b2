namespace Gallery;

/// <summary>
/// Where a case builds: a room for widgets, with the usual pieces of the game's skin, and a 3D world that is there once it is asked for.
/// </summary>
public sealed class Stage(Node room, Label footnote)
{
    private static readonly Color s_ink = new(0.2f, 0.13f, 0.09f);

    private Node? _world;
    private Camera? _eye;

    /// <summary>The middle of the case. It hears clicks like a window.</summary>
    public Node Room => room;

    /// <summary>Holds what stands in the 3D world, and its light.</summary>
    public Node World
    {
        get
        {
            if (_world == null)
            {
                _world = new Node("world");
                new Node("sun", _world) { LocalAngles = new(50, -30, 0) }.Add<Light>().CastsShadows = true;
            }
            return _world;
        }
    }

    /// <summary>Looks at the middle of the 3D world from the front and above; move it as the case needs.</summary>
    public Camera Eye
    {
        get
        {
            if (_eye == null)
            {
                Node node = new("eye", World) { Tag = "MainCamera", LocalPosition = new(0, 7, -12) };
                node.LookAt(Vector3.Zero);
                _eye = node.Add<Camera>();
                _eye.LayerMask = ~(1 << room.Layer);
                _eye.BackColor = new(0.72f, 0.78f, 0.8f);
                _eye.Clear = CameraClear.Color;
                _eye.Depth = -10;
                node.Add<EventCamera>().Kind = EventCameraKind.World;
            }
            return _eye;
        }
    }

    /// <summary>Shows a line at the foot of the case: what just happened.</summary>
    public void Say(string text) => footnote.Text = text;

    public Node Node(string name, float x, float y, Node? parent = null) =>
        new(name, parent ?? room) { Layer = room.Layer, LocalPosition = new(x, y, 0) };

    /// <summary>A piece of the skin, or an icon, in its own size or stretched.</summary>
    public Sprite Sprite(string sprite, float x, float y, int width = 0, int height = 0, Node? parent = null, int depth = 1)
    {
        var widget = Node(sprite, x, y, parent).Add<Sprite>();
        widget.Atlas = UiResources.AtlasOf(sprite);
        widget.SpriteName = sprite;
        widget.Depth = depth;
        if (width == 0)
        {
            widget.MakePixelPerfect();
        }
        else
        {
            widget.Kind = widget.Border == default ? SpriteKind.Simple : SpriteKind.Sliced;
            widget.Size = new(width, height);
        }
        return widget;
    }

    public Label Label(string text, float x, float y, int fontSize = 22, Node? parent = null, int width = 0, int depth = 5)
    {
        var label = Node("label", x, y, parent).Add<Label>();
        (label.FontSize, label.Color, label.Depth) = (fontSize, s_ink, depth);
        label.Overflow = width == 0 ? TextOverflow.Grow : TextOverflow.GrowHeight;
        if (width > 0)
        {
            label.Width = width;
        }
        label.Text = text;
        return label;
    }

    /// <summary>A button that tells its clicks to <see cref="Room"/>, by its text.</summary>
    public Node Button(string text, float x, float y, int width = 180, int height = 56, string sprite = "button_red", Node? parent = null)
    {
        var face = Sprite(sprite, x, y, width, height, parent, 2);
        var node = face.Node;
        node.Name = text;
        Touchable(node, width, height);
        node.Add<ButtonMessage>();
        node.Add<ButtonSprites>().Pressed = sprite + "_pressed";
        var label = Label(text, 0, 0, 24, node);
        var isLight = sprite.Contains("paper") || sprite.Contains("gold") || sprite.Contains("row");
        label.Color = isLight ? s_ink : new(1, 0.95f, 0.85f);
        return node;
    }

    /// <summary>A sheet of paper to put things on.</summary>
    public Node Sheet(float x, float y, int width, int height, string title = "")
    {
        var sheet = Sprite("frame_paper", x, y, width, height, depth: 0).Node;
        if (title.Length > 0)
        {
            Label(title, 0, height / 2f - 40, 26, sheet).FontStyle = FontStyle.Bold;
        }
        return sheet;
    }

    /// <summary>Lets the pointer hit a node.</summary>
    public BoxCollider Touchable(Node node, float width, float height)
    {
        var box = node.Add<BoxCollider>();
        box.Size = new(width, height, 1);
        return box;
    }

    /// <summary>Hears the clicks on buttons, by their names.</summary>
    public void OnClick(Action<string> handler) =>
        room.GetOrAdd<UIEventHandleProxy>().m_ClickHandleCallBack = node => handler(node.Name);

    internal void Clear() => _world?.DestroyNow();
}
