namespace Server;

public sealed record GemInlaid(Role Role, int Id, int Slot) : Deed(Role);

public sealed record GemsComposed(Role Role, int Id, int Count) : Deed(Role);

/// <summary>A constellation was lit, or has got another star.</summary>
public sealed record ConstellationRaised(Role Role, int Type, int Grade, int Star) : Deed(Role);
