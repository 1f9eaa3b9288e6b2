namespace Client;

/// <summary>A piece of loot.</summary>
[Pending]
public sealed class DropItem
{
    public int key => 0;

    public tarvo_resource.ResItem? Item => null;

    public Vector3 NamePosition => default;
}
