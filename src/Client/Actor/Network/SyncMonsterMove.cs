namespace Client;

/// <summary>Lets creatures that the server drives walk along their paths.</summary>
public sealed class SyncMonsterMove : ActorCommand
{
    /// <summary>A point this near counts as reached.</summary>
    private const float NearEnough = 0.3f;

    private ReplicateMonsterMoveEvent? m_moveEvent;

    public override void Initialize()
    {
        m_ActorCommandComponent.RegisterCommandEvent<ReplicateMonsterMoveEvent>(OnReplicateMove);
        m_ActorCommandComponent.RegisterCommandEvent<ReplicateMonsterSkillEvent>(OnReplicateSkill);
    }

    public override void UnInitialize()
    {
        m_ActorCommandComponent.UnRegisterCommandEvent<ReplicateMonsterMoveEvent>(OnReplicateMove);
        m_ActorCommandComponent.UnRegisterCommandEvent<ReplicateMonsterSkillEvent>(OnReplicateSkill);
    }

    /// <summary>The walk went on while there was no model to see.</summary>
    public override void OnActorInst()
    {
        if (Owner.attributeComponent.m_createMonsterData?.m_monsterMove is not { } walk)
        {
            return;
        }
        ReplicateMonsterMoveEvent evt = new(walk);
        var way = (float)(TimerSys.Instance.GetCurrentDoubleTime() - evt.m_Time) * evt.m_Speed;
        while (way > 0 && evt.m_DesPoses.TryPeek(out var next))
        {
            var distance = TarvoTools.Get2DDistance(evt.m_Pos, next, TarvoTools.AxleType.y);
            if (way < distance)
            {
                evt.m_Pos = Vector3.Lerp(evt.m_Pos, next, way / distance);
                break;
            }
            evt.m_Pos = evt.m_DesPoses.Dequeue();
            way -= distance;
        }
        OnReplicateMove(evt);
    }

    public override void Update(float deltaTime)
    {
        if (m_moveEvent == null || Owner.IsAuthorizedActor || !m_moveEvent.m_DesPoses.TryPeek(out var next))
        {
            return;
        }
        var way = (next - Owner.viewComponent.position) with { Y = 0 };
        if (m_moveEvent.m_Speed > 0 && way.LengthSquared() > NearEnough * NearEnough)
        {
            var move = MoveEvent.Default;
            move.m_MoveDir = Vector3.Normalize(way);
            move.m_MoveSpeed = m_moveEvent.m_Speed;
            move.m_keepMoving = false;
            Owner.SendStateEvent(move);
            return;
        }
        m_moveEvent.m_DesPoses.Dequeue();
        if (m_moveEvent.m_DesPoses.Count == 0)
        {
            Owner.SendStateEvent(IdleEvent.Default);
            ClearFinishedMove();
        }
    }

    private void OnReplicateMove(ReplicateMonsterMoveEvent evt)
    {
        m_moveEvent = evt;
        Owner.viewComponent.position = TarvoTools.FindGround(evt.m_Pos) ?? evt.m_Pos with { Y = GameActorManager.ThisInstance.GetHeroPos().Y };
        if (evt.m_Speed == 0 || evt.m_DesPoses.Count == 0)
        {
            ClearFinishedMove();
        }
    }

    private void OnReplicateSkill(ReplicateMonsterSkillEvent evt) => ClearFinishedMove();

    /// <summary>A model that comes later must not walk it again.</summary>
    private void ClearFinishedMove()
    {
        m_moveEvent = null;
        if (Owner.attributeComponent.m_createMonsterData is { } created)
        {
            created.m_monsterMove = null;
        }
    }
}
