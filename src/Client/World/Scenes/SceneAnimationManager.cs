namespace Client;

/// <summary>Loads what moves in a cut-scene when a trigger switches its node on, and drops it with the node or the scene.</summary>
[RegisterSystem(typeof(SceneAnimationManager), isInitNeed: true)]
public sealed class SceneAnimationManager : TCoreSystem<SceneAnimationManager>, IInitializeable, IResetable
{
    private readonly Dictionary<string, InstanceObject> m_resrcCacheDic = [];

    public static string? CheckNeedLoadPrefab(string? keyStr, string?[]? strs) =>
        string.IsNullOrEmpty(keyStr) ? null : strs?.FirstOrDefault(name => name?.Contains(keyStr, StringComparison.Ordinal) == true);

    public static string? GetResourcePath(string? sceneName, string? animNode) =>
        string.IsNullOrEmpty(sceneName) || string.IsNullOrEmpty(animNode) ? null : $"{sceneName}/{animNode}_child";

    public void Init() => EventSys.Instance.AddHandler(Event.ChangeScene, Reset);

    public void Release() => EventSys.Instance.RemoveHander(this);

    public void Reset()
    {
        foreach (var instance in m_resrcCacheDic.Values)
        {
            instance.Destroy();
        }
        m_resrcCacheDic.Clear();
    }

    /// <summary>One of the callbacks has run when it returns.</summary>
    public void LoadAnimationPrefab(
        string sceneName, string animNode, Action<Node>? loadCallBack, Action<Node>? reuseCallBack, InitializeInstanceFailCallback? failCallBack)
    {
        if (PathOf(sceneName, animNode) is not { } path)
        {
            return;
        }
        if (!m_resrcCacheDic.TryGetValue(path, out var cached))
        {
            GameActorManager.ThisInstance.OtherInstancePool.CreateInstance(
                path, CreateAnimationPrefabInstanceCallback, CreateAnimationPrefabInstanceCallback, loadCallBack, true, failCallBack);
        }
        else if (cached.m_GameObject is { IsDestroyed: false } content)
        {
            reuseCallBack?.Invoke(content);
        }
    }

    public void UnLoadAnimationPrefab(string sceneName, string animNode)
    {
        if (PathOf(sceneName, animNode) is { } path && m_resrcCacheDic.Remove(path, out var instance))
        {
            instance.Destroy();
        }
    }

    private static string? PathOf(string sceneName, string animNode) =>
        GetResourcePath(sceneName, animNode) is { } name ? ResourceMgr.GetRessTypePath(RessType.RT_SceneAnimation, name) : null;

    private void CreateAnimationPrefabInstanceCallback(InstanceObject? instanceObject, string? error, string resourcePath, object? param)
    {
        if (param is Action<Node> loaded && instanceObject?.m_GameObject is { } content)
        {
            m_resrcCacheDic[resourcePath] = instanceObject;
            loaded(content);
        }
    }
}
