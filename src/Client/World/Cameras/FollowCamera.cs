namespace Client;

/// <summary>The camera that follows the hero.</summary>
[Pending]
public sealed class FollowCamera : Component
{
    /// <summary>The wanted angles and distance, kept from scene to scene.</summary>
    public static Vector3 m_OriginEulerAngles = new(41, -136, 0);

    public static float m_OriginDistanceToTarget = 12;
    public static VisualType m_VisualType;

    public void Init() { }
}
