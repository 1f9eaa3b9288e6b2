namespace Client;

public static partial class TarvoTools
{
    /// <summary>The animation controller of an unarmed figure; <see cref="Sex.None"/> stands for the player's own.</summary>
    public static string GetNoWeaponCtrlName(Sex sex) => $"{SexName(sex)}_idle";

    /// <summary>The animation controller for a weapon, whose name begins with its kind.</summary>
    public static string GetWeaponCtrlName(string weaponName, Sex sex) => $"{SexName(sex)}_{weaponName.Split('_')[0]}";

    private static string SexName(Sex sex) => (sex == Sex.None ? CAccMgr.Instance?.Sex : sex) == Sex.Male ? "male" : "female";
}
