/*
 * Turns a sprite into quads for its widget's geometry. Fill picks the size in pixels at which the
 * picture is drawn, gets its slot from SpritePages, and applies flips by swapping texture
 * coordinates. It then hands a Quads writer to one of three ways: nine cells for sliced sprites
 * and for bars with borders, a cut box or turning quarters for other filled ones, or a single box.
 * Quads works in shares or units from the bottom left and alone knows where the box and the slot
 * lie.
 */
namespace Engine;

public partial class Sprite
{
    /// <summary>Stretched further than this, a sprite is not drawn any larger for it.</summary>
    private const float MostStretch = 2;

    protected override void Fill(UiGeometry into)
    {
        if (Image is not { } image)
        {
            return;
        }
        var scale = PixelScale;
        var isBar = _kind == SpriteKind.Filled && _fillDirection is FillDirection.Horizontal or FillDirection.Vertical;
        // A bar with borders is cut from the nine cells, so its ends keep their shape while it
        // fills.
        var isSliced = (_kind == SpriteKind.Sliced || isBar) && !image.Border.IsEmpty;
        Vector2 natural = new(image.Width, image.Height);
        // Sliced sprites are drawn at their natural size, since their cells are stretched later.
        // Others are drawn as large as they show, up to the limit: 32 units wide on a widget of
        // 100 at scale 1.5 gives 64 * 1.5 = 96 pixels.
        var drawn = (isSliced ? natural : Vector2.Min(Size, natural * MostStretch)) * scale;
        // At least one pixel each way, also for a widget of size 0. The slot may be of another
        // size near this one, which its coordinates make up for.
        var slot = SpritePages.Get(image, Math.Max((int)MathF.Round(drawn.X), 1), Math.Max((int)MathF.Round(drawn.Y), 1));
        Vector2 uvMin = slot.UvMin, uvMax = slot.UvMax;
        var border = image.Border;
        if ((_flip & Flip.Horizontally) != 0)
        {
            (uvMin.X, uvMax.X) = (uvMax.X, uvMin.X);
            // The borders change sides with the picture: with 10 left and 4 right, the left column
            // becomes 4 wide and shows the picture's right edge.
            border = border with { Left = border.Right, Right = border.Left };
        }
        if ((_flip & Flip.Vertically) != 0)
        {
            (uvMin.Y, uvMax.Y) = (uvMax.Y, uvMin.Y);
            border = border with { Bottom = border.Top, Top = border.Bottom };
        }
        Quads quads = new(into, slot.Texture, Min, Max, uvMin, uvMax, Tint(out var grey), grey);
        if (isSliced)
        {
            Vector2 from = Vector2.Zero, to = Size;
            if (isBar)
            {
                // What is hidden is taken off the far end, or off the near one when inverted. A
                // width of 100 filled to 0.25 hides 75 and shows 0 to 25, or 75 to 100.
                Vector2 axis = _fillDirection == FillDirection.Horizontal ? Vector2.UnitX : Vector2.UnitY, hidden = axis * to * (1 - _fillAmount);
                (from, to) = _fillInverted ? (hidden, to) : (from, to - hidden);
            }
            FillSliced(quads, border, natural, from, to);
        }
        else if (_kind == SpriteKind.Filled)
        {
            FillPart(quads);
        }
        else
        {
            quads.Box(0, 0, 1, 1);
        }
    }

