/*
 * Checks what a Panel draws: when its geometry is filled again, how widgets and panels are ordered
 * and batched, and what clips, alpha, fills and the window size do to the result. Tests add nodes
 * below _panel, run GameLoop.Tick so that the changes take effect, then read the panel and its
 * Geometry, whose vertices come in groups of four, one quad each. Loop, window size and running
 * panels are static, so the constructor sets a known state and Dispose puts loop and window back.
 */
namespace EngineTests;

public sealed class PanelTests : IDisposable
{
    private readonly Atlas _atlas = TestSprites.NewAtlas(("box", 20, 20));
    private readonly Panel _panel;

    public PanelTests()
    {
        GameLoop.Reset();
        App.Resize(1280, 720);
        Panel.RefreshAll();
        _panel = new Node("panel").Add<Panel>();
    }

    public void Dispose()
    {
        App.Resize(1280, 720);
        GameLoop.Reset();
    }

    private Sprite NewSprite(Node parent, float x = 0, int depth = 0)
    {
        var sprite = new Node("sprite", parent) { LocalPosition = new(x, 0, 0) }.Add<Sprite>();
        sprite.Atlas = _atlas;
        sprite.SpriteName = "box";
        sprite.Size = new(20, 20);
        sprite.Depth = depth;
        return sprite;
    }

    private static Label NewLabel(Node parent, float x = 0, int depth = 0)
    {
        var label = new Node("label", parent) { LocalPosition = new(x, 0, 0) }.Add<Label>();
        label.Text = "ab";
        label.Size = new(20, 20);
        label.FontSize = 12;
        label.Depth = depth;
        return label;
    }

    [Fact]
    public void It_is_filled_again_only_when_something_inside_it_changed()
    {
        var label = NewLabel(_panel.Node);
        var sprite = NewSprite(_panel.Node, 40);
        GameLoop.Tick(0.01);
        var version = _panel.Geometry.Version;
        (string, Action, bool)[] steps =
        [
            ("nothing", () => { }, false), ("the panel moves", () => _panel.Node.LocalPosition = new(5, 5, 0), false),
            ("it fades", () => _panel.Alpha = 0.5f, false), ("a widget moves", () => sprite.Node.LocalPosition = new(50, 0, 0), true),
            ("a text changes", () => label.Text = "cd", true), ("the same text", () => label.Text = "cd", false),
            ("a widget is hidden", () => label.Node.OwnActive = false, true), ("it shows again", () => label.Node.OwnActive = true, true),
            ("it changes its parent", () => sprite.Node.SetParent(label.Node), true), ("a component goes", sprite.DestroyNow, true),
            ("it comes back empty", () => (_panel.Node.OwnActive, label.Node.OwnActive, _panel.Node.OwnActive) = (false, false, true), true),
            ("it fills again", () => label.Node.OwnActive = true, true),
        ];
        foreach ((var what, var step, var isNew) in steps)
        {
            step();
            GameLoop.Tick(0.01);
            // Reads as (version changed) == isNew, since both operators have the same precedence
            // and group from the left.
            Assert.True(_panel.Geometry.Version != version == isNew, what);
            version = _panel.Geometry.Version;
        }
        Assert.Equal([label], _panel.Widgets);
        Assert.Equal(0.5f, _panel.ShownAlpha);
    }

    [Fact]
    public void An_idle_frame_allocates_nothing()
    {
        for (var i = 0; i < 50; i++)
        {
            NewLabel(NewSprite(_panel.Node, i * 30).Node, 0, 1);
        }
        // These frames let the first fills finish before anything is counted.
        for (var i = 0; i < 30; i++)
        {
            GameLoop.Tick(0.01);
        }
        // What the runtime does only once, like compiling, may fall into one of the rounds, but not into all.
        var least = long.MaxValue;
        for (var round = 0; round < 5; round++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 100; i++)
            {
                GameLoop.Tick(0.01);
            }
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.Equal(0, least);
    }

