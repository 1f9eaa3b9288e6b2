namespace Client;

/// <summary>With what the hero signs up for which tournament.</summary>
[ScriptVisible, ScriptLibrary]
public sealed class WeaponKingSignUpData(int weaponMode, int weaponID)
{
    public int weaponMode = weaponMode, weaponID = weaponID;

    public static WeaponKingSignUpData New(int weaponMode, int weaponID) => new(weaponMode, weaponID);
}
