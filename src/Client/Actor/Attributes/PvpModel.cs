namespace Client;

/// <summary>Whether a player leaves others in peace.</summary>
public enum PvpModel
{
    Peace = 0,
    Free = 1,
}
