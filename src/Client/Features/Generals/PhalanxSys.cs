namespace Client;

/// <summary>The formation that the generals fight in.</summary>
[Pending]
[RegisterSystem(typeof(PhalanxSys), isInitNeed: false)]
public sealed class PhalanxSys : TCoreSystem<PhalanxSys>
{
    public float GetCurCombatValue() => 0;

    public void OnReqPhalanxData(SCPackage answer) { }
}
