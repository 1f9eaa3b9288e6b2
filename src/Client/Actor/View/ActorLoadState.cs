namespace Client;

/// <summary>How far an actor's model is.</summary>
public enum ActorLoadState
{
    None = 0,

    /// <summary>It is there, without its animations.</summary>
    Model = 1,
    Ready = 2,
}
