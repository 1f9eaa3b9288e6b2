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
        events.AddHandler(Event.PlayerFallDown, HandlePlayerFall);
        events.AddHandler(Event.ActorFallDown, HandleActorFall);
        events.AddHandler(Event.ZipLineFinish, HandleZiplineFinish);
        events.AddHandler(Event.SceneTrigger_Collider, HandleTriggerCollider);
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
        EventSys.Instance.AddEventNow(Event.SceneMoveToNextState, curState);
        FindArrow();
    }

    /// <summary>Asks the server for what comes next.</summary>
    public void PullRemoteTrigger(int pass, int batch) => MapNetSys.Instance.SendMsgToPVPSrv(
        CS_CMD.CS_AREA_CMD_TEAM_PVE_NEXT_TRIGGER, new() { teamPveNextTrigger = new() { pass = pass, batch = batch } });

    private void HandleTriggerCollider(int id)
    {
        if (m_AINavPoint.TryPeek(out var first) && first.m_id == id)
        {
            m_AINavPoint.Dequeue();
        }
    }

    private void HandleZiplineFinish(int pass, int batch)
    {
        EventSys.Instance.AddEventNow(Event.UI_Msg_HideOrShowPlayUI, false);
        if (curState != new CBaseGameType.state(pass, batch))
        {
            FindArrow();
        }
        PullRemoteTrigger(pass, batch);
    }

    private void HandlePlayerFall(SceneActor fallen)
    {
        if (!fallen.m_IsHero)
        {
            if (fallen.ImageFlag)
            {
                LimitBreakSys.Instance.HandleImageFallDown();
            }
            return;
        }
        EventSys.Instance.AddEventNow(Event.GamePause, true);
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

    private void HandleActorFall(SceneActor? killer, SceneActor fallen)
    {
        if (fallen.ImageFlag)
        {
            LimitBreakSys.Instance.HandleImageDead();
        }
        if (fallen.m_IsHero && killer is SceneActor { ImageFlag: true })
        {
            LimitBreakSys.Instance.HandleImageKillHero();
        }
    }
}
