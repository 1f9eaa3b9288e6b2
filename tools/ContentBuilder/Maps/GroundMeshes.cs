namespace ContentBuilder;

/// <summary>The surfaces of a map's ground. The pictures on them count metres: of the map, or across and along a road.</summary>
internal sealed class GroundMeshes(Land land)
{
    /// <summary>How high stone lies on the ground. Where roads cross each other or a square, one lies on the other: at one height they would flicker.</summary>
    public const float SquareHeight = 0.036f;

    private const float RoadHeight = 0.012f, NextRoad = 0.005f, Cell = 2;

    private const uint Stone = 0xe0d3b8;

    /// <summary>A piece of ground as it is seen, which gives way under stone, and as feet meet it.</summary>
    public (Mesh Seen, Mesh Met) Grid(float x0, float z0, float width, float depth)
    {
        int columns = Math.Max(1, (int)MathF.Round(width / Cell)), rows = Math.Max(1, (int)MathF.Round(depth / Cell)), line = columns + 3;
        // One more row and column on each side tell the slope at the edge.
        var heights = new float[line * (rows + 3)];
        for (var i = 0; i < heights.Length; i++)
        {
            heights[i] = land.HeightAt(x0 + (width * ((i % line) - 1) / columns), z0 + (depth * ((i / line) - 1) / rows));
        }
        MeshVertex[] seen = new MeshVertex[(columns + 1) * (rows + 1)], met = new MeshVertex[seen.Length];
        for (var corner = 0; corner < seen.Length; corner++)
        {
            int column = corner % (columns + 1), row = corner / (columns + 1), at = ((row + 1) * line) + column + 1;
            float x = x0 + (width * column / columns), z = z0 + (depth * row / rows);
            var normal = Vector3.Normalize(new(heights[at - 1] - heights[at + 1], 2 * Cell, heights[at - line] - heights[at + line]));
            var sunk = land.Paved(new(x, z), onlyStone: true) < 0.8f ? 0.09f : 0;
            met[corner].Position = new(x, heights[at], z);
            seen[corner] = new()
            {
                Position = new(x, heights[at] - sunk, z),
                Normal = normal,
                Color = Shape.Bytes(land.ColourAt(x, z, heights[at], normal)),
                Uv = new Vector2(x, z) + new Vector2(heights[at] * 0.5f)
            };
        }
        var indices = Squares(columns, rows);
        return (new("ground", seen, indices), new("ground", met, indices));
    }

    /// <summary>A paved place with a border of darker stone.</summary>
    public Mesh Square(Land.Paving paving)
    {
        var size = paving.To - paving.From;
        float[] across = Steps(size.X), along = Steps(size.Y);
        var vertices = new MeshVertex[across.Length * along.Length];
        for (var corner = 0; corner < vertices.Length; corner++)
        {
            int column = corner % across.Length, row = corner / across.Length;
            var at = paving.From + new Vector2(across[column], along[row]);
            var isEdge = column < 2 || row < 2 || column > across.Length - 3 || row > along.Length - 3;
            vertices[corner] = Paved(at, at, isEdge ? 0.3f : 0, SquareHeight);
        }
        return new("square", vertices, Squares(across.Length - 1, along.Length - 1));
    }

    public Mesh Road(Land.Road road)
    {
        const float Kerb = 0.3f;
        float half = road.Width / 2, height = RoadHeight + (NextRoad * (land.Roads.IndexOf(road) % 4));
        float[] lanes = [-half - Kerb, -half, -half + 0.01f, -half / 3, half / 3, half - 0.01f, half, half + Kerb];
        (Vector2 At, Vector2 Side, float Along)[] line = [.. Walk(road.Points)];
        var vertices = new MeshVertex[line.Length * lanes.Length];
        for (var corner = 0; corner < vertices.Length; corner++)
        {
            (var middle, var side, var along) = line[corner / lanes.Length];
            var lane = corner % lanes.Length;
            vertices[corner] = Paved(middle + (side * lanes[lane]), new(lanes[lane], along), lane < 2 || lane > lanes.Length - 3 ? 0.34f : 0, height);
        }
        return new("road", vertices, Squares(lanes.Length - 1, line.Length - 1));
    }

