namespace Client;

/// <summary>Asks for a walk of the hero: send it with <see cref="EEventType.DORNIK2_PlayerGotoPos"/>.</summary>
/// <param name="desPos">Where to.</param>
/// <param name="navCallback">Called once, with true when the hero has arrived.</param>
/// <param name="stopDis">How near is near enough.</param>
/// <param name="type">On whose behalf.</param>
public struct SceneNavRequest(Vector3 desPos, Action<bool>? navCallback, float stopDis, SceneNavType type)
{
    private const float UsualDistance = 0.5f;

    public Vector3 desPos = desPos;
    public float stopDis = stopDis;
    public Action<bool>? navCallback = navCallback;
    public SceneNavType type = type;

    public void Reset() => this = new(default, null, UsualDistance, SceneNavType.None);
}
