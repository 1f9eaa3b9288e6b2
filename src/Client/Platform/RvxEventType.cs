namespace Client;

public enum RvxEventType
{
    BecomeActive = 10,
}
