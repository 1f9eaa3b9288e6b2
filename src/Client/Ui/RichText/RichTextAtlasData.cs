namespace Client;

/// <summary>A sprite that can stand in a text under the name of its node.</summary>
public sealed class RichTextAtlasData : Component
{
    public Type m_type;
    public string? m_spriteName;
    public Atlas? m_atlas;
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

    public void Clone(RichTextAtlasData value) => (m_atlas, m_type, m_spriteName, m_size, offset, m_spriteData, advance) =
        (value.m_atlas, value.m_type, value.m_spriteName, value.m_size, value.offset, value.m_spriteData, value.advance);

    public void Reset()
    {
        Clone(new());
        (m_editScale, m_editOffset) = (Vector2.One, default);
    }
}
