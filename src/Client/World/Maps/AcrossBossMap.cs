/*
 * Runs a boss map on the path that ContestMap lays out. On success PrepareEnterMap asks for the
 * change of game state and marks the ride scene as entered, and InitUI opens the windows of the
 * fight. GetLoseWindowConfig builds the window for a defeat, whose buttons depend on the cause and
 * on the revive rules.
 */
namespace Client;

/// <summary>A boss against players of any server.</summary>
public sealed class AcrossBossMap : ContestMap
{
    private bool m_IsLianzhanRage;

    public static AcrossBossMap Instance { get; } = new();

    public bool m_IsPlot { get; set; }

    public long m_FubenStartime { get; private set; }

    public long m_FubenEndTime { get; private set; }

    public tarvo_resource.OnlineMap? m_ResOnlineMap { get; private set; }

    public int m_Type => m_ResOnlineMap?.type ?? 0;

    public bool isLianzhanRage
    {
        get => m_Type == 1 && m_IsLianzhanRage;
        set => m_IsLianzhanRage = value;
    }

    protected override enPworldMapType Kind => enPworldMapType.enPworldMapType_AcrossBoss;

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        base.PrepareEnterMap(msg, dataBase);
        Load(dataBase);
        RideMatchSys.Instance.m_isEnterRideScene = true;
    }

    /// <summary>
    /// Replaces the shared InitUI instead of extending it, so the fight window has to be opened
    /// here too, and a change to the shared one does not reach this map.
    /// </summary>
    public override void InitUI()
    {
        Windows?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, true);
        Windows?.SetWindowStatus(TarvoWindowEnum.shenjiang_zhandou_ui_window, true);
        EventSys.Instance.AddEvent(Event.UI_Msg_ShowStatisticUI, true);
    }

    /// <summary>
    /// Closes the statistics that InitUI opened, while LeaveMapByType closes the windows. Undoing
    /// InitUI takes both.
    /// </summary>
    public override void LeaveMap()
    {
        base.LeaveMap();
        EventSys.Instance.AddEvent(Event.UI_Msg_ShowStatisticUI, false);
        OnlineFuBenSys.Instance.IsTimeOut = false;
    }

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        DestroyArrow();
        base.LeaveMapByType(oldMapType);
        Windows?.SetWindowStatus(TarvoWindowEnum.shenjiang_zhandou_ui_window, false);
    }

    /// <summary>
    /// The first time goes with the revival for money, the second with the one by own strength.
    /// </summary>
    public override LoseWindowConfig GetLoseWindowConfig(LoseCause cause, int spend_time_1, int spend_time_2)
    {
        const int QuitWait = 1190012;
        LoseWindowConfig config = new() { subTitle = DefeatedByAnybody() };
        // A defeat without a death gets the subtitle alone, with no buttons.
        if (cause != LoseCause.GetKilled)
        {
            return config;
        }
        config.buttonConfigs.Add(new()
        {
            title = TextData.GetText(EnumText.ET_LeaveFight),
            isQuit = true,
            clickAction = QuitFuBenAndReviveIfNeed,
            countDown = (int)ConstantsData.GetValue(QuitWait),
            disableDuringCount = true,
            reviveType = RevieType.OutFuben_Rvive,
        });
        var rule = ReviveSys.Instance.m_stRevieInfo;
        // The pattern fails for a missing entry as well as for any isUse but 1, and the button is
        // then left out. Leaving, added above, does not depend on these rules.
        if (rule.btnInfo_coin is { isUse: 1 } paid)
        {
            config.buttonConfigs.Add(new()
            {
                title = TextData.GetText(MoneyText),
                revive = paid,
                spendTime = spend_time_1,
                clickAction = ReviveSys.Instance.MoneyRevive,
                countDown = ConstantsData.GetIntValue(EnumConstants.EC_MoneyWait),
                disableDuringCount = true,
                reviveType = RevieType.Money_Revive,
            });
        }
        // Unlike the two buttons before it, this one sets no countdown.
        if (rule.btnInfo_power is { isUse: 1 } own)
        {
            config.buttonConfigs.Add(new()
            {
                title = TextData.GetText(EnumText.ET_OwnStrength),
                revive = own,
                spendTime = spend_time_2,
                clickAction = ReviveSys.Instance.PowerRevive,
                reviveType = RevieType.Power_Revive,
            });
        }
        return config;
    }

    protected override void BeforeRequest(EnterMapInfo mapInfo)
    {
        // ContestMap.Enter calls this before it asks MapMgr for the new map, so the map saved is
        // the one being left. At -1 there is none to save, but the event below is still raised.
        if (MapMgr.Instance.CurrentMapID != -1)
        {
            SaveLastMapInfo();
        }
        EventSys.Instance.AddEvent(Event.EnterOnlineMap, mapInfo.identifyID);
    }
}
