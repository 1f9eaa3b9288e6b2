namespace Client;

/// <summary>Describes an item that lies in the scene.</summary>
public sealed class SceneCollectionData(ItemInfo item) : SceneObjectData
{
    public readonly ItemInfo m_ItemInfo = item;
}
