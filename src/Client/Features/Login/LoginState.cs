namespace Client;

/// <summary>The player stands before the login screen.</summary>
[Pending]
public sealed class LoginState : BaseGameState
{
    public override EGameStateType GetStateType() => EGameStateType.LoginState;
}
