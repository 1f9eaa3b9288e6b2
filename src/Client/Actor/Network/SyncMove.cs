namespace Client;

/// <summary>Tells the area server where the hero goes, and lets other players go where it says.</summary>
public sealed partial class SyncMove : ActorCommand
{
    /// <summary>The shortest time between two turns that are told.</summary>
    private const float MOVE_SEND_RATE = 1 / 30f;

    /// <summary>Someone who walks on unchanged is told of this often.</summary>
    private const float POS_SYN_RAT = 0.8f;

    private const float UnchangedWay = 0.5f;

    private const int MostBodies = 5;

    private readonly List<CSPackageBody> m_list = new(MostBodies);

    // What the server knows of the hero.
    private double m_LastSendTime;
    private Vector3 m_LastSyncPos;
    private Vector3 m_LastSyncDir;
    private float m_LastSyncSpeed;
    private bool m_SendNow;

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

    private void SendNow(SendMoveNow evt) => m_SendNow = true;

    private void OnSendMove(SendMoveEvent evt)
    {
        if (MapMgr.Instance.IsSettingOut || !MapMgr.Instance.m_ChangeMapEnd)
        {
            // The server would take a place on this map for one on the next.
            return;
        }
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
        m_LastSendTime = Clock.Time;
        m_LastSyncDir = direction;
        m_LastSyncPos = position;
        m_LastSyncSpeed = evt.m_MoveSpeed;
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
}
