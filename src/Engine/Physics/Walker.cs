using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Moves an upright capsule through triangles: a little sideways, then down onto the ground, again and again.
/// Fill it with all that stands round the way, then ask for one move.
/// </summary>
internal sealed class Walker
{
    /// <summary>The sphere that finds the ground is thinner than the body, or walls would count as ground.</summary>
    private const float Thinner = 0.01f;

    /// <summary>What the body touches higher above the step height than this is no ground.</summary>
    private const float GroundReach = 0.1f;

    private const int MaxPlanes = 24;
    private const int Rounds = 6;

    internal struct Face
    {
        public Vector3 A;
        public Vector3 B;
        public Vector3 C;

        /// <summary>Upwards or level, whatever the side that it shows.</summary>
        public Vector3 Normal;
        public Vector3 Min;
        public Vector3 Max;

        /// <summary>The plane through three points; none when they lie on a line.</summary>
        public static Face? Of(Vector3 a, Vector3 b, Vector3 c)
        {
            var normal = Vector3.Cross(b - a, c - a);
            var length = normal.Length();
            return !(length > 1e-10f) ? null : new Face
            {
                A = a,
                B = b,
                C = c,
                Normal = normal / (normal.Y < 0 ? -length : length),
                Min = Vector3.Min(a, Vector3.Min(b, c)),
                Max = Vector3.Max(a, Vector3.Max(b, c)),
            };
        }
    }

    /// <summary>The body must stay where X * x + Z * z is at least Distance.</summary>
    private readonly record struct Plane(float X, float Z, float Distance);

    private Face[] _faces = new Face[256];
    private int _faceCount;
    private readonly List<Shape> _posts = [];
    private readonly Plane[] _planes = new Plane[MaxPlanes];
    private int _planeCount;
    private float _radius, _height, _step, _steep;

    public void Clear()
    {
        _faceCount = 0;
        _posts.Clear();
    }

    public void Add(in Face face)
    {
        if (_faceCount == _faces.Length)
        {
            Array.Resize(ref _faces, _faceCount * 2);
        }
        _faces[_faceCount++] = face;
    }

    /// <summary>Adds a box as its six sides.</summary>
    public void AddBox(in Shape box)
    {
        for (var side = 0; side < 6; side++)
        {
            box.Side(side, out var a, out var b, out var c, out var d);
            Add(a, b, c);
            Add(a, c, d);
        }
    }

    private void Add(Vector3 a, Vector3 b, Vector3 c)
    {
        if (Face.Of(a, b, c) is { } face)
        {
            Add(face);
        }
    }

    /// <summary>Adds a capsule, which blocks the way but carries nobody.</summary>
    public void AddPost(in Shape capsule) => _posts.Add(capsule);

    /// <param name="feet">The lowest point of the body; set to where it ends.</param>
    /// <param name="way">How far it shall go.</param>
    /// <param name="radius">The body's radius.</param>
    /// <param name="height">The body's height, at least twice the radius.</param>
    /// <param name="step">What is no higher than this is walked onto.</param>
    /// <param name="steep">The upward part of the normal below which ground is too steep.</param>
    public CollisionFlags Move(ref Vector3 feet, Vector3 way, float radius, float height, float step, float steep)
    {
        _radius = radius;
        _height = MathF.Max(height, 2 * radius);
        _step = step;
        _steep = steep;
        var flags = CollisionFlags.None;
        var down = -way.Y;
        if (way.Y > 0)
        {
            down = 0;
            var rise = Headroom(feet, way.Y);
            flags |= rise < way.Y ? CollisionFlags.Above : 0;
            feet.Y += rise;
        }
        var side = new Vector3(way.X, 0, way.Z);
        var parts = Math.Max(1, (int)MathF.Ceiling(side.Length() / (_radius * 0.5f)));
        side /= parts;
        down /= parts;
        for (var i = 0; i < parts; i++)
        {
            flags |= Part(ref feet, side, down, mayTurn: true);
        }
        return flags;
    }

