namespace Client;

/// <summary>The records of the guild's auction.</summary>
public sealed class HandleJinPaiJiLuUIWindow() : SaleRecordWindow(isGuilds: true);
