namespace Client;

/// <summary>Red envelopes.</summary>
[Pending]
[RegisterSystem(typeof(HongbaoSys), isInitNeed: false)]
public sealed class HongbaoSys : TCoreSystem<HongbaoSys>
{
    /// <summary>It holds changes of the bag back.</summary>
    public bool isNeedDelay;

    public void DelayDisplayLoad() { }
}
