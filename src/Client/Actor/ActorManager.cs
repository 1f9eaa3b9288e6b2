namespace Client;

/// <summary>All actors of the scene.</summary>
[Pending]
[RegisterSystem(typeof(ActorManager), isInitNeed: true)]
public class ActorManager : TCoreSystem<ActorManager>, IInitializeable, IUpdateable
{
    public InstancePool<InstanceObject> ActorInstancePool { get; } = new();

    public InstancePool<InstanceObject> OtherInstancePool { get; } = new();

    public virtual void Init()
    {
        ActorInstancePool.Initialize("Recycled Actors", 50, 30, 1, 30, false);
        OtherInstancePool.Initialize("Recycled Others", 100, 30, 1, 30, false);
    }

    public virtual void Release() { }

    public virtual void Update() { }

    public void ClearAll(bool includeHero) { }
}
