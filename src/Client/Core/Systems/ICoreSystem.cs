namespace Client;

/// <summary>A game system as the registry sees it. Systems with a lower execute order take their turn first.</summary>
public interface ICoreSystem
{
    int GetExecuteOrder(SystemModuleType type);

    void SetExecuteOrder(SystemModuleType type, int value);
}
