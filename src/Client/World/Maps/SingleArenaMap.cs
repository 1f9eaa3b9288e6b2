namespace Client;

/// <summary>The duel against what the server has kept of another player.</summary>
public sealed class SingleArenaMap : SingleMap
{
    public static SingleArenaMap Instance { get; } = new();

    public override void Enter(EnterMapInfo mapInfo)
    {
        base.Enter(mapInfo);
        Start(mapInfo.mapID, enPworldMapType.enPworldMapType_SingleArena);
    }

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        base.PrepareEnterMap(msg, dataBase);
        LoadingState.IsNeedStopBg = true;
        LoadLevel("PVP_Leitai");
    }
}
