namespace Client;

/// <summary>What it takes to start a level by its id alone.</summary>
public class SingleMapData : MapDataBase
{
    public override CSPackageBody GetPackageBody() => new() { pworldStartReq = new() { mapID = m_MapId } };
}
