namespace Client;

/// <summary>A sprite that can stand in a text under the name of its node.</summary>
public sealed class RichTextAtlasData : Component
{
    public Type m_type;
    public string? m_spriteName;
    public Atlas? m_atlas;

    /// <summary>A size equal to that of the sprite is drawn as large as the font.</summary>
    public Vector2 m_size = Vector2.One, m_editScale = Vector2.One;
    public Vector3 offset, m_editOffset;

    /// <summary>More room behind it.</summary>
    public float advance;
    public bool mFixedAspect;

    public enum Type
    {
        Simple,
        Sliced,
    }

    public SpriteImage? m_spriteData { get; private set; }

    public Vector2 RealSize => m_size * m_editScale;

    public Vector3 RealOffset => m_editOffset + offset;

    public Vector4 drawingDimensions => new(0, 0, RealSize.X, RealSize.Y);

    public Vector2 Scale => m_spriteData is { } sprite ? RealSize / new Vector2(sprite.Width, sprite.Height) : Vector2.One;

    /// <summary>Left, bottom, right, top.</summary>
    public Vector4 Border => m_spriteData?.Border is { } border ? new(border.Left, border.Bottom, border.Right, border.Top) : default;

    /// <summary>The part of its size that is drawn, in shares: least x and y, most x and y.</summary>
    public Vector4 DrawRegion
    {
        get
        {
            var stretch = mFixedAspect && m_spriteData is { } sprite ? m_size.X / m_size.Y * sprite.Height / sprite.Width : 1;
            var margin = (Vector2.One - (stretch > 1 ? new Vector2(1 / stretch, 1) : new Vector2(1, stretch))) / 2;
            return new(margin.X, margin.Y, 1 - margin.X, 1 - margin.Y);
        }
    }

    public void RefreshData() => m_spriteData = m_spriteName == null ? null : (m_atlas ?? UiResources.AtlasOf(m_spriteName))?.Find(m_spriteName);

    public void Clone(RichTextAtlasData value)
    {
        m_atlas = value.m_atlas;
        m_type = value.m_type;
        m_spriteName = value.m_spriteName;
        m_size = value.m_size;
        offset = value.offset;
        m_spriteData = value.m_spriteData;
        advance = value.advance;
    }

    /// <summary>Writes its quads from an index on, in font sizes. Every sprite is a picture of its own, so its places run from 0 to 1.</summary>
    public void Fill(Span<Vector3> verts, Span<Vector2> uvs, Span<Vector2> uvs3, Span<Color> cols, Color vertColor, ref int index)
    {
        if (m_spriteData is not { } sprite)
        {
            return;
        }
        var first = index;
        var border = Border / new Vector4(sprite.Width, sprite.Height, sprite.Width, sprite.Height);
        if (m_type == Type.Sliced && border != default)
        {
            SlicedFill(border, verts, uvs, ref index);
        }
        else if (Enum.IsDefined(m_type))
        {
            SimpleFill(verts, uvs, ref index);
        }
        uvs[first..index].CopyTo(uvs3[first..]);
        cols[first..index].Fill(vertColor);
    }

    public void Reset()
    {
        Clone(new());
        (m_editScale, m_editOffset) = (Vector2.One, default);
    }

    private void SimpleFill(Span<Vector3> verts, Span<Vector2> uvs, ref int index)
    {
        foreach (var corner in (ReadOnlySpan<Vector2>)[Vector2.UnitY, Vector2.One, Vector2.UnitX, Vector2.Zero])
        {
            verts[index] = new Vector3(corner * Scale, 0) + RealOffset;
            uvs[index++] = corner;
        }
    }

    /// <param name="border">In shares of the sprite, which is one font size large where it isn't stretched.</param>
    private void SlicedFill(Vector4 border, Span<Vector3> verts, Span<Vector2> uvs, ref int index)
    {
        Vector2 near = new(border.X, border.Y), far = new(border.Z, border.W);
        ReadOnlySpan<Vector2> places = [default, near, Scale - far, Scale], shares = [default, near, Vector2.One - far, Vector2.One];
        for (var quad = 0; quad < 9; quad++)
        {
            var (x, y) = Math.DivRem(quad, 3);
            foreach (var (i, j) in (ReadOnlySpan<(int, int)>)[(x, y), (x, y + 1), (x + 1, y + 1), (x + 1, y)])
            {
                verts[index] = new Vector3(places[i].X, places[j].Y, 0) + RealOffset;
                uvs[index++] = new(shares[i].X, shares[j].Y);
            }
        }
    }
}
