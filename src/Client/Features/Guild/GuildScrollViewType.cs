namespace Client;

/// <summary>The list that the guild's panel shows.</summary>
public enum GuildScrollViewType
{
    GSVT_NON,
    GSVT_Member,
    GSVT_Build,
    GSVT_Activity,
    GSVT_Approval,
    GSVT_Log,
    GSVT_MAX,
}
