namespace Client;

public enum MountState
{
    /// <summary>It has reached its next level, and the player has not looked yet.</summary>
    MS_AdvComplete,

    MS_AdvUnderWay,
    MS_Unlocked,
    MS_Locked,
}
