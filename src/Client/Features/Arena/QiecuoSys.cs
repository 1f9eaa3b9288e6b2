namespace Client;

/// <summary>Friendly duels between two players who stand on a duelling ground: the invitation, its answer, and the flag between them.</summary>
[RegisterSystem(typeof(QiecuoSys), isInitNeed: false)]
public sealed partial class QiecuoSys : TCoreSystem<QiecuoSys>, IInitializeable, IResetable
{
    private const string QiecuoZhanqiModel = "Assets/Dornik/Resources/Prefab/monster/qiecuozhanqi.prefab";
    private const int NoAnswerText = 2600107;

    /// <summary>When each player was last invited, in seconds of the server.</summary>
    private readonly Dictionary<long, int> m_inviteCD = [];

    private InstanceObject? m_qiecuoFlag;
    private TarvoQiecuoState m_qiecuoState;
    private int m_curTimer;
    private string lastInviteName = "";
    private long _opponent;

    /// <summary>What the hero was last asked.</summary>
    private string _question = "";

    public TarvoQiecuoState QiecuoState
    {
        get => m_qiecuoState;
        set
        {
            m_qiecuoState = value;
            QiecuoStateUpdated();
        }
    }

    public PlayerActor? QiecuoOpponent => m_opponent;

    private PlayerActor? m_opponent
    {
        get => Player(_opponent);
        set => _opponent = value?.m_SerialID ?? 0;
    }

    private static int InviteCD => Seconds(EnumConstants.Qiecuo_InviteCD);

    private static int AbsendLimit => Seconds(EnumConstants.Qiecuo_AbsendLimit);

    private static float QiecuoFlagDropHeight => ConstantsData.GetValue(EnumConstants.Qiecuo_FlagInitialHeight);

    private static float QiecuoFlagDropDuration => ConstantsData.GetValue(EnumConstants.Qiecuo_FlagFallDuation);

    private static PlayerActor? Hero => ActorManager.Instance?.GetHeroActor() as PlayerActor;

    private static GameActorManager Actors => GameActorManager.ThisInstance;

    public void Init()
    {
        var (events, net) = (EventSys.Instance, MapNetSys.Instance);
        events.AddHandler(Event.PlayerEnterQiecuoArea, (area, actor) => OnArea(area, actor, true));
        events.AddHandler(Event.PlayerExitQeicuoArea, (area, actor) => OnArea(area, actor, false));
        events.AddHandler(Event.BeginEnterMap, LeaveGround);
        events.AddHandler(Event.MapNetReconnectSuccess, HanldeNetReconnectSuccess);
        net.RegPvpPush(CS_CMD.SC_AREA_CMD_QIECUO_INVITATION_PUSH, HandleQiecuoInvite);
        net.RegPvpPush(CS_CMD.SC_AREA_CMD_QIECUO_REJECT_NOTIFY, HandleInviteRejected);
        net.RegPvpPush(CS_CMD.SC_AREA_CMD_QIECUO_START_PUSH, HandleQiecuoStart);
        net.RegPvpPush(CS_CMD.SC_AREA_CMD_QIECUO_FINISH_PUSH, HandleQiecuoFinish);
    }

    public void Reset()
    {
        StopCountDown();
        RemoveQiecuoFlag();
        m_inviteCD.Clear();
        _question = "";
        (m_qiecuoState, m_opponent, _isViewCleared) = (TarvoQiecuoState.Out, null, false);
    }

    public void SendQiecuoInviteTo(long rid)
    {
        // Nobody leaves his team for a duel that can't be.
        if (FindOpponent(rid) != null)
        {
            MutexSys.Instance.ResolveSysMutex(MutexFlag.SingleFuben, Invite);
        }

        void Invite()
        {
            if (FindOpponent(rid) is { } other)
            {
                m_inviteCD.Remove(rid);
                MapNetSys.Instance.SendMsgToPVPSrv(CS_CMD.CS_AREA_CMD_QIECUO_INVITATION, new() { qiecuoInvitation = new() { rid = rid } }, _ =>
                {
                    m_inviteCD[rid] = TimerSys.Instance.GetCurrentDateTime();
                    WaitResponseFrom(other);
                });
            }
        }
    }

