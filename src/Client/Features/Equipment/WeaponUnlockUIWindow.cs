namespace Client;

/// <summary>Teaches the hero a series of weapons.</summary>
[Pending]
public sealed class WeaponUnlockUIWindow : WindowRoot
{
    public static void SetData(int series) { }

    /// <summary>The piece is put on afterwards.</summary>
    public static void SetData(EquipData piece, EquipPos pos) { }
}
