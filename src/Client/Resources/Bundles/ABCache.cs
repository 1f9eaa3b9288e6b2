namespace Core.CAssetBundleData;

/// <summary>An <see cref="ABDesc"/> with a checksum for each entry, for tools that compare packages.</summary>
public sealed class ABCache
{
    public List<ABFileCache> files = [];
    public List<ABSceneCache> scenes = [];
}

public sealed class ABFileCache
{
    public string gbName = "";
    public string bundleName = "";
    public int resVersion;
    public string md5 = "";
}

public sealed class ABSceneCache
{
    public string sceneName = "";
    public string bundleName = "";
    public int resVersion;
    public string md5 = "";
}
