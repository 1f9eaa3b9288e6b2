namespace ContentBuilder;

/// <summary>
/// Collects the pieces of a model: rounded bodies, boxes, tubes and cut-out plates in plain colours. Pieces can be placed, turned and
/// bound to bones as they are added. Front faces run clockwise.
/// </summary>
internal sealed partial class Shape
{
    private readonly List<MeshVertex> _vertices = [];
    private readonly List<int> _indices = [];
    private readonly Stack<Matrix4x4> _places = new([Matrix4x4.Identity]);
    private Skeleton? _skeleton;
    private readonly List<Vector3> _solid = [];
    private int[] _bones = [];
    private Func<Vector3, (string Bone, float Share)[]>? _shares;

    public Shape(Skeleton? skeleton = null) => _skeleton = skeleton;

    public Skeleton Bones => _skeleton ?? throw new InvalidOperationException("the shape has no bones");

    public int TriangleCount => _indices.Count / 3;

    /// <summary>Adds what <paramref name="build"/> adds, moved, turned by pitch, yaw and roll in degrees, and scaled.</summary>
    public Shape Placed(Vector3 at, Vector3 angles, Vector3 scale, Action build)
    {
        _places.Push(Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(Geometry.Rotation(angles)) * Matrix4x4.CreateTranslation(at) * _places.Peek());
        build();
        _places.Pop();
        return this;
    }

    public Shape Placed(Vector3 at, Vector3 angles, Action build) => Placed(at, angles, Vector3.One, build);

    /// <summary>Adds the pieces twice: as they are, and mirrored to the other side (x becomes -x). The side is 1, then -1.</summary>
    public Shape Both(Action<int> build)
    {
        build(1);
        var first = _indices.Count;
        _places.Push(Matrix4x4.CreateScale(-1, 1, 1) * _places.Peek());
        build(-1);
        _places.Pop();
        for (var i = first; i < _indices.Count; i += 3)
        {
            (_indices[i], _indices[i + 1]) = (_indices[i + 1], _indices[i]);
        }
        return this;
    }

    /// <summary>The next pieces bend with these bones; each corner follows the nearest ones.</summary>
    public Shape On(params string[] bones)
    {
        (_bones, _shares) = ([.. bones.Select(_skeleton!.IndexOf)], null);
        return this;
    }

    /// <summary>The next pieces bend with up to four bones, as much as each corner's place says; the shares make 1.</summary>
    public Shape On(Func<Vector3, (string Bone, float Share)[]> shares)
    {
        _shares = shares;
        return this;
    }

    /// <summary>An open surface through a grid of corners, its columns running as a body's sides do and its rows upwards;
    /// with a lining it has a back.</summary>
    public Shape Cloth(int columns, int rows, uint? lining, Func<int, int, (Vector3 At, uint Colour)> corner)
    {
        foreach (var isBack in lining is null ? [false] : (bool[])[false, true])
        {
            var start = _vertices.Count;
            float width = 0, height = 0;
            Vector3 before = default, below = default;
            for (var i = 0; i < columns * rows; i++)
            {
                (var at, var colour) = corner(isBack ? columns - 1 - (i % columns) : i % columns, i / columns);
                // Rows can lie at any distance, columns are evenly wide.
                height += i > 0 && i % columns == 0 ? Vector3.Distance(at, below) : 0;
                width += i > 0 && i < columns ? Vector3.Distance(at, before) : 0;
                (before, below, _on) = (at, i % columns == 0 ? at : below, new(i % columns / (columns - 1f), height));
                Corner(at, isBack ? lining!.Value : colour);
                if (i % columns < columns - 1 && i / columns < rows - 1)
                {
                    var a = start + i;
                    _indices.AddRange([a, a + columns, a + columns + 1, a, a + columns + 1, a + 1]);
                }
            }
            Smooth(start).Dress(start, width, height);
        }
        return this;
    }

    /// <summary>Adds pieces that take the light evenly, as if turned a little to the sky: skin.</summary>
    public Shape Soft(Action build)
    {
        var start = _vertices.Count;
        build();
        for (var i = start; i < _vertices.Count; i++)
        {
            var normal = _vertices[i].Normal;
            _vertices[i] = _vertices[i] with { Normal = Vector3.Normalize(new(normal.X * 0.6f, 0.5f + (normal.Y * 0.3f), normal.Z)) };
        }
        return this;
    }

