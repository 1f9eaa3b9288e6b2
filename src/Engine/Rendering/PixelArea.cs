/*
 * Joins pixel rectangles into the smallest one round both.
 */
namespace Engine;

/// <summary>Whole pixels, counted from the top left.</summary>
public readonly record struct PixelArea(int X, int Y, int Width, int Height)
{
    public bool IsEmpty => Width <= 0 || Height <= 0;

    public PixelArea Union(PixelArea other)
    {
        // An empty area's corner must not stretch the result.
        if (IsEmpty || other.IsEmpty)
        {
            return IsEmpty ? other : this;
        }
        int x = Math.Min(X, other.X), y = Math.Min(Y, other.Y);
        // X 2, width 3 with X 4, width 5: 9 - 2 = 7 wide.
        return new(x, y, Math.Max(X + Width, other.X + other.Width) - x, Math.Max(Y + Height, other.Y + other.Height) - y);
    }
}
