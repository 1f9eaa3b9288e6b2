namespace Client;

/// <summary>The connection to the area server of the current map.</summary>
[Pending]
[RegisterSystem(typeof(MapNetSys), isInitNeed: true)]
public sealed class MapNetSys : TCoreSystem<MapNetSys>, IInitializeable, IResetable, IUpdateable
{
    public void Init() { }

    public void Release() { }

    public void Reset() { }

    public void Update() { }

    public void CloseConnect() { }
}
