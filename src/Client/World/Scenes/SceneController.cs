namespace Client;

/// <summary>Runs a single-player level.</summary>
[Pending]
public class SceneController
{
    /// <summary>1 when the level is ready.</summary>
    public float loadingProgress => 1;

    /// <summary>Leaves a dungeon before its end.</summary>
    public void GiveupAndQuitFuben() { }
}
