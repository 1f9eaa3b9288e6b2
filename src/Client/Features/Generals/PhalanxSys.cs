/*
 * Answers questions about the formation without keeping any state of its own. The three config
 * lookups read a table row by number and can give null, so callers must check; the other queries
 * return neutral values such as an empty list, false or zero.
 */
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

    public sealed class StateInfo;

    public tarvo_resource.ResPhalanx? GetPhalanxConfig(int id) => TableLoader.Instance.Find<tarvo_resource.ResPhalanx>(id);

    public tarvo_resource.ResPhalanxSuits? GetPhalanxSuitConfig(int id) => TableLoader.Instance.Find<tarvo_resource.ResPhalanxSuits>(id);

    /// <summary>
    /// Keyed by level, where the two lookups above take an id.
    /// </summary>
    public tarvo_resource.ResPhalanxSpace? GetPhalanxPosConfig(int level) => TableLoader.Instance.Find<tarvo_resource.ResPhalanxSpace>(level);

    public void SetOthersCurState(SCPhalanxDataRsp? data, List<StateInfo> states) { }

    public List<string> GetPhalanxInfoText(StateInfo state) => [];

    public AttributeSet GetCurPhalanxAttr(SCPhalanxDataRsp? data) => new();
}
