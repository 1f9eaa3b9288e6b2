/*
 * Checks which places a WalkSurvey counts as reached from a starting point, and when it reports a
 * trap, on a terrace 2 m above a yard. Each case adds a railing, stairs or a one-way link to the
 * same two boxes.
 */
namespace EngineTests;

public sealed class WalkSurveyTests
{
    private static readonly Vector3 s_terrace = new(-5, 2, 0), s_yard = new(5, 0, 0);

    /// <summary>A terrace two metres above a yard.</summary>
    [Theory]
    [InlineData("", false, true)]
    [InlineData("railing", false, false)]
    [InlineData("stairs", true, false)]
    [InlineData("way down", true, false)]
    [InlineData("way up", false, false)]
    public void A_yard_that_one_drops_into_needs_a_way_out(string with, bool isReached, bool isTrap)
    {
        List<Vector3> solids = [.. Box(new(-10, -1, -6), new(0, 2, 6)), .. Box(new(0, -1, -6), new(10, 0, 6))];
        solids.AddRange(with switch
        {
            "railing" => Box(new(-0.3f, 2, -6), new(-0.2f, 3.2f, 6)),
            "stairs" => Enumerable.Range(0, 7).SelectMany(step => Box(new(step * 0.5f, 0, 1), new((step + 1) * 0.5f, 1.75f - (step * 0.25f), 5))),
            _ => [],
        });
        // Links are pairs of from and to. Dropping down does not count as reaching the yard, a
        // link down does. A link up leaves the yard unreached but gives a way out, so there is no
        // trap.
        WalkSurvey survey = new([.. solids], [s_terrace], with switch { "way down" => [(s_terrace, s_yard)], "way up" => [(s_yard, s_terrace)], _ => [] });
        Assert.Equal((true, isReached, isTrap), (survey.Reaches(s_terrace), survey.Reaches(s_yard), survey.Traps.Count > 0));
    }

    private static IEnumerable<Vector3> Box(Vector3 a, Vector3 b)
    {
        // Corners 0 to 3 go round the bottom and 4 to 7 lie above them. The 36 indices make 12
        // triangles facing outwards, provided a is the lower corner.
        Vector3[] corners = [a, new(b.X, a.Y, a.Z), new(b.X, a.Y, b.Z), new(a.X, a.Y, b.Z), new(a.X, b.Y, a.Z), new(b.X, b.Y, a.Z), b, new(a.X, b.Y, b.Z)];
        return ((int[])[0, 4, 5, 0, 5, 1, 1, 5, 6, 1, 6, 2, 2, 6, 7, 2, 7, 3, 3, 7, 4, 3, 4, 0, 4, 7, 6, 4, 6, 5, 0, 1, 2, 0, 2, 3]).Select(i => corners[i]);
    }
}
