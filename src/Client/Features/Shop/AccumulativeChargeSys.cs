namespace Client;

/// <summary>Rewards for what was paid in all.</summary>
[Pending]
[RegisterSystem(typeof(AccumulativeChargeSys), isInitNeed: false)]
public sealed class AccumulativeChargeSys : TCoreSystem<AccumulativeChargeSys>
{
    public void InitData(SCPackage answer) { }

    public bool IsShowActivityEntrance() => false;
}
