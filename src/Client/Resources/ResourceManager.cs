namespace Client;

/// <summary>Loads assets by path and scenes by name.</summary>
[Pending]
public sealed class ResourceManager : TSingleton<ResourceManager>
{
    /// <summary>Loads a scene alone or beside the others. The load tells when it is over and whether it failed.</summary>
    public SceneLoad LoadScene(string sceneName, Action<string>? callback = null, bool isSingle = false)
    {
        var load = Scenes.Load(sceneName, isSingle);
        if (callback != null)
        {
            TimerSys.Instance.AddWaitUntilEvent(() => callback(sceneName), () => load.IsDone);
        }
        return load;
    }
}
