namespace Client;

/// <summary>An open bundle file; its library is missing when the file could not be opened.</summary>
public sealed class Bundle
{
    public AssetLibrary? m_AssetBundle;
}

/// <summary>A bundle that loads hold references on.</summary>
public sealed class ResourceBundle
{
    public string m_Name = "";

    /// <summary>None once the last reference is gone.</summary>
    public Bundle? m_Bundle;

    public int m_nRefCount;

    internal AssetLibrary? Library => m_Bundle?.m_AssetBundle;
}

/// <summary>The bundles that one load needs.</summary>
public sealed class ResourceBundleSet
{
    public ResourceBundle? m_MainAssetBundle;
    public ResourceBundle[]? m_ArrayDependentAssetBundles;
}
