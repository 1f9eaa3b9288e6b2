namespace Client;

/// <summary>The points of the parade, and how far it has come.</summary>
public sealed class MarriageRouteMgr
{
    private readonly List<ResWeddingRoute> m_routes = [];
    private int curIndex;

    public void Init()
    {
        m_routes.Clear();
        m_routes.AddRange(TableLoader.Instance.All<ResWeddingRoute>());
        curIndex = 0;
    }

    /// <summary>Null behind the last.</summary>
    public ResWeddingRoute? GetCurRoute() => m_routes.ElementAtOrDefault(curIndex);

    public ResWeddingRoute? MoveOn()
    {
        curIndex++;
        return GetCurRoute();
    }
}
