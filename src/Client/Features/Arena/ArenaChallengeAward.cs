namespace Client;

/// <summary>What a fight in the arena has brought.</summary>
[ScriptVisible]
public sealed class ArenaChallengeAward
{
    public List<CSItem> challengeAward = [];

    /// <summary>The hero has never stood so high.</summary>
    public bool newHistoryRecord;

    public CSItem? newRecordAward;
}
