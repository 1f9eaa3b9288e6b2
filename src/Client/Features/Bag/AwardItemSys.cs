namespace Client;

/// <summary>Rewards that wait to be fetched.</summary>
[Pending]
[RegisterSystem(typeof(AwardItemSys), isInitNeed: false)]
public sealed class AwardItemSys : TCoreSystem<AwardItemSys>
{
    public void InitSys(SCPackage answer) { }
}
