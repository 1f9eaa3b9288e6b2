namespace Client;

// The battle map: the way in and out, the fallen, and the totems.
public sealed partial class GuildCityBattleSys
{
    private BattleInfoMgr? m_battleMgr;
    private readonly ActorLODParam m_npcLODParam = new() { sightR = 999, insR = 999, prepareR = 999 };

    /// <summary>What held before the battle; null outside of one.</summary>
    private ActorLODParam? m_npcLODParam_origin;

    public bool InBattle { get; set; }

    /// <summary>The battle that the hero is in, or was in last; null before the first.</summary>
    public BattleInfoMgr? GetBattleInfoMgr() => m_battleMgr;

    public void RequestEnterBattleScene(int cityId, Action<SCPackageBody>? cb) => MutexSys.Instance.ResolveSysMutex(MutexFlag.OnlineFuben, () => Ask(
        CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_MAP_REQ, new() { cityBattleReq = new() { city_id = cityId } }, answer => EnterBattleScene(cityId, answer), cb,
        "CityBattle mapReq get info Error!!", "Citybattle mapReq invalid info reponse!!"));

    public void EnterBattleScene(int cityId, SCPackageBody answer)
    {
        const int AlreadyText = 1001116;
        if (IsInBattleMap)
        {
            BaseUI.ShowTips(AlreadyText);
            return;
        }
        if (answer.areaEnterNotify is not { } order || MapOf(cityId) is not { } level)
        {
            return;
        }
        EnterMapInfo battle = new(level.scenemapID, order.pos)
        {
            identifyID = order.aid,
            ip = order.ip,
            port = order.port,
            mapType = enPworldMapType.enPworldMapType_GuildCityBattle,
        };
        MapMgr.Instance.GoWhenReady(() =>
        {
            if (answer.CityBattleStartUserInfo is { } start)
            {
                HandleEnterBattle(cityId, start);
            }
            MapMgr.Instance.GoToMap(battle, null, false);
        });
    }

    public void HandleEnterBattle(int cityId, SCCityBattleStartUserInfo info)
    {
        const int FewPeople = 3;
        m_battleMgr = new() { m_cityId = cityId };
        m_battleMgr.InitBattleInfo(info);
        QualitySys.Instance.SetTempQuality(QualityLevel.Low, FewPeople, this);
        SetCityBattleLOD();
        EventSys.Instance.AddHandler(Event.ActorFallDown, HandleActorDead);
        EventSys.Instance.AddHandler(Event.ActorRevive, HandleActorRevive);
        EventSys.Instance.AddHandler(Event.PlayerFallDown, HandleOnDead);
    }

    public void ExitBattleScene()
    {
        MapMgr.Instance.ExitCurMap(ExitCityBattleCallBack);
        HandleExitBattle();
        EventSys.Instance.AddEventNow(Event.GamePause, false);
    }

    public void ExitCityBattleCallBack() => OpenCities();

    /// <summary>Gives back what the battle has changed, by whatever way it is left.</summary>
    public void HandleExitBattle()
    {
        QualitySys.Instance.RemoveTempQualitySet(this);
        ResumeLOD();
        StopHearingOfDeaths();
    }

    public void HandleActorDead(SceneActor? killer, SceneActor dead)
    {
        if (!IsInBattleMap)
        {
            Log.Info("Not in citybattle map!");
        }
        if (killer is PlayerActor winner && dead is PlayerActor loser)
        {
            Log.Info($"citybattle: {winner.name} has felled {loser.name}");
            EventSys.Instance.AddEventNow(Event.CityBattle_KillNotify, winner, loser);
        }
        if (dead is PlayerActor other && other.m_SerialID != CAccMgr.Instance.RID)
        {
            GameActorManager.ThisInstance.ShieldSinglePet(other, true);
        }
    }

    public void HandleActorRevive(SceneActor actor)
    {
        if (actor is PlayerActor player)
        {
            GameActorManager.ThisInstance.ShieldSinglePet(player, false);
        }
    }

