namespace Client;

/// <param name="resource">The loaded asset; none when it failed.</param>
/// <param name="error">What went wrong; empty or none when nothing did.</param>
/// <param name="resourcePath">The path that was asked for.</param>
/// <param name="customParam">The caller's own object, handed back.</param>
public delegate void ResourceLoadedCallback(EngineObject? resource, string? error, string resourcePath, object? customParam);

/// <summary>Tells of a scene on its way, each frame and once at the end; a failed one ends with an error and isDone.</summary>
public delegate void SceneLoadingCallback(string sceneName, string? error, float progress, bool isDone);

/// <summary>An asynchronous load and all who wait for it.</summary>
public sealed class CheckResourceLoadingStatusParam
{
    public required ResourceLoader m_ResourceLoader;
    public readonly List<ResourceLoadedCallback?> m_ResourceLoadedCallback = [];
    public readonly List<object?> m_CallbackCustomParam = [];
}

/// <summary>A scene on its way.</summary>
public sealed class CheckSceneLoadingStatusParam
{
    public string m_SceneName = "";
    public SceneLoadingCallback? m_SceneLoadingCallback;
    public required SceneLoad m_AsyncOperation;
    public ResourceBundleSet? m_ResourceBundles;
}
