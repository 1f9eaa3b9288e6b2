namespace Client;

/// <summary>Why a step or a guide can't go on.</summary>
[Flags]
public enum NewPlayerGuideCheckResult
{
    Success = 0,
    WindowError = 1,
    UIError = 2,
    SceneError = 4,
    TypeError = 8,
    Ineligible = 16,
    Skip = 32,
    Accomplished = 64,
    LevelInsufficientError = 128,
    Error = 256,
    LevelExceedError = 512,
}
