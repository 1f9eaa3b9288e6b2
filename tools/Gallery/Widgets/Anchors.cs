/*
 * Ties four boxes to the edges of a sheet with EdgeAnchor, and sets two stars in corners with
 * CornerAnchor. The local function Tie takes a factor and an offset for each edge: the factor
 * picks a point along the target, from 0 at left or bottom to 1 at right or top, and the offset is
 * added to it.
 */
namespace Gallery.Widgets;

/// <summary>Boxes that hang on the edges of another one. Drag the window's edge: what is tied to its corners follows.</summary>
public sealed class Anchors : Case
{
    public override void Show(Stage stage)
    {
        var target = stage.Sheet(0, 0, 420, 260, "Target");
        // On a target from -210 to 210, this box reaches from -320 to -220, outside the left edge.
        Tie("left", 0, -110, 0, -10, 0, 0, 1, 0);
        Tie("right", 1, 10, 1, 110, 0, 40, 1, -40);
        Tie("over the top", 0, 40, 1, -40, 1, 10, 1, 60);
        Tie("lower half", 0, 30, 1, -30, 0, 30, 0.5f, 0);
        foreach (var side in (AnchorSide[])[AnchorSide.TopRight, AnchorSide.BottomRight])
        {
            var corner = stage.Sprite("star", 0, 0, 40, 40).Node.Add<CornerAnchor>();
            (corner.side, corner.pixelOffset) = (side, new(-30, side == AnchorSide.TopRight ? -30 : 30));
            corner.UpdateNow();
        }

        void Tie(string text, float left, int leftOffset, float right, int rightOffset, float bottom, int bottomOffset, float top, int topOffset)
        {
            // The size is only a start; the anchors set the real one.
            var box = stage.Sprite("panel_inset", 0, 0, 10, 10).Node;
            var anchor = box.Add<EdgeAnchor>();
            anchor.SetTarget(target);
            anchor.left.factor = left;
            anchor.left.offset = leftOffset;
            anchor.right.factor = right;
            anchor.right.offset = rightOffset;
            anchor.bottom.factor = bottom;
            anchor.bottom.offset = bottomOffset;
            anchor.top.factor = top;
            anchor.top.offset = topOffset;
            anchor.UpdateNow();
            stage.Label(text, 0, 0, 18, box);
        }
    }
}
