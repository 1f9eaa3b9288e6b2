namespace Client;

/// <summary>What a hit does to who is struck.</summary>
[Pending]
public sealed class CAttackedInfo : BaseEffectInfo;
