namespace Client;

/// <summary>The player is on a map that an area server runs: in town, in open land, or in a battle with others.</summary>
public sealed class MainCityState : SceneBaseState
{
    /// <summary>The scene is there; what is left is the server's answers, the people and the main screen.</summary>
    private const float SceneLoaded = 0.51f;

    public override EGameStateType GetStateType() => EGameStateType.MainCityState;

    public override void Enter()
    {
        ProgressValue = SceneLoaded;
        m_changeProgress = false;
    }

    public override void Leave()
    {
        CCardModelCache.ClearAll();
        base.Leave();
    }

    /// <summary>All start data must be asked for again.</summary>
    public void ResetNetData() => m_initDataSwitch = StartData.None;
}
