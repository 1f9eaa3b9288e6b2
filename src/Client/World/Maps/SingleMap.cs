namespace Client;

/// <summary>A kind of map whose level runs on this client: the logic server only starts it and hears how it ended.</summary>
public abstract class SingleMap : MapBase
{
    protected const int RevivesPerLevel = 2;
    private const int LeaveSecondsConstant = 903002;

    /// <summary>The button that leaves a level in which the hero has fallen.</summary>
    internal static LoseButtonConfig QuitButton(MapBase map) => new()
    {
        title = TextData.GetText(EnumText.ET_LeaveFight),
        isQuit = true,
        clickAction = map.QuitFuBenAndReviveIfNeed,
        countDown = (int)ConstantsData.GetValue(LeaveSecondsConstant),
        reviveType = RevieType.OutFuben_Rvive,
        disableDuringCount = true,
    };

    /// <summary>The hero fights with what the server has reckoned for him.</summary>
    public static void SetHeroProperty(AreaObject? areaObj)
    {
        if (areaObj != null)
        {
            Hero?.attributeComponent.creatureData.SetSvrTotalAttribute(areaObj);
        }
    }

    public override void Enter(EnterMapInfo mapInfo)
    {
        base.Enter(mapInfo);
        if (MapMgr.Instance.CurrentMapIsOnlion && mapInfo is not SingleFubenEnterInfo { m_IsFirstEnter: true })
        {
            SaveLastMapInfo();
        }
    }

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        base.PrepareEnterMap(msg, dataBase);
        ClearBuffs();
        ActorManager.Instance.m_EnableStreamLoading = false;
        CCardSys.Instance.UpdateCallCardList();
        Hero?.SendActorComponentEvent(default(ActorRefreshSkillEvent));
        Hero?.SendActorComponentEvent(default(ActorClearRageEvent));
        PVPSys.Instance.CSStateChange(1, true, null, true);
    }

    public override void HandleCreatSceneEnd()
    {
        PetSys.Instance.SetClientPet(true);
        base.HandleCreatSceneEnd();
    }

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        base.LeaveMapByType(oldMapType);
        ClearBuffs();
        PVPSys.Instance.CSStateChange(0, true, null, true);
    }

    public override LoseWindowConfig GetLoseWindowConfig(LoseCause cause, int spend_time_1, int spend_time_2)
    {
        var config = base.GetLoseWindowConfig(cause, spend_time_1, spend_time_2);
        if (cause == LoseCause.GetKilled)
        {
            config.buttonConfigs.Insert(0, QuitButton(this));
        }
        return config;
    }

    protected static SceneActor? Hero => ActorManager.Instance?.GetHeroActor();

    /// <summary>Takes what the server has answered to the start: the hero's totals and the dice of the fight.</summary>
    protected static void BeginFightRecord(SCPackage? msg, FightType type)
    {
        if (msg == null)
        {
            return;
        }
        SetHeroProperty(msg.body?.pworldStartRsp?.areaObject);
        var fight = CFightInfoSys.Instance;
        fight.resetFinishLevelData();
        fight.resetCurFightAccount();
        fight.setRandomSeed(msg.body?.pworldStartRsp?.random ?? []);
        fight.setFightType(type);
    }

    protected static void LoadLevel(string? mapFile) => EventSys.Instance.AddEvent(Event.ChangeGameState, EGameStateType.GameState, mapFile);

    protected static void TellBegin(int mapID)
    {
        EventSys.Instance.AddEventNow(Event.LevelBegin, mapID, DataEyeSys.EnumLevelType.ELT_Fuben);
        CFuBenSys.Instance.savePlayerLevelBeforeFight();
    }

    /// <summary>Whoever sent the hero here has said his last word by then.</summary>
    protected static void CloseTalkSoon() => TimerSys.Instance.AddTimerEventByLeftTime(
        static () => TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.task_npc_ui_window, false), 1.5f);

    protected static void OpenFightScreen()
    {
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.primary_ui_window, false);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, true);
    }

    /// <summary>Asks for the level that a record describes.</summary>
    protected void Start(MapDataBase data)
    {
        (data.successCallBack, data.failedCallBack) = (PrepareEnterMap, EnterMapFailed);
        MapMgr.Instance.EnterMap(data);
    }

    /// <summary>Asks for a level of which only number and kind are known.</summary>
    protected void Start(int mapID, enPworldMapType type) => Start(new() { m_MapId = mapID, m_MapType = type });

    private static void ClearBuffs() => Hero?.SendActorComponentEvent(new ActorRemoveBuffEvent(ActorRemoveBuffEvent.ClearAllBuffFlag));
}
