namespace Client;

/// <summary>
/// Somebody whom a system remembers from one frame to the next. Actor objects are used again, also for others on the next map: as soon as he has
/// gone, this is nobody. A player comes again under his own number: keep that.
/// </summary>
public readonly struct KeptActor<T>(T? actor)
    where T : BaseSceneActor
{
    private readonly long _id = actor?.m_SerialID ?? 0;

    public T? Actor => ActorManager.Instance?.GetActorByID(_id) == actor ? actor : null;
}
