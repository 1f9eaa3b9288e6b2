namespace Client;

/// <summary>The triangles of a text that share a material, and what that material is made of.</summary>
public sealed class SubMeshData(Material textMaterial, Font? font)
{
    public List<int> tris = [];
    public Material refMat = textMaterial;
    public Font? refFont = font;
    public Texture? refTex, refMask, refAlphaMask;
    public Vector2 maskTiling;

    /// <summary>The mesh of one character; a picture brings the material of its sprite.</summary>
    public SubMeshData(Material textMaterial, Font? font, TextInfo character, Material? spriteMaterial)
        : this(textMaterial, font)
    {
        maskTiling = Vector2.One;
        if (character.atlasData != null && spriteMaterial != null)
        {
            refMask = refTex = spriteMaterial.MainTexture;
            refAlphaMask = spriteMaterial.Shader.Contains("AlphaChannel") ? spriteMaterial.GetTexture("_AlphaTex") : null;
        }
    }

    public Material AsMaterial(int editRenderQueue) => RichTextCache.GetOrAddMaterial(refMat, refTex, refAlphaMask, refFont, maskTiling, editRenderQueue);
}
