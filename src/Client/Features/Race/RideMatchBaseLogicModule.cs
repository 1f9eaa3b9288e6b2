namespace Client;

/// <summary>Follows the hero round the course: his lap, his gate, his rank and his finish. The speed-ups are in the other half.</summary>
public partial class RideMatchBaseLogicModule : ISystemModule
{
    public const string SkillItems = "Assets/Dornik/Resources/Prefab/SkillItem/";

    private const string Fireworks = "fx_saima_yanhua";

    protected RideMatchSys m_parentInstance = null!;

    private readonly Dictionary<int, SceneRideMatchDoor> m_doorDic = [];
    private int m_curCircleNum, m_curProgressPoint = -1, m_selfRank, m_doorCount, _nextDoor;

    /// <summary>How far the next gate was when the hero last turned to it or away from it.</summary>
    private float _turnedAt;

    private SCHorseRaceRankPush? m_horseRaceRankPushMsg;
    private InstanceObject? fxInstance;

    /// <summary>0 before the start; one more than the race has laps after the finish.</summary>
    public int CurCircleNum { get => m_curCircleNum; set => m_curCircleNum = value; }

    /// <summary>The last gate passed in this lap.</summary>
    public int CurProgressPoint { get => m_curProgressPoint; set => m_curProgressPoint = value; }

    public int SelfRank { get => m_selfRank; set => m_selfRank = value; }

    /// <summary>The result; null before there is one.</summary>
    public SCHorseRaceRankPush? RideMatchEndPushMsg { get => m_horseRaceRankPushMsg; set => m_horseRaceRankPushMsg = value; }

    public Dictionary<int, SceneRideMatchDoor> DoorDic => m_doorDic;

    public int CurDoorCount => m_doorCount == 0 ? m_doorCount = m_doorDic.Count : m_doorCount;

    public bool HasFinished => m_curCircleNum > m_parentInstance.Laps;

    /// <summary>He rides away from his next gate.</summary>
    public bool IsAstray { get; private set; }

    protected static SceneActor? Hero => ActorManager.Instance?.GetHeroActor();

    private static Node? ShownFireworks => Hero?.viewComponent.m_currentTrans?.FindDeep(Fireworks);

    public override void Init()
    {
        EventSys.Instance.AddHandler(Event.RideMatch_Door_Collider, HandleDoorCollider);
        EventSys.Instance.AddHandler(Event.RideMatch_Prop_Collider, HandlePropCollider);
        EventSys.Instance.AddHandler(Event.RideMatch_UsePropSkill, UsePropSkill);
    }

    public override void SetParent(object? instance) => m_parentInstance = (RideMatchSys)instance!;

    public override void Reset()
    {
        m_doorDic.Clear();
        (m_curCircleNum, m_curProgressPoint) = (0, -1);
        RemoveAllCreatedRideProp();
        m_catchPropSkillDic.Clear();
        m_skillPosList.Clear();
        RemoveFX();
    }

    public override void Release() => EventSys.Instance?.RemoveHander(this);

    public override void Update()
    {
        UpdateUsedPropSkill(Clock.Delta);
        WatchWay();
    }

    /// <summary>The scene of the race is there.</summary>
    public virtual void CreateSceneEndInit() { }

    /// <summary>The hero has passed a gate. Those that he rides through after his finish must not spoil his time.</summary>
    public virtual void HandleDoorCollider(int id)
    {
        if (id == m_curProgressPoint || HasFinished)
        {
            return;
        }
        m_curProgressPoint = id;
        if (id >= CurDoorCount && CurDoorCount >= 1)
        {
            (m_curCircleNum, m_curProgressPoint) = (m_curCircleNum + 1, 0);
            if (HasFinished)
            {
                ReachTheFinshLine();
                EventSys.Instance.AddEventNow(Event.RideMatch_ReachEarly);
            }
            else
            {
                EventSys.Instance.AddEvent(Event.RideMatch_NewCircleStart, m_curCircleNum, 0);
            }
        }
        if (m_parentInstance is { IsInSinglePlay: true, SingleModuleInstance: { } single })
        {
            single.hero_hasStart = true;
            single.UpdateSingleRank(new(0, m_curProgressPoint, TimerSys.Instance.GetCurrenLocaltDateTime(), m_curCircleNum));
        }
        else
        {
            m_parentInstance.NetModuleInstance.SendRideMatchProgressReq(m_curCircleNum, m_curProgressPoint, CurDoorCount);
        }
        m_doorDic.GetValueOrDefault(id - 1)?.OpenDoor();
    }

