namespace Client;

/// <summary>A request to enter a map.</summary>
[Pending]
public class EnterMapInfo;
