namespace Client;

/// <summary>What a kind of map hands to the map manager to enter one.</summary>
public class MapDataBase
{
    public int m_MapId;
    public enPworldMapType m_MapType;

    /// <summary>The map's file.</summary>
    public string? m_MapFileName;

    public string m_mapName = "";

    /// <summary>The server lets the player in; without an answer where none is asked for.</summary>
    public Action<SCPackage?, MapDataBase>? successCallBack;

    /// <summary>The player is in again after a lost connection.</summary>
    public Action<SCPackage>? reconnectSuccessCallBack;

    public Action<SCPackage, MapDataBase>? failedCallBack;

    /// <summary>Creates who else is there, without a change of scene.</summary>
    public Action<SCPackage>? createActorCallBack;

    /// <summary>What the request to enter says.</summary>
    public virtual CSPackageBody? GetPackageBody() => null;

    /// <summary>What the request to enter says after a lost connection.</summary>
    public virtual CSPackageBody? GetPackageBody(Possition realPos) => null;
}
