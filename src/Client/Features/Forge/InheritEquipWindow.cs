namespace Client;

/// <summary>Passes what a piece has grown on to its successor.</summary>
[Pending]
public sealed class InheritEquipWindow : WindowRoot
{
    public static bool CheckEquipCanInHerit(EquipData source, EquipData target) => false;

    public static void ShowEquipInherit(EquipData source, EquipData target) => ShowNotOpenYet();
}
