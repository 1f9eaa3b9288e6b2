namespace Client;

/// <summary>The bar that fills while the hero gathers something.</summary>
[Pending]
public static class TaskCollectionWindow
{
    public sealed record CollectShowData(int collType);
}
