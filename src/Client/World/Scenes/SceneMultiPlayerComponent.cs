using tools.MapData;

namespace Client;

/// <summary>Runs what is shared on an area server: the server says how far the level is.</summary>
public sealed class SceneMultiPlayerComponent : SceneBaseMonsterComponent
{
    private readonly Queue<ReqMapItem> m_AINavPoint = [];

    public CBaseGameType.state curState { get; private set; } = new(1, 1);

    public override CBaseGameType.state? getCurrentState() => curState;

    public override void QuickEnter() => Enter();

    public override void Enter()
    {
        curState = new(1, 1);
        var events = EventSys.Instance;
        events.AddHandler(EEventType.PlayerFallDown, HandlePlayerFall);
        events.AddHandler(EEventType.ActorFallDown, HandleActorFall);
        events.AddHandler(EEventType.ZipLineFinish, HandleZiplineFinish);
        events.AddHandler(EEventType.SceneTrigger_Collider, HandleTriggerCollider);
        FindArrow();
    }

    /// <summary>Gates are pointed at one after the other, each until the hero has passed it.</summary>
    public override ReqMapItem? ArrowTarget()
    {
        var target = base.ArrowTarget();
        if (target is { m_pointType: (int)PointType.SceneTriggerCollider } && !m_AINavPoint.Contains(target))
        {
            m_AINavPoint.Enqueue(target);
        }
        return m_AINavPoint.TryPeek(out var first) ? first : target;
    }

    public override void Leave()
    {
        base.Leave();
        m_AINavPoint.Clear();
        EventSys.Instance.RemoveHander(this);
    }

    /// <summary>The server has moved the level on.</summary>
    public void UpdatePassBatch(int pass, int batch)
    {
        curState = new(pass, batch);
        EventSys.Instance.AddEventNow(EEventType.SceneMoveToNextState, curState);
        FindArrow();
    }

    /// <summary>Asks the server for what comes next.</summary>
    public void PullRemoteTrigger(int pass, int batch) => MapNetSys.Instance.SendMsgToPVPSrv(
        CS_CMD.CS_AREA_CMD_TEAM_PVE_NEXT_TRIGGER, new() { teamPveNextTrigger = new() { pass = pass, batch = batch } });

    private void HandleTriggerCollider(EEventType eventId, object? param1, object? param2)
    {
        if (param1 is int id && m_AINavPoint.TryPeek(out var first) && first.m_id == id)
        {
            m_AINavPoint.Dequeue();
        }
    }

    private void HandleZiplineFinish(EEventType eventId, object? param1, object? param2)
    {
        if (param1 is not int pass || param2 is not int batch)
        {
            return;
        }
        EventSys.Instance.AddEventNow(EEventType.UI_Msg_HideOrShowPlayUI, false);
        if (curState != new CBaseGameType.state(pass, batch))
        {
            FindArrow();
        }
        PullRemoteTrigger(pass, batch);
    }

    private void HandlePlayerFall(EEventType eventId, object? param1, object? param2)
    {
        if (param1 is not SceneActor fallen)
        {
            return;
        }
        if (!fallen.m_IsHero)
        {
            if (fallen.ImageFlag)
            {
                LimitBreakSys.Instance.HandleImageFallDown();
            }
            return;
        }
        EventSys.Instance.AddEventNow(EEventType.GamePause, true);
        var windows = TarvoWindowMgr.Instance;
        windows?.SetWindowStatus(TarvoWindowEnum.pause_ui_window, false);
        GameState.SetLevelStateType(GameState.ELevelStateType.Level_PlayerDie, true);
        var type = MapMgr.Instance.CurrentMapType;
        if (type != enPworldMapType.enPworldMapType_Jingzhou
            && !(type == enPworldMapType.enPworldMapType_PVP && Scenes.Find("zhengba_jiesuan_ui_window") != null))
        {
            windows?.SetWindowStatus(TarvoWindowEnum.lose_ui_window, RessType.RT_FightWindow, true);
        }
    }

    private void HandleActorFall(EEventType eventId, object? param1, object? param2)
    {
        if (param2 is not SceneActor fallen)
        {
            return;
        }
        if (fallen.ImageFlag)
        {
            LimitBreakSys.Instance.HandleImageDead();
        }
        if (fallen.m_IsHero && param1 is SceneActor { ImageFlag: true })
        {
            LimitBreakSys.Instance.HandleImageKillHero();
        }
    }
}
