namespace Client;

/// <summary>The ids of the epic parts.</summary>
public enum EpicEquipPos
{
    None,
    Hat,
    Scapula,
    Cloak,
    Coat,
    Glove,
    Belt,
    Legguard,
    Shoe,
    Max,
}
