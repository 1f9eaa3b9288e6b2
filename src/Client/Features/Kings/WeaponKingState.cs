namespace Client;

/// <summary>How far the hero's tournament has come.</summary>
public enum WeaponKingState
{
    None = 0,
    SignUp = 1,
    Applied = 2,
    MeleeWaiting = 3,
    MeleeStart = 4,
    MeleeFinish = 5,
    DuelWaiting = 6,
    DuelStart = 7,
    DuelFinish = 8,
    Ready = 9,
    Started = 10,
    Finished = 11,
}
