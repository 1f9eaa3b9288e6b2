namespace Client;

/// <summary>Marriage, and the parade that goes with it.</summary>
[Pending]
[RegisterSystem(typeof(MarriageSys), isInitNeed: false)]
public sealed class MarriageSys : TCoreSystem<MarriageSys>
{
    public void InitNetData(SCPackage answer) { }

    /// <summary>The hero walks in a parade.</summary>
    public bool CheckInParade(bool showTips) => false;

    public bool InParade => false;

    public MarriageInfo? GetCurMarriage() => null;

    public bool IsMyPartner(long rid) => false;

    public void GetMarriageFromSvr(long rid, Action<MarriageInfo?> callback) => callback(null);
}
