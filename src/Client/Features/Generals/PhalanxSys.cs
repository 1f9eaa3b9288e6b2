namespace Client;

/// <summary>The formation that the generals fight in.</summary>
[Pending]
[RegisterSystem(typeof(PhalanxSys), isInitNeed: false)]
public sealed class PhalanxSys : TCoreSystem<PhalanxSys>
{
    /// <summary>Those of the hero, or of another player.</summary>
    public List<int> GetBuffs(DetailInfo? info = null) => [];

    public bool CheckPhalanxRedPoint() => false;

    public float GetCurCombatValue() => 0;

    public void OnReqPhalanxData(SCPackage answer) { }
}
