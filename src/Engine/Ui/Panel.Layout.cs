/*
 * Lays out the running panels once a frame. LayoutAll first decides whether everything must be
 * drawn anew, because the pixel scale changed or the texture pages are full. Each panel then goes
 * by its flags: a new hierarchy version leads to Gather, a changed list to Sort, and Sort marks
 * the geometry stale, so that PanelBuilder fills it again. Alpha and clip are worked out last,
 * from the panel above downwards. The list of running panels is sorted after all layouts, because
 * these find out whether the hierarchy changed.
 */
namespace Engine;

public sealed partial class Panel
{
    private static readonly List<Panel> s_running = [];
    /// <summary>
    /// Scratch list for Gather, shared by all panels; what it holds is good only until the next
    /// panel gathers.
    /// </summary>
    private static readonly List<Widget> s_found = [];
    /// <summary>While a player drags the window's edge, what was drawn is only stretched.</summary>
    private const int FramesToRest = 5;

    /// <summary>
    /// The pixel scale that everything was last drawn for; 0 makes the next layout draw all of it
    /// again.
    /// </summary>
    private static float s_scale;
    private static float s_nextScale;
    private static int s_restedFrames;
    private static bool s_isUnsorted;
    private static int s_pass;

    private readonly List<Widget> _gathered = [];
    /// <summary>
    /// After Sort, the widgets of _gathered in drawing order. _gathered itself stays in the order
    /// of the hierarchy, so that SameAsBefore can compare it with a new search.
    /// </summary>
    private readonly List<Widget> _widgets = [];
    private int _seenHierarchy = -1;
    private bool _isUnsorted;
    private bool _isStale;
    private int _shownIn;

    static Panel()
    {
        GameLoop.At(FrameStage.Layout, LayoutAll, 10);
        GameLoop.Resetting += s_running.Clear;
    }

    /// <summary>Every running panel, ordered by depth, ties by the hierarchy; in order after the layout stage.</summary>
    public static IReadOnlyList<Panel> Running => s_running;

    /// <summary>What the panel draws, in the space of its node; y is up.</summary>
    public UiGeometry Geometry { get; } = new();

    /// <summary>The part of the panel that shows; none when everything does.</summary>
    public UiClip? Clip { get; private set; }

    /// <summary><see cref="Alpha"/> times that of the panels and widgets above.</summary>
    public float ShownAlpha { get; private set; } = 1;

    /// <summary>The widgets that it draws, back to front, after the last layout.</summary>
    public IReadOnlyList<Widget> Widgets => _widgets;

    /// <summary>Draws all widgets of all panels anew.</summary>
    public static void RefreshAll() => s_scale = 0;

    internal void DrawAgain() => _isStale = true;

    /// <summary>
    /// Only sets the flag. Sort runs in the next layout and marks the geometry stale itself, so
    /// DrawAgain is not needed as well.
    /// </summary>
    internal void SortAgain() => _isUnsorted = true;

    protected override void OnEnabled()
    {
        s_running.Add(this);
        s_isUnsorted = true;
        // Makes the next layout gather, even if the hierarchy has not changed since this panel
        // last ran.
        _seenHierarchy = -1;
        _gathered.Clear();
        // Should it find nothing now, what it drew before must go all the same.
        _isUnsorted = true;
        Node.Parent?.NoteChange();
    }

    protected override void OnDisabled()
    {
        s_running.Remove(this);
        Node.Parent?.NoteChange();
    }

