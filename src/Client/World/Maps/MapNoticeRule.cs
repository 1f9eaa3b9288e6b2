namespace Client;

/// <summary>Which notices may disturb the player.</summary>
public sealed class MapNoticeRule : MapRuleBase
{
    public static MapNoticeRule Instance { get; } = new();

    public bool CheckSysNoticeOpen() => (int)Current is not (>= 3 and <= 6 or >= 8 and <= 15 or >= 17 and <= 20 or 23);

    public bool CheckTeamInviteOpen() => (int)Current is not (>= 3 and <= 7 or >= 9 and <= 15 or >= 17 and <= 19 or 23);
}
