/*
 * Follows a static target, shared by all instances, at a fixed offset and then rebuilds the shadow
 * receiver. The first late frame that has a target runs GetReady to set up receiver, camera and
 * projector; without a target nothing happens.
 */
namespace Client;

/// <summary>Keeps what draws the hero's shadow above him. It glides up and down, so that jumps don't shake the shadow.</summary>
public sealed class FollowPlayerOffset : Component
{
    private const float Reach = 100, LongestGlide = 5;

    public static Node? target;

    public float xOffset = 10, yOffset = 15, zOffset = 5;
    public float yFollowSpeed = 1;

    private ShadowReceiver? m_ReceiverBase;
    private bool _isReady;

    private Vector3 Goal => target!.Position + new Vector3(xOffset, yOffset, zOffset);

    public void UpdateCameraPosition()
    {
        var (goal, height) = (Goal, Node.Position.Y);
        // X and Z follow at once and only the height glides. At speed 1, a gap of 4 closes by 0.08
        // in a frame of 0.02 seconds; a gap above 5 is jumped.
        Node.Position = MathF.Abs(height - goal.Y) > LongestGlide ? goal : goal with { Y = Geometry.Lerp(height, goal.Y, yFollowSpeed * Clock.Delta) };
    }

    protected override void OnStart() => Node.Tag = "ShadowCamera";

    protected override void OnLateFrame()
    {
        if (target == null)
        {
            return;
        }
        // This waits for a target because GetReady reads Goal, which needs one.
        if (!_isReady)
        {
            GetReady();
        }
        UpdateCameraPosition();
        // Comes after the move, so that the rebuild works with this frame's position.
        m_ReceiverBase?.Rebuild();
    }

    private void GetReady()
    {
        _isReady = true;
        m_ReceiverBase = Node.GetBelow<ShadowReceiver>(withInactive: true);
        m_ReceiverBase?.IsManual = true;
        if (Node.Get<Camera>() is { } camera)
        {
            (camera.ReplacementShader, camera.Far) = (Dn2Util.FindShader(ShadowPicture.MaskShader) ?? camera.ReplacementShader, Reach);
        }
        if (Node.GetBelow<Projector>(withInactive: true) is { } projector)
        {
            projector.Far = Reach;
            projector.Material?.SetFloat("_Alpha", 0.4f);
        }
        // Starts at the goal, so the first frame has no height to glide through.
        Node.Position = Goal;
    }
}
