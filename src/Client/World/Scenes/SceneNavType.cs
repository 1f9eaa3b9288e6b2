namespace Client;

/// <summary>On whose behalf the hero walks.</summary>
public enum SceneNavType
{
    None = 0,

    /// <summary>The player asked for it.</summary>
    Manual = 1,

    AutoFight = 2,
    FollowLeader = 3,
    PVEEscort = 4,
    WeddingParade = 5,
    ImperialExamination = 6,
}
