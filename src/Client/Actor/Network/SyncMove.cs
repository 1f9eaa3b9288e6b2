namespace Client;

/// <summary>Tells the area server where the hero goes, and lets other players go where it says.</summary>
public sealed class SyncMove : ActorCommand
{
    /// <summary>The shortest time between two turns that are told.</summary>
    private const float MOVE_SEND_RATE = 1 / 30f;

    /// <summary>Someone who walks on unchanged is told of this often.</summary>
    private const float POS_SYN_RAT = 0.8f;

    private const float UnchangedWay = 0.5f;

    /// <summary>Off by less than this, nothing is corrected.</summary>
    private const float MOVE_SEND_DISTANCE_TOLERANCE = 0.1f;

    /// <summary>Without news for this long, a walker stops.</summary>
    private const float NewsSeconds = 2;

    /// <summary>How long someone who has stopped may take to get to his place.</summary>
    private const float LastSteps = 0.3f;

    private const int MostBodies = 5;

    private readonly TimeCount m_ReciveTimer = new(false);
    private readonly List<CSPackageBody> m_list = new(MostBodies);

    // What the server knows of the hero.
    private double m_LastSendTime;
    private Vector3 m_LastSyncPos;
    private Vector3 m_LastSyncDir;
    private float m_LastSyncSpeed;
    private bool m_SendNow;

    // What this client knows of another player.
    private bool m_IsDirty;
    private float m_MoveSpeed;
    private Vector3 moveDelta;
    private Vector3 m_LastPos;
    private float m_emptyTime;

    public override void Initialize()
    {
        m_ActorCommandComponent.RegisterCommandEvent<SendMoveEvent>(OnSendMove);
        m_ActorCommandComponent.RegisterCommandEvent<SendMoveNow>(SendNow);
        m_ActorCommandComponent.RegisterCommandEvent<ReplicateMoveEvent>(OnReplicateMove);
    }

    public override void UnInitialize()
    {
        m_ActorCommandComponent.UnRegisterCommandEvent<SendMoveEvent>(OnSendMove);
        m_ActorCommandComponent.UnRegisterCommandEvent<SendMoveNow>(SendNow);
        m_ActorCommandComponent.UnRegisterCommandEvent<ReplicateMoveEvent>(OnReplicateMove);
    }

    public override void Update(float deltaTime)
    {
        var owner = Owner;
        if (owner.IsAuthorizedActor)
        {
            return;
        }
        var state = owner.StateType;
        if (!m_IsDirty)
        {
            EndEmptyMove(owner, state, deltaTime);
            return;
        }
        if (m_MoveSpeed == 0 || (state == ActorStateType.Move && m_ReciveTimer.Value <= 0))
        {
            Stop(owner, state);
            return;
        }
        var motion = moveDelta * deltaTime;
        if (owner.viewComponent.characterController is not { IsRunning: true } body)
        {
            owner.viewComponent.position += motion;
        }
        else if (state is not (ActorStateType.Dead or ActorStateType.Fail))
        {
            if (state == ActorStateType.Idle)
            {
                var move = MoveEvent.Default;
                move.m_MoveDir = motion;
                move.m_MoveSpeed = m_MoveSpeed;
                move.m_keepMoving = false;
                owner.SendStateEvent(move);
            }
            body.Move(motion);
        }
    }

    /// <summary>Nobody walks in place: a walk that was told of, but goes nowhere, is an old one.</summary>
    private void EndEmptyMove(SceneActor owner, int state, float deltaTime)
    {
        m_emptyTime = state == ActorStateType.Move ? m_emptyTime + deltaTime : 0;
        if (m_emptyTime > LastSteps)
        {
            owner.GoIdle();
        }
    }

    /// <summary>Stands, once the last steps to the right place are done.</summary>
    private void Stop(SceneActor owner, int state)
    {
        var isThere = TarvoTools.Get2DDistance(owner.viewComponent.position, m_LastPos, TarvoTools.AxleType.y) < MOVE_SEND_DISTANCE_TOLERANCE;
        if (state == ActorStateType.Move && m_ReciveTimer.Value > NewsSeconds - LastSteps && !isThere)
        {
            return;
        }
        m_IsDirty = false;
        if (state == ActorStateType.Move)
        {
            owner.GoIdle();
        }
    }

    private void SendNow(SendMoveNow evt) => m_SendNow = true;

    private void OnSendMove(SendMoveEvent evt)
    {
        var position = Owner.viewComponent.position;
        var direction = evt.m_MoveDir == Vector3.Zero ? Vector3.Zero : Vector3.Normalize(evt.m_MoveDir);
        if (!MapNetSys.Instance.m_canSendMsg || (!CheckSendMove(direction, evt.m_MoveSpeed, position) && !evt.m_SendNow))
        {
            return;
        }
        var body = GetBody();
        body.areaMove.posNow.Set(position);
        body.areaMove.posNow.dir = TarvoTools.CompressMoveDir(evt.m_MoveDir);
        body.areaMove.speed = (int)(evt.m_MoveSpeed * 100);
        MapNetSys.Instance.SendMsgToPVPSrv(CS_CMD.CS_AREA_CMD_MOVE, body, canAbandon: true, needErrowWindow: false);
        (m_LastSendTime, m_LastSyncDir, m_LastSyncPos, m_LastSyncSpeed) = (Clock.Time, direction, position, evt.m_MoveSpeed);
    }

    private bool CheckSendMove(Vector3 dir, float speed, Vector3 pos)
    {
        var passed = Clock.Time - m_LastSendTime;
        var isTurned = Vector3.Dot(dir, m_LastSyncDir) < Constants.COS10DEGREES && passed > MOVE_SEND_RATE;
        if (!isTurned && speed == m_LastSyncSpeed && passed <= POS_SYN_RAT && !m_SendNow
            && Vector3.DistanceSquared(pos, m_LastSyncPos) < UnchangedWay * UnchangedWay)
        {
            return false;
        }
        m_SendNow = false;
        return true;
    }

    /// <summary>A request that may be filled: a few are used over and over, each once it has been packed.</summary>
    private CSPackageBody GetBody()
    {
        foreach (var used in m_list)
        {
            if (used.m_isUnused)
            {
                used.m_isUnused = false;
                return used;
            }
        }
        var body = new CSPackageBody { areaMove = new() { posNow = new() } };
        if (m_list.Count < MostBodies)
        {
            m_list.Add(body);
        }
        return body;
    }

    private void OnReplicateMove(ReplicateMoveEvent evt)
    {
        var view = Owner.viewComponent;
        m_ReciveTimer.Value = NewsSeconds;
        m_MoveSpeed = evt.m_Speed;
        view.EulerAngle = TarvoTools.UncompressMovEulerAngel(evt.m_Dir);
        moveDelta = view.forward * m_MoveSpeed;
        m_LastPos = evt.m_Pos;
        m_IsDirty = true;
        var offset = evt.m_Pos - view.position;
        if (offset.LengthSquared() > MOVE_SEND_DISTANCE_TOLERANCE * MOVE_SEND_DISTANCE_TOLERANCE)
        {
            view.SetOffsetPos(offset);
        }
    }
}
