namespace Client;

/// <summary>How strong the hero is in all.</summary>
[Pending]
public static class CombatValue
{
    public static void InitCombatValue() { }
}
