/*
 * Drags and the wheel change only the wanted angles and distances; OnLateFrame turns them into the
 * node's angles and position in each frame that has a target. OnDrag turns and tilts and, at low
 * tilt, shortens m_CurrentDistance, while OnFrame moves that distance together with its limit,
 * m_CurMaxDistance. HandleRaysHitPush leaves its result in m_OriginPosition, which OnLateFrame
 * copies to the node.
 */
namespace Client;

/// <summary>The camera of the artists' walk: the wheel and drags move it round its target, and walls push it nearer.</summary>
public sealed class ArtFollowCamera : Component
{
    public Node? target;

    /// <summary>Where drags are felt.</summary>
    public Node? dragColliderOBJ;

    public float targetFeetHeight = 0.2f, targetHeadHeight = 1.5f;
    public float MaxDistance = 12, MinDistance = 2;
    public float XRotationSpeed = 0.15f, YRotationSpeed = 0.15f, YPushRotationSpeed = 0.07f;

    /// <summary>Below the middle one, tilting also brings it nearer.</summary>
    public float MaxAngle = 75, PushStartAngle = 15, MinAngle = 5;

    public float WheelScrollSpeed = 1.5f;
    public float m_CurrentDistance = 8;

    private readonly RayHit[] _walls = new RayHit[3];
    private Vector3 m_OriginPosition, m_OriginEulerAngles = new(41, 224, 0);
    private float m_CurMaxDistance, m_targetCenterHight = 0.5f;
    private int m_occlusionLayer;

    public void OnDrag(Node surface, Vector2 delta)
    {
        var pitch = m_OriginEulerAngles.X;
        var tilt = -delta.Y * (pitch > PushStartAngle ? YRotationSpeed : YPushRotationSpeed);
        // Under PushStartAngle the distance follows the tilt: with a limit of 8, a MinDistance of
        // 2 and angles from 15 down to 5, each degree is worth (8 - 2) / 10 = 0.6. From
        // PushStartAngle up, the distance is the limit.
        var distance = pitch < PushStartAngle ? m_CurrentDistance + (tilt * (m_CurMaxDistance - MinDistance) / (PushStartAngle - MinAngle)) : m_CurMaxDistance;
        m_OriginEulerAngles = new(Math.Clamp(pitch + tilt, MinAngle, MaxAngle), m_OriginEulerAngles.Y + (delta.X * XRotationSpeed), 0);
        m_CurrentDistance = Math.Clamp(distance, MinDistance, m_CurMaxDistance);
    }

    public void HandleRaysHitPush(Vector3 viewPoint)
    {
        m_OriginPosition = viewPoint - (m_CurrentDistance * Node.Forward);
        foreach (var hit in _walls.AsSpan(0, Physics.RayAll(viewPoint, -Node.Forward, _walls, m_CurrentDistance, m_occlusionLayer)))
        {
            if (hit.Node.Tag == "CameraCollider")
            {
                var distance = Math.Max(hit.Distance, MinDistance);
                // A wall at 4 stops a camera that wanted 8. The focus height is 1.24 for 4 and
                // 0.72 for 8, so the camera is also lifted by 0.52.
                m_OriginPosition = viewPoint - (distance * Node.Forward) + (Vector3.UnitY * (FocusHeight(distance) - m_targetCenterHight));
                return;
            }
        }
    }

    protected override void OnStart()
    {
        target ??= Scenes.FindByTag("Player");
        (m_CurMaxDistance, m_occlusionLayer) = (m_CurrentDistance, Layers.Mask("Ground"));
        if (dragColliderOBJ != null)
        {
            Listener.Of(dragColliderOBJ).Drag = OnDrag;
        }
    }

    protected override void OnFrame()
    {
        if (Input.Wheel * WheelScrollSpeed is not 0 and var step)
        {
            // The limit is clamped first, because it bounds the distance in the next step. A
            // positive step brings both nearer.
            m_CurMaxDistance = Math.Clamp(m_CurMaxDistance - step, MinDistance, MaxDistance);
            m_CurrentDistance = Math.Clamp(m_CurrentDistance - step, MinDistance, m_CurMaxDistance);
        }
    }

    protected override void OnLateFrame()
    {
        if (target != null)
        {
            (Node.Angles, m_targetCenterHight) = (m_OriginEulerAngles, FocusHeight(m_CurrentDistance));
            // The ray runs along Node.Forward, so the angles have to be set before this call.
            HandleRaysHitPush(target.Position + (target.Up * m_targetCenterHight));
            Node.Position = m_OriginPosition;
        }
    }

    private float FocusHeight(float distance) => Geometry.Lerp(targetFeetHeight, targetHeadHeight, (MaxDistance - distance) / (MaxDistance - MinDistance));
}
