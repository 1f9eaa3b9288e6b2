namespace Client;

/// <summary>Keeps the hero with the cart, from map to map, and warns him when he is too far from it.</summary>
public sealed partial class YaBiaoSys
{
    private const int NoCar = 0, Walk = 1, Stay = 2;

    private KeptActor<SceneActor> _car;

    /// <summary>Where the cart was when the hero entered the map; zero for unknown.</summary>
    private Vector3 m_carPos;

    private float diffShowTipTime = 15, m_maxFollowDis = 15, nowTickTime, m_lastUpdateTime;

    /// <summary>For how many seconds the cart has been on another map, and the hero about to follow.</summary>
    private int _secondsBehind;

    private int totalTipShowTime = -1, nowTipShowTime, _stepTimer;
    private MutexRule? m_mutexRule;

    private SceneActor? m_carActor
    {
        get => _car.Actor;
        set => _car = new(value);
    }

    /// <summary>The hero runs after the cart.</summary>
    public bool IsFllowing { get; private set; }

    public void Update()
    {
        if ((m_lastUpdateTime += Clock.Delta) < 1)
        {
            return;
        }
        m_lastUpdateTime = 0;
        _secondsBehind = IsFllowing && State?.scene_id != MapMgr.Instance.CurrentMapID ? _secondsBehind + 1 : 0;
        // To the next map he is on his way by himself, unless something has held him up.
        if (IsBeging && CheckInScrene() && (_secondsBehind == 0 || _secondsBehind > diffShowTipTime))
        {
            ShowLimitTip(DistanceTo(GetMyCarPos()) > m_maxFollowDis);
        }
    }

    public void AutoFollowCar()
    {
        IsFllowing = true;
        TimerSys.Instance.RemoveTimerEvt(_stepTimer);
        _stepTimer = TimerSys.Instance.AddTimerEventByLeftTime(Follow, 1);
    }

    /// <summary>Carts go on maps of this kind.</summary>
    public bool CheckInScrene() => MapMgr.Instance.CurrentMapType
        is enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_GuildLord or enPworldMapType.enPworldMapType_Mine;

    /// <summary>Where the hero's cart is, as well as it is known; zero when it is not.</summary>
    public Vector3 GetMyCarPos()
    {
        if (State is not { } state)
        {
            return default;
        }
        // Looked up each time: one that was kept may have gone with its map. Numbers of actors count only on their own map.
        m_carActor = state.scene_id == MapMgr.Instance.CurrentMapID ? ActorManager.Instance.GetActorByID(state.monster_seq) as SceneActor : null;
        return m_carActor != null ? m_carActor.viewComponent.position
            : m_carPos != default ? TarvoTools.GetRayCastGroundPosition(m_carPos)
            : FindPoint(state.order_id) is { } point ? PlaceOf(point) : default;
    }

    /// <summary>0 without a cart, 1 to walk to it, 2 to stay.</summary>
    public int CheckCanMove()
    {
        const float Near = 3;
        var car = GetMyCarPos();
        return car == default ? NoCar : DistanceTo(car) > Near && State!.scene_id == MapMgr.Instance.CurrentMapID ? Walk : Stay;
    }

    /// <summary>Sets out for the cart's map; false when the hero is there.</summary>
    public bool CheckGoOtherMap()
    {
        if (State is not { } state || FindPoint(state.order_id) is not { } point)
        {
            return false;
        }
        var (guilds, isOnItsMap) = (GuildSys.Instance, state.scene_id == MapMgr.Instance.CurrentMapID);
        var mayStay = point.isInGuild != 1 || (guilds.GetSelfGuildID() == GuildLordMap.Instance.NowGuildID && isOnItsMap);
        if (mayStay && isOnItsMap)
        {
            return false;
        }
        ActorManager.Instance.GetHeroActor()?.SendActorComponentEvent(new PlayerTeleportEvent(isDone =>
        {
            if (isDone && !mayStay)
            {
                guilds.GoToGuildLord(EntryAt(point), null, guilds.GetSelfGuildID(), guilds.GetGuildName(), isXiwu: false);
            }
            else if (isDone && state.scene_id >= 0)
            {
                GoToMap();
            }
        }));
        return true;
    }

    public void GoToMap()
    {
        if (State is { } state && FindPoint(state.order_id) is { } point)
        {
            MapMgr.Instance.GoToMap(new EnterMapInfo(state.scene_id, EntryAt(point)), null, false);
        }
    }

    public void HandleMoveToCar(Action<bool> callback)
    {
        const int CartText = 1600436;
        if (GetMyCarPos() is var car && car != default)
        {
            BaseUI.AddNavTarget(TextData.GetText(CartText, CAccMgr.Instance.Name));
            Events.AddEventNow(Event.DORNIK2_PlayerGotoPos, new SceneNavRequest(car, callback, 0.5f, SceneNavType.Manual));
        }
    }

    public void ShowLimitTip(bool isShow)
    {
        const int TooFarText = 1600421;
        var now = (float)Clock.RealTime;
        if (!isShow)
        {
            nowTipShowTime = 0;
        }
        else if ((totalTipShowTime < 1 || nowTipShowTime < totalTipShowTime) && (nowTickTime <= 0 || now - nowTickTime > diffShowTipTime))
        {
            (nowTickTime, nowTipShowTime) = (now, nowTipShowTime + 1);
            BaseUI.ShowTips(TooFarText);
        }
    }

    public bool MutexDetect(MutexFlag flag) => flag == MutexFlag.All && IsFllowing;

    public void CancelAutoFollowing(Action<bool> done)
    {
        IsFllowing = false;
        done(true);
    }

    private static float DistanceTo(Vector3 place) => TarvoTools.Get2DDistance(ActorManager.Instance.GetHeroPos(), place, TarvoTools.AxleType.y);

    private static Possition EntryAt(ResRoute point) => new() { x = (int)point.posX * 100, y = (int)point.posY * 100, z = (int)point.posZ * 100 };

    private void InitMutexRule()
    {
        if (m_mutexRule == null)
        {
            MutexSys.Instance.RegisterMutexRule(m_mutexRule = new(MutexBehaviour.Exit, MutexDetect, CancelAutoFollowing, ""));
        }
    }

    private void Follow()
    {
        if (State == null || !IsFllowing || !IsBeging || !CheckInScrene())
        {
            IsFllowing = false;
        }
        else if (CheckGoOtherMap())
        {
            m_carActor = null;
        }
        else if (CheckCanMove() is var move && move == Stay)
        {
            AutoFollowCar();
        }
        else if (move == Walk)
        {
            HandleMoveToCar(hasArrived =>
            {
                IsFllowing = false;
                if (hasArrived)
                {
                    AutoFollowCar();
                }
            });
        }
    }

    private void SelfEnter(UnitDetailInfo unit)
    {
        if (CheckInScrene() && unit is { guild_escort: { pos: { } place } cart } && State is { } state)
        {
            (m_carPos, state.monster_seq, m_carActor) = (place.ToMetres(), cart.seq, null);
        }
    }
}