    public virtual void HandleRideMatchLogicInfoFromSvr(SCPackage answer)
    {
        if (answer.body?.horseRaceInfo is { } info)
        {
            (m_curCircleNum, m_curProgressPoint, m_selfRank) = (info.circle, info.curPoint, info.selfRank);
        }
    }

    public virtual void HandleRankInfoFromSvr(SCPackage push)
    {
        if (push.body?.horseRaceProgress is { } progress)
        {
            m_selfRank = progress.Rank;
            EventSys.Instance.AddEventNow(Event.UI_RideMatch_UpdateSelfRank, m_selfRank, progress.is_self);
        }
    }

    public virtual void HandleGameEndInfoFromSvr(SCPackage push)
    {
        if (MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_HorseRace && push.body?.horseRaceRankPush is { } result)
        {
            m_horseRaceRankPushMsg = result;
            HandleClientGameEnd();
        }
    }

    public virtual void HandleGameEndTimeFromSvr(SCPackage push) { }

    public virtual void InitSingleRideMatchLogicInfo() => (m_curCircleNum, m_curProgressPoint, m_selfRank) = (0, 0, 0);

    public void AddRideMatchDoor(int id, SceneRideMatchDoor door) => m_doorDic.TryAdd(id, door);

    /// <summary>Shuts all gates but the next.</summary>
    public void RefreshAllRideMatchDoor(int passedPoint)
    {
        foreach (var (_, door) in m_doorDic.Where(pair => pair.Key != passedPoint + 1))
        {
            door.OpenTrigger(false);
        }
    }

    public void HandleClientGameEnd()
    {
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.saima_jiesuan_ui_window, true);
        ShownFireworks?.SetActive(false);
    }

    public void ReachTheFinshLine()
    {
        if (ShownFireworks is { } shown)
        {
            shown.SetActive(false);
            shown.SetActive(true);
        }
        else if (Hero is { } hero)
        {
            fxInstance = GameActorManager.ThisInstance.CreateInstanceSyncInQualtiySet(
                hero, QualityType.ParticleQuality, $"{SkillItems}{Fireworks}.prefab", InitFX, InitFX, hero);
        }
    }

    public void InitFX(InstanceObject? instance, string? error, string path, object? hero)
    {
        if (instance?.m_GameObject is { } effect && hero is SceneActor rider)
        {
            effect.SetParent(rider.viewComponent.m_currentTrans, false);
            (effect.LocalPosition, effect.LocalScale, effect.Name) = (default, Vector3.One, Fireworks);
            effect.SetActive(true);
        }
    }

    public void RemoveFX()
    {
        if (Hero != null)
        {
            ShownFireworks?.SetActive(false);
            GameActorManager.ThisInstance.OtherInstancePool.DestroyInstance(fxInstance);
            fxInstance = null;
        }
    }

    private void WatchWay()
    {
        const float Away = 8, Back = 2;
        var next = m_curProgressPoint + 1;
        if (m_curCircleNum < 1 || HasFinished || Hero is not { viewComponent: { } rider } || !m_doorDic.TryGetValue(next, out var door))
        {
            (IsAstray, _nextDoor) = (false, 0);
            return;
        }
        var distance = TarvoTools.Get2DDistance(rider.position, door.position, TarvoTools.AxleType.y);
        if (next != _nextDoor || (IsAstray ? distance < _turnedAt - Back : distance > _turnedAt + Away))
        {
            (IsAstray, _nextDoor, _turnedAt) = (next == _nextDoor && !IsAstray, next, distance);
        }
        _turnedAt = IsAstray ? Math.Max(_turnedAt, distance) : Math.Min(_turnedAt, distance);
    }
}
