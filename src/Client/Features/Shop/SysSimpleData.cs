namespace Client;

/// <summary>A group of ways to grow stronger, and the function that opens it.</summary>
public sealed record SysSimpleData(StrengthenSystem sysID, string sysName, int sysOpenLevelID);
