namespace Client;

public enum BagItemType
{
    None,
    Item,
    Equip,
}
