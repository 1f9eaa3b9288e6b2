namespace Client;

/// <summary>On a template that names the materials and fonts of rich texts, in the world and in windows.</summary>
public sealed class RichTextDataPrefab : Component
{
    public Material? textMat, uiTextMat;
    public Font? font, uifont;
    public TextMeshData textData = new();
}
