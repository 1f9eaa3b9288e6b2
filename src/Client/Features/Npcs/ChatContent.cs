namespace Client;

/// <summary>What a townsman says, and what he can do for the player.</summary>
public sealed record ChatContent(string npcName, string npcChat, int sysID, List<ResNPCFunc> functions);
