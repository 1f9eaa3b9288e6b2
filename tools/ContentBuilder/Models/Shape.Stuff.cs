namespace ContentBuilder;

/// <summary>How pieces of people and arms lie on their picture.</summary>
internal sealed partial class Shape
{
    private Stuff _stuff;

    /// <summary>Where the next corner lies on its piece: the share of the way across, and the metres up.</summary>
    private Vector2? _on;

    private int _piece;

    /// <summary>Its corners lie on the <see cref="FigurePicture"/>.</summary>
    public bool IsPainted { get; init; }

    /// <summary>Its cloth is silk.</summary>
    public bool IsFine { get; init; }

    /// <summary>The colour of what a hat leaves to see.</summary>
    public uint Hair { get; init; }

    /// <summary>The next pieces are made of this.</summary>
    public Shape Of(Stuff stuff)
    {
        _stuff = stuff == Stuff.Cloth && IsFine ? Stuff.Silk : stuff;
        return this;
    }

    /// <summary>Places the last corners on the picture one by one.</summary>
    public Shape Lie(int count, Func<int, Vector3, Vector2> place)
    {
        for (int i = 0, start = _vertices.Count - count; i < count; i++)
        {
            _vertices[start + i] = _vertices[start + i] with { Uv = place(i, _vertices[start + i].Position) };
        }
        return this;
    }

    /// <summary>Gives the corners added since a start their place on the picture, once the size of their piece is known.</summary>
    private Shape Dress(int start, float width, float height, bool isUpsideDown = false)
    {
        _on = null;
        if (IsPainted)
        {
            _piece++;
            for (var i = start; i < _vertices.Count; i++)
            {
                var on = _vertices[i].Uv;
                _vertices[i] = _vertices[i] with { Uv = FigurePicture.On(_stuff, on.X, isUpsideDown ? height - on.Y : on.Y, width, height, _piece * 0.37f) };
            }
        }
        return this;
    }

    /// <summary>Round the front to the other side, and behind the same way back: so a ring ends on the picture where it began.</summary>
    private static float HalfWay(int side, int sides) => 1 - MathF.Abs((2f * side / sides) - 1);

    /// <summary>Lays the face that was added last between the edge of a blade, 0, and its middle, 1.</summary>
    private void Grind(int start, params (float Depth, float Along)[] corners)
    {
        for (var i = 0; IsPainted && i < corners.Length; i++)
        {
            _vertices[start + i] = _vertices[start + i] with { Uv = FigurePicture.OnBlade(corners[i].Along, corners[i].Depth) };
        }
    }
}
