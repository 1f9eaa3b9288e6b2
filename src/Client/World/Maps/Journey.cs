namespace Client;

/// <summary>
/// The hero's way to a map: how far he is, and whom to tell how it ends, which happens exactly once. <see cref="MapMgr"/> has one at most, and
/// whatever it says of a way under way is read from it.
/// </summary>
/// <param name="told">Called with true when he is there, with false when nothing comes of it.</param>
internal sealed class Journey(Action<bool>? told)
{
    /// <summary>Stands for "no request is under way": it leads to no other map.</summary>
    public const CS_CMD Idle = CS_CMD.CS_AREA_CMD_ITEM_OPEN;

    private Action<bool>? _told = told;

    public enum Stage
    {
        /// <summary>Nobody was asked to let him in yet. Another journey may take its place.</summary>
        Wished,

        /// <summary>A server is asked. He still stands where he was.</summary>
        Asked,

        /// <summary>He was let in, and the scene changes.</summary>
        Loading,

        /// <summary>The scene is there; its screen is still built.</summary>
        Arriving,
    }

    public Stage At { get; set; }

    /// <summary>What was asked for; null before.</summary>
    public MapDataBase? To { get; set; }

    /// <summary>The town is loaded anew because the player wants it to look different.</summary>
    public bool IsReload { get; set; }

    /// <summary>The line was lost on the way: who is refused must enter the map again on which he stands.</summary>
    public bool HasLostLine { get; set; }

    /// <summary>The request that waits for its answer.</summary>
    public CS_CMD Request
    {
        get;
        set
        {
            field = value;
            AskedAt = Clock.RealTime;
        }
    } = Idle;

    public double AskedAt { get; private set; }

    /// <summary>Neither arrived nor refused. Another journey would leave the hero between two places.</summary>
    public bool IsUnderWay => At is Stage.Asked or Stage.Loading;

    public void Tell(bool isThere)
    {
        var told = _told;
        _told = null;
        told?.Invoke(isThere);
    }
}
