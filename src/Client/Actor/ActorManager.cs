namespace Client;

/// <summary>All actors of the scene.</summary>
[Pending]
[RegisterSystem(typeof(ActorManager), isInitNeed: true)]
public class ActorManager : TCoreSystem<ActorManager>, IInitializeable, IUpdateable
{
    private InstancePool<InstanceObject>? _actors;
    private InstancePool<InstanceObject>? _others;

    /// <summary>The models of all actors.</summary>
    public InstancePool<InstanceObject> ActorInstancePool => _actors ??= NewPool("Recycled Actors", 50);

    /// <summary>Everything else that comes and goes often.</summary>
    public InstancePool<InstanceObject> OtherInstancePool => _others ??= NewPool("Recycled Others", 100);

    public virtual void Init() { }

    public virtual void Release() { }

    public virtual void Update() { }

    public void ClearAll(bool includeHero) { }

    private static InstancePool<InstanceObject> NewPool(string name, int most)
    {
        InstancePool<InstanceObject> pool = new();
        pool.Initialize(name, most, 30, 1, 30, false);
        return pool;
    }
}
