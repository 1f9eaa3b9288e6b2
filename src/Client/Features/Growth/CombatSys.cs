namespace Client;

/// <summary>The hero's power, as the server tells it.</summary>
[Pending]
[RegisterSystem(typeof(CombatSys), isInitNeed: false)]
public sealed class CombatSys : TCoreSystem<CombatSys>
{
    public int GetNetCombatValue() => 0;
}
