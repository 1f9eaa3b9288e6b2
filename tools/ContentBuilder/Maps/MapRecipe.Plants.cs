namespace ContentBuilder;

/// <summary>What grows and lies about by itself. Each is a node of its own, so that it can fade; its like are drawn together.</summary>
internal sealed partial class MapRecipe
{
    private readonly Dictionary<int, int> _afar = [];

    private void Scatter(string[] things, int count, Vector2[] corners)
    {
        var dice = new Random(_seed++);
        for (int i = 0, tries = 0; i < count && tries < count * 30; tries++)
        {
            var thing = things[dice.Next(things.Length)];
            var at = corners[0] + ((corners[1] - corners[0]) * new Vector2(dice.NextSingle(), dice.NextSingle()));
            (_, var solid, var radius) = Thing(thing);
            float size = 0.8f + (dice.NextSingle() * 0.45f), room = MathF.Min(radius * size, 1.8f), height = _land.HeightAt(at.X, at.Y);
            var fits = s_afloat.Contains(thing) ? height < Land.Water - 0.5f
                : thing == "reeds" ? MathF.Abs(height - Land.Water) < 0.25f && _land.Paved(at) > 2
                : _land.Free(at) > room * 1.2f && height > Land.Water;
            // Trees keep each other company, and leave glades.
            if (!fits || (solid >= 0 && Land.Noise(at / 19) < dice.NextSingle() - 0.7f) || _taken.Exists(t => Vector2.Distance(t.At, at) < t.Radius + room))
            {
                continue;
            }
            if (solid >= 0)
            {
                _taken.Add((at, room * 0.8f));
            }
            i++;
            // On a slope, what is broad would hang in the air on one side.
            var reach = radius * size * 0.7f;
            var drop = thing.StartsWith("bush", StringComparison.Ordinal) || thing.StartsWith("rock", StringComparison.Ordinal)
                ? MathF.Min(Deepest(at, new(reach, 0), new(0, reach)), DeepestDrop) : 0;
            Stand(thing, _plants, new(at.X, s_afloat.Contains(thing) ? Land.Water : height - 0.05f - drop, at.Y), dice.NextSingle() * 360, new(size));
        }
    }

    /// <summary>The camera's look would slip through between leaves, and a tree would come and go: it gets a core that is not drawn.</summary>
    private static Mesh Thicken(Shape plant)
    {
        (var drawn, var bounds) = (plant.TriangleCount * 3, plant.ToMesh("").Bounds);
        var all = plant.Airy(() => plant.Box(0, default, bounds.Size with { Y = bounds.Max.Y } * new Vector3(0.5f, 0.9f, 0.5f))).ToMesh("plant");
        return new(all.Name, all.Vertices, all.Indices, [(0, drawn)]);
    }

    /// <summary>What is left of a building from afar: its roofs, and the pieces that are large enough to be seen.</summary>
    private static Mesh Coarse(Mesh mesh)
    {
        const float LeastArea = 0.6f, LeastAreaOfACorner = 0.06f;
        List<MeshVertex> corners = [];
        List<int> indices = [];
        // The triangles of a piece follow each other, and so do its corners.
        for (int from = 0, to = 0; from < mesh.Indices.Length; from = to)
        {
            (float area, var first, var last) = (0, int.MaxValue, -1);
            for (; to < mesh.Indices.Length && (to == from || mesh.Indices[to..(to + 3)].Min() <= last); to += 3)
            {
                var three = mesh.Indices[to..(to + 3)];
                area += Vector3.Cross(mesh.Vertices[three[1]].Position - mesh.Vertices[three[0]].Position,
                    mesh.Vertices[three[2]].Position - mesh.Vertices[three[0]].Position).Length() / 2;
                (first, last) = (Math.Min(first, three.Min()), Math.Max(last, three.Max()));
            }
            var isRoof = mesh.Vertices[first].Weights == 255;
            if (isRoof || area > MathF.Max(LeastArea, LeastAreaOfACorner * (last - first)))
            {
                indices.AddRange(mesh.Indices[from..to].Select(index => index - first + corners.Count));
                corners.AddRange(mesh.Vertices[first..(last + 1)]);
            }
        }
        return new(mesh.Name, [.. corners], [.. indices]);
    }

    /// <summary>Gives a thing the fewer triangles that show it from afar.</summary>
    private void AddAfar(string thing, int node)
    {
        if (!_afar.TryGetValue(_model.Nodes[node].Mesh, out var mesh))
        {
            // With the same bounds, one comes at just the distance at which the other goes.
            Mesh whole = _model.Meshes[_model.Nodes[node].Mesh], plain = Plants.Find(thing)?.Invoke(true).ToMesh(thing) ?? Coarse(whole);
            var near = whole.Bounds;
            MeshVertex[] corners = [.. plain.Vertices.Select(corner => corner with { Position = Vector3.Clamp(corner.Position, near.Min, near.Max) }),
                new() { Position = near.Min }, new() { Position = near.Max }];
            _afar[_model.Nodes[node].Mesh] = mesh = _model.Add(new(thing, corners, plain.Indices));
        }
        var afar = Assembly.Add(_model, "afar", node);
        (_model.Nodes[afar].Mesh, _model.Nodes[afar].Materials) = (mesh, [Solid]);
        Detail(afar, SceneryDetail.Part.Afar);
        Detail(node, SceneryDetail.Part.Near);
    }

    /// <summary>Towers of rock round the land, beyond where anybody walks, in two rows.</summary>
    private void Peaks(int count, float size)
    {
        var dice = new Random(count);
        for (var i = 0; i < count; i++)
        {
            (var x, var z) = MathF.SinCos((i + (dice.NextSingle() * 0.7f)) * MathF.Tau / count);
            var scale = size * (i % 2 == 0 ? 0.6f + (dice.NextSingle() * 0.4f) : 1.1f + (dice.NextSingle() * 0.6f));
            var edge = Vector2.Min(_land.Size / 2, new(_land.Rim.Start)) + new Vector2(10 + (scale * (i % 2 == 0 ? 22 : 42)));
            var at = new Vector2(x, z) / MathF.Max(MathF.Abs(x), MathF.Abs(z)) * edge;
            if (_land.Free(at) > 14 * scale)
            {
                var peak = Show($"peak_{1 + dice.Next(3)}", _horizon);
                (_model.Nodes[peak].Position, _model.Nodes[peak].Scale) = (new(at.X, 0, at.Y), new(scale));
                _model.Nodes[peak].Rotation = Geometry.Rotation(0, dice.NextSingle() * 360, 0);
            }
        }
    }

    private void Sow()
    {
        const float Trap = 2;
        int[] patches = [.. Sward.Patches(_land.Grass).Select(_model.Add)];
        float RoomToTraps(Vector2 at) => _traps.Select(trap => Vector2.Distance(trap, at) - Trap).DefaultIfEmpty(float.MaxValue).Min();
        float Room(Vector2 at) => _drawn.Aggregate(RoomToTraps(at), (room, thing) =>
            MathF.Min(room,
                Vector2.Max(Vector2.Abs(Vector2.Transform(at - thing.At, Matrix3x2.CreateRotation(float.DegreesToRadians(thing.Yaw)))) - (thing.Size / 2),
                    default).Length()));
        foreach ((var patch, var at, var turn) in Sward.Sow(_land, Room))
        {
            var node = Assembly.Add(_model, "sward", _plants, at);
            (_model.Nodes[node].Mesh, _model.Nodes[node].Materials, _model.Nodes[node].Rotation) = (patches[patch], [Blades], turn);
            Detail(node, SceneryDetail.Part.Grass);
        }
    }
}
