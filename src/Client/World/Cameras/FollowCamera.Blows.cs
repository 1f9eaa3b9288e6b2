/*
 * Effects come in through the Handle methods, which only store numbers; TranslateUpdate and
 * ShakingUpdate play them frame by frame. Zooms and shifts become m_Zoom and m_Translate, which
 * FollowUpdate adds to m_OriginPosition, and TranslateUpdate eases m_CameraPosition there along
 * m_AnimationCurve. A shake moves only Node.Position, in swings around m_OcclusionAvoidPosition,
 * so that place has to be worked out before ShakingUpdate runs.
 */
namespace Client;

/// <summary>How blows and skills move the camera: shakes, zooms and shifts. Towns stay calm.</summary>
public partial class FollowCamera
{
    private static readonly KeyCurve m_AnimationCurve = CurveInit();

    public ShakeType shakeType;
    public ShakeShartType shakeStartType = ShakeShartType.ends;

    /// <summary>How far one swing goes, and its seconds.</summary>
    public float strength = 0.1f, duration = 0.05f;

    private float m_LeftShakingTime, random, m_lerpTime;
    private bool isShaking, isShakingPreFrame = true;
    private int startAngle, angleRange, m_shakeTimes;
    private Vector3 m_startPos, m_targetPos, m_up, m_right;

    /// <summary>Added to where the camera wants to be, until it is reset.</summary>
    private Vector3 m_Zoom, m_Translate;

    private float m_TranslateDistance, m_TranslateTime, m_CurrentTime;
    private Vector3 m_TranslateStartPos;
    private bool m_IsTranslating;

    public enum ShakeType
    {
        uniform,
        variable,
    }

    /// <summary>Where each swing begins.</summary>
    public enum ShakeShartType
    {
        center,
        ends,
    }

    /// <summary>
    /// True means that effects are dropped; without a MapMgr they play.
    /// </summary>
    public static bool CameraEffectFilter() => MapMgr.Instance is { } maps
        && (maps.CurrentMapType is enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine || maps.IsGuildCityBattle());

    /// <summary>Shakes never add up: one that runs is replaced only by force.</summary>
    public void HandleStartShaking(ShakeCamera shakeCamera, bool isForceStart)
    {
        // The length is the end minus the start, so times of 1 and 1.5 give half a second. A
        // forced shake leaves m_shakeTimes alone: a swing under way still runs to its target, and
        // the next ones take the new angles and strength.
        if (isForceStart || m_LeftShakingTime <= 0)
        {
            (m_LeftShakingTime, startAngle, angleRange) = (shakeCamera.m_time.Y - shakeCamera.m_time.X, shakeCamera.m_StartAngle, shakeCamera.m_AngleRange);
            (strength, duration, random) = (shakeCamera.m_Strength, shakeCamera.m_Duraction, shakeCamera.m_Random);
        }
    }

    public void HandleStopSkaking() => m_LeftShakingTime = 0;

    public void HandleStartZoom(float time, float distance) => StartTranslate(time, distance, 0);

    public void HandleStartTranslate(float time, float distance) => StartTranslate(time, distance, 1);

    /// <summary>Type 0 goes along the view, type 1 along where the hero looks.</summary>
    public void StartTranslate(float time, float distance, int type)
    {
        (m_CurrentTime, m_TranslateTime, m_TranslateStartPos) = (0, time, m_CameraPosition);
        // Neither offset ends with the time. Each stays until it is set again, so the way back is
        // another call with a distance of 0; a mouse drag clears m_Zoom too.
        if (type == 1)
        {
            m_TranslateDistance = distance;
        }
        else if (type == 0)
        {
            m_Zoom = Node.Forward * distance;
        }
    }

