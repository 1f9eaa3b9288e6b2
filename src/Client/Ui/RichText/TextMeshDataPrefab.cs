namespace Client;

/// <summary>On the template whose children name the sprites of texts.</summary>
public sealed class TextMeshDataPrefab : Component
{
    public List<RichTextAtlasData> m_stmAtlasData => Node.GetAllBelow<RichTextAtlasData>(withInactive: true);
}
