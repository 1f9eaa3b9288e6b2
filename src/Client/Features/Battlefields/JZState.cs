namespace Client;

/// <summary>How far a battle for Jing Province has come, in the server's numbers.</summary>
public enum JZState
{
    None = 0,
    Applied = 1,
    Ready = 2,
    Started = 3,
    Finished = 4,
}
