namespace Client;

/// <summary>Runs once per fixed physics step.</summary>
public interface IFixedUpdateable
{
    void FixedUpdate();
}
