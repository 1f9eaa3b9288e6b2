namespace Client;

/// <summary>How a level was lost; told with <see cref="Event.LevelFail"/>.</summary>
public enum LevelFailReason
{
    ELTE_PlayerDie = 1,
    ELTE_TimeOut = 2,
    ELTE_ExitLv = 4,
}
