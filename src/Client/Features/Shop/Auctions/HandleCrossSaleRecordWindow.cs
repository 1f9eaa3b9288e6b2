namespace Client;

/// <summary>The records of the auction for all.</summary>
public sealed class HandleCrossSaleRecordWindow() : SaleRecordWindow(isGuilds: false);
