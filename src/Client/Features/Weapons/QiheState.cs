namespace Client;

/// <summary>What an affinity waits for.</summary>
public enum QiheState
{
    Active = 1,
    Upgrade = 2,
    Max = 3,
}
