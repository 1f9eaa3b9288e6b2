namespace Engine;

/// <summary>Tells of a land, without a scene, where somebody on foot can get, and where he would be caught.</summary>
public sealed class WalkSurvey
{
    /// <summary>A body that is steered by hand gets through narrower gaps than paths do.</summary>
    private const float Slim = 0.4f;

    /// <summary>How near one must come to a place.</summary>
    private const float Near = 2.5f;

    private readonly NavGrid _grid;
    private readonly HashSet<int> _reached;

    /// <param name="solids">All that is solid, as triangles.</param>
    /// <param name="entrances">Where people are set down.</param>
    /// <param name="ways">What takes them from one place to another without walking.</param>
    public WalkSurvey(Vector3[] solids, IReadOnlyList<Vector3> entrances, IReadOnlyList<(Vector3 From, Vector3 To)> ways)
    {
        var ground = new CollisionMesh(solids, [.. Enumerable.Range(0, solids.Length)]);
        _grid = new(ground);
        List<(int From, int To, Vector3 Landing)> Links(float radius) => [.. ways.Select(way => (Area(way.From, radius), Area(way.To, radius), way.To))];
        _reached = Spread(entrances.Select(place => Area(place, NavMesh.DefaultRadius)), Links(NavMesh.DefaultRadius));

        List<(int From, int To, Vector3 Landing)> links = [.. Links(Slim), .. _grid.Drops(ground, Slim)];
        var entered = Spread(entrances.Select(place => Area(place, Slim)), links);
        var left = Spread(entrances.Concat(ways.Select(way => way.To)).Select(place => Area(place, Slim)),
            [.. links.Select(link => (link.To, link.From, link.Landing))]);
        Traps = [.. links.Where(link => entered.Contains(link.From) && !left.Contains(link.To)).DistinctBy(link => link.To).Select(link => link.Landing)];
    }

    /// <summary>Places to which one can drop, and from which nothing leads back to an entrance or on along a way.</summary>
    public IReadOnlyList<Vector3> Traps { get; }

    /// <summary>Whether a path leads from an entrance to the place.</summary>
    public bool Reaches(Vector3 place) => _reached.Any(area => _grid.AreaNear(place, NavMesh.DefaultRadius, Near, area) != 0);

    private static HashSet<int> Spread(IEnumerable<int> areas, List<(int From, int To, Vector3 Landing)> links)
    {
        HashSet<int> all = [.. areas.Where(area => area != 0)];
        while (links.Find(link => link.To != 0 && all.Contains(link.From) && !all.Contains(link.To)) is { To: not 0 } next)
        {
            all.Add(next.To);
        }
        return all;
    }

    private int Area(Vector3 place, float radius) => _grid.AreaNear(place, radius, Near);
}
