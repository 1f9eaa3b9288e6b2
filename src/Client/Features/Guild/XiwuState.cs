namespace Client;

/// <summary>How far the paired drill has come.</summary>
public enum XiwuState
{
    Waiting = 0,
    Start = 1,
}