    /// <param name="from">Only what lies from here, in units from the bottom left,</param>
    /// <param name="to">to here shows.</param>
    private void FillSliced(in Quads quads, SliceBorder border, Vector2 natural, Vector2 from, Vector2 to)
    {
        // A widget smaller than its borders shows them smaller.
        var size = Size;
        // Borders of 8 and 8 on a width of 10 shrink by 0.625 to 5 each, which leaves no middle.
        // The 1 keeps an axis without borders from dividing by 0.
        float shrinkX = Math.Min(1, size.X / Math.Max(border.Left + border.Right, 1)), shrinkY = Math.Min(1, size.Y / Math.Max(border.Bottom + border.Top, 1));
        ReadOnlySpan<float> x = [0, border.Left * shrinkX, size.X - border.Right * shrinkX, size.X];
        ReadOnlySpan<float> y = [0, border.Bottom * shrinkY, size.Y - border.Top * shrinkY, size.Y];
        // Shares of the picture, taken from the unshrunk borders, so a shrunk border still shows
        // its whole picture.
        ReadOnlySpan<float> u = [0, border.Left / natural.X, 1 - border.Right / natural.X, 1];
        ReadOnlySpan<float> v = [0, border.Bottom / natural.Y, 1 - border.Top / natural.Y, 1];
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                Vector2 min = new(x[column], y[row]), max = new(x[column + 1], y[row + 1]), shownMin = Vector2.Max(min, from), shownMax = Vector2.Min(max, to);
                // Skips cells that are empty or outside the shown part. This also keeps the
                // division below from meeting a cell of size 0.
                if (shownMax.X > shownMin.X && shownMax.Y > shownMin.Y && (_fillCenter || row != 1 || column != 1))
                {
                    // Share of the picture for each unit, so a cut cell shows a part of its
                    // picture instead of squeezing all of it. A cell from 10 to 90 with shares
                    // 0.25 to 0.75, cut at 50, ends at 0.5.
                    Vector2 part = new(u[column], v[row]), each = (new Vector2(u[column + 1], v[row + 1]) - part) / (max - min);
                    quads.Stretched(shownMin, shownMax, part + (shownMin - min) * each, part + (shownMax - min) * each);
                }
            }
        }
    }

    private void FillPart(in Quads quads)
    {
        var amount = _fillAmount;
        if (amount <= 0)
        {
            return;
        }
        var other = _fillInverted;
        switch (_fillDirection)
        {
            case FillDirection.Horizontal:
                quads.Box(other ? 1 - amount : 0, 0, other ? 1 : amount, 1);
                break;
            case FillDirection.Vertical:
                quads.Box(0, other ? 1 - amount : 0, 1, other ? 1 : amount);
                break;
            case FillDirection.Radial90:
                // Turns around the bottom left corner, clockwise from the left edge, or from the
                // bottom edge upwards when inverted.
                quads.Quarter(Vector2.Zero, other ? Vector2.UnitX : Vector2.UnitY, other ? Vector2.UnitY : Vector2.UnitX, amount);
                break;
            case FillDirection.Radial180:
                Vector2 foot = new(0.5f, 0), side = new(other ? 0.5f : -0.5f, 0);
                // Two quarters around the middle of the bottom edge. At 0.75 the first gets 1.5,
                // which Quarter caps at 1, and the second 0.5.
                quads.Quarter(foot, side, Vector2.UnitY, amount * 2);
                quads.Quarter(foot, Vector2.UnitY, -side, amount * 2 - 1);
                break;
            case FillDirection.Radial360:
                Vector2 from = new(0, 0.5f), to = new(other ? -0.5f : 0.5f, 0);
                for (var i = 0; i < 4; i++)
                {
                    // Starts at the top and goes clockwise unless inverted. At 0.6 the quarters
                    // get 2.4, 1.4, 0.4 and -0.6: two full ones, a part, and none.
                    quads.Quarter(new(0.5f), from, to, amount * 4 - i);
                    (from, to) = (to, -from);
                }
                break;
        }
    }

    /// <summary>Writes parts of one box, given as shares of it from the bottom left.</summary>
    private readonly ref struct Quads(UiGeometry into, Texture texture, Vector2 min, Vector2 max, Vector2 uvMin, Vector2 uvMax, uint color, uint grey)
    {
        public void Box(float left, float bottom, float right, float top)
        {
            var to = into.Add(1, texture);
            to[0] = Corner(new(left, top));
            to[1] = Corner(new(right, top));
            to[2] = Corner(new(right, bottom));
            to[3] = Corner(new(left, bottom));
        }

        /// <summary>From and to are in units from the bottom left; the picture's part in shares.</summary>
        public void Stretched(Vector2 from, Vector2 to, Vector2 partFrom, Vector2 partTo)
        {
            Vector2 a = Uv(partFrom), b = Uv(partTo);
            UiGeometry.Quad(into.Add(1, texture), new(min.X + from.X, min.Y + to.Y), new(min.X + to.X, min.Y + from.Y), new(a.X, b.Y), new(b.X, a.Y),
                color, grey);
        }

        /// <summary>A quarter turn around a point, from one edge towards the other.</summary>
        public void Quarter(Vector2 center, Vector2 from, Vector2 to, float share)
        {
            if (share <= 0)
            {
                return;
            }
            var angle = Math.Min(share, 1) * MathF.PI / 2;
            Vector2 start = center + from, corner = start + to;
            var isPastCorner = angle > MathF.PI / 4;
            // The end lies where the ray meets the box: up to 45 degrees on the edge from start to
            // corner, after that on the edge from the corner to the last point. A share of 0.5
            // ends exactly in the corner, and 1 at center + to.
            var end = isPastCorner ? center + to + from * MathF.Tan(MathF.PI / 2 - angle) : start + to * MathF.Tan(angle);
            var quad = into.Add(1, texture);
            quad[0] = Corner(center);
            quad[1] = Corner(start);
            // A quad needs four corners, so before the corner is reached the end stands twice and
            // the shape is a triangle.
            quad[2] = Corner(isPastCorner ? corner : end);
            quad[3] = Corner(end);
        }

        /// <summary>
        /// Shares count upwards but texture rows downwards, so a share of 0 in height takes
        /// uvMax.Y. With a flip the two are already swapped, and the same formula holds.
        /// </summary>
        private Vector2 Uv(Vector2 share) => new(uvMin.X + (uvMax.X - uvMin.X) * share.X, uvMax.Y + (uvMin.Y - uvMax.Y) * share.Y);

        private UiVertex Corner(Vector2 share) => new() { Position = min + (max - min) * share, Uv = Uv(share), Color = color, Outline = grey };
    }
}