    /// <summary>A body through some rings, closed at both ends. Squareness 1 is round, lower is boxier.</summary>
    public Shape Body(uint colour, int sides, float roundness, params Ring[] rings)
    {
        var start = _vertices.Count;
        float height = 0;
        for (var i = 0; i < rings.Length; i++)
        {
            var ring = rings[i];
            height += i > 0 ? new Vector2(Vector3.Distance(ring.At, rings[i - 1].At), ring.Width - rings[i - 1].Width).Length() : 0;
            for (var side = 0; side < sides; side++)
            {
                float angle = (side + 0.5f) * MathF.Tau / sides, x = MathF.Cos(angle), z = MathF.Sin(angle);
                x = MathF.Sign(x) * MathF.Pow(MathF.Abs(x), roundness);
                z = MathF.Sign(z) * MathF.Pow(MathF.Abs(z), roundness);
                _on = new(HalfWay(side, sides), height);
                Corner(ring.At + new Vector3(x * ring.Width, 0, z * ring.Depth), ring.Colour ?? colour);
            }
        }
        Sides(start, sides, rings.Length);
        _on = new(0.5f, 0);
        Cap(start, sides, rings[0].At, rings[0].Colour ?? colour, false);
        _on = new(0.5f, height);
        Cap(start + ((rings.Length - 1) * sides), sides, rings[^1].At, rings[^1].Colour ?? colour, true);
        return Smooth(start).Dress(start, rings.Max(ring => ring.Width + ring.Depth) * MathF.PI / 2, height);
    }

    public Shape Body(uint colour, params Ring[] rings) => Body(colour, 10, 1, rings);

    /// <summary>A tube along some points, each with its radius. Flatness below 1 makes it thinner from front to back.</summary>
    public Shape Tube(uint colour, int sides, float flatness, params (Vector3 At, float Radius)[] points)
    {
        var start = _vertices.Count;
        float height = 0;
        for (var i = 0; i < points.Length; i++)
        {
            height += i > 0 ? Vector3.Distance(points[i].At, points[i - 1].At) : 0;
            var way = Vector3.Normalize(points[Math.Min(i + 1, points.Length - 1)].At - points[Math.Max(i - 1, 0)].At);
            var side = Vector3.Cross(MathF.Abs(way.Z) > 0.95f ? Vector3.UnitY : Vector3.UnitZ, way);
            side = Vector3.Normalize(side);
            var depth = Vector3.Cross(side, way);
            for (var k = 0; k < sides; k++)
            {
                var angle = (k + 0.5f) * MathF.Tau / sides;
                _on = new(HalfWay(k, sides), height);
                Corner(points[i].At + (((side * MathF.Cos(angle)) + (depth * MathF.Sin(angle) * flatness)) * points[i].Radius), colour);
            }
        }
        Sides(start, sides, points.Length);
        _on = new(0.5f, 0);
        Cap(start, sides, points[0].At, colour, false);
        _on = new(0.5f, height);
        Cap(start + ((points.Length - 1) * sides), sides, points[^1].At, colour, true);
        return Smooth(start).Dress(start, points.Max(point => point.Radius) * MathF.PI, height, points[0].At.Y > points[^1].At.Y);
    }

    public Shape Tube(uint colour, params (Vector3 At, float Radius)[] points) => Tube(colour, 8, 1, points);

    public Shape Ball(uint colour, Vector3 at, Vector3 radius, int rings = 5, int sides = 8)
    {
        var cuts = new Ring[rings + 1];
        for (var i = 0; i <= rings; i++)
        {
            var angle = MathF.PI * ((i / (float)rings) - 0.5f) * 0.985f;
            cuts[i] = new(at + new Vector3(0, MathF.Sin(angle) * radius.Y, 0), MathF.Cos(angle) * radius.X, MathF.Cos(angle) * radius.Z);
        }
        return Body(colour, sides, 1, cuts);
    }

    /// <summary>A little round patch that lies on a surface and bulges slightly towards +z: eyes, studs.</summary>
    public Shape Dot(uint colour, Vector3 at, float width, float height, int sides = 8)
    {
        var start = _vertices.Count;
        Corner(at + new Vector3(0, 0, MathF.Min(width, height) * 0.35f), colour);
        for (var side = 0; side < sides; side++)
        {
            var angle = side * MathF.Tau / sides;
            Corner(at + new Vector3(MathF.Cos(angle) * width, MathF.Sin(angle) * height, -0.004f), colour);
            _indices.AddRange([start, start + 1 + side, start + 1 + ((side + 1) % sides)]);
        }
        return Smooth(start);
    }

    public Shape Bead(uint colour, Vector3 at, float radius) => Ball(colour, at, new Vector3(radius), 4, 6);