    /// <summary>Who can be asked now; null, with a word to the player, when something is in the way.</summary>
    private PlayerActor? FindOpponent(long rid)
    {
        const int HeroOutsideText = 2600104, OtherOutsideText = 2600105, BusyText = 2600106, TooSoonText = 2600108, InTeamText = 2600127;
        var (other, wait) = (Player(rid), m_inviteCD.TryGetValue(rid, out var last) ? last + InviteCD - TimerSys.Instance.GetCurrentDateTime() : 0);
        var obstacle = Hero?.attributeComponent.InQiecuoArea != true ? HeroOutsideText : other is { attributeComponent.InQiecuoArea: false } ? OtherOutsideText
            : QiecuoState != TarvoQiecuoState.Out ? BusyText : wait > 0 ? TooSoonText : KeepsMates(rid) ? InTeamText : 0;
        if (obstacle == 0)
        {
            return other;
        }
        if (obstacle == TooSoonText)
        {
            BaseUI.ShowTips(obstacle, $"{wait}");
        }
        else
        {
            BaseUI.ShowTips(obstacle);
        }
        return null;
    }

    /// <summary>The hero would leave his team, and the other still be in one.</summary>
    private static bool KeepsMates(long rid)
    {
        const int Pair = 2;
        var teams = TeamSys.Instance;
        return teams.TeamInfo?.members.Count is >= Pair and var count && (teams.IsTeamMember(rid) ? count > Pair : teams.GetTeamId(rid) > 0);
    }

    public void WaitResponseFrom(PlayerActor opponent)
    {
        const int WaitText = 2600103;
        (lastInviteName, QiecuoState) = (opponent.name, TarvoQiecuoState.WaitingReponse);
        CountDown(Seconds(EnumConstants.Qiecuo_WaitTime), true, left => BaseUI.ShowFootTips(WaitText, lastInviteName, left), () =>
        {
            BaseUI.ShowFootTips(NoAnswerText, lastInviteName);
            QiecuoState = TarvoQiecuoState.Out;
        });
        ShowQiecuoFlag(opponent);
    }

    /// <param name="time">As the invitation has named it.</param>
    public void SendQiecuoAccept(long rid, int time)
    {
        const int HeroOutsideText = 2600118, OtherOutsideText = 2600125;
        if (Player(rid) is not { } other || Hero is not { } hero)
        {
            BaseUI.ShowTips(OtherOutsideText);
            StopWaiting();
        }
        else if (!hero.attributeComponent.InQiecuoArea || !other.attributeComponent.InQiecuoArea)
        {
            BaseUI.ShowTips(hero.attributeComponent.InQiecuoArea ? OtherOutsideText : HeroOutsideText);
            SendQiecuoReject(rid);
        }
        else
        {
            MapNetSys.Instance.SendMsgToPVPSrv(
                CS_CMD.CS_AREA_CMD_QIECUO_ACCEPT, new() { qiecuoAccept = new() { rid = rid, time = time } }, null, _ => StopWaiting(), StopWaiting);
        }
    }

    public void SendQiecuoReject(long rid)
    {
        MapNetSys.Instance.SendMsgToPVPSrv(CS_CMD.CS_AREA_CMD_QIECUO_REJECT, new() { qiecuoReject = new() { rid = rid } });
        StopWaiting();
    }

    public void ShowQiecuoFlag(PlayerActor? opponent) => Actors.OtherInstancePool.CreateInstance(
        QualitySys.Instance.ModifyResourcePathByQualitySet(QualityType.PlayerQuality, QiecuoZhanqiModel, true, true), InitFlagModel, InitFlagModel,
        opponent, false,
        static (_, _, _) => { });

    public void InitFlagModel(InstanceObject? instance, string? error, string path, object? param)
    {
        if (instance is not { m_GameObject: not null, m_eState: InstanceObject.State.Instantiated })
        {
            return;
        }
        if (QiecuoState != TarvoQiecuoState.WaitingReponse)
        {
            Actors.OtherInstancePool.DestroyInstance(instance);
            return;
        }
        RemoveQiecuoFlag();
        m_qiecuoFlag = instance;
        PlaceFlagInBetween(param as PlayerActor);
    }

    /// <summary>Lets the flag fall between the two.</summary>
    public void PlaceFlagInBetween(PlayerActor? opponent)
    {
        if (opponent?.viewComponent == null || Hero is not { } hero || m_qiecuoFlag?.m_GameObject is not { } flag)
        {
            RemoveQiecuoFlag();
            return;
        }
        var (ground, fall) = ((hero.viewComponent.position + opponent.viewComponent.position) / 2, flag.GetOrAdd<TweenPosition>());
        flag.Position = ground + (Vector3.UnitY * QiecuoFlagDropHeight);
        fall.From = flag.Position;
        fall.To = ground;
        fall.InWorld = true;
        fall.Duration = QiecuoFlagDropDuration;
        fall.Easing = Easing.In;
        fall.Restart();
    }

    public void RemoveQiecuoFlag()
    {
        if (m_qiecuoFlag != null)
        {
            Actors.OtherInstancePool.DestroyInstance(m_qiecuoFlag);
            m_qiecuoFlag = null;
        }
    }

