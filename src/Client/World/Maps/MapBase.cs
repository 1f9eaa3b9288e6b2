namespace Client;

/// <summary>
/// One kind of map: what happens when the player enters such a map, while he is there, and when he leaves. <see cref="MapMgr"/> calls the
/// virtual members in the order in which they stand here; there is one object of each kind.
/// </summary>
public abstract partial class MapBase
{
    private static readonly SceneObjectType[] s_kept =
        [SceneObjectType.Player, SceneObjectType.RTMonster, SceneObjectType.OnlineFubenMonster, SceneObjectType.Pet, SceneObjectType.Collection];

    private static readonly SceneObjectType[] s_searched =
        [SceneObjectType.Collection, SceneObjectType.Player, SceneObjectType.RTMonster, SceneObjectType.OnlineFubenMonster, SceneObjectType.Pet];

    private static bool m_hasPreWarm;

    /// <summary>What is to stand in the scene once it is there.</summary>
    protected readonly Dictionary<SceneObjectType, Dictionary<long, SceneObjectData>> m_sceneDatas = [];

    public MapPvPSetting m_pvpSetting { get; set; }

    /// <summary>Once, when the game starts.</summary>
    public virtual void Init()
    {
        foreach (var type in s_kept)
        {
            m_sceneDatas[type] = [];
        }
    }

    /// <summary>Each frame while the map is current.</summary>
    public virtual void Update() { }

    /// <summary>The player sets out for such a map.</summary>
    public virtual void Enter(EnterMapInfo mapInfo) => GetHeroOnHisFeet();

    /// <summary>The server lets the player in: change the scene.</summary>
    /// <param name="msg">The server's answer, if one was asked for.</param>
    /// <param name="dataBase">What was asked.</param>
    public virtual void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        MapMgr.Instance.BeginLoading(dataBase);
        if (ActorManager.Instance?.GetHeroActor() is { StateType: ActorStateType.Dead })
        {
            // He has fallen since he set out, as the answer took its time.
            if (!MapMgr.Instance.CurrentMapIsOnlion)
            {
                ReviveSys.Instance.OnHeroRevive((int)RevieType.OutFuben_Rvive);
            }
            GetHeroOnHisFeet();
        }
    }

    public virtual void EnterMapFailed(SCPackage msg, MapDataBase dataBase) { }

    /// <summary>The scene is there, and all that the server has to say.</summary>
    public virtual void HandleCreatSceneEnd()
    {
        SceneSys.Instance.PreEnterScene();
        SceneSys.Instance.EnterScene();
        InitCameraAngle();
        InitShadowRenderComponent();
        PlayMusicOf(MapMgr.Instance.CurrentMapType);
        TarvoWindowMgr.Instance?.OpenMessageWindow();
        PopupWindowManager.ShowGift();
    }

    /// <summary>The player sees the map.</summary>
    public virtual void ChangeMapEnd()
    {
        ContinueTaskInNewMap();
        EventSys.Instance.AddEvent(Event.SceneChangeFinished);
    }

    public virtual void LeaveMap() =>
        ActorManager.Instance?.GetHeroActor()?.SendActorComponentEvent(new ActorRemoveBuffEvent(ActorRemoveBuffEvent.ClearAllBuffFlag));

    /// <summary>The next map is of another kind.</summary>
    public virtual void LeaveMapByType(enPworldMapType oldMapType) { }

    /// <summary>Whenever a map becomes current, even the same one again.</summary>
    public virtual void LeaveMapByID(int oldID, bool includeHero)
    {
        SceneSys.Instance?.LeaveScene();
        ActorManager.Instance?.ClearAll(includeHero);
        ConditionTriggerSys.Instance?.ResetTriggers();
    }

    /// <summary>Makes ready what will be needed soon.</summary>
    public virtual void PreWarm()
    {
        if (!m_hasPreWarm)
        {
            m_hasPreWarm = true;
            HeadObjectSys.Instance?.HeadNameModuleInstance?.PreWarmNameLabel();
        }
        TarvoWindowMgr.Instance?.PreWarmWindow(TarvoWindowEnum.qipao_ui_window, false);
    }

    public virtual void InitUI() { }

    /// <summary>Opens or closes the windows that belong to this kind alone.</summary>
    public virtual void InitOverLay(bool open) { }

    /// <summary>What a player may do who has lost here.</summary>
    /// <param name="cause">Why he has lost.</param>
    /// <param name="spend_time_1">How often he has risen for money.</param>
    /// <param name="spend_time_2">How often he has risen for stamina.</param>
    public virtual LoseWindowConfig GetLoseWindowConfig(LoseCause cause, int spend_time_1, int spend_time_2)
    {
        LoseWindowConfig config = new() { subTitle = DefeatedByAnybody() };
        if (cause == LoseCause.GetKilled)
        {
            AddRevival(config, RevieType.Money_Revive, MoneyText, spend_time_1);
            AddRevival(config, RevieType.Power_Revive, PowerText, spend_time_2);
            return config;
        }
        config.subTitle = TextData.GetText(cause == LoseCause.TimeOut ? TimeOutText : TaskFailureText);
        config.buttonConfigs.Add(new()
        {
            title = TextData.GetText(EnumText.ET_LeaveWord),
            isQuit = true,
            clickAction = QuitFuBenAndReviveIfNeed,
            reviveType = RevieType.OutFuben_Rvive,
        });
        return config;
    }

    /// <summary>The hero rises at a safe place of this map.</summary>
    public virtual void SafeReviveInCurrentMap() { }

    public virtual void OnPlayerDead() { }

    /// <summary>Keeps a description until the scene is there.</summary>
    public void SaveSceneData(SceneObjectData data)
    {
        (SceneObjectType Type, long Id)? place = data switch
        {
            ScenePlayerData => (SceneObjectType.Player, data.m_ID),
            SceneRTMonsterData monster => (SceneObjectType.RTMonster, monster.m_svrSeq),
            SceneOnlineFubenMonsterData monster => (SceneObjectType.OnlineFubenMonster, monster.m_seq),
            ScenePetData => (SceneObjectType.Pet, data.m_ID),
            SceneCollectionData item => (SceneObjectType.Collection, item.m_ItemInfo.seq),
            _ => null,
        };
        if (place is { } at && m_sceneDatas.TryGetValue(at.Type, out var kept))
        {
            kept[at.Id] = data;
        }
    }

    /// <summary>Forgets someone, and the pet that he has with him.</summary>
    public void DestroySceneDataByID(long rid)
    {
        foreach (var kept in m_sceneDatas.Values)
        {
            kept.Remove(rid);
            foreach (var pet in kept.Values.OfType<ScenePetData>().Where(pet => pet.m_petData.m_carriaerRid == rid).ToArray())
            {
                kept.Remove(pet.m_ID);
            }
        }
    }

    public SceneObjectData? GetSceneDataByID(long rid)
    {
        foreach (var type in s_searched)
        {
            if (m_sceneDatas.TryGetValue(type, out var kept) && kept.TryGetValue(rid, out var data))
            {
                return data;
            }
        }
        return null;
    }

    /// <summary>No event would do that with a dead one.</summary>
    private static void GetHeroOnHisFeet()
    {
        if (ActorManager.Instance?.GetHeroActor()?.ActiveStateMachine is { } states)
        {
            states.End();
            states.Begin();
        }
    }
}
