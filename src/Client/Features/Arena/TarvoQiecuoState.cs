namespace Client;

/// <summary>How far a friendly duel has come.</summary>
public enum TarvoQiecuoState
{
    Out = 0,
    WaitingReponse = 1,
    Preparing = 2,
    Fighting = 3,
    End = 4,
}
