namespace Client;

/// <summary>Escorts that one player runs alone.</summary>
[Pending]
[RegisterSystem(typeof(PVEEscortSys), isInitNeed: false)]
public sealed class PVEEscortSys : TCoreSystem<PVEEscortSys>
{
    public bool IsPVEEScortting => false;
}
