namespace Server;

/// <summary>An answer that is kept for the case that its request comes again.</summary>
internal sealed record KeptAnswer(ulong Account, int Zone, bool IsArea, int Number, int Command, int Error, byte[]? Body);
