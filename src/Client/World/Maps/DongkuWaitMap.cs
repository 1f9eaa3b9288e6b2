namespace Client;

/// <summary>Before the cave, where the players wait to be let in.</summary>
public sealed class DongkuWaitMap : ContestMap
{
    public static DongkuWaitMap Instance { get; } = new();

    protected override enPworldMapType Kind => enPworldMapType.enPworldMapType_DongkuWaiting;

    protected override string LogName => "Dongku";

    /// <summary>The logic server always says which area server it is on. The way back stays what it was.</summary>
    public override void Enter(EnterMapInfo mapInfo)
    {
        (mapInfo.ip, mapInfo.port, mapInfo.identifyID) = ("", -1, -1);
        base.Enter(mapInfo);
    }

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        base.PrepareEnterMap(msg, dataBase);
        Load(dataBase);
    }

    public override void InitUI()
    {
        base.InitUI();
        InitOverLay(true);
    }

    public override void InitOverLay(bool open) => Windows?.SetWindowStatus(TarvoWindowEnum.waiting_ui_window, open);

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        base.LeaveMapByType(oldMapType);
        InitOverLay(false);
    }
}