    [Fact]
    public void Widgets_draw_by_depth_and_few_batches_are_made_without_changing_what_lies_over_what()
    {
        for (var i = 0; i < 10; i++)
        {
            NewLabel(NewSprite(_panel.Node, i * 30).Node);
        }
        GameLoop.Tick(0.01);
        // The sprites stand 30 apart and are 20 wide, so they don't overlap one another. They can
        // share one batch, with the labels over them in a second.
        Assert.Equal(2, _panel.Geometry.Batches.Count);
        // At x = 0 the sprite over must cover the first label, so it cannot join the sprites below
        // the labels and needs a third batch; under can join them.
        Sprite over = NewSprite(_panel.Node, 0, 5), under = NewSprite(_panel.Node, 0, -5);
        GameLoop.Tick(0.01);
        Assert.Equal(3, _panel.Geometry.Batches.Count);
        Assert.Same(_panel.Widgets[0], under);
        Assert.Same(_panel.Widgets[^1], over);
        // Now it lies below the labels too and shares the batch of the other sprites again.
        over.Depth = -10;
        GameLoop.Tick(0.01);
        Assert.Equal((0, 1), (over.DrawnOrder, under.DrawnOrder));
        Assert.Equal(2, _panel.Geometry.Batches.Count);
    }

    [Fact]
    public void Letters_are_typed_where_they_stand_in_the_whole_text()
    {
        var label = NewLabel(_panel.Node);
        label.Text = "[ff0000]a text[-] that\nshrinks";
        // The reference, taken before there is a typewriter. Text typed in part must equal the
        // start of these vertices, so no letter may move or change colour as later ones appear,
        // even across the line break and the colour tags.
        var whole = Drawn();
        var typewriter = label.Node.Add<Typewriter>();
        Assert.Empty(Drawn());
        var begun = Drawn(10);
        // After ten more frames at least one letter of four vertices must show and at least one
        // must be missing.
        Assert.InRange(begun.Length, 4, whole.Length - 4);
        Assert.Equal(whole[..begun.Length], begun);
        typewriter.FinishNow();
        Assert.Equal(whole, Drawn());

        UiVertex[] Drawn(int frames = 1)
        {
            for (var i = 0; i < frames; i++)
            {
                GameLoop.Tick(0.03);
            }
            // A range of an array is a copy, so later fills leave an earlier result as it was.
            return _panel.Geometry.Vertices[.._panel.Geometry.VertexCount];
        }
    }

    [Fact]
    public void Panels_are_ordered_by_depth_then_by_the_hierarchy_and_draw_only_their_own()
    {
        Panel inner = new Node("inner", _panel.Node).Add<Panel>(), before = new Node("before").Add<Panel>();
        // At equal depth the hierarchy decides, so this panel comes before _panel although it was
        // created later.
        before.Node.SiblingIndex = 0;
        var sprite = NewSprite(inner.Node);
        GameLoop.Tick(0.01);
        Assert.Equal([before, _panel, inner], Panel.Running);
        Assert.Equal((0, 1), (_panel.Widgets.Count, inner.Widgets.Count));
        before.Depth = 3;
        // Destroys the component and keeps the node, so the sprite below it passes to the next
        // panel up.
        inner.DestroyNow();
        GameLoop.Tick(0.01);
        Assert.Equal([_panel, before], Panel.Running);
        Assert.Equal([sprite], _panel.Widgets);
    }

    [Fact]
    public void Clips_nest_and_follow_their_nodes()
    {
        (_panel.Clips, _panel.ClipSize, _panel.ClipSoftness) = (true, new(100, 100), new(5, 7));
        var inner = new Node("inner", _panel.Node) { LocalPosition = new(40, 0, 0) }.Add<Panel>();
        (inner.Clips, inner.ClipSize, inner.ClipOffset) = (true, new(60, 200), new(0, 20));
        var open = new Node("open", inner.Node) { LocalPosition = new(0, 10, 0) }.Add<Panel>();
        GameLoop.Tick(0.01);
        // Seen from the outer panel, inner spans x 10 to 70 and y -80 to 120. Cut by -50 to 50
        // this leaves x 10 to 50 and y -50 to 50, and inner's own space takes 40 off x. The panel
        // open has no clip of its own and sees the same region 10 lower.
        Assert.Equal((new Vector2(-30, -50), new Vector2(10, 50)), (inner.Clip!.Value.Min, inner.Clip.Value.Max));
        Assert.Equal((new Vector2(-30, -60), new Vector2(10, 40)), (open.Clip!.Value.Min, open.Clip.Value.Max));
        // An edge has the softness of the panel that cuts there: the left one is inner's with 0,
        // the others are the outer panel's with 5 across and 7 up and down.
        Assert.Equal(new(0, 7, 5, 7), inner.Clip.Value.Softness);
        Assert.True(open.Shows(new(45, 0, 0)));
        Assert.False(open.Shows(new(55, 0, 0)));
        // This rectangle ends at 60, so it moves back by 10 to the edge at 50. The next two are
        // wider than the region: one moves until its gap of 20 is closed, the other already covers
        // the region and stays.
        Assert.Equal(new Vector2(-10, 0), _panel.ShiftInside(new(40, 0), new(60, 10)));
        Assert.Equal(new Vector2(20, 0), _panel.ShiftInside(new(-200, 0), new(30, 10)));
        Assert.Equal(Vector2.Zero, _panel.ShiftInside(new(-200, 0), new(70, 10)));
    }

