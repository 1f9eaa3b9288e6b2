namespace Client;

/// <summary>The higher score first, missing lines last; equal scores go by the player's id.</summary>
public sealed class PlayerScoreInfoComparer : IComparer<PlayerScoreInfo>
{
    public int Compare(PlayerScoreInfo? x, PlayerScoreInfo? y) =>
        x == null || y == null ? (x == null).CompareTo(y == null) : (y.score, x.playerId).CompareTo((x.score, y.playerId));
}
