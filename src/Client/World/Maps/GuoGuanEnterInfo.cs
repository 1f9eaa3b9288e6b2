namespace Client;

/// <summary>A request to enter a gate.</summary>
public sealed class GuoGuanEnterInfo : EnterMapInfo
{
    /// <summary>The map file.</summary>
    public string m_mapName = "";
}
