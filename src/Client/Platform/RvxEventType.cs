namespace Client;

public enum RvxEventType
{
    FinishNewPlayerTask = 4,
    PlayerLevelUp = 7,
    PlayerExpUp = 8,
    BecomeActive = 10,
}
