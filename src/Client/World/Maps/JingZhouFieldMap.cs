namespace Client;

/// <summary>What the battlefield of Jing Province and its waiting area have in common.</summary>
public abstract class JingZhouFieldMap : ContestMap
{
    protected override string LogName => "jingzhou";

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

    protected override void BeforeRequest(EnterMapInfo mapInfo)
    {
        if (MapMgr.Instance.CurrentMapID != -1 && !MapMgr.Instance.isJingZhouBattle())
        {
            SaveLastMapInfo();
        }
    }
}