    private static void LayoutAll()
    {
        s_pass++;
        var scale = UiRoot.PixelScale;
        // Each change of scale starts the count at 0, so a new scale is taken over in the fifth
        // frame in a row that leaves it as it is.
        s_restedFrames = scale == s_nextScale ? s_restedFrames + 1 : 0;
        s_nextScale = scale;
        // The single | matters: both caches must be asked, even when the first has already cleared
        // itself.
        var isFull = SpritePages.ClearIfFull() | GlyphPages.ClearIfFull();
        var all = scale != s_scale && (s_scale == 0 || s_restedFrames >= FramesToRest) || isFull;
        if (all)
        {
            s_scale = scale;
            // Slots handed out before are void from here on. This must come before the layouts, in
            // which all widgets are redrawn and get new ones.
            SpritePages.Clear();
            GlyphPages.Clear();
        }
        for (var i = 0; i < s_running.Count; i++)
        {
            s_running[i].Layout(all);
        }
        SortRunning();
    }

    /// <summary>Few panels change places in a frame, so this is mostly one look at each.</summary>
    private static void SortRunning()
    {
        // An insertion sort: each panel moves down past those that lie over it. Panels that IsOver
        // does not tell apart keep their places.
        for (var i = 1; i < s_running.Count; i++)
        {
            var panel = s_running[i];
            var to = i;
            while (to > 0 && IsOver(s_running[to - 1], panel))
            {
                s_running[to] = s_running[to - 1];
                to--;
            }
            s_running[to] = panel;
        }
        s_isUnsorted = false;
    }

    /// <summary>
    /// Ties are looked up in the hierarchy only after it changed or a panel was added; otherwise
    /// panels of equal depth stay as they stand.
    /// </summary>
    private static bool IsOver(Panel panel, Panel other) =>
        panel.Depth != other.Depth ? panel.Depth > other.Depth : s_isUnsorted && Node.CompareOrder(panel.Node, other.Node) > 0;

    private void Layout(bool all)
    {
        if (_seenHierarchy != Node.HierarchyVersion)
        {
            _seenHierarchy = Node.HierarchyVersion;
            s_isUnsorted = true;
            Gather();
        }
        if (_isUnsorted)
        {
            Sort();
        }
        foreach (var widget in _widgets)
        {
            // Follow is called for each widget, even when the panel is stale already, since |=
            // does not stop early.
            _isStale |= widget.Follow(Node);
            if (all)
            {
                widget.Redraw();
            }
        }
        if (_isStale || all)
        {
            _isStale = false;
            PanelBuilder.Build(_widgets, Geometry);
        }
        UpdateShown();
    }

    private void Gather()
    {
        s_found.Clear();
        Collect(Node, null);
        // The hierarchy can change without changing this list; then neither a new sort nor new
        // links to the widgets are needed.
        if (SameAsBefore())
        {
            return;
        }
        foreach (var widget in _gathered)
        {
            // Another panel may have gathered the widget earlier in this pass, and its claim must
            // stand.
            if (ReferenceEquals(widget.DrawnBy, this))
            {
                widget.DrawnBy = null;
                widget.DrawnOrder = -1;
            }
        }
        _gathered.Clear();
        _gathered.AddRange(s_found);
        foreach (var widget in s_found)
        {
            widget.DrawnBy = this;
            widget.ForgetPlace();
        }
        _isUnsorted = true;
    }

    private bool SameAsBefore()
    {
        if (s_found.Count != _gathered.Count)
        {
            return false;
        }
        for (var i = 0; i < s_found.Count; i++)
        {
            if (!ReferenceEquals(s_found[i], _gathered[i]))
            {
                return false;
            }
        }
        return true;
    }