    private static KeyCurve CurveInit()
    {
        float[] times = [0, 0.05f, 0.1f, 0.2f, 0.25f, 0.3f, 0.4f, 0.5f, 0.6f, 0.7f, 0.75f, 0.8f, 0.85f, 0.9f, 0.95f, 1];
        float[] values = [0, 0.006f, 0.034f, 0.16f, 0.227f, 0.3f, 0.462f, 0.621f, 0.764f, 0.882f, 0.927f, 0.96f, 0.982f, 0.993f, 0.9989f, 1];
        // The slope at a key is that of the line between its neighbours: at 0.05 it is (0.034 - 0)
        // / (0.1 - 0) = 0.34. Both ends are flat, for a soft start and stop.
        float Slope(int i) => i == 0 || i == times.Length - 1 ? 0 : (values[i + 1] - values[i - 1]) / (times[i + 1] - times[i - 1]);
        return new([.. times.Select((time, i) => new CurveKey(time, values[i], Slope(i), Slope(i)))]);
    }

    private void TranslateUpdate()
    {
        m_Zoom = m_IsMouseDrag ? default : m_Zoom;
        m_Translate = target!.forward * m_TranslateDistance;
        if (m_IsTranslating = m_CurrentTime < m_TranslateTime)
        {
            m_CurrentTime += Clock.Delta;
            // After 0.1 of 0.4 seconds the curve stands at 0.227, so 22.7 percent of the way is
            // done. A time of 0 never gets here, so nothing is divided by zero.
            m_CameraPosition = Geometry.Lerp(m_TranslateStartPos, m_OriginPosition, m_AnimationCurve.Evaluate(m_CurrentTime / m_TranslateTime));
        }
    }

    private void ShakingUpdate()
    {
        m_LeftShakingTime -= (isShaking = m_LeftShakingTime > 0) ? Clock.Delta : 0;
        // A drag wins over the shake, whose time runs on. If some is left afterwards, it begins
        // again with a first swing.
        if (m_IsMouseDrag)
        {
            (isShaking, m_shakeTimes) = (false, 0);
            return;
        }
        if (isShaking)
        {
            if (m_shakeTimes == 0 || Vector3.DistanceSquared(Node.Position, m_targetPos) < 0.0001f)
            {
                BeginSwing();
            }
            m_lerpTime += duration > 0 ? Clock.Delta / duration : 1;
            Node.Position = shakeType == ShakeType.uniform
                ? Geometry.Lerp(m_startPos, m_targetPos, m_lerpTime) : Geometry.Lerp(Node.Position, m_targetPos, Clock.Delta * duration);
        }
        else if (isShakingPreFrame)
        {
            (m_shakeTimes, m_lerpTime) = (0, 0);
            // Done in the first calm frame only, to bring the node back from where the last swing
            // left it. isShakingPreFrame starts as true, so this also happens once before any
            // shake.
            m_startPos = m_targetPos = Node.Position = m_OcclusionAvoidPosition;
        }
        isShakingPreFrame = isShaking;
    }

    /// <summary>Swings go into a sector and the opposite one in turn, across the view as it is when the shake begins.</summary>
    private void BeginSwing()
    {
        var isFirst = ++m_shakeTimes == 1;
        if (isFirst)
        {
            (m_up, m_right) = (Node.Up, Node.Right);
        }
        var m_shakeAngle = isFirst ? startAngle : Dice.Shared.Range(startAngle, angleRange) + (m_shakeTimes % 2 == 0 ? 180 : 0);
        // 0 degrees is up and 90 is right, since the sine goes with m_right.
        var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(m_shakeAngle));
        var m_route = ((m_right * sine) + (m_up * cosine)) * Dice.Shared.Range(strength - random, strength);
        // With ends, a later swing sets out from the last target and so passes the middle; with
        // center it starts from the middle.
        m_startPos = isFirst || shakeStartType == ShakeShartType.center ? m_OcclusionAvoidPosition : m_targetPos;
        (m_targetPos, m_lerpTime) = (m_OcclusionAvoidPosition + m_route, 0);
    }

    private static void UnlessFiltered(Action effect)
    {
        if (!CameraEffectFilter())
        {
            effect();
        }
    }
}
