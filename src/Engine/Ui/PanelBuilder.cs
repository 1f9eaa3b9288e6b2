/*
 * Merges the quads of a panel's widgets into as few groups as the drawing order allows, one for
 * each texture and material in turn. Build first only notes runs, which are stretches of quads in
 * a widget's own geometry, and Join hangs each on a group or starts a new one. When the size of
 * each group is known, Copy writes its runs into the panel's geometry, moved into the panel's
 * space and faded. The two lists are shared by all calls and emptied at the end, so one Build must
 * finish before the next starts.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Puts together what the widgets of a panel show. Quads of one texture are drawn together wherever nothing of another texture lies
/// between them, so a list of rows with icons and texts takes two draws instead of two for each row.
/// </summary>
internal static class PanelBuilder
{
    /// <summary>How many groups back a widget may join.</summary>
    private const int LookBack = 16;

    /// <summary>
    /// In drawing order: a later group lies over an earlier one.
    /// </summary>
    private static readonly List<Group> s_groups = [];
    private static readonly List<Run> s_runs = [];

    /// <summary>
    /// A chain of runs with one texture and material. FirstRun and LastRun are indices into s_runs,
    /// and Min and Max enclose all its runs.
    /// </summary>
    private struct Group
    {
        public Texture? Texture;
        public Material? Material;
        public Vector2 Min;
        public Vector2 Max;
        public int FirstRun;
        public int LastRun;
        public int Quads;
    }

    private struct Run
    {
        public Widget Widget;
        public UiGeometry Source;
        public int FirstQuad;
        public int Quads;
        public Vector2 Min;
        public Vector2 Max;
        /// <summary>
        /// The index of the next run in the same group, or -1 at the end of the chain.
        /// </summary>
        public int Next;
    }

    public static void Build(List<Widget> widgets, UiGeometry into)
    {
        into.Clear();
        foreach (var widget in widgets)
        {
            var source = widget.Show();
            if (source.VertexCount > 0)
            {
                (var min, var max) = Around(source.Min, source.Max, widget.InPanel);
                foreach (var batch in source.BatchList)
                {
                    Join(batch,
                        new() { Widget = widget, Source = source, FirstQuad = batch.FirstQuad, Quads = batch.QuadCount, Min = min, Max = max, Next = -1 });
                }
            }
        }
        foreach (ref var group in CollectionsMarshal.AsSpan(s_groups))
        {
            // The space for the whole group is taken at once, so that its runs lie together in one
            // piece, whichever widgets they came from.
            var to = into.Add(group.Quads, group.Texture, group.Material);
            for (var i = group.FirstRun; i >= 0; i = s_runs[i].Next)
            {
                ref var run = ref CollectionsMarshal.AsSpan(s_runs)[i];
                Copy(run.Source.Vertices.AsSpan(run.FirstQuad * 4, run.Quads * 4), to, run.Widget, group.Texture);
                to = to[(run.Quads * 4)..];
            }
        }
        s_groups.Clear();
        s_runs.Clear();
    }

    private static void Join(in UiBatch batch, in Run run)
    {
        var number = s_runs.Count;
        s_runs.Add(run);
        // Spans over a list go stale when it grows, so this one is taken for a list that grows
        // only after the loop, and that of s_runs only after the run was added.
        var groups = CollectionsMarshal.AsSpan(s_groups);
        for (var i = groups.Length - 1; i >= 0 && i >= groups.Length - LookBack; i--)
        {
            ref var group = ref groups[i];
            // Joining draws the run before all later groups. That is allowed here, since the loop
            // got past each of them only because the run overlaps none. The icon of a second row
            // thus passes the first row's text and joins the first icon.
            if (ReferenceEquals(group.Texture, batch.Texture) && ReferenceEquals(group.Material, batch.Material))
            {
                // Hung on at the end, so runs within a group keep the order of their widgets.
                CollectionsMarshal.AsSpan(s_runs)[group.LastRun].Next = number;
                group.LastRun = number;
                group.Quads += run.Quads;
                group.Min = Vector2.Min(group.Min, run.Min);
                group.Max = Vector2.Max(group.Max, run.Max);
                return;
            }
            if (IsCovered(group, run))
            {
                break;
            }
        }
        s_groups.Add(new()
        {
            Texture = batch.Texture,
            Material = batch.Material,
            Min = run.Min,
            Max = run.Max,
            FirstRun = number,
            LastRun = number,
            Quads = run.Quads,
        });
    }

    private static bool IsCovered(in Group group, in Run run)
    {
        // The box around the whole group is a quick test that may hit a gap. Runs at heights 0 to
        // 10 and 40 to 50 have a box from 0 to 50, yet one at 20 to 30 touches neither, so the
        // runs decide.
        if (!Overlap(group.Min, group.Max, run.Min, run.Max))
        {
            return false;
        }
        var runs = CollectionsMarshal.AsSpan(s_runs);
        for (var i = group.FirstRun; i >= 0; i = runs[i].Next)
        {
            if (Overlap(runs[i].Min, runs[i].Max, run.Min, run.Max))
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>
    /// Boxes that only share an edge don't overlap, so rows that touch can still be drawn together.
    /// </summary>
    private static bool Overlap(Vector2 min, Vector2 max, Vector2 otherMin, Vector2 otherMax) =>
        min.X < otherMax.X && max.X > otherMin.X && min.Y < otherMax.Y && max.Y > otherMin.Y;

    private static (Vector2 Min, Vector2 Max) Around(Vector2 min, Vector2 max, in Matrix3x2 matrix)
    {
        Vector2 a = Vector2.Transform(min, matrix), b = Vector2.Transform(max, matrix);
        // Without turn or skew two opposite corners are enough; otherwise all four are needed to
        // enclose the shape.
        if (matrix.M12 == 0 && matrix.M21 == 0)
        {
            return (Vector2.Min(a, b), Vector2.Max(a, b));
        }
        Vector2 c = Vector2.Transform(new(min.X, max.Y), matrix), d = Vector2.Transform(new(max.X, min.Y), matrix);
        return (Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
    }

    private static void Copy(ReadOnlySpan<UiVertex> from, Span<UiVertex> to, Widget widget, Texture? texture)
    {
        var matrix = widget.InPanel;
        Vector2 x = new(matrix.M11, matrix.M12), y = new(matrix.M21, matrix.M22), origin = matrix.Translation;
        for (var i = 0; i < from.Length; i++)
        {
            var at = from[i].Position;
            to[i] = from[i] with { Position = origin + x * at.X + y * at.Y };
        }
        var alpha = widget.ShownAlpha;
        if (alpha < 1)
        {
            // Below 1 this is at most 255, so the products in Fade fit; 0.5 gives 128.
            var share = (uint)(alpha * 256);
            // The second colour is a second tint only on letters.
            var both = texture?.Format == TextureFormat.Coverage;
            foreach (ref var vertex in to[..from.Length])
            {
                vertex.Color = Fade(vertex.Color, share);
                vertex.Outline = both ? Fade(vertex.Outline, share) : vertex.Outline;
            }
        }
    }

    /// <summary>
    /// Scales all four bytes, two at a time with a free byte between them to take the product. A
    /// byte of 200 with a share of 128 becomes 25600 &gt;&gt; 8 = 100.
    /// </summary>
    private static uint Fade(uint color, uint share) =>
        (color & 0xff00ff) * share >> 8 & 0xff00ff | (color >> 8 & 0xff00ff) * share & 0xff00ff00;
}
