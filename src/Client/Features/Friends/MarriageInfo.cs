namespace Client;

/// <summary>The player's marriage.</summary>
[Pending]
public sealed class MarriageInfo;
