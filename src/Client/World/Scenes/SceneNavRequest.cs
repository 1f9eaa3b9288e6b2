namespace Client;

/// <summary>Asks for a walk of the hero: send it with <see cref="Event.DORNIK2_PlayerGotoPos"/>.</summary>
/// <param name="desPos">Where to.</param>
/// <param name="navCallback">Called once, whatever happens, with true when the hero has arrived. It may not ask again for a walk that failed.</param>
/// <param name="stopDis">How near is near enough.</param>
/// <param name="type">On whose behalf.</param>
public struct SceneNavRequest(Vector3 desPos, Action<bool>? navCallback, float stopDis, SceneNavType type)
{
    private const float UsualDistance = 0.5f;

    public Vector3 desPos = desPos;
    public float stopDis = stopDis;
    public Action<bool>? navCallback = navCallback;
    public SceneNavType type = type;

    /// <summary>The townsman who waits for the hero.</summary>
    public SceneActor? Host { get; init; }

    /// <summary>A talk or a fight begins there, which must not surprise a player who has opened a window on the way.</summary>
    public bool WaitsForReader { get; init; }

    public void Reset() => this = new(default, null, UsualDistance, SceneNavType.None);
}
