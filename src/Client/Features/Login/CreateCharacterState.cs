namespace Client;

/// <summary>The player makes a new role.</summary>
[Pending]
public sealed class CreateCharacterState : BaseGameState
{
    public override EGameStateType GetStateType() => EGameStateType.CreateCharacterState;
}