    /// <summary>
    /// Goes depth first, so parents come before their children. Widgets on one node share the same
    /// Above, and the first running one becomes Above for the nodes below. A node without a running
    /// widget passes on what it was given.
    /// </summary>
    private void Collect(Node node, Widget? above)
    {
        Widget? first = null;
        var components = node.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is Widget { IsRunning: true } widget)
            {
                first ??= widget;
                if (!ReferenceEquals(widget.Above, above))
                {
                    widget.Above = above;
                    _isStale = true;
                }
                s_found.Add(widget);
            }
        }
        above = first ?? above;
        var children = node.Children;
        for (var i = 0; i < children.Count; i++)
        {
            var child = children[i];
            // A child with a panel is left out together with all below it; those widgets are for
            // that panel to gather.
            if (child.Active && child.Get<Panel>() is null)
            {
                Collect(child, above);
            }
        }
    }

    private void Sort()
    {
        _isUnsorted = false;
        _isStale = true;
        _widgets.Clear();
        _widgets.AddRange(_gathered);
        // List.Sort may swap equal items, so the gathered index serves first as tie-breaker.
        // Gathered depths 5, 0, 5 get 0, 1, 2 and are sorted as 1, 0, 2; the second loop then
        // writes the final places.
        for (var i = 0; i < _widgets.Count; i++)
        {
            _widgets[i].DrawnOrder = i;
        }
        _widgets.Sort(static (a, b) => a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.DrawnOrder.CompareTo(b.DrawnOrder));
        for (var i = 0; i < _widgets.Count; i++)
        {
            _widgets[i].DrawnOrder = i;
        }
    }

    /// <summary>Works out clip and alpha, after those of the panel above.</summary>
    private void UpdateShown()
    {
        // Panels are not laid out parents first, so a panel below may already have asked for this
        // in the same pass. The pass number keeps the work to once for each panel.
        if (_shownIn == s_pass)
        {
            return;
        }
        _shownIn = s_pass;
        Panel? above = null;
        var alpha = Math.Clamp(Alpha, 0, 1);
        for (var node = Node.Parent; node is not null && above is null; node = node.Parent)
        {
            above = node.Get<Panel>();
            // Widgets between the two panels count, also one on the node of the panel above, whose
            // own ShownAlpha leaves it out. An Alpha of 0.5 under a widget with 0.5 and a panel
            // showing 0.8 gives 0.2.
            alpha *= node.Get<Widget>() is { } widget ? Math.Clamp(widget.Alpha, 0, 1) : 1;
        }
        above?.UpdateShown();
        ShownAlpha = alpha * (above?.ShownAlpha ?? 1);
        UiClip? clip = null;
        if (_clips)
        {
            (var min, var max) = Region;
            // The softness is doubled to left, bottom, right, top, so that Within can choose it
            // for each edge.
            clip = new(min, max, new(_clipSoftness, _clipSoftness.X, _clipSoftness.Y), _clipMask is { IsDestroyed: false } ? _clipMask : null);
        }
        if (above?.Clip is { } outer)
        {
            Vector3 a = Node.ToLocal(above.Node.ToWorldExact(new(outer.Min, 0))), b = Node.ToLocal(above.Node.ToWorldExact(new(outer.Max, 0)));
            // A negative scale between the two panels swaps the corners, so smallest and largest
            // are picked again.
            Vector2 min = new(Math.Min(a.X, b.X), Math.Min(a.Y, b.Y)), max = new(Math.Max(a.X, b.X), Math.Max(a.Y, b.Y));
            clip = clip is { } own ? Within(own, outer with { Min = min, Max = max }) : outer with { Min = min, Max = max };
        }
        Clip = clip;
    }

    /// <summary>What both let through. Each edge fades like that of the region that sets it.</summary>
    private static UiClip Within(UiClip own, UiClip outer)
    {
        // The max is held at or above the min, so regions that don't meet give an empty one: 0 to
        // 100 within 150 to 200 becomes 150 to 150.
        Vector2 min = Vector2.Max(own.Min, outer.Min), max = Vector2.Max(min, Vector2.Min(own.Max, outer.Max));
        return own with
        {
            Min = min,
            Max = max,
            Softness = new(
                outer.Min.X > own.Min.X ? outer.Softness.X : own.Softness.X, outer.Min.Y > own.Min.Y ? outer.Softness.Y : own.Softness.Y,
                outer.Max.X < own.Max.X ? outer.Softness.Z : own.Softness.Z, outer.Max.Y < own.Max.Y ? outer.Softness.W : own.Softness.W),
        };
    }
}
