namespace Core.CAssetBundleData;

/// <summary>Bundles with what lies in them, as an asset that tools make and read.</summary>
public sealed class AssetBundleDescObject : EngineObject
{
    public List<AssetBundleDesc> m_AssetBundleDesc = [];
    public List<SceneBundleDesc> m_SceneBundleDesc = [];
}

public sealed class AssetBundleDesc
{
    public string m_Name = "";
    public List<string> m_Assets = [];
}

public sealed class SceneBundleDesc
{
    public string m_BundleName = "";
    public string m_SceneName = "";
}
