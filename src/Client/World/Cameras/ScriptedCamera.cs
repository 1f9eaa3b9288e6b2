namespace Client;

/// <summary>A camera that plays moves of its own in place of the one behind the hero, and may glide back to that one at the end.</summary>
public abstract class ScriptedCamera : Component
{
    /// <summary>What the animator plays between moves.</summary>
    protected const string IdleState = "idle";

    protected Animator? m_animator;
    protected Camera? m_camera;
    protected string m_currentAnimName = "";

    /// <summary>Glides back at the end of the move instead of jumping.</summary>
    protected bool m_needSmooth;

    public void HandlePause(bool pause)
    {
        if (m_animator != null)
        {
            m_animator.Speed = pause ? 0 : 1;
        }
    }

    protected override void OnDestroyed() => EventSys.Instance?.RemoveHander(this);

    /// <summary>One step towards the camera behind the hero; <see cref="m_needSmooth"/> ends when it is reached.</summary>
    protected void GlideBack()
    {
        const float Speed = 5, NearEnough = 1;
        if (m_camera == null || FollowCamera.m_Camera is not { IsDestroyed: false } goal)
        {
            m_needSmooth = false;
            return;
        }
        if (m_animator != null)
        {
            // It would put the camera back to the end of the move.
            m_animator.Enabled = false;
        }
        var (eye, share) = (m_camera.Node, Math.Min(Clock.Delta * Speed, 1));
        eye.Position = Geometry.Lerp(eye.Position, goal.Node.Position, share);
        eye.Rotation = Quaternion.Slerp(eye.Rotation, goal.Node.Rotation, share);
        m_camera.FieldOfView = Geometry.Lerp(m_camera.FieldOfView, goal.FieldOfView, share);
        m_needSmooth = Vector3.Distance(eye.Position, goal.Node.Position) > NearEnough
            || Geometry.AngleBetween(eye.Rotation, goal.Node.Rotation) > NearEnough;
    }

    /// <summary>Ends the present move without a trace.</summary>
    protected void BackToIdle()
    {
        if (m_animator != null)
        {
            m_animator.Enabled = true;
            m_animator.Play(IdleState);
        }
        m_needSmooth = false;
        if (m_camera != null)
        {
            m_camera.Enabled = false;
            m_camera.Node.LocalPosition = default;
        }
    }
}
