namespace Client;

/// <summary>The baked light of one placed copy of a template: an entry for each of its renderers.</summary>
[Stored]
public sealed class RendererInfo
{
    public List<int> lightmapIndex = [];
    public List<Vector4> lightmapOffsetScale = [];
}
