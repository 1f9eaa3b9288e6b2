namespace Client;

/// <summary>Runs once per frame. A second-phase system is updated before its Init has run.</summary>
public interface IUpdateable
{
    void Update();
}
