namespace Client;

/// <summary>The pages that show what the hero has.</summary>
public enum PlayerWindowSwitchType
{
    Equip,
    Avatar,
    Wing,
    Ornament,
    Title,
    Pack,
    MainAttr,
}
