namespace Client;

/// <summary>The arena of single fights.</summary>
[Pending]
[RegisterSystem(typeof(ArenaSys), isInitNeed: false)]
public sealed class ArenaSys : TCoreSystem<ArenaSys>
{
    public void InitData(SCPackage answer) { }
}
