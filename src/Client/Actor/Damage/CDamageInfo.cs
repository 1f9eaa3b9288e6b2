namespace Client;

/// <summary>How an attack's damage is reckoned.</summary>
[Pending]
public sealed class CDamageInfo;
