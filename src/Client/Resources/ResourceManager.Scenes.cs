namespace Client;

public sealed partial class ResourceManager
{
    /// <summary>Asks for a scene in place of the open ones, or beside them. It is there some frames later.</summary>
    public void LoadScene(string sceneName, SceneLoadingCallback? callback = null, bool isSingle = true)
    {
        var bundles = BundlesOf(sceneName);
        var load = Scenes.Load(sceneName, isSingle);
        _UnloadResourceBundleSet(bundles);
        callback?.Invoke(sceneName, load.Error.Length > 0 ? load.Error : null, 1, true);
    }

    /// <summary>
    /// The same with news each frame: progress, and at the end isDone, with an error when the scene can't be loaded. A scene loaded
    /// beside others reports nothing: ask the result.
    /// </summary>
    public SceneLoad LoadSceneAsync(string sceneName, SceneLoadingCallback? callback = null, bool isSingle = true)
    {
        var bundles = BundlesOf(sceneName);
        var load = Scenes.Load(sceneName, isSingle);
        if (isSingle)
        {
            m_CoroutineJobQueue?.PushJob(_JobCheckSceneLoadingStatus, new CheckSceneLoadingStatusParam
            {
                m_SceneName = sceneName,
                m_SceneLoadingCallback = callback,
                m_AsyncOperation = load,
                m_ResourceBundles = bundles,
            }, CoroutineJobQueue.JobPriority.Normal);
        }
        return load;
    }

    private ResourceBundleSet? BundlesOf(string sceneName) =>
        GetSceneAssetBundleName(PathUtils.GetSceneNameFromPath(sceneName.ToLowerInvariant())) is { } scene ? LoadAllAssetBundles(scene.m_bundleName) : null;

    private static IEnumerator _JobCheckSceneLoadingStatus(object? param)
    {
        var status = (CheckSceneLoadingStatusParam)param!;
        var load = status.m_AsyncOperation;
        while (!load.IsDone)
        {
            status.m_SceneLoadingCallback?.Invoke(status.m_SceneName, null, load.Progress, false);
            yield return null;
        }
        // Another one may have taken its place already.
        while (load.Scene is { } scene && Scenes.Loaded.Contains(scene) && Scenes.Active != scene)
        {
            yield return Wait.FrameEnd;
        }
        status.m_SceneLoadingCallback?.Invoke(status.m_SceneName, load.Error.Length > 0 ? load.Error : null, load.Progress, true);
    }
}
