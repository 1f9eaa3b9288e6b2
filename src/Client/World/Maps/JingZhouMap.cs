/*
 * Ties the battle map to the battle that JingZhouBattleSys holds at the moment. Scores that come
 * with the server's answer go through TakeScores, on first entry as well as after a reconnect, and
 * the battle is told when the hero is placed and when he leaves. Battle is read anew at each use
 * and may be null, in which case these calls do nothing.
 */
namespace Client;

/// <summary>The battlefield of Jing Province, between players.</summary>
public sealed class JingZhouMap : JingZhouFieldMap
{
    public static JingZhouMap Instance { get; } = new();

    protected override enPworldMapType Kind => enPworldMapType.enPworldMapType_Jingzhou;

    private static JingZhouBattleMgr? Battle => JingZhouBattleSys.Instance.m_curJZMgr;

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        Log.Info("jingzhou prepare enter map:battle");
        base.PrepareEnterMap(msg, dataBase);
        TakeScores(msg, "jingzhou enter:recive update score push");
    }

    /// <summary>Who comes too late has no part in the battle, and its result is not for him.</summary>
    public override void EnterMapFailed(SCPackage msg, MapDataBase dataBase)
    {
        base.EnterMapFailed(msg, dataBase);
        // Only a refusal is passed on to the battle as having left the map; other failures do not
        // reach it.
        if (CDealerCBOP.IsRefusal(msg))
        {
            Battle?.HandleMapLeft();
        }
    }

    public override void OnReEnterMapSuccessed(SCPackage msg) => TakeScores(msg, "jingzhou reenter:recive update score push");

    public override void HandleCreatSceneEnd()
    {
        base.HandleCreatSceneEnd();
        Battle?.OnHeroBornInSafeZone();
    }

    /// <summary>
    /// Gives 0 when no battle is held.
    /// </summary>
    public override int GetSafeReviveTransmitId() => Battle?.GetMyReviveTransmitID() ?? 0;

    public override void InitOverLay(bool open)
    {
        base.InitOverLay(open);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.jingzhou_play_ui_window, RessType.RT_FightWindow, open);
    }

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        base.LeaveMapByType(oldMapType);
        Battle?.HandleMapLeft();
    }

    private static void TakeScores(SCPackage? msg, string arrival)
    {
        // An answer without message, body or scores is passed over, with no log line.
        if (msg?.body?.jingzhouEnter is { } scores)
        {
            Log.Info(arrival);
            Battle?.GetBattleInfoMgr()?.UpdatePlayerInfos(scores.list);
        }
    }
}
