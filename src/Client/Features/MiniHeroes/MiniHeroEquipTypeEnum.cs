namespace Client;

/// <summary>What a mini hero can be given for the road.</summary>
public enum MiniHeroEquipTypeEnum
{
    type_Food = 1,
    type_Item = 2,
}