    [Fact]
    public void A_fading_widget_fades_those_below_it()
    {
        Sprite parent = NewSprite(_panel.Node), child = NewSprite(parent.Node);
        (parent.Alpha, child.Alpha) = (0.5f, 0.5f);
        GameLoop.Tick(0.01);
        // The top byte is alpha: 0.5 gives about 127.5, and the child's 0.5 * 0.5 = 0.25 gives
        // about 63.75. The child's quad starts at vertex 4.
        Assert.InRange(_panel.Geometry.Vertices[0].Color >> 24, 127u, 128u);
        Assert.InRange(_panel.Geometry.Vertices[4].Color >> 24, 62u, 65u);
    }

    [Fact]
    public void Sprites_and_letters_are_drawn_anew_for_another_window_size()
    {
        NewSprite(_panel.Node);
        NewLabel(_panel.Node, 100);
        GameLoop.Tick(0.01);
        // Gives the size in texels of what the sprite samples, from the texture coordinates of two
        // opposite corners.
        Vector2 SpritePixels()
        {
            var corners = _panel.Geometry.Vertices;
            var texture = _panel.Geometry.Batches[0].Texture!;
            return (corners[2].Uv - corners[0].Uv) * new Vector2(texture.Width, texture.Height);
        }
        Assert.Equal(new Vector2(20), SpritePixels());
        var size = _panel.Geometry.Vertices[2].Position;
        App.Resize(2560, 1440);
        GameLoop.Tick(0.01);
        // One frame after the resize the sprite still samples 20 texels. Within ten more it must
        // have 40 for the doubled window, while its quad keeps its place.
        Assert.Equal(new Vector2(20), SpritePixels());
        for (var i = 0; i < 10; i++)
        {
            GameLoop.Tick(0.01);
        }
        Assert.Equal(new Vector2(40), SpritePixels());
        Assert.Equal(size, _panel.Geometry.Vertices[2].Position);
        Assert.All(_panel.Geometry.Batches, batch => Assert.False(batch.Texture!.IsDestroyed));
    }

    /// <summary>
    /// Adds up the signed areas of the quads and compares them with the full 20 * 20 = 400, so an
    /// amount of 0.25 must cover 100, inverted or not. NaN counts as 0.
    /// </summary>
    [Theory]
    [InlineData(FillDirection.Horizontal, 0.25f, 0.25f)]
    [InlineData(FillDirection.Vertical, 1f, 1f)]
    [InlineData(FillDirection.Radial90, 0.5f, 0.5f)]
    [InlineData(FillDirection.Radial180, 0.75f, 0.75f)]
    [InlineData(FillDirection.Radial360, 0.625f, 0.625f)]
    [InlineData(FillDirection.Radial360, float.NaN, 0f)]
    public void A_filled_sprite_covers_its_amount(FillDirection direction, float amount, float covered)
    {
        foreach (var inverted in (bool[])[false, true])
        {
            var sprite = NewSprite(_panel.Node);
            sprite.Kind = SpriteKind.Filled;
            sprite.FillDirection = direction;
            sprite.FillAmount = amount;
            sprite.FillInverted = inverted;
            GameLoop.Tick(0.01);
            float area = 0;
            for (var i = 0; i < _panel.Geometry.VertexCount; i++)
            {
                // The last vertex of a quad pairs with the first, three back, to close the
                // outline.
                Vector2 a = _panel.Geometry.Vertices[i].Position, b = _panel.Geometry.Vertices[i % 4 == 3 ? i - 3 : i + 1].Position;
                area += (a.X * b.Y - b.X * a.Y) / 2;
            }
            Assert.Equal(covered, MathF.Abs(area) / 400, 0.001f);
            // Must go before the next round, or its area would be counted there as well.
            sprite.Node.DestroyNow();
        }
    }
}
