namespace Client;

/// <summary>All actors of the scene.</summary>
[Pending]
[RegisterSystem(typeof(ActorManager), isInitNeed: true)]
public class ActorManager : TCoreSystem<ActorManager>, IInitializeable, IUpdateable
{
    public virtual void Init() { }

    public virtual void Release() { }

    public virtual void Update() { }

    public void ClearAll(bool includeHero) { }
}
