namespace Client;

/// <summary>What a running activity does about one that wants to start.</summary>
public enum MutexBehaviour
{
    /// <summary>Forbids it.</summary>
    Block,

    /// <summary>Asks the player whether to make way.</summary>
    Prompt,

    /// <summary>Makes way.</summary>
    Exit,
}
