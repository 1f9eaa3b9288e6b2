namespace Client;

/// <summary>The break through to a higher realm, which ends in a duel with a copy of the hero.</summary>
[Pending]
[RegisterSystem(typeof(LimitBreakSys), isInitNeed: false)]
public sealed class LimitBreakSys : TCoreSystem<LimitBreakSys>
{
    /// <summary>The copy's actor; 0 without a duel.</summary>
    public long ImageRid { get; set; }

    public int ImageTaskid { get; set; }

    public void InitData() { }

    public void HandleImageFallDown() { }

    public void HandleImageDead() { }

    public void HandleImageKillHero() { }

    /// <summary>The copy's row.</summary>
    public int ImageResid { get; set; }

    public ResBreakState? GetBreakStateCfgByState(int stage) => TableLoader.Instance.Find<ResBreakState>(stage);

    public void SendLimitBreakReq() { }

    public void UpdateDataAfterTaskFinished() { }

    /// <summary>Where the hero stands; null before the server has told.</summary>
    public LimitBreakData? GetLBData() => null;

    public bool CheckBreakAwardCanGet() => false;

    public sealed class LimitBreakData
    {
        public int stage;
    }
}
