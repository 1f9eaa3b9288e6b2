namespace Server;

/// <summary>Who is asked to join a guild or a team, and by whom. Several members may ask the same guest, and each gets his own answer.</summary>
public sealed class Invitations
{
    private const int Most = 100;

    /// <summary>The oldest first.</summary>
    private readonly List<Invitation> _open = [];

    public void Add(long guest, long host)
    {
        Close(guest, host);
        _open.RemoveRange(0, Math.Max(0, _open.Count + 1 - Most));
        _open.Add(new(guest, host));
    }

    /// <summary>Who has asked a guest.</summary>
    public List<long> HostsOf(long guest) => [.. _open.Where(invitation => invitation.Guest == guest).Select(invitation => invitation.Host)];

    /// <summary>False when there is none any more.</summary>
    public bool Close(long guest, long host) => _open.Remove(new(guest, host));

    public void CloseAll(long guest) => _open.RemoveAll(invitation => invitation.Guest == guest);

    private sealed record Invitation(long Guest, long Host);
}
