namespace Engine;

/// <summary>
/// Shows the chosen one of some texts and, when clicked, all of them in a list over everything else of the window.
/// </summary>
public sealed class DropDown : Component, IPointerTarget
{
    /// <summary>Shows the choice. None for the first label on the node or below it.</summary>
    public Label? Label;

    /// <summary>The sprite behind the list, from the atlas of the sprite on this node.</summary>
    public string Background = "";

    /// <summary>The sprite behind the chosen line.</summary>
    public string Highlight = "";

    public List<string> Items = [];

    /// <summary>Units from one line of the list to the next.</summary>
    public int LineHeight = 40;

    /// <summary>Opens upwards.</summary>
    public bool OpensUp;

    /// <summary>Called with the new value after the player chose.</summary>
    public Action<string>? Changed;

    [Stored] private string _value = "";
    private Node? _list;

    public bool IsOpen => _list != null;

    public string Value
    {
        get => _value;
        set
        {
            _value = value ?? "";
            if ((Label is { IsDestroyed: false } ? Label : Label = Node.GetBelow<Label>(true)) is { } label)
            {
                label.Text = _value;
            }
        }
    }

    public void OnClick()
    {
        if (IsOpen)
        {
            Close();
        }
        else if (Items.Count > 0)
        {
            Open();
        }
    }

    public void Close()
    {
        _list?.Destroy();
        _list = null;
        EventCamera.Pressed -= CloseOnOutside;
    }

    protected override void OnWake()
    {
        if (_value.Length == 0 && Items.Count > 0)
        {
            Value = Items[0];
        }
        else if (_value.Length > 0)
        {
            Value = _value;
        }
    }

    protected override void OnDisabled() => Close();

    private void Open()
    {
        var button = Node.Get<Widget>() ?? Node.GetBelow<Widget>();
        var atlas = Node.GetBelow<Sprite>()?.Atlas;
        int width = button?.Width ?? 200, height = Items.Count * LineHeight;
        // Below the window's own node, so that no smaller clip region cuts it off.
        var window = Node.GetAbove<UIEventHandleProxy>()?.Node ?? Node.Root;
        Node list = new("Drop-down List", window) { Layer = Node.Layer };
        _list = list;
        list.Rotation = Node.Rotation;
        var edge = button is null ? 0 : OpensUp ? button.Max.Y : button.Min.Y;
        var left = button?.Min.X ?? 0;
        list.Position = Node.ToWorld(new(left, OpensUp ? edge + height : edge, 0));
        list.Add<Panel>().Depth = (Node.GetAbove<Panel>()?.Depth ?? 0) + 100;
        var background = list.Add<Sprite>();
        Fit(background, atlas, Background, new(width, height), 0);
        for (var i = 0; i < Items.Count; i++)
        {
            AddLine(list, atlas, Items[i], i, width);
        }
        EventCamera.Pressed += CloseOnOutside;
    }

    private void AddLine(Node list, Atlas? atlas, string item, int place, int width)
    {
        Node line = new("item_" + place, list) { Layer = list.Layer, LocalPosition = new(0, -place * LineHeight, 0) };
        if (item == _value && Highlight.Length > 0)
        {
            Fit(line.Add<Sprite>(), atlas, Highlight, new(width, LineHeight), 1);
        }
        Node text = new("label", line) { Layer = list.Layer, LocalPosition = new(14, -LineHeight / 2f, 0) };
        var label = text.Add<Label>();
        if (Label is { } like)
        {
            (label.Font, label.FontSize, label.Color) = (like.Font, like.FontSize, like.Color);
        }
        label.Pivot = Pivot.Left;
        label.Depth = 2;
        label.Size = new(width - 28, LineHeight);
        label.Text = item;
        var box = line.Add<BoxCollider>();
        box.Center = new(width / 2f, -LineHeight / 2f, 0);
        box.Size = new(width, LineHeight, 1);
        Listener.Of(line).Click = _ =>
        {
            Close();
            if (item != _value)
            {
                Value = item;
                Changed?.Invoke(item);
            }
        };
    }

    private static void Fit(Sprite sprite, Atlas? atlas, string name, Vector2 size, int depth)
    {
        (sprite.Atlas, sprite.SpriteName, sprite.Kind) = (atlas, name, SpriteKind.Sliced);
        (sprite.Pivot, sprite.Depth, sprite.Size) = (Pivot.TopLeft, depth, size);
    }

    private void CloseOnOutside(Node node, bool down)
    {
        if (down && _list is { } list && !node.IsBelow(list) && node != Node)
        {
            Close();
        }
    }
}
