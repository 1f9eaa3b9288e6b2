/*
 * Runs a match whose rules live in the Lua system "ZhengBaSys". On entry the script gets the
 * server's battle info and the scene is loaded; once the scene stands, the script is told to start
 * the battle. The combat window opens with the UI and closes when the map is left by type. A
 * killed hero is offered a revive in the safe zone, at a gate that depends on the side the script
 * has recorded.
 */
namespace Client;

/// <summary>A match against players of any server, one or three a side. The scripts keep its score.</summary>
public sealed class PVPMap : ContestMap
{
    private const int SafeSeconds = 10;

    public static PVPMap Instance { get; } = new();

    public bool m_IsPlot { get; set; }

    /// <summary>Back from a match, the player is asked whether he wants another.</summary>
    public bool needShowPVPTips { get; set; }

    protected override enPworldMapType Kind => enPworldMapType.enPworldMapType_PVP;

    private static LuaSystemRoot? Match => LuaRootSys.Instance.GetLuaSystem("ZhengBaSys");

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        base.PrepareEnterMap(msg, dataBase);
        ActorManager.Instance.m_EnableStreamLoading = false;
        // The script holds the battle info before it hears that matching is over, and both come
        // before the load. If the Lua system is not found, the calls are skipped and the map loads
        // all the same.
        Match?.CallLuaFunc("SetBattleInitInfo", msg?.body?.acrossPvpBattleInfo);
        Match?.CallLuaFunc("SetEndMatching");
        Load(dataBase);
    }

    public override void HandleCreatSceneEnd()
    {
        base.HandleCreatSceneEnd();
        Match?.CallLuaFunc("SetBattleStart");
        needShowPVPTips = true;
    }

    public override void InitUI()
    {
        base.InitUI();
        InitOverLay(true);
    }

    public override void InitOverLay(bool open) => Windows?.SetWindowStatus(TarvoWindowEnum.combat_ui_window, open);

    protected override void BeforeRequest(EnterMapInfo mapInfo)
    {
        // Only a public map is remembered as the way back; a request made from elsewhere keeps the
        // earlier record.
        if (MapMgr.Instance.CheckIsPublicMap())
        {
            SaveLastMapInfo();
        }
    }

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        base.LeaveMapByType(oldMapType);
        InitOverLay(false);
    }

    public override LoseWindowConfig GetLoseWindowConfig(LoseCause cause, int spend_time_1, int spend_time_2)
    {
        var config = base.GetLoseWindowConfig(cause, spend_time_1, spend_time_2);
        if (cause != LoseCause.GetKilled)
        {
            return config;
        }
        LoseButtonConfig safe = new()
        {
            title = TextData.GetText(EnumText.ET_BackToSafety),
            clickAction = ReviveSys.Instance.ReviveInSafeZone,
            reviveType = RevieType.Safe_Revive
        };
        // The countdown is added when the paid button is missing, is switched off or has no free
        // uses left. With freeTimes at 3, a spend_time_1 of 2 leaves the player to choose, while 3
        // revives him in the safe zone after ten seconds.
        if (ReviveSys.Instance.m_stRevieInfo.btnInfo_coin is not { isUse: not 0 } paid || spend_time_1 >= paid.freeTimes)
        {
            (safe.countDown, safe.timeoutAction) = (SafeSeconds, ReviveSys.Instance.ReviveInSafeZone);
        }
        config.buttonConfigs.Insert(0, safe);
        return config;
    }

    /// <summary>Each side has a gate of its own.</summary>
    public override int GetSafeReviveTransmitId() =>
        MapMgr.FindMap(MapMgr.Instance.CurrentMapID)?.sceneTranID.ElementAtOrDefault(Match?.GetLuaData("m_IsLeft") is true ? 0 : 1) ?? 0;
}
