namespace Client;

/// <summary>Which message lists the loot.</summary>
public enum DropItemInitMode
{
    none = 0,
    singleFuben = 1,
    onlineFuben = 2,
}
