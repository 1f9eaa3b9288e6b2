using tarvo;

namespace Client;

/// <summary>Knows the current map and takes the player to others.</summary>
[Pending]
[RegisterSystem(typeof(MapMgr), isInitNeed: true)]
public sealed class MapMgr : TCoreSystem<MapMgr>, IInitializeable, IResetable, IUpdateable, IFixedUpdateable
{
    public enPworldMapType CurrentMapType => enPworldMapType.enPworldMapType_UnKnow;

    /// <summary>An area server runs the current map.</summary>
    public bool CurrentMapIsOnlion => false;

    public void Init() { }

    public void Release() { }

    public void Reset() { }

    public void Update() { }

    public void FixedUpdate() { }

    public void ReEnterMap(Action? callback) => callback?.Invoke();
}
