namespace Client;

/// <summary>The parade: the groom's client rides from point to point, and the bride's follows him. The server starts and ends it.</summary>
public sealed partial class MarriageSys
{
    /// <summary>What is said of a parade, by either end.</summary>
    private const int Lost = 0, Started = 1, Ended = 2, Paused = 3, Found = 4, EndedByServer = 5, PausedByServer = 6;

    private const int updateInterval = 10, WayText = 2650071, WaitsText = 4032095, OverText = 4032096;
    private const float paradeFollowDis = 5, WaitingDistance = 10, PointDistance = 0.5f;

    private readonly MarriageRouteMgr m_routeMgr = new();
    private MutexRule? m_mutexRule;
    private int updateCounter, _timer;
    private SceneActor? heroActor;
    private Routine? _waiting;
    private bool InParadeFollow, InParadeSync, _hasAskedForPause;

    public bool InParade { get; private set; }

    private static SceneActor? Hero => ActorManager.Instance?.GetHeroActor();

    private SceneActor? partnerActor => m_curMarriage?.GetPartner(CAccMgr.Instance.RID) is { } spouse
        ? ActorManager.Instance.GetActorByID(spouse.rid) as SceneActor : null;

    public bool CheckInParade(bool showTips)
    {
        if (InParade && showTips)
        {
            BaseUI.ShowTips(EnumText.ET_InOwnParade);
        }
        return InParade;
    }

    public bool MutexDetect(MutexFlag flag) => flag != MutexFlag.WeddingParade && InParade;

    public void RequestWeddingParade()
    {
        const int TooPlainText = 2650074, PassengersText = 2650085;
        var teams = TeamSys.Instance;
        var obstacle = m_curMarriage == null ? (int)EnumText.ET_MarriedOnly
            : !m_curMarriage.CheckParadeCondition() ? TooPlainText
            : m_curMarriage.hadParade ? (int)CS_ERRNO.ERRNO_MARRY_HAVE_CELB
            : !teams.IsTeamMember(m_curMarriage.GetPartner(CAccMgr.Instance.RID)?.rid ?? 0) ? (int)EnumText.ET_PartnerApart
            : !teams.IsTeamMemberCount(2) ? (int)EnumText.ET_PartnersNotAlone
            : !teams.IsLeader ? (int)CS_ERRNO.ERRNO_MARRY_TEAM_LEADER_MUST_BE
            : MountSys.Instance.InShareMount(false) ? PassengersText
            : !AreNear(Hero, partnerActor, paradeFollowDis) ? (int)CS_ERRNO.ERRNO_MARRY_CELB_NEAR_MOONMAN
            : 0;
        if (obstacle != 0)
        {
            BaseUI.ShowTips(obstacle);
            return;
        }
        MutexSys.Instance.ResolveSysMutex(MutexFlag.WeddingParade, () => Tell(Started));
    }

    public void Update()
    {
        if (!InParade)
        {
            return;
        }
        if (updateCounter == 0)
        {
            PerformParadeFollow();
        }
        updateCounter = (updateCounter + 1) % updateInterval;
        if (MapMgr.Instance.CurrentMapID != ParadeMapID && !_hasAskedForPause)
        {
            _hasAskedForPause = true;
            Tell(Paused, OnParadePush, HandleParadePause);
        }
    }

