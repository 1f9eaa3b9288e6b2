namespace Client;

/// <summary>What stands in a bubble, and how it looks.</summary>
public sealed record BubbleMsg(string Msg, int BubbleId = 0, int FontId = 0);
