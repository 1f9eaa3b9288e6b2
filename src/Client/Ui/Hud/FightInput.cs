namespace Client;

/// <summary>Turns stick, keys and buttons into orders for the hero.</summary>
[Pending]
[RegisterSystem(typeof(FightInput), isInitNeed: false)]
public sealed class FightInput : TCoreSystem<FightInput>
{
    public void AttachController(ActorController playerController) { }

    public void DetachController() { }

    /// <summary>Notes when the player himself last steered.</summary>
    public void RecordLastManualOperation(PlayerManualOperation operation) { }
}

public enum PlayerManualOperation
{
    Move = 0,
    Cast = 1,
    Count = 2,
}
