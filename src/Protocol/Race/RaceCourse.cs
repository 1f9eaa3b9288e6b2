using System.Numerics;
using tarvo_resource;
using tools.MapData;

namespace Protocol;

/// <summary>The gates of a race course, seen from above. They count from 0 here, and on through the laps.</summary>
public sealed class RaceCourse(ReqMap file)
{
    private const int GatePoint = 43;

    /// <summary>A rider has passed when he is so many metres behind a gate, and no further than so many from its middle.</summary>
    private const float Behind = 2.5f, HalfWidth = 5;

    private readonly ReqMapItem[] _gates = [.. file.m_mapItemList.Where(item => item.m_pointType == GatePoint).OrderBy(item => item.m_id)];

    public int Gates => _gates.Length;

    /// <summary>In degrees.</summary>
    public float HeadingOf(int gate) => _gates[gate % Gates].m_rotation!.y;

    /// <summary>Where a rider is who has just passed a gate.</summary>
    public Vector2 After(int gate) => new Vector2(_gates[gate % Gates].m_position!.x, _gates[gate % Gates].m_position!.z) + (Forward(gate) * Behind);

    /// <summary>The metres that nobody can save from the first gate to this one.</summary>
    public float LeastWayTo(int gate) => Enumerable.Range(0, gate).Sum(from => Vector2.Distance(After(from), After(from + 1)));

    public bool Passes(int gate, Vector2 from, Vector2 to)
    {
        var (before, after) = (Vector2.Dot(from - After(gate), Forward(gate)), Vector2.Dot(to - After(gate), Forward(gate)));
        return before < 0 && after >= 0 && Vector2.Distance(Vector2.Lerp(from, to, before / (before - after)), After(gate)) <= HalfWidth;
    }

    /// <summary>The number, from 1, of the first gate that one round of a way does not pass; 0 for none. The round sets out from the way's end.</summary>
    public int FirstMissed(ResSaimaRobotWay way)
    {
        Vector2[] points = [.. way.pos.TakeLast(1).Concat(way.pos).Select(point => new Vector2(point.X, point.Z))];
        var gate = 0;
        for (var i = 1; i < points.Length && gate < Gates; i++)
        {
            gate += Passes(gate, points[i - 1], points[i]) ? 1 : 0;
        }
        return gate < Gates ? gate + 1 : 0;
    }

    private Vector2 Forward(int gate) => new(MathF.Sin(float.DegreesToRadians(HeadingOf(gate))), MathF.Cos(float.DegreesToRadians(HeadingOf(gate))));
}
