namespace Client;

/// <summary>A request to enter a map.</summary>
public class EnterMapInfo
{
    /// <summary>The area server; empty to ask the logic server for one.</summary>
    public string ip = "";

    public int port = -1;

    /// <summary>It is another line of the current map.</summary>
    public bool isLocalChangeLine;

    public int area_line;

    /// <summary>The server's id of this very copy of the map.</summary>
    public int identifyID = -1;

    /// <summary>Left unknown, the table of maps decides.</summary>
    public enPworldMapType mapType;

    /// <summary>-1 for the map that the player returns to.</summary>
    public int mapID = -1;

    /// <summary>Null for the place that the player returns to.</summary>
    public Possition? pos;

    /// <summary>Enters the current map again, where the hero stands.</summary>
    public bool mandate;

    /// <summary>The guild whose land it is.</summary>
    public int enterGuildId;

    /// <summary>What the player sets out to do there.</summary>
    public MutexFlag intentFlag;

    public EnterMapInfo() { }

    public EnterMapInfo(int mapID, Possition? pos) => (this.mapID, this.pos) = (mapID, pos);

    public EnterMapInfo(enPworldMapType type, int mapID) => (mapType, this.mapID) = (type, mapID);
}