    /// <summary>The surface of a river: clear at its shore, dark where it is deep. In place of a picture's place its corners know the depth.</summary>
    public Mesh Water(Land.Way river)
    {
        // The bed of a pond goes round its ends.
        var half = river.Width / 2;
        Vector2 Beyond(Vector2 end, Vector2 before) => end + (Vector2.Normalize(end - before) * (half + 2.4f));
        (Vector2 At, Vector2 Side, float Along)[] line =
            [.. Walk([Beyond(river.Points[0], river.Points[1]), .. river.Points, Beyond(river.Points[^1], river.Points[^2])])];
        float[] shore = [MathF.Max(half - 3, 0.1f), MathF.Max(half - 1.2f, 0.2f), half, half + 0.8f, half + 2.4f],
            lanes = [.. shore.Reverse().Select(far => -far), .. shore];
        MeshVertex[] vertices = [.. line.SelectMany(step => lanes.Select(aside => step.At + (step.Side * aside))).Select(at =>
        {
            float depth = Land.Water - land.HeightAt(at.X, at.Y), deep = Math.Clamp(depth / 1.1f, 0, 1);
            var colour = Shape.Bytes(Palette.Mix(0x7fd0b8, river.Colour, deep)) & 0xffffff;
            return new MeshVertex { Position = new(at.X, Land.Water, at.Y), Normal = Vector3.UnitY, Color = colour | ((uint)float.Lerp(70, 232, deep) << 24),
                Uv = new(depth, 0) };
        })];
        return new("water", vertices, Squares(lanes.Length - 1, line.Length - 1));
    }

    /// <summary>Two triangles for each cell of a grid.</summary>
    private static int[] Squares(int columns, int rows)
    {
        var indices = new int[columns * rows * 6];
        for (int cell = 0, next = 0; cell < columns * rows; cell++)
        {
            int corner = (cell / columns * (columns + 1)) + (cell % columns), above = corner + columns + 1;
            foreach (var index in (ReadOnlySpan<int>)[corner, above, above + 1, corner, above + 1, corner + 1])
            {
                indices[next++] = index;
            }
        }
        return indices;
    }

    /// <summary>The lines of a paved place: border, then cells of about four metres.</summary>
    private static float[] Steps(float length)
    {
        const float Border = 0.5f;
        var cells = Math.Max(1, (int)MathF.Round((length - (2 * Border)) / 4));
        return [0, Border, .. Enumerable.Range(0, cells + 1).Select(i => Border + 0.01f + ((length - (2 * Border) - 0.02f) * i / cells)),
            length - Border, length];
    }

    /// <summary>A line in steps of about two metres, with the way to its right.</summary>
    private static IEnumerable<(Vector2 At, Vector2 Side, float Along)> Walk(Vector2[] points)
    {
        float along = 0;
        List<Vector2> line = [points[0]];
        foreach (var point in points.Skip(1))
        {
            var last = line[^1];
            var steps = Math.Max(1, (int)(Vector2.Distance(last, point) / 2));
            line.AddRange(Enumerable.Range(1, steps).Select(i => Vector2.Lerp(last, point, i / (float)steps)));
        }
        for (var i = 0; i < line.Count; i++)
        {
            along += i > 0 ? Vector2.Distance(line[i - 1], line[i]) : 0;
            var ahead = Vector2.Normalize(line[Math.Min(i + 1, line.Count - 1)] - line[Math.Max(i - 1, 0)]);
            yield return (line[i], new(ahead.Y, -ahead.X), along);
        }
    }

    private MeshVertex Paved(Vector2 at, Vector2 picture, float dark, float height)
    {
        // Where many have walked, stone is paler.
        var worn = 0.5f + (0.5f * Land.Noise(at / 7)) + (0.3f * Land.Noise(at / 2.3f));
        var colour = Palette.Mix(Palette.Darker(Stone, 0.14f), Palette.Lighter(Stone, 0.16f), Math.Clamp(worn, 0, 1));
        // Elsewhere it is mossy, or of a redder bed.
        var bed = Land.Noise((at / 9) + new Vector2(31, 7));
        colour = Palette.Mix(colour, bed > 0 ? 0xa9ab84u : 0xd8a884u, MathF.Abs(bed) * (1 - Math.Clamp(worn, 0, 1)) * 0.9f);
        return new()
        {
            Position = new(at.X, land.HeightAt(at.X, at.Y) + height, at.Y),
            Normal = Vector3.UnitY,
            Color = Shape.Bytes(Palette.Darker(colour, dark)),
            Uv = picture
        };
    }
}
