namespace Client;

/// <summary>A general who was called into the fight.</summary>
[Pending]
public class ActorCardComponent : ActorNPCComponent
{
    /// <summary>The share of his lord's attack that he strikes with.</summary>
    public float GetStartAttack() => 1;

    public float GetCardWakeRatio() => 0;
}