    private CollisionFlags Part(ref Vector3 feet, Vector3 side, float down, bool mayTurn)
    {
        var flags = CollisionFlags.None;
        var next = feet;
        if (side != Vector3.Zero && !Slide(ref next, side))
        {
            flags = CollisionFlags.Sides;
        }
        if (!Ground(next, feet.Y, out var floor, out var normal))
        {
            next.Y = feet.Y - down;
            feet = next;
            return flags;
        }
        var rises = floor > feet.Y + 1e-4f;
        if (rises && (next.X != feet.X || next.Z != feet.Z)
            && ((normal.Y < _steep && !IsLowEdge(next, side, feet.Y)) || floor > feet.Y + 0.02f && Headroom(next, floor - feet.Y) < floor - feet.Y - 0.005f))
        {
            Vector3 wall = new(normal.X, 0, normal.Z);
            var into = Vector3.Dot(wall, side) / MathF.Max(wall.LengthSquared(), 1e-9f);
            var along = side - (wall * into);
            if (mayTurn && normal.Y < _steep && into < 0 && along.LengthSquared() > 1e-10f)
            {
                return CollisionFlags.Sides | Part(ref feet, along, down, mayTurn: false);
            }
            return CollisionFlags.Sides | Part(ref feet, Vector3.Zero, down, mayTurn: false);
        }
        next.Y = MathF.Max(floor, feet.Y - down);
        if (floor >= feet.Y - down)
        {
            flags |= CollisionFlags.Below;
        }
        feet = next;
        return flags;
    }

    /// <summary>Steep ground that ends within a step is no slope but the slanting side of a step: there is good ground right behind it.</summary>
    private bool IsLowEdge(Vector3 at, Vector3 side, float oldFeet) =>
        Ground(at + (Vector3.Normalize(side) * _radius), oldFeet, out var floor, out var normal) && normal.Y >= _steep && floor <= oldFeet + _step;

    /// <summary>Moves sideways as far as the surroundings allow; false when something was in the way.</summary>
    private bool Slide(ref Vector3 feet, Vector3 side)
    {
        Vector3 start = feet, wanted = feet + side;
        feet = wanted;
        _planeCount = 0;
        for (var round = 0; round < Rounds; round++)
        {
            if (!Touch(feet, start))
            {
                return round == 0;
            }
            if (!Nearest(wanted, out feet) || Vector3.DistanceSquared(feet, wanted) > MathF.Pow(side.Length() + (2 * Thinner), 2))
            {
                break;
            }
        }
        feet = start;
        return false;
    }

    /// <summary>Notes a plane for each thing that the body overlaps; false when there is none.</summary>
    private bool Touch(Vector3 feet, Vector3 start)
    {
        var touched = false;
        var low = feet + new Vector3(0, _radius, 0);
        Vector3 axis = new(0, _height - (2 * _radius), 0);
        Vector3 min = feet - new Vector3(_radius, 0, _radius), max = feet + new Vector3(_radius, _height, _radius);
        var step = feet.Y + _step;
        for (var i = 0; i < _faceCount; i++)
        {
            ref var face = ref _faces[i];
            if (face.Max.Y <= step + 1e-3f || !CollisionMesh.Meet(face.Min, face.Max, min, max))
            {
                continue;
            }
            Closest(face.A, face.B, face.C, low, axis, out var onAxis, out var onFace);
            if (face.Normal.Y >= _steep && onFace.Y <= step)
            {
                continue;
            }
            touched |= Note(onAxis, onFace, _radius, face.Normal, start);
        }
        foreach (var post in CollectionsMarshal.AsSpan(_posts))
        {
            Shapes.ClosestOnLines(
                low, axis, post.Center - (post.Y * post.Half.Y), post.Y * (2 * post.Half.Y), out var onAxis, out var onPost);
            touched |= Note(onAxis, onPost, _radius + post.Radius, Vector3.Zero, start);
        }
        return touched;
    }

    private bool Note(Vector3 body, Vector3 thing, float reach, Vector3 normal, Vector3 start)
    {
        var gap = body - thing;
        var needed = (reach * reach) - (gap.Y * gap.Y);
        if (needed <= 0 || (gap.X * gap.X) + (gap.Z * gap.Z) >= needed)
        {
            return false;
        }
        var away = new Vector2(gap.X, gap.Z);
        var length = away.Length();
        if (length < 1e-5f)
        {
            away = new Vector2(normal.X, normal.Z);
            length = away.Length();
            if (length < 1e-3f)
            {
                return false;
            }
            if ((away.X * (start.X - thing.X)) + (away.Y * (start.Z - thing.Z)) < 0)
            {
                away = -away;
            }
        }
        away /= length;
        var distance = (away.X * thing.X) + (away.Y * thing.Z) + MathF.Sqrt(needed);
        if ((away.X * body.X) + (away.Y * body.Z) > distance - 1e-4f)
        {
            return false;
        }
        for (var i = 0; i < _planeCount; i++)
        {
            if ((_planes[i].X * away.X) + (_planes[i].Z * away.Y) > 0.99999f)
            {
                _planes[i] = new Plane(away.X, away.Y, MathF.Max(distance, _planes[i].Distance));
                return true;
            }
        }
        if (_planeCount < MaxPlanes)
        {
            _planes[_planeCount++] = new Plane(away.X, away.Y, distance);
        }
        return true;
    }

