namespace Client;

/// <summary>Another player: his figure follows the trail that his client leaves.</summary>
public partial class SyncMove
{
    /// <summary>Whoever gets no further for this long is stuck.</summary>
    private const float StuckSeconds = 0.3f;

    /// <summary>Degrees a second.</summary>
    private const float TurnSpeed = 900;

    private readonly Trail m_trail = new();

    // The last step, to see whether the figure made it.
    private Vector3 m_LastPos;
    private float m_stepLength;
    private float m_stuckTime;

    public override void Update(float deltaTime)
    {
        var owner = Owner;
        // A robot leaves no trail: his own mind moves him.
        if (owner.IsAuthorizedActor || owner is PlayerActor { actorAIComponent.EnableAI: true }
            || owner.StateType is ActorStateType.Dead or ActorStateType.Fail)
        {
            return;
        }
        if (!m_trail.IsOver)
        {
            Follow(owner, deltaTime);
        }
        else if (owner.StateType == ActorStateType.Move)
        {
            owner.viewComponent.Face(m_trail.Direction);
            owner.GoIdle();
        }
    }

    private void OnReplicateMove(ReplicateMoveEvent evt)
    {
        var view = Owner.viewComponent;
        if (m_trail.IsLeftBy(view.position, evt.m_Pos))
        {
            m_trail.Clear();
            view.SetOffsetPos(evt.m_Pos - view.position);
        }
        m_trail.Tell(view.position, evt.m_Pos, Vector3.Transform(Vector3.UnitZ, TarvoTools.UncompressMoveDir(evt.m_Dir)), evt.m_Speed);
        if (m_trail.IsOver)
        {
            // He turned where he stood.
            view.Face(m_trail.Direction);
        }
    }

    private void Follow(SceneActor owner, float deltaTime)
    {
        var view = owner.viewComponent;
        if (view.characterController is not { IsRunning: true })
        {
            view.position = m_trail.Follow(view.position, deltaTime);
            return;
        }
        if (IsStuck(view.position, deltaTime))
        {
            view.position = m_trail.Skip(view.position);
        }
        var step = (m_trail.Follow(view.position, deltaTime) - view.position) with { Y = 0 };
        (m_LastPos, m_stepLength) = (view.position, step.Length());
        if (owner.StateType == ActorStateType.Idle)
        {
            // The state shows the walk, the trail says where it goes.
            var move = MoveEvent.Default;
            (move.m_MoveDir, move.m_keepMoving) = (default, false);
            owner.SendStateEvent(move);
        }
        view.rotation = Geometry.RotateTowards(view.rotation, step == default ? view.rotation : Geometry.Look(step), TurnSpeed * deltaTime);
        view.AddDeltaPosition(step);
    }

    private bool IsStuck(Vector3 position, float deltaTime)
    {
        var isHeldUp = TarvoTools.Get2DDistance(position, m_LastPos, TarvoTools.AxleType.y) < m_stepLength / 2;
        m_stuckTime = isHeldUp ? m_stuckTime + deltaTime : 0;
        return m_stuckTime > StuckSeconds;
    }
}
