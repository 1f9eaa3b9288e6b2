/*
 * Checks how anchored nodes are sized and placed against a target widget and against the window.
 * Both tests set up the anchor on an inactive node and then activate it, which places it at once,
 * without a tick. Window size and game loop are static state, so the constructor and Dispose both
 * restore them.
 */
namespace EngineTests;

public sealed class AnchorTests : IDisposable
{
    public AnchorTests()
    {
        GameLoop.Reset();
        App.Resize(1280, 720);
    }

    public void Dispose()
    {
        App.Resize(1280, 720);
        GameLoop.Reset();
    }

    [Fact]
    public void Edges_hang_a_box_outside_their_target_until_the_target_changes()
    {
        Node root = new("root");
        var target = new Node("target", root) { LocalPosition = new(100, 50, 0) }.Add<Widget>();
        target.Size = new(200, 300);
        Node node = new("box", root) { OwnActive = false };
        var box = node.Add<Widget>();
        var anchor = node.Add<EdgeAnchor>();
        anchor.SetTarget(target.Node);
        // With a factor of 1 the sides are measured from the target's right and top edges, both at
        // 200: left 214, right 558, bottom -260 and top 200 give 344 by 460.
        anchor.left.factor = 1;
        anchor.right.factor = 1;
        anchor.bottom.factor = 1;
        anchor.top.factor = 1;
        anchor.left.offset = 14;
        anchor.right.offset = 358;
        anchor.bottom.offset = -460;
        anchor.top.offset = 0;
        node.OwnActive = true;
        Assert.Equal(new Vector2(344, 460), box.Size);
        Assert.Equal(new Vector3(200 + 14 + 172, 200 - 230, 0), node.LocalPosition);
        node.LocalPosition = new(1, 2, 0);
        // Target and box move together, so the position set by hand survives the tick.
        root.LocalPosition = new(500, 0, 0);
        GameLoop.Tick(0.01);
        Assert.Equal(new Vector3(1, 2, 0), node.LocalPosition);
        target.Width = 220;
        GameLoop.Tick(0.01);
        Assert.Equal(new Vector3(210 + 14 + 172, -30, 0), node.LocalPosition);
    }

    [Fact]
    public void Corners_follow_the_window()
    {
        Node root = new("root");
        root.Add<UiRoot>();
        Node node = new("corner", root) { OwnActive = false };
        var anchor = node.Add<CornerAnchor>();
        (anchor.side, anchor.pixelOffset, anchor.runOnce) = (AnchorSide.TopRight, new(-10, -20), true);
        node.OwnActive = true;
        Assert.Equal(new Vector2(630, 340), new Vector2(MathF.Round(node.LocalPosition.X, 2), MathF.Round(node.LocalPosition.Y, 2)));
        // The height stays 720 units, so the width becomes 2400 / 1080 * 720 = 1600 and the corner
        // 800 - 10, even with runOnce.
        App.Resize(2400, 1080);
        GameLoop.Tick(0.01);
        Assert.Equal(790, node.LocalPosition.X, 0.01f);
    }
}
