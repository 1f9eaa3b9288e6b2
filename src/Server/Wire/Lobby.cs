namespace Server;

/// <summary>
/// The connections that have not yet said who they are. Whoever opens many of them only pushes out his own: the oldest go first, and a
/// client speaks at once.
/// </summary>
internal sealed class Lobby
{
    private const int Most = 200;

    private readonly LinkedList<IDisposable> _waiting = [];
    private readonly Lock _gate = new();

    public LinkedListNode<IDisposable> Enter(IDisposable connection)
    {
        IDisposable? oldest = null;
        lock (_gate)
        {
            if (_waiting.Count >= Most)
            {
                oldest = _waiting.First!.Value;
                _waiting.RemoveFirst();
            }
        }
        oldest?.Dispose();
        lock (_gate)
        {
            return _waiting.AddLast(connection);
        }
    }

    public void Leave(LinkedListNode<IDisposable> place)
    {
        lock (_gate)
        {
            if (place.List != null)
            {
                _waiting.Remove(place);
            }
        }
    }
}
