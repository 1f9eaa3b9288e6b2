namespace Client;

/// <summary>Runs once per frame after all per-frame updates.</summary>
public interface ILateUpdateable
{
    void LateUpdate();
}
