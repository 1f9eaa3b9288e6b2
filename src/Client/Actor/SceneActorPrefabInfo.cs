namespace Client;

/// <summary>Which template an actor's model is made from.</summary>
public sealed class SceneActorPrefabInfo
{
    /// <summary>Empty when the model is unknown.</summary>
    public string m_ResourcePath = "";
}