    /// <summary>A box that stands on its place, with sharp edges. A taper below 1 makes the top narrower.</summary>
    public Shape Box(uint colour, Vector3 foot, Vector3 size, float taper = 1)
    {
        Vector3 half = new(size.X / 2, 0, size.Z / 2), top = new(half.X * taper, size.Y, half.Z * taper);
        Vector3[] c =
        [
            foot + new Vector3(-half.X, 0, -half.Z), foot + new Vector3(half.X, 0, -half.Z), foot + new Vector3(half.X, 0, half.Z),
            foot + new Vector3(-half.X, 0, half.Z),
            foot + new Vector3(-top.X, top.Y, -top.Z), foot + new Vector3(top.X, top.Y, -top.Z), foot + new Vector3(top.X, top.Y, top.Z),
            foot + new Vector3(-top.X, top.Y, top.Z),
        ];
        if (size.X * size.Y * size.Z > 0.1f)
        {
            Solid(c);
        }
        Face(colour, c[0], c[4], c[5], c[1]);
        Face(colour, c[1], c[5], c[6], c[2]);
        Face(colour, c[2], c[6], c[7], c[3]);
        Face(colour, c[3], c[7], c[4], c[0]);
        Face(colour, c[4], c[7], c[6], c[5]);
        return Face(colour, c[0], c[1], c[2], c[3]);
    }

    /// <summary>Adds pieces that nobody bumps into, however large they are.</summary>
    public Shape Airy(Action build)
    {
        var before = _solid.Count;
        build();
        _solid.RemoveRange(before, _solid.Count - before);
        return this;
    }

    /// <summary>A box that nobody sees but everybody bumps into. Large visible boxes are solid by themselves.</summary>
    public Shape Solid(Vector3 foot, Vector3 size)
    {
        Vector3 a = foot - new Vector3(size.X / 2, 0, size.Z / 2), b = a + size;
        return Solid(a, new(b.X, a.Y, a.Z), new(b.X, a.Y, b.Z), new(a.X, a.Y, b.Z), new(a.X, b.Y, a.Z), new(b.X, b.Y, a.Z), b, new(a.X, b.Y, b.Z));
    }

    /// <summary>An unseen obstacle with eight corners: four below, then those above them, each from the near left to the right and round.</summary>
    public Shape Solid(params Vector3[] corners)
    {
        foreach (var corner in (int[])[0, 4, 5, 0, 5, 1, 1, 5, 6, 1, 6, 2, 2, 6, 7, 2, 7, 3, 3, 7, 4, 3, 4, 0, 4, 7, 6, 4, 6, 5, 0, 1, 2, 0, 2, 3])
        {
            _solid.Add(Vector3.Transform(corners[corner], _places.Peek()));
        }
        return this;
    }

    /// <summary>A flat face with its own corners, clockwise seen from the front.</summary>
    public Shape Face(uint colour, params Vector3[] corners)
    {
        var start = _vertices.Count;
        foreach (var corner in corners)
        {
            Corner(corner, colour);
        }
        for (var i = 2; i < corners.Length; i++)
        {
            _indices.AddRange([start, start + i - 1, start + i]);
        }
        return Smooth(start).Lay(start, colour & Grain.Mask);
    }

    /// <summary>Adds a face that is seen from both sides.</summary>
    public Shape Sheet(uint colour, params Vector3[] corners) => Face(colour, corners).Face(colour, [.. corners.Reverse()]);

    /// <summary>
    /// A plate cut out along an outline in the x-y plane, clockwise seen from -z, as thick as asked in its middle and sharp at its
    /// edge: blades, leaves, ornaments. The outline must be visible from its middle.
    /// </summary>
    public Shape Plate(uint colour, float thickness, uint edge, params Vector2[] outline)
    {
        Vector2 middle = default;
        foreach (var point in outline)
        {
            middle += point / outline.Length;
        }
        for (var i = 0; i < outline.Length; i++)
        {
            Vector2 a = outline[i], b = outline[(i + 1) % outline.Length];
            Vector2 innerA = Vector2.Lerp(middle, a, 0.6f), innerB = Vector2.Lerp(middle, b, 0.6f);
            foreach (var side in (int[])[-1, 1])
            {
                var z = side * thickness / 2;
                Vector3[] rim = [new(innerA, z), new(a, 0), new(b, 0), new(innerB, z)], inside = [new(middle, z), new(innerA, z), new(innerB, z)];
                (float, float)[] ofRim = [(0.45f, innerA.Y), (0, a.Y), (0, b.Y), (0.45f, innerB.Y)],
                    ofInside = [(1, middle.Y), (0.45f, innerA.Y), (0.45f, innerB.Y)];
                Face(edge, side < 0 ? rim : [.. rim.Reverse()]).Grind(_vertices.Count - 4, side < 0 ? ofRim : [.. ofRim.Reverse()]);
                Face(colour, side < 0 ? inside : [.. inside.Reverse()]).Grind(_vertices.Count - 3, side < 0 ? ofInside : [.. ofInside.Reverse()]);
            }
        }
        return this;
    }

