namespace Client;

/// <summary>How far a walk to a destination is.</summary>
public enum ActorNavState
{
    Moving = 0,
    Reached = 1,
    Failed = 2,
}