    private static void Tell(int status, NetMsgCallBack? answered = null, NetMsgFailCallBack? failed = null) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_MARRY_CELEB, new() { marryCelebReq = new() { status = status } }, answered, failed);

    private static bool AreNear(SceneActor? one, SceneActor? other, float distance) => one?.viewComponent is { } here && other?.viewComponent is { } there
        && TarvoTools.Get2DDistance(here.position, there.position, TarvoTools.AxleType.y) <= distance;

    private static void GotoFollowPos(Vector3 position, Action<bool>? callback)
    {
        BaseUI.AddNavTarget(TextData.GetText(WayText));
        MapMgr.Instance.GoToMapBySafeTran(ParadeMapID, position, callback, paradeFollowDis, SceneNavType.WeddingParade, false);
    }

    private void InitMutexRule() =>
        MutexSys.Instance.RegisterMutexRule(m_mutexRule ??= new(MutexBehaviour.Block, MutexDetect, null, TextData.GetText(EnumText.ET_InOwnParade)));

    private void OnReconnected()
    {
        if (InParade)
        {
            Tell(Lost, OnParadePush);
        }
    }

    private void OnParadePush(SCPackage push)
    {
        switch (push.body?.marryCelebPush)
        {
            case { status: Started }:
                HandleParadeStart();
                break;
            case { status: Ended or EndedByServer }:
                if (InParade)
                {
                    BaseUI.ShowTips(OverText);
                }
                HandleParadeStop();
                m_curMarriage?.EndParade();
                break;
            case { status: Paused or PausedByServer }:
                HandleParadePause();
                break;
            case { status: Found, mate_pos: { } place } when InParadeFollow:
                InParadeSync = true;
                GotoFollowPos(place.ToMetres(), hasArrived => InParadeSync &= !hasArrived);
                break;
        }
    }

    private void HandleParadeStart()
    {
        if (m_curMarriage != null)
        {
            StartWeddingParade(m_curMarriage.IsGroom() ? GroomWeddingParade : BrideWeddingParade);
        }
    }

    private void StartWeddingParade(Action action)
    {
        InParade = true;
        _hasAskedForPause = false;
        heroActor = Hero;
        heroActor?.m_ActorController?.m_disableInput = true;
        if (heroActor?.GetActorComponent<ActorAIComponent>() != null)
        {
            heroActor.SendActorComponentEvent(new ActorAIEvent(false));
        }
        MountSys.Instance.RideSpecialMount(new() { id = m_curMarriage!.GetParadeMount(), adv = 1 }, action);
    }

    private void GroomWeddingParade() => After(3, () =>
    {
        m_routeMgr.Init();
        PerformWeddingParade(m_routeMgr.GetCurRoute());
    });

    private void BrideWeddingParade()
    {
        (InParadeFollow, InParadeSync) = (true, false);
        TeamSys.Instance.EnableTeamFollow(false, null);
    }

    private void After(float seconds, TimerSys.CallBack step) => _timer = TimerSys.Instance.AddTimerEventByLeftTime(step, seconds);

    private void PerformWeddingParade(ResWeddingRoute? point)
    {
        if (point == null)
        {
            Tell(Ended);
            return;
        }
        BaseUI.AddNavTarget(TextData.GetText(WayText));
        EventSys.Instance.AddEvent(
            Event.DORNIK2_PlayerGotoPos,
            new SceneNavRequest(new(point.pos.x, point.pos.y, point.pos.z), OnPoint, PointDistance, SceneNavType.WeddingParade));
        MapNetSys.Instance.SendMsgToPVPSrv(CS_CMD.CS_AREA_CMD_GIFT_DROP,
            new() { areaMarriageGiftDrop = new() { gift_id = point.ID, carat = (int)m_curMarriage!.level } });
    }

    private void OnPoint(bool hasArrived)
    {
        if (!hasArrived || !InParade)
        {
            return;
        }
        if (m_routeMgr.MoveOn() is { } next)
        {
            After(1, () => GotoNext(next));
        }
        else
        {
            Tell(Ended);
        }
    }

    private void GotoNext(ResWeddingRoute point)
    {
        if (AreNear(heroActor, partnerActor, paradeFollowDis))
        {
            PerformWeddingParade(point);
        }
        else
        {
            if (!AreNear(heroActor, partnerActor, WaitingDistance))
            {
                BaseUI.ShowTips(WaitsText);
            }
            _waiting = GameRoot.StartMonoCoroutine(WaitForSpouse(point));
        }
    }

    private IEnumerator WaitForSpouse(ResWeddingRoute point)
    {
        do
        {
            yield return null;
        }
        while (!AreNear(heroActor, partnerActor, WaitingDistance));
        PerformWeddingParade(point);
    }

    private void PerformParadeFollow()
    {
        if (!InParadeFollow || InParadeSync)
        {
            return;
        }
        if (partnerActor is not { State: BaseSceneActor.LifeState.Instantiated, viewComponent: { } groom })
        {
            Tell(Lost, OnParadePush);
        }
        else if (!AreNear(heroActor, partnerActor, paradeFollowDis))
        {
            GotoFollowPos(groom.position, null);
        }
    }

    /// <summary>Nothing goes on by itself after this, and the player has his hero back.</summary>
    private void ForgetParade()
    {
        GameRoot.StopMonoCoroutine(_waiting);
        if (InParade)
        {
            TimerSys.Instance.RemoveTimerEvt(_timer);
            Hero?.m_ActorController?.m_disableInput = false;
        }
        InParade = false;
        InParadeFollow = false;
        _waiting = null;
        _timer = -1;
        heroActor = null;
    }

    private void HandleParadeStop()
    {
        // First: nobody may dismount in a parade.
        ForgetParade();
        MountSys.Instance.ChangeRideState(false, true, null);
    }

    private void HandleParadePause()
    {
        const int PausedText = 2650079;
        if (InParade)
        {
            HandleParadeStop();
            Hero?.SendStateEvent(IdleEvent.Default);
            BaseUI.ShowTips(PausedText);
        }
    }
}
