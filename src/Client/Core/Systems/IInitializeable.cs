namespace Client;

/// <summary>Wires a system to its neighbours once after its phase was created, and lets go of them at shutdown.</summary>
public interface IInitializeable
{
    void Init();

    void Release() { }
}
