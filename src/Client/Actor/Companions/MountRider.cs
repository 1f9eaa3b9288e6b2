namespace Client;

/// <summary>Who sits where on a mount.</summary>
public sealed class MountRider
{
    public long master_rid, rid;

    /// <summary>The seat; the owner has 0.</summary>
    public int index;

    public Sex sex;

    /// <summary>The mount has several seats.</summary>
    public bool isMulti;

    public int wingID;
    public Vector3 scale;
    public bool isLeader;
    public ActorInstance? instance;
    public SceneActorPrefabInfo? m_prefabInfo;
    public AnimationContext? animContext = new();

    /// <summary>The node of the seat.</summary>
    public string rootName => isMulti ? ActorMountComponent.MultiRiderRootPrefix + index : ActorMountComponent.SingleRiderRootName;

    /// <summary>A passenger's wings, which must not go into the pool with his model.</summary>
    internal InstanceObject? Wing { get; set; }

    public void RideOffMount()
    {
        var actors = GameActorManager.ThisInstance;
        actors.OtherInstancePool.DestroyInstance(Wing);
        actors.ActorInstancePool.DestroyInstance(instance);
        (animContext, instance, Wing) = (null, null, null);
    }
}
