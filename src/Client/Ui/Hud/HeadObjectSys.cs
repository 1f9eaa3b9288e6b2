namespace Client;

/// <summary>Names, titles and bubbles over the heads of actors.</summary>
[Pending]
[RegisterSystem(typeof(HeadObjectSys), isInitNeed: false)]
public sealed class HeadObjectSys : TCoreSystem<HeadObjectSys>, IInitializeable, IResetable, IUpdateable
{
    public void Init() { }

    public void Release() { }

    public void Reset() { }

    public void Update() { }

    public void ModuleReset() { }

    /// <summary>Makes the first names ahead of use.</summary>
    public void PreWarmNames() { }
}