    /// <summary>The place nearest to the wanted one that all planes allow: the place itself, one on a plane, or a corner of two.</summary>
    private bool Nearest(Vector3 wanted, out Vector3 place)
    {
        place = wanted;
        var best = float.MaxValue;
        for (var i = 0; i < _planeCount; i++)
        {
            var a = _planes[i];
            var push = a.Distance - (a.X * wanted.X) - (a.Z * wanted.Z);
            Try(wanted + new Vector3(a.X * push, 0, a.Z * push), wanted, ref best, ref place);
            for (var j = 0; j < i; j++)
            {
                var b = _planes[j];
                var cross = (a.X * b.Z) - (a.Z * b.X);
                if (MathF.Abs(cross) > 1e-4f)
                {
                    var corner = new Vector3(
                        ((a.Distance * b.Z) - (b.Distance * a.Z)) / cross, wanted.Y, ((b.Distance * a.X) - (a.Distance * b.X)) / cross);
                    Try(corner, wanted, ref best, ref place);
                }
            }
        }
        return best < float.MaxValue;
    }

    private void Try(Vector3 place, Vector3 wanted, ref float best, ref Vector3 result)
    {
        var distance = Vector3.DistanceSquared(place, wanted);
        if (distance >= best)
        {
            return;
        }
        for (var i = 0; i < _planeCount; i++)
        {
            if ((_planes[i].X * place.X) + (_planes[i].Z * place.Z) < _planes[i].Distance - 5e-5f)
            {
                return;
            }
        }
        best = distance;
        result = place;
    }

    /// <summary>
    /// Where the feet come to rest when the body is let down from the step height above the old feet. Of faces that carry it at
    /// the same height the flattest counts: an edge belongs to the floor as much as to the wall below.
    /// </summary>
    private bool Ground(Vector3 at, float oldFeet, out float floor, out Vector3 normal)
    {
        var radius = _radius - Thinner;
        var highest = oldFeet + _step + GroundReach;
        floor = float.MinValue;
        normal = Vector3.UnitY;
        for (var i = 0; i < _faceCount; i++)
        {
            ref var face = ref _faces[i];
            if (face.Min.X > at.X + radius || face.Max.X < at.X - radius || face.Min.Z > at.Z + radius || face.Max.Z < at.Z - radius
                || face.Min.Y > highest || face.Max.Y + 1e-3f < floor)
            {
                continue;
            }
            var rest = Rest(face, at, radius, highest) - radius;
            if (rest > floor + 1e-4f || (rest > floor - 1e-4f && face.Normal.Y > normal.Y))
            {
                floor = rest;
                normal = face.Normal;
            }
        }
        return floor > float.MinValue;
    }

    /// <summary>How far the body can rise, up to a limit.</summary>
    private float Headroom(Vector3 feet, float limit)
    {
        var radius = _radius - Thinner;
        var head = feet.Y + _height - radius;
        var free = limit;
        var mirrored = feet with { Y = 0 };
        for (var i = 0; i < _faceCount; i++)
        {
            var face = _faces[i];
            if (face.Min.X > feet.X + radius || face.Max.X < feet.X - radius || face.Min.Z > feet.Z + radius || face.Max.Z < feet.Z - radius
                || face.Max.Y < feet.Y + (_height * 0.5f) || face.Min.Y > head + radius + limit)
            {
                continue;
            }
            face.A.Y = -face.A.Y;
            face.B.Y = -face.B.Y;
            face.C.Y = -face.C.Y;
            face.Normal = new Vector3(-face.Normal.X, face.Normal.Y, -face.Normal.Z);
            var rest = -Rest(face, mirrored, radius, -feet.Y - (_height * 0.5f));
            free = MathF.Min(free, MathF.Max(rest - head, 0));
        }
        return free;
    }

