namespace Client;

/// <summary>A separable piece of a game system, driven by its owner through a <see cref="SystemModuleMgr"/>.</summary>
public abstract class ISystemModule
{
    /// <summary>Runs before the module knows its owner.</summary>
    public virtual void Init() { }

    public virtual void SetParent(object? instance) { }

    public virtual void Reset() { }

    public virtual void Release() { }

    public virtual void Update() { }
}