    public Mesh ToMesh(string name) => new(name, [.. _vertices], [.. _indices])
    {
        BoneNames = _skeleton?.Names ?? [],
        BindPoses = _skeleton?.BindPoses ?? [],
    };

    /// <summary>What bodies meet; none when nothing in it is solid.</summary>
    public Mesh? ToSolid(string name) => _solid.Count == 0 ? null
        : new(name, [.. _solid.Select(corner => new MeshVertex { Position = corner })], [.. Enumerable.Range(0, _solid.Count)]);

    /// <summary>Gives all parts another size, as <see cref="Skeleton.Grown"/> does with their bones, which the shape has from now on.</summary>
    public Shape Grow(Func<string, Vector3> growth)
    {
        var grown = _skeleton!.Grown(growth);
        Vector3[] sizes = [.. _skeleton.Bones.Select(bone => growth(bone.Name))];
        for (var i = 0; i < _vertices.Count; i++)
        {
            var vertex = _vertices[i];
            var from = vertex.Position;
            vertex.Position = default;
            for (var slot = 0; slot < 32; slot += 8)
            {
                var bone = (int)(vertex.Bones >> slot) & 255;
                vertex.Position += (grown.Bones[bone].At + ((from - _skeleton.Bones[bone].At) * sizes[bone])) * (((vertex.Weights >> slot) & 255) / 255f);
            }
            _vertices[i] = vertex;
        }
        _skeleton = grown;
        return this;
    }

    /// <summary>Lets what is behind shine through: 255 covers all, 0 nothing.</summary>
    public Shape Veil(uint alpha)
    {
        for (var i = 0; i < _vertices.Count; i++)
        {
            var vertex = _vertices[i];
            vertex.Color = (vertex.Color & 0xffffff) | (alpha << 24);
            _vertices[i] = vertex;
        }
        return this;
    }

    /// <summary>Makes corners darker or lighter by where they are, as light between things does.</summary>
    public Shape Tint(Func<Vector3, float> shade)
    {
        for (var i = 0; i < _vertices.Count; i++)
        {
            var vertex = _vertices[i];
            var factor = shade(vertex.Position);
            uint Channel(int shift) => (uint)Math.Clamp(((vertex.Color >> shift) & 255) * factor, 0, 255) << shift;
            vertex.Color = Channel(0) | Channel(8) | Channel(16) | (vertex.Color & 0xff000000);
            _vertices[i] = vertex;
        }
        return this;
    }

    private void Corner(Vector3 at, uint colour)
    {
        at = Vector3.Transform(at, _places.Peek());
        var vertex = new MeshVertex
        {
            Position = at,
            Color = Bytes(colour),
            Uv = !IsPainted ? new(at.X, at.Z) : _on ?? FigurePicture.Plain,
        };
        Engrain(ref vertex, _skeleton is null ? colour & Grain.Mask : 0);
        if (_shares is null)
        {
            _skeleton?.Bind(ref vertex, _bones);
        }
        else
        {
            _skeleton!.Bind(ref vertex, _shares(at));
        }
        _vertices.Add(vertex);
    }

    private void Sides(int start, int sides, int rings)
    {
        for (var ring = 0; ring < rings - 1; ring++)
        {
            for (var side = 0; side < sides; side++)
            {
                int a = start + (ring * sides) + side, b = start + (ring * sides) + ((side + 1) % sides);
                _indices.AddRange([a, a + sides, b + sides, a, b + sides, b]);
            }
        }
    }

    private void Cap(int ring, int sides, Vector3 middle, uint colour, bool top)
    {
        var centre = _vertices.Count;
        Corner(middle, colour);
        for (var side = 0; side < sides; side++)
        {
            int a = ring + side, b = ring + ((side + 1) % sides);
            _indices.AddRange(top ? [centre, b, a] : [centre, a, b]);
        }
    }

    /// <summary>Gives the corners added since a start the average direction of their faces.</summary>
    private Shape Smooth(int start)
    {
        var vertices = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_vertices);
        for (var i = _indices.Count - 3; i >= 0 && _indices[i] >= start; i -= 3)
        {
            Vector3 a = vertices[_indices[i]].Position, b = vertices[_indices[i + 1]].Position, c = vertices[_indices[i + 2]].Position;
            var normal = Vector3.Cross(b - a, c - a);
            for (var k = 0; k < 3; k++)
            {
                vertices[_indices[i + k]].Normal += normal;
            }
        }
        var mirrored = _places.Peek().GetDeterminant() < 0;
        for (var i = start; i < vertices.Length; i++)
        {
            var normal = vertices[i].Normal;
            normal = normal.LengthSquared() > 0 ? Vector3.Normalize(normal) : Vector3.UnitY;
            vertices[i].Normal = mirrored ? -normal : normal;
        }
        return this;
    }
}
