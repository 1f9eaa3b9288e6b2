/*
 * Copies the scene's fog once, at the start, and reports contacts through static events. Each
 * event passes the area itself, so that a handler can read both its target and its default values;
 * no fog is changed here.
 */
namespace Client;

/// <summary>An area with a fog of its own. It remembers the scene's, for those who leave it.</summary>
public sealed class SceneFogController : Component
{
    public static Action<SceneFogController, Node?>? enterFogArea, leaveFogArea;

    public FogMode targetMode = FogMode.Linear, defaultMode = FogMode.Linear;
    public float targetStartDistance, targetEndDistance, targetDensity, defaultStartDistance, defaultEndDistance, defaultDensity;
    public Color targetColor, defaultColor;
    public float densityChangeSpeed, colorChangeSpeed;

    protected override void OnStart()
    {
        var air = Surroundings.Scene;
        defaultMode = air.FogMode;
        defaultStartDistance = air.FogStart;
        defaultEndDistance = air.FogEnd;
        defaultDensity = air.FogDensity;
        defaultColor = air.FogColor;
    }

    protected override void OnContactBegin(Collider other) => enterFogArea?.Invoke(this, other.Node);

    protected override void OnContactEnd(Collider other) => leaveFogArea?.Invoke(this, other.Node);

    /// <summary>
    /// A destroyed area raises the leave event too, whether or not anybody was inside. The node is
    /// null then, so handlers must accept that.
    /// </summary>
    protected override void OnDestroyed() => leaveFogArea?.Invoke(this, null);
}