    public void HandleOnDead(SceneActor actor)
    {
        if (actor is { m_IsHero: true } hero)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_UpdatePlayerHP, hero.m_SerialID, 0f);
        }
    }

    public void HandleTotemRefresh(SCPackage push)
    {
        if (push.body?.AImonsterList is { } list)
        {
            Log.Info("citybattle refresh: recive totem refresh push");
            if (list.info.Count > 0)
            {
                m_battleMgr?.UpdateBattleInfos(list.info);
            }
        }
    }

    /// <summary>Where the hero's side rises.</summary>
    public int GetMyReviveTransmitID()
    {
        if (m_battleMgr is { } battle && MapOf(battle.m_cityId) is { } level && MapMgr.FindMap(level.scenemapID) is { } map)
        {
            return map.sceneTranID.ElementAtOrDefault(battle.GetMyInfo().myCamp - 1);
        }
        Log.Error("map is null");
        return 0;
    }

    /// <summary>Of the hero's guild; without one, everybody is a friend.</summary>
    public bool IsTeamMate(SceneActor actor) =>
        GuildSys.Instance.getGuildInfo() is not { } guild || actor.attributeComponent?.scenePlayerData?.m_GuildID == guild.id;

    /// <summary>Shows monsters and totems from everywhere on the map.</summary>
    public void SetCityBattleLOD()
    {
        // The last way in may have led nowhere.
        if (m_npcLODParam_origin == null)
        {
            m_npcLODParam_origin = new();
            ActorManager.Instance.GetPolicy(GameActorManager.NPCType, out m_npcLODParam_origin.sightR, out m_npcLODParam_origin.insR,
                out m_npcLODParam_origin.prepareR);
        }
        Apply(m_npcLODParam);
    }

    public void ResumeLOD()
    {
        if (m_npcLODParam_origin != null)
        {
            Apply(m_npcLODParam_origin);
            m_npcLODParam_origin = null;
        }
    }

    /// <summary>Lets the hero's automatic fight begin anew.</summary>
    public void HandleRefreshAI()
    {
        if (ActorManager.Instance.GetHeroActor() is { } hero && hero.GetActorComponent<ActorAIComponent>() != null)
        {
            hero.SendActorComponentEvent(new ActorAIEvent(false));
            hero.SendActorComponentEvent(new ActorAIEvent(true));
        }
    }

    public void OnGMCmdSimulateKill(long killer, long dead)
    {
        if (ActorManager.Instance.GetActorByID(killer) is PlayerActor winner && ActorManager.Instance.GetActorByID(dead) is PlayerActor loser)
        {
            EventSys.Instance.AddEventNow(Event.CityBattle_KillNotify, winner, loser);
        }
    }

    /// <summary>Each kind of city has a battle map of its own.</summary>
    private tarvo_resource.OnlineMap? MapOf(int cityId) =>
        GetCityInfo(cityId) is { } city ? TableLoader.Instance.Find<tarvo_resource.OnlineMap>(ConstantsData.GetIntValue(MapOfKind + city.type)) : null;

    private static void Apply(ActorLODParam radii) => ActorManager.Instance?.SetPolicy(GameActorManager.NPCType, radii.sightR, radii.insR, radii.prepareR);

    private void StopHearingOfDeaths()
    {
        EventSys.Instance.RemoveHandleByEventType(Event.ActorFallDown, HandleActorDead);
        EventSys.Instance.RemoveHandleByEventType(Event.ActorRevive, HandleActorRevive);
        EventSys.Instance.RemoveHandleByEventType(Event.PlayerFallDown, HandleOnDead);
    }

    /// <summary>How far something is seen, made and prepared.</summary>
    public sealed class ActorLODParam
    {
        public float sightR, insR, prepareR;
    }

    [ScriptVisible]
    public sealed class MyInfo
    {
        public long myScore;

        /// <summary>1 defends, 2 attacks.</summary>
        public int myCamp;

        public int myGuildId;
    }

    /// <summary>A totem and the guild that holds it.</summary>
    [ScriptVisible]
    public sealed class TotemInfo
    {
        public int totemId;

        /// <summary>The actor's id.</summary>
        public long totemSeq;

        public string totemName = "";
        public long guildId;
        public string guildName = "";
    }

    /// <summary>One battle, as the hero knows it.</summary>
    public sealed class BattleInfoMgr
    {
        private const int BeforeTotems = 91000, LastTotem = 91003;

        private readonly MyInfo m_myInfo = new();
        private readonly Dictionary<long, TotemInfo> m_totemDic = new(3);
        private readonly List<TotemInfo> m_totemList = new(3);

        public int m_cityId;

        public MyInfo GetMyInfo() => m_myInfo;

        public List<TotemInfo> GetTotemList() => m_totemList;

        public void InitBattleInfo(SCCityBattleStartUserInfo info)
        {
            Reset();
            Log.Info("citybattle InitPlayerInfo");
            (m_myInfo.myGuildId, m_myInfo.myCamp, m_myInfo.myScore) = (GuildSys.Instance.GetSelfGuildID(), info.camp, info.point);
        }

        public void UpdateBattleInfos(List<AImonster>? monsters)
        {
            if (monsters is null or [])
            {
                Log.Info("server pushed empty data");
                return;
            }
            monsters.FindAll(monster => monster.id is > BeforeTotems and <= LastTotem).ForEach(UpdateTotemData);
        }

        public void UpdateTotemData(AImonster monster)
        {
            var isKnown = m_totemDic.TryGetValue(monster.id, out var totem);
            if (totem == null)
            {
                Log.Info($"new totem with monster id:{monster.id}");
                m_totemDic.Add(monster.id, totem = new());
                m_totemList.Add(totem);
            }
            Log.Info($"citybattle update totem info:{monster.id}");
            (totem.totemId, totem.totemSeq, totem.totemName) = (monster.id, monster.seq, TableLoader.Instance.Find<ResMonster>(monster.id)?.name ?? "");
            (totem.guildId, totem.guildName) = (monster.owner?.gid ?? 0, monster.owner?.guild_name ?? "");
            m_totemList.Sort(static (one, other) => one.totemId.CompareTo(other.totemId));
            if (isKnown)
            {
                EventSys.Instance.AddEventNow(Event.CityBattle_Kill_Totem, null, totem);
            }
            RefreshArrowTarget();
        }

        public void RefreshArrowTarget() => ActorManager.Instance.GetHeroActor()?.SendActorComponentEvent(new ArrowEvent(true, PointType.PT_Monster, default));

        public void NavToTotem(int totemId)
        {
            const float StopDistance = 5;
            if (!m_totemDic.TryGetValue(totemId, out var totem))
            {
                Log.Error($"No such totemInfo, totemId: {totemId}");
            }
            else if (ActorManager.Instance.GetActorByID(totem.totemSeq) is SceneActor actor)
            {
                BaseUI.AddNavTarget(totem.totemName);
                EventSys.Instance.AddEventNow(Event.DORNIK2_PlayerGotoPos,
                    new SceneNavRequest(actor.viewComponent.position, null, StopDistance, SceneNavType.Manual));
            }
        }

        public void Reset()
        {
            m_totemDic.Clear();
            m_totemList.Clear();
        }
    }
}
