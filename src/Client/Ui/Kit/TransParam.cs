namespace Client;

/// <summary>Where in a window a way of the guide leads.</summary>
public sealed record TransParam(int itemID, int guildBuilding, int dailyCampaign, int mallTab);