    /// <summary>
    /// The height of a sphere's centre when it comes down on a triangle: it touches the face, an edge or a corner, and the
    /// highest of these holds it. What it touches above the limit does not count.
    /// </summary>
    private static float Rest(in Face face, Vector3 at, float radius, float limit)
    {
        var rest = float.MinValue;
        if (face.Normal.Y > 1e-3f)
        {
            var n = face.Normal;
            var y = face.A.Y + ((radius - (n.X * (at.X - face.A.X)) - (n.Z * (at.Z - face.A.Z))) / n.Y);
            var touch = new Vector3(at.X, y, at.Z) - (n * radius);
            if (Covers(face, touch))
            {
                return touch.Y <= limit ? y : float.MinValue;
            }
        }
        RestOnEdge(face.A, face.B, at, radius, limit, ref rest);
        RestOnEdge(face.B, face.C, at, radius, limit, ref rest);
        RestOnEdge(face.C, face.A, at, radius, limit, ref rest);
        return rest;
    }

    private static bool Covers(in Face face, Vector3 p)
    {
        var ab = ((face.B.X - face.A.X) * (p.Z - face.A.Z)) - ((face.B.Z - face.A.Z) * (p.X - face.A.X));
        var bc = ((face.C.X - face.B.X) * (p.Z - face.B.Z)) - ((face.C.Z - face.B.Z) * (p.X - face.B.X));
        var ca = ((face.A.X - face.C.X) * (p.Z - face.C.Z)) - ((face.A.Z - face.C.Z) * (p.X - face.C.X));
        return (ab >= 0 && bc >= 0 && ca >= 0) || (ab <= 0 && bc <= 0 && ca <= 0);
    }

    private static void RestOnEdge(Vector3 a, Vector3 b, Vector3 at, float radius, float limit, ref float rest)
    {
        var way = b - a;
        var length = way.Length();
        float x = at.X - a.X, z = at.Z - a.Z;
        var square = (radius * radius) - (x * x) - (z * z);
        if (square >= 0 && a.Y <= limit)
        {
            rest = MathF.Max(rest, a.Y + MathF.Sqrt(square));
        }
        if (length < 1e-6f)
        {
            return;
        }
        way /= length;
        var flat = 1 - (way.Y * way.Y);
        if (flat < 1e-6f)
        {
            return;
        }
        var along = (x * way.X) + (z * way.Z);
        var root = (along * along * way.Y * way.Y) + (flat * (square + (along * along)));
        if (root < 0)
        {
            return;
        }
        var y = ((along * way.Y) + MathF.Sqrt(root)) / flat;
        var part = along + (y * way.Y);
        if (part >= 0 && part <= length && a.Y + (part * way.Y) <= limit)
        {
            rest = MathF.Max(rest, a.Y + y);
        }
    }

    /// <summary>The points of a line and of a triangle that are closest to each other.</summary>
    internal static void Closest(Vector3 a, Vector3 b, Vector3 c, Vector3 low, Vector3 axis, out Vector3 onAxis, out Vector3 onFace)
    {
        if (axis != Vector3.Zero && Shapes.RayTriangle(low, axis, a, b - a, c - a, 1, out var cut))
        {
            onAxis = onFace = low + (axis * cut);
            return;
        }
        onAxis = low;
        onFace = Shapes.ClosestOnTriangle(low, a, b, c);
        if (axis == Vector3.Zero)
        {
            return;
        }
        var best = Vector3.DistanceSquared(onAxis, onFace);
        var high = low + axis;
        var point = Shapes.ClosestOnTriangle(high, a, b, c);
        Better(high, point, ref best, ref onAxis, ref onFace);
        EdgeToAxis(a, b, low, axis, ref best, ref onAxis, ref onFace);
        EdgeToAxis(b, c, low, axis, ref best, ref onAxis, ref onFace);
        EdgeToAxis(c, a, low, axis, ref best, ref onAxis, ref onFace);
    }

    private static void EdgeToAxis(Vector3 a, Vector3 b, Vector3 low, Vector3 axis, ref float best, ref Vector3 onAxis, ref Vector3 onFace)
    {
        Shapes.ClosestOnLines(low, axis, a, b - a, out var p, out var q);
        Better(p, q, ref best, ref onAxis, ref onFace);
    }

    private static void Better(Vector3 p, Vector3 q, ref float best, ref Vector3 onAxis, ref Vector3 onFace)
    {
        var distance = Vector3.DistanceSquared(p, q);
        if (distance < best - 1e-7f)
        {
            (best, onAxis, onFace) = (distance, p, q);
        }
    }
}
