namespace Client;

/// <summary>On a template: the baked light of each of its placed copies. A copy takes one set, once.</summary>
public sealed class PrefabLightmapMono : Component
{
    /// <summary>The lists of indexes and places follow this order.</summary>
    public Renderer[]? m_render;

    public List<int>? m_lightIndex;
    public List<Vector4>? m_lightScale;
    public bool m_ApplyScaleOffset = true;

    /// <summary>The recorded sets, and beside them the ids of their copies.</summary>
    public List<RendererInfo> m_lightScaleList = [];

    public List<int> m_sceneIdList = [];

    private bool m_isApplyData;

    public void ApplyBySceneID(int sceneId)
    {
        if (m_sceneIdList.IndexOf(sceneId) is >= 0 and var set)
        {
            (m_lightIndex, m_lightScale) = (m_lightScaleList[set].lightmapIndex, m_lightScaleList[set].lightmapOffsetScale);
            ApplyLightData();
        }
    }

    public void ApplyLightData()
    {
        if (m_isApplyData || m_lightIndex is not { Count: > 0 } || m_lightScale is not { Count: > 0 })
        {
            return;
        }
        m_isApplyData = true;
        foreach (var (renderer, index, place) in (m_render ?? []).Zip(m_lightIndex, m_lightScale))
        {
            renderer.LightmapIndex = index;
            renderer.LightmapScaleOffset = m_ApplyScaleOffset ? place : renderer.LightmapScaleOffset;
        }
    }

    /// <summary>Records the set of one id from a lit copy; the two lists get an entry for each renderer.</summary>
    public void StoreLightMapInfo(List<int> lightMapIndexList, List<Vector4> lightMapScale, Node? gb, int sceneID, bool isApplyScaleOffset)
    {
        if (gb == null)
        {
            return;
        }
        var isSameWalk = m_render == null;
        m_render ??= [.. Node.GetAllBelow<Renderer>(true)];
        if (m_render.Length == 0 || m_sceneIdList.Contains(sceneID))
        {
            return;
        }
        m_ApplyScaleOffset = isApplyScaleOffset;
        lightMapIndexList.AddRange(new int[m_render.Length]);
        lightMapScale.AddRange(new Vector4[m_render.Length]);
        foreach (var (i, lit) in gb.GetAllBelow<Renderer>(true).Index())
        {
            if ((isSameWalk ? i : IndexOfRender(lit, gb)) is >= 0 and var target && target < m_render.Length)
            {
                (lightMapIndexList[target], lightMapScale[target]) = (lit.LightmapIndex, lit.LightmapScaleOffset);
            }
        }
        m_sceneIdList.Add(sceneID);
        m_lightScaleList.Add(new() { lightmapIndex = [.. lightMapIndexList], lightmapOffsetScale = [.. lightMapScale] });
    }

    /// <summary>The first of the template's renderers of the same kind and material; -1 for none.</summary>
    public int IndexOfRender(Renderer render, Node gb) =>
        Array.FindIndex(m_render ?? [],
            own => own.GetType() == render.GetType() && own.SharedMaterials.FirstOrDefault() == render.SharedMaterials.FirstOrDefault());

    protected override void OnWake() => ApplyLightData();
}
