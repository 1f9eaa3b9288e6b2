/*
 * Walks a server-driven monster along the waypoints of one ReplicateMonsterMoveEvent, held in
 * m_moveEvent until its queue is empty. A new move event, or the walk kept in the creation data,
 * sets it, and Update uses it up. Without a running character controller Update sets the position
 * itself; with one it sends move events and drops a waypoint once the monster is near. A skill
 * event or a new description ends the walk.
 */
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
        OnDescribedAnew();
    }

    public override void OnDescribedAnew()
    {
        // A walk from the former description must not go on when the new one holds none.
        ClearFinishedMove();
        if (Owner.attributeComponent.m_createMonsterData is { m_monsterMove: { } walk } description)
        {
            // It has begun before this client heard of it. Whoever is made anew from this description has long been there.
            description.m_monsterMove = null;
            ReplicateMonsterMoveEvent evt = new(walk);
            // Follow also dequeues the points already passed, so start and remaining path agree.
            // At speed 2 after 3 seconds the way is 6: a point 4 away is dequeued, and the walker
            // stands 2 further on towards the next.
            evt.m_Pos = Follow(evt, evt.m_Pos, (float)(TimerSys.Instance.GetCurrentDoubleTime() - evt.m_Time));
            OnReplicateMove(evt);
        }
    }

    public override void UnInitialize()
    {
        m_ActorCommandComponent.UnRegisterCommandEvent<ReplicateMonsterMoveEvent>(OnReplicateMove);
        m_ActorCommandComponent.UnRegisterCommandEvent<ReplicateMonsterSkillEvent>(OnReplicateSkill);
    }

    public override void Update(float deltaTime)
    {
        if (m_moveEvent == null || Owner.IsAuthorizedActor || Owner.StateType == ActorStateType.Dead || !m_moveEvent.m_DesPoses.TryPeek(out var next))
        {
            return;
        }
        var view = Owner.viewComponent;
        if (view.characterController is not { IsRunning: true })
        {
            view.position = Follow(m_moveEvent, view.position, deltaTime);
            EndIfThere(m_moveEvent);
            return;
        }
        // Height is left out, or a waypoint above or below the monster's ground might never count
        // as reached.
        var way = (next - view.position) with { Y = 0 };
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
        EndIfThere(m_moveEvent);
    }

    /// <summary>Where a walker is after a time. Nobody has to walk for that.</summary>
    private static Vector3 Follow(ReplicateMonsterMoveEvent walk, Vector3 from, float seconds)
    {
        var way = seconds * walk.m_Speed;
        while (way > 0 && walk.m_DesPoses.TryPeek(out var next))
        {
            var distance = TarvoTools.Get2DDistance(from, next, TarvoTools.AxleType.y);
            // The way is positive and shorter than the distance here, so the division can't be by
            // zero.
            if (way < distance)
            {
                return Vector3.Lerp(from, next, way / distance);
            }
            from = walk.m_DesPoses.Dequeue();
            way -= distance;
        }
        return from;
    }

    private void EndIfThere(ReplicateMonsterMoveEvent walk)
    {
        if (walk.m_DesPoses.Count == 0)
        {
            Owner.SendStateEvent(IdleEvent.Default);
            ClearFinishedMove();
        }
    }

    private void OnReplicateMove(ReplicateMonsterMoveEvent evt)
    {
        m_moveEvent = evt;
        Owner.viewComponent.position = TarvoTools.FindGround(evt.m_Pos) ?? evt.m_Pos with { Y = GameActorManager.ThisInstance.GetHeroPos().Y };
        // Such an event only places the monster: no idle event is sent, and Update finds nothing
        // to walk.
        if (evt.m_Speed == 0 || evt.m_DesPoses.Count == 0)
        {
            ClearFinishedMove();
        }
    }

    /// <summary>
    /// SyncMonsterSkill may place the monster anew for the same event; walking on would pull it
    /// away from there.
    /// </summary>
    private void OnReplicateSkill(ReplicateMonsterSkillEvent evt) => ClearFinishedMove();

    private void ClearFinishedMove() => m_moveEvent = null;
}
