using System.Text.Json.Serialization;

namespace Core.CAssetBundleData;

/// <summary>One bundle map: which asset and which scene lies in which bundle, and what each bundle needs.</summary>
public sealed class ABDesc
{
    public List<ABFileDesc> m_files = [];
    public List<ABSceneDesc> m_scenes = [];
    public List<ABDependencies> m_abDepends = [];
}

/// <summary>One asset of a bundle map.</summary>
public sealed class ABFileDesc
{
    /// <summary>The asset's path in lower case.</summary>
    public string m_gbName = "";

    /// <summary>Its name inside the bundle; its path when there is none.</summary>
    public string? m_gbBundleName;

    public string m_bundleName = "";
    public int m_ressVersion;
}

/// <summary>One scene of a bundle map.</summary>
public sealed class ABSceneDesc
{
    public string m_sceneName = "";
    public string m_bundleName = "";
    public int m_ressVersion;
}

/// <summary>One bundle with those that must be open before it.</summary>
public sealed class ABDependencies
{
    public string m_abName = "";
    public List<string> m_dependenciesAb = [];
    public int m_ressVersion;
    public bool m_isStreamAsset;

    /// <summary>Where the bundle's file lies, a <c>ResourceManager.AssetLocationType</c>: that of the map it came from.</summary>
    public int m_locationType;
}

[JsonSourceGenerationOptions(IncludeFields = true)]
[JsonSerializable(typeof(ABDesc))]
internal sealed partial class MapJson : JsonSerializerContext;
