namespace Client;

/// <summary>The hero's wings.</summary>
[Pending]
[RegisterSystem(typeof(WingSys), isInitNeed: false)]
public sealed class WingSys : TCoreSystem<WingSys>
{
    public void InitData(SCPackage answer) { }

    public int curWearWingID => 0;
}
