/*
 * Moves a follower towards a point fixed relative to its target, as a small state machine driven
 * by the CameraLateUpdate event. Init stores the settings and registers the handler, and the first
 * update with a living target picks idle or follow by distance. Idle only measures; follow turns
 * the follower, then steps or jumps, until it is near enough to rest. Subclasses can replace the
 * single steps, since they are virtual.
 */
namespace Client;

/// <summary>Lets a thing float after another. It moves once the camera has.</summary>
public class FollowComponent
{
    protected Action? m_fromIdleToFollow, m_fromFollowToIdle;

    /// <summary>It rests this near, hurries from the second distance on, and jumps from the third. Heights don't count.</summary>
    protected float m_maxIdleDistance, m_minFollowDistance, m_maxFollowDistance = 20;

    protected Node? m_targetGB, m_targetTrans;
    protected Vector3 m_targetPosition;

    /// <summary>Its place, as the target sees it.</summary>
    protected Vector3 m_offset;

    protected Node m_followerTrans = null!;
    protected float m_baseFollowSpeed, m_speedBonus, m_followSpeed;
    protected EnumCurrentState m_currentState;

    public enum EnumCurrentState
    {
        ECT_None = 0,
        ECT_Idle = 1,
        ECT_Follow = 2,
    }

    public static FollowComponent AddFollowComponent(
        Node follower, Node? target, float baseFollowSpeed, float speedBonus, Vector3 offset, float maxIdleDistance, float minFollowDistance,
        float maxFollowDistance, Action? fromIdleToFollow, Action? fromFollowToIdle)
    {
        FollowComponent made = new();
        made.Init(follower, target, baseFollowSpeed, speedBonus, offset, maxIdleDistance, minFollowDistance, maxFollowDistance, fromIdleToFollow,
            fromFollowToIdle);
        return made;
    }

    public void Init(
        Node follower, Node? target, float baseFollowSpeed, float speedBonus, Vector3 offset, float maxIdleDistance, float minFollowDistance,
        float maxFollowDistance, Action? fromIdleToFollow, Action? fromFollowToIdle)
    {
        m_followerTrans = follower;
        ChangeTarget(target);
        m_baseFollowSpeed = baseFollowSpeed;
        m_speedBonus = speedBonus;
        // The bonus is a factor, not an addition: a base of 4 with a bonus of 1.5 gives 6.
        m_followSpeed = baseFollowSpeed * speedBonus;
        m_offset = offset;
        (m_maxIdleDistance, m_minFollowDistance, m_maxFollowDistance) = (maxIdleDistance, minFollowDistance, maxFollowDistance);
        (m_fromIdleToFollow, m_fromFollowToIdle) = (fromIdleToFollow, fromFollowToIdle);
        // From here on the event system holds this object and calls it, until OnDestroy takes it
        // out.
        EventSys.Instance.AddHandler(Event.CameraLateUpdate, CameraLateUpdate);
    }

    public virtual void CameraLateUpdate()
    {
        // With no target, or a destroyed one, the follower stands still and keeps its state;
        // ChangeTarget with a living node lets it go on from there.
        if (!CheckLegal())
        {
            return;
        }
        switch (m_currentState)
        {
            case EnumCurrentState.ECT_None:
                UpdateNoneState();
                break;
            case EnumCurrentState.ECT_Idle:
                UpdateIdleState();
                break;
            case EnumCurrentState.ECT_Follow:
                UpdateFollowState();
                break;
        }
    }

    /// <summary>Whoever takes the follower away calls this.</summary>
    public virtual void OnDestroy() => EventSys.Instance?.RemoveHander(this);

    public void ChangeTarget(Node? target) => m_targetGB = m_targetTrans = target;

    public void CaculateCurrentFollowPostion() { }

    /// <summary>
    /// Leaves height out: (0, 5, 0) and (3, 0, 4) are 5 apart.
    /// </summary>
    protected static float LevelDistance(Vector3 a, Vector3 b) => new Vector2(a.X - b.X, a.Z - b.Z).Length();

    protected virtual void ChangeState(EnumCurrentState state) => m_currentState = state;

    protected virtual bool CheckLegal() => m_targetTrans is { IsDestroyed: false };

    protected virtual void ChangeToIdle()
    {
        ChangeState(EnumCurrentState.ECT_Idle);
        m_fromFollowToIdle?.Invoke();
    }

    protected virtual void ChangeToFollow()
    {
        ChangeState(EnumCurrentState.ECT_Follow);
        m_fromIdleToFollow?.Invoke();
    }

    protected virtual void UpdateIdleState()
    {
        // Starting and stopping use different distances, so that the follower doesn't flicker at
        // one border. With 3 here and a least follow distance of 1, it sets off at 3 and goes on
        // until 1. The least follow distance must stay the smaller one, or the state would flip at
        // each update between the two.
        if (GetDistance() >= m_maxIdleDistance)
        {
            ChangeState(EnumCurrentState.ECT_Follow);
        }
    }

    /// <summary>
    /// A movement per second, so a step has to multiply it by the frame time.
    /// </summary>
    protected virtual Vector3 GetMoveDir() => m_followerTrans.Forward * m_followSpeed;

    protected virtual void UpdateFollowState()
    {
        var distance = GetDistance();
        if (distance <= m_minFollowDistance)
        {
            ChangeState(EnumCurrentState.ECT_Idle);
            return;
        }
        m_targetPosition = m_targetTrans!.ToWorld(m_offset);
        // Turning comes before moving because GetMoveDir goes by where the follower faces.
        SetFollowerForward(m_targetPosition);
        var height = m_followerTrans.Position.Y;
        // In the jump the speed cancels out, so it must not be zero: 6 * 3 / 6 puts the follower 3
        // short of the point, at its old height. A normal step takes the point's height at once
        // and goes forward by speed times frame time, 0.12 for speed 6 and 0.02 seconds.
        m_followerTrans.Position = distance >= m_maxFollowDistance
            ? (m_targetPosition with { Y = height }) - (GetMoveDir() * m_maxIdleDistance / m_followSpeed)
            : (m_followerTrans.Position with { Y = m_targetPosition.Y }) + (GetMoveDir() * Clock.Delta);
    }

    protected virtual void UpdateNoneState() => ChangeState(GetDistance() <= m_maxIdleDistance ? EnumCurrentState.ECT_Idle : EnumCurrentState.ECT_Follow);

    /// <summary>
    /// Measures to the offset point, not to the target itself, and needs a target that CheckLegal
    /// has accepted.
    /// </summary>
    protected virtual float GetDistance() => LevelDistance(m_followerTrans.Position, m_targetTrans!.ToWorld(m_offset));

    /// <summary>Turns it to a place, on the level.</summary>
    public void SetFollowerForward(Vector3 point)
    {
        var way = (point - m_followerTrans.Position) with { Y = 0 };
        // Right above or below the point there is no level direction to face, so the old rotation
        // stays.
        if (way != default)
        {
            m_followerTrans.Rotation = Geometry.Look(way);
        }
    }
}
