namespace Client;

/// <summary>Which message lists the loot.</summary>
public enum DropItemInitMode
{
    singleFuben = 1,
    onlineFuben = 2,
}
