namespace Client;

/// <summary>What a legend weapon waits for.</summary>
public enum LegendWeaponState
{
    /// <summary>It is not owned yet.</summary>
    Wait2Active = 1,

    /// <summary>Experience for its star.</summary>
    Wait2Inject = 2,

    /// <summary>All stars of its grade are full.</summary>
    Wait2UpGrade = 3,

    Wait2UpStar = 4,
    Max = 5,
}