    public void EnterIdleState(SceneActor actor)
    {
        if (actor.StateType != ActorStateType.Idle)
        {
            actor.SendStateEvent(IdleEvent.Default);
        }
    }

    public void HandleInOutQiecuoArea(PlayerActor? actor, bool enter)
    {
        const int EnterText = 2600101, LeaveText = 2600102;
        if (actor?.attributeComponent is not { } attributes || attributes.InQiecuoArea == enter)
        {
            return;
        }
        attributes.InQiecuoArea = enter;
        if (actor.m_IsHero)
        {
            BaseUI.ShowTips(enter ? EnterText : LeaveText);
            if (QiecuoState == TarvoQiecuoState.Fighting)
            {
                CountDownFailed(enter);
            }
            PVPSys.Instance.RefreshPVPCamp();
        }
        EventSys.Instance.AddEvent(Event.RefreshActorName, actor, null);
    }

    private static int Seconds(EnumConstants constant) => (int)ConstantsData.GetValue(constant);

    private static PlayerActor? Player(long rid) => ActorManager.Instance.GetActorByID(rid) as PlayerActor;

    private void QiecuoStateUpdated()
    {
        if (m_qiecuoState == TarvoQiecuoState.Out)
        {
            m_opponent = null;
            StopCountDown();
            RestoreView();
        }
        if (Hero is not { } hero)
        {
            return;
        }
        if (m_qiecuoState is TarvoQiecuoState.Out or TarvoQiecuoState.WaitingReponse)
        {
            EnterIdleState(hero);
        }
        hero.m_ActorController?.m_disableInput = m_qiecuoState == TarvoQiecuoState.End;
        if (m_qiecuoState is TarvoQiecuoState.Out or TarvoQiecuoState.Fighting)
        {
            RemoveQiecuoFlag();
        }
    }

    /// <summary>Shows each second that is left, and calls the end one second after the last. Only one runs at a time.</summary>
    private void CountDown(int seconds, bool atOnce, Action<string> show, Action end)
    {
        StopCountDown();
        m_curTimer = TimerSys.Instance.AddRepeatTimerEvent(
            () =>
            {
                if (seconds >= 1)
                {
                    show($"{seconds--}");
                }
                else
                {
                    end();
                }
            },
            1, seconds + 1, atOnce);
    }

    private void StopCountDown() => TimerSys.Instance?.RemoveTimerEvt(m_curTimer);

    private void StopWaiting()
    {
        if (QiecuoState == TarvoQiecuoState.WaitingReponse)
        {
            QiecuoState = TarvoQiecuoState.Out;
        }
    }

    /// <summary>Whoever sets out has said no; the server tells him who has asked.</summary>
    private void LeaveGround()
    {
        if (_question != "" && HandleErrorWindow.IsAsked(_question))
        {
            HandleErrorWindow.Withdraw(_question);
            StopWaiting();
        }
        HandleInOutQiecuoArea(Hero, false);
    }

    private void OnArea(tools.MapData.ReqMapItem? area, SceneActor actor, bool isEnter)
    {
        if (area != null)
        {
            HandleInOutQiecuoArea(actor as PlayerActor, isEnter);
        }
    }

    private void HandleQiecuoInvite(SCPackage push)
    {
        const int TitleText = 2600119, QuestionText = 2600120;
        if (push.body?.qiecuoInvitation is not { } invitation)
        {
            return;
        }
        if (QiecuoState != TarvoQiecuoState.Out)
        {
            MapNetSys.Instance.SendMsgToPVPSrv(CS_CMD.CS_AREA_CMD_QIECUO_REJECT, new() { qiecuoReject = new() { rid = invitation.rid } });
            return;
        }
        (HandleErrorWindow.m_yesTextID, HandleErrorWindow.m_noTextID) = ((int)EnumText.ET_Yes, (int)EnumText.ET_No);
        _question = TextData.GetText(QuestionText, TextMarkup.Defuse(invitation.name));
        QiecuoState = TarvoQiecuoState.WaitingReponse;
        HandleErrorWindow.Call(
            _question, () => SendQiecuoAccept(invitation.rid, invitation.time), Decline, Decline,
            () => QiecuoState == TarvoQiecuoState.WaitingReponse, Seconds(EnumConstants.Qiecuo_WaitTime), TextData.GetText(TitleText));
        ShowQiecuoFlag(Player(invitation.rid));

        void Decline() => SendQiecuoReject(invitation.rid);
    }

    private void HandleInviteRejected(SCPackage push)
    {
        if (QiecuoState == TarvoQiecuoState.WaitingReponse)
        {
            BaseUI.ShowTips(NoAnswerText, lastInviteName);
            QiecuoState = TarvoQiecuoState.Out;
        }
    }
}
