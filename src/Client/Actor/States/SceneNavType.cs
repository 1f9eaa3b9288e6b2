namespace Client;

/// <summary>Who sent the actor on its way.</summary>
public enum SceneNavType
{
    None = 0,
    Manual = 1,
    AutoFight = 2,
    FollowLeader = 3,
    PVEEscort = 4,
    WeddingParade = 5,
    ImperialExamination = 6,
}
