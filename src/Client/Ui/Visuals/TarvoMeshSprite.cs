/*
 * Draws a named sprite of an atlas into a texture of its own and puts that on the node's mesh
 * renderer. Setting the name or the atlas only marks a change, and the next late frame loads once
 * however many were set. LoadSprite finds the renderer and square, swaps the material if the
 * sprite is another one, then sets the corners and the node's scale.
 */
namespace Client;

/// <summary>Shows a sprite on a square in the scene.</summary>
public sealed class TarvoMeshSprite : Component
{
    /// <summary>Pixels for one unit of the interface.</summary>
    private const float Sharpness = 2;

    private const string Shader = "Unlit/Transparent Colored";

    public float mIconHeight = 40;
    /// <summary>
    /// Height of the square in local scale; it is read only while loading, so a new value shows
    /// after the next load.
    /// </summary>
    public float m_Size = 1;

    private bool mChanged = true;
    [Stored] private string mSpriteName = "";
    [Stored] private Atlas? mAtlas;
    private SpriteImage? _shown;
    private Mesh? quad;
    private Renderer? meshRenderer;

    public string spriteName
    {
        get => mSpriteName;
        set
        {
            mSpriteName = value ?? "";
            mChanged = true;
        }
    }

    public Atlas? atlas
    {
        get => mAtlas;
        set
        {
            // The flag is only ever added to here, so setting the same atlas again cannot cancel a
            // change of name that still waits.
            mChanged |= !ReferenceEquals(mAtlas, value);
            mAtlas = value;
        }
    }

    public void LoadSprite()
    {
        InitReference();
        // An empty name leaves the material as it is; only a name that the atlas lacks clears it.
        if (mSpriteName.Length == 0 || meshRenderer == null)
        {
            return;
        }
        if (mAtlas?.Find(mSpriteName) is not { } sprite)
        {
            // Forgetting the sprite makes the next successful load build its material again, even
            // for the same sprite.
            _shown = null;
            meshRenderer.SharedMaterials = [];
            return;
        }
        // Drawing the pixels is skipped while the sprite object stays the same; corners and scale
        // are still renewed.
        if (!ReferenceEquals(sprite, _shown))
        {
            _shown = sprite;
            var pixels = sprite.Rasterise(Sharpness, out var width, out var height);
            meshRenderer.SharedMaterials = [new(Shader, new(sprite.Name, width, height, TextureFormat.Rgba8, pixels))];
        }
        OffsetQuadUV();
        // Width follows the sprite's proportions: 60 by 30 with m_Size 1 gives a scale of 2, 1, 1.
        Node.LocalScale = new((float)sprite.Width / sprite.Height * m_Size, m_Size, m_Size);
    }

    /// <summary>Sprites are drawn one by one, so each fills its square.</summary>
    public void OffsetQuadUV()
    {
        if (quad == null)
        {
            return;
        }
        System.Numerics.Vector2[] corners = [new(0, 0), new(1, 1), new(1, 0), new(0, 1)];
        for (var i = 0; i < corners.Length; i++)
        {
            quad.Vertices[i].Uv = corners[i];
        }
        quad.MarkChanged();
    }

    public void InitReference()
    {
        meshRenderer ??= Node.Get<MeshRenderer>();
        // OffsetQuadUV writes exactly four corners, so a mesh with another number of vertices is
        // left alone.
        quad = meshRenderer?.Mesh is { Vertices.Length: 4 } mesh ? mesh : null;
    }

    protected override void OnLateFrame()
    {
        if (mChanged)
        {
            mChanged = false;
            LoadSprite();
        }
    }
}
