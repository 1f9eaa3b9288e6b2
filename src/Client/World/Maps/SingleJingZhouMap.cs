/*
 * Runs the battle against robots on one fixed level, whatever map id was asked for. Once the scene
 * stands, the windows are opened first and the robots are set up after them. A refused entry and
 * leaving by type both report to SingleJingZhouBattleSys through HandleMapLeft.
 */
namespace Client;

/// <summary>The battlefield on which all others are robots.</summary>
public sealed class SingleJingZhouMap : SingleMap
{
    public static SingleJingZhouMap Instance { get; } = new();

    public void EnableHeroAI()
    {
        // The instance exists outside the battle too, so a call made on another map must not
        // switch the hero to automatic fighting.
        if (MapMgr.Instance.isSingleJingZhouBattle())
        {
            CheckAutoFight(true);
        }
    }

    public override void Enter(EnterMapInfo mapInfo)
    {
        base.Enter(mapInfo);
        Start(mapInfo.mapID, enPworldMapType.enPworldMapType_SingleJingZhou);
    }

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        base.PrepareEnterMap(msg, dataBase);
        LoadingState.IsNeedStopBg = true;
        EventSys.Instance.AddEventNow(Event.DT_EnterSingleJingzhou);
        LoadLevel("PVP_20v20_danren");
    }

    public override void HandleCreatSceneEnd()
    {
        base.HandleCreatSceneEnd();
        InitUI();
        SingleJingZhouBattleSys.Instance.InitAIRobt();
    }

    public override void EnterMapFailed(SCPackage msg, MapDataBase dataBase)
    {
        base.EnterMapFailed(msg, dataBase);
        // The battle system is told of a refusal just as of a departure, so its handling of
        // HandleMapLeft must also suit a battle that never began.
        SingleJingZhouBattleSys.Instance.HandleMapLeft();
    }

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        base.LeaveMapByType(oldMapType);
        SingleJingZhouBattleSys.Instance.HandleMapLeft();
    }

    public override void InitUI()
    {
        base.InitUI();
        OpenFightScreen();
        InitOverLay(true);
    }

    public override void InitOverLay(bool open)
    {
        base.InitOverLay(open);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.jingzhou_play_ui_window, RessType.RT_FightWindow, open);
    }
}
