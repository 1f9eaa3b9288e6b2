namespace Client;

/// <summary>One cached template with the instances made from it, in the order of their making.</summary>
public sealed class ResourceItem(EngineObject template, RessStorgeType storgeType)
{
    public readonly OBContainer m_obContainer = new(template);
    public readonly List<EngineObject> m_instanceList = [];
    public readonly RessStorgeType m_storgeType = storgeType;
}

/// <summary>Holds one loaded asset.</summary>
public sealed class OBContainer(EngineObject? ob)
{
    public EngineObject? m_object { get; set; } = ob;

    /// <summary>Lets go of the asset; the asset itself lives on.</summary>
    public void Destory() => m_object = null;
}
