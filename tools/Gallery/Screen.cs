/*
 * Owns the widget root, its cameras and the one case that is open. Open tears down the previous
 * case, builds a new room with a Stage around it, and lets the case fill that. With a list,
 * AddList makes a row for each case and remembers it in _rows; a click on a row leads back to
 * Open, which also marks the chosen row.
 */
namespace Gallery;

/// <summary>The gallery's window: the root of all widgets, the open case, and a list of the others beside it.</summary>
internal sealed class Screen
{
    private const int UiLayer = 21;
    private const int ListWidth = 230;

    private readonly Node _root;
    private readonly bool _hasList;
    private readonly Dictionary<Case, Node> _rows = [];
    private Node? _room;
    private Stage? _stage;

    public Screen(IReadOnlyList<Case> cases, bool hasList)
    {
        _hasList = hasList;
        _root = new Node("UIRoot") { Layer = UiLayer };
        _root.Add<UiRoot>();
        _root.Add<Panel>();
        Node eye = new("camera", _root);
        Camera = eye.Add<Camera>();
        Camera.Orthographic = true;
        Camera.HalfHeight = 1 / _root.LocalScale.Y;
        Camera.Near = -5;
        Camera.Far = 5;
        (Camera.LayerMask, Camera.Depth, Camera.Clear) = (1 << UiLayer, 10, CameraClear.Depth);
        eye.Add<EventCamera>();
        // Paints only the background: its mask is empty, and its depth is below those of a case's
        // world eye (-10) and the widget camera (10). The widget camera clears depth alone, so
        // what was drawn before it stays visible.
        var wall = new Node("wall", _root).Add<Camera>();
        wall.Clear = CameraClear.Color;
        wall.BackColor = new(0.2f, 0.16f, 0.14f);
        wall.Depth = -100;
        wall.LayerMask = 0;
        if (hasList)
        {
            AddList(cases);
        }
    }

    public Camera Camera { get; }

    /// <summary>
    /// A new Hand for the current room at each call, so fetch it again after Open; before the first
    /// Open there is no room.
    /// </summary>
    public Hand Hand => new(Camera, _room!);

    public void Open(Case shown)
    {
        Close();
        // Moves the room right by 115, half the list's width, to the middle of the space that is
        // left.
        var x = _hasList ? ListWidth / 2f : 0;
        _room = new Node("room", _root) { Layer = UiLayer, LocalPosition = new(x, 0, 0) };
        _room.Add<Panel>().Depth = 1;
        _room.Add<UIEventHandleProxy>();
        var footnote = new Node("footnote", _room) { Layer = UiLayer, LocalPosition = new(0, -340, 0) }.Add<Label>();
        (footnote.FontSize, footnote.Overflow, footnote.Depth) = (18, TextOverflow.Grow, 100);
        footnote.Color = new(0.95f, 0.9f, 0.8f);
        _stage = new(_room, footnote);
        shown.Show(_stage);
        // Without a list there are no rows, and this does nothing.
        foreach ((var other, var row) in _rows)
        {
            row.Get<Sprite>()!.SpriteName = other == shown ? "row_selected" : "row";
        }
    }

    public void Close()
    {
        // The stage's world is not a child of the room, so it has to be destroyed separately.
        _stage?.Clear();
        _room?.DestroyNow();
    }

    private void AddList(IReadOnlyList<Case> cases)
    {
        Node side = new("cases", _root) { Layer = UiLayer };
        var corner = side.Add<CornerAnchor>();
        (corner.side, corner.pixelOffset) = (AnchorSide.Left, new(ListWidth / 2f, 0));
        corner.UpdateNow();
        // Borrowed for its widget helpers; the label is there because a Stage needs a footnote.
        Stage stage = new(side, side.Add<Label>());
        var list = stage.Node("list", 0, 0);
        var panel = list.Add<Panel>();
        (panel.Depth, panel.Clips, panel.ClipSize) = (2, true, new(ListWidth, 700));
        stage.Touchable(list, ListWidth, 700);
        list.Add<ScrollView>();
        float y = 330;
        var group = "";
        foreach (var entry in cases)
        {
            // Relies on the cases being sorted by group; otherwise a heading would come up again.
            if (entry.Group != group)
            {
                group = entry.Group;
                stage.Label(group, 0, y, 18, list).Color = new(0.95f, 0.85f, 0.6f);
                y -= 34;
            }
            var row = stage.Button(entry.Name, 0, y, ListWidth - 20, 34, "row", list);
            row.Find("label")!.Get<Label>()!.FontSize = 18;
            // Open decides the row's sprite, and the pressed look would interfere with that mark.
            row.Get<ButtonSprites>()!.DestroyNow();
            row.Add<DragScroll>();
            _rows.Add(entry, row);
            // With the first heading at 330, its first row is at 296 and the next at 259.
            y -= 37;
        }
        // First throws for a node that is not in _rows, so only rows may send clicks here.
        side.Add<UIEventHandleProxy>().m_ClickHandleCallBack = node => Open(_rows.First(pair => pair.Value == node).Key);
    }
}
