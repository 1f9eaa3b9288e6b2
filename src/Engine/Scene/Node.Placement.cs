using System.Runtime.InteropServices;

namespace Engine;

public sealed partial class Node
{
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private static long s_placings;
    private bool _worldKnown;
    private Matrix4x4 _basis = Matrix4x4.Identity;
    private Double3 _origin;
    private Quaternion _worldRotation = Quaternion.Identity;

    private readonly record struct Placement(Double3 Origin, Quaternion Rotation, Vector3 Scale);

    /// <summary>Counts up when this node moves, by itself or with a parent, after its place in the world was read.</summary>
    public int MoveVersion { get; private set; }

    /// <summary>Higher than that of any node before, each time this one is placed anew below its parent.</summary>
    internal long PlacedAt { get; private set; }

    /// <summary>Running colliders on this node, which must hear of every move.</summary>
    internal List<Collider>? Colliders { get; set; }

    /// <summary>How many running components here hear of contacts: without any, on neither side, none are looked for.</summary>
    internal int ContactHearers { get; private set; }

    public Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            if (_localPosition != value)
            {
                _localPosition = value;
                Placed();
            }
        }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set
        {
            if (_localRotation != value)
            {
                _localRotation = value;
                Placed();
            }
        }
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            if (_localScale != value)
            {
                _localScale = value;
                Placed();
            }
        }
    }

    /// <summary>All local values in one go.</summary>
    public void SetLocal(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        _localPosition = position;
        _localRotation = rotation;
        _localScale = scale;
        Placed();
    }

    /// <summary>Pitch, yaw and roll below the parent, in degrees.</summary>
    public Vector3 LocalAngles
    {
        get => Geometry.Angles(_localRotation);
        set => LocalRotation = Geometry.Rotation(value);
    }

    public Vector3 Position
    {
        get => (Vector3)Origin;
        set => LocalPosition = _parent is null ? value : _parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get
        {
            Locate();
            return _worldRotation;
        }
        set => LocalRotation = _parent is null ? value : Quaternion.Normalize(Quaternion.Inverse(_parent.Rotation) * value);
    }

    /// <summary>Pitch, yaw and roll in the world, in degrees.</summary>
    public Vector3 Angles
    {
        get => Geometry.Angles(Rotation);
        set => Rotation = Geometry.Rotation(value);
    }

    /// <summary>How large the node stands in the world; exact unless a parent above it is stretched askew.</summary>
    public Vector3 WorldScale => ScaleIn(Basis, Rotation);

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    /// <summary>The place in the world in double precision.</summary>
    public Double3 Origin
    {
        get
        {
            Locate();
            return _origin;
        }
    }

    /// <summary>Rotation and scale in the world, without the place. With <see cref="Origin"/> it makes the world matrix.</summary>
    public Matrix4x4 Basis
    {
        get
        {
            Locate();
            return _basis;
        }
    }

    /// <summary>The matrix from this node into a space without turn or scale whose origin stands at the given place.</summary>
    public Matrix4x4 MatrixFrom(Double3 eye)
    {
        var matrix = Basis;
        matrix.Translation = _origin - eye;
        return matrix;
    }

    /// <summary>The first three columns of a matrix times <see cref="MatrixFrom"/>, made of those of that matrix.</summary>
    internal void ColumnsFrom(Double3 eye, ReadOnlySpan<Vector4> columns, Span<Vector4> into)
    {
        Locate();
        Vector4 x = columns[0], y = columns[1], z = columns[2];
        var place = _origin - eye;
        into[2] = (x * _basis.M13) + (y * _basis.M23) + (z * _basis.M33) + new Vector4(0, 0, 0, (float)place.Z);
        into[1] = (x * _basis.M12) + (y * _basis.M22) + (z * _basis.M32) + new Vector4(0, 0, 0, (float)place.Y);
        into[0] = (x * _basis.M11) + (y * _basis.M21) + (z * _basis.M31) + new Vector4(0, 0, 0, (float)place.X);
    }

    public Vector3 ToWorld(Vector3 point) => (Vector3)ToWorldExact(point);

    public Double3 ToWorldExact(Vector3 point)
    {
        Locate();
        return _origin + Double3.Transform(point, _basis);
    }

    public Vector3 ToLocal(Vector3 point) => (Vector3)ToLocalExact(point);

    public Vector3 ToLocal(Double3 point) => (Vector3)ToLocalExact(point);

    /// <summary>Leads from the world into this node's space. A scale of zero, here or above, gives 0 on that axis.</summary>
    public Double3 ToLocalExact(Double3 point)
    {
        var above = _parent is null ? point : _parent.ToLocalExact(point);
        Double3 from = new(above.X - _localPosition.X, above.Y - _localPosition.Y, above.Z - _localPosition.Z);
        if (!_localRotation.IsIdentity)
        {
            var turn = Matrix4x4.CreateFromQuaternion(_localRotation);
            from = new(
                from.X * turn.M11 + from.Y * turn.M12 + from.Z * turn.M13,
                from.X * turn.M21 + from.Y * turn.M22 + from.Z * turn.M23,
                from.X * turn.M31 + from.Y * turn.M32 + from.Z * turn.M33);
        }
        return new(
            _localScale.X == 0 ? 0 : from.X / _localScale.X,
            _localScale.Y == 0 ? 0 : from.Y / _localScale.Y,
            _localScale.Z == 0 ? 0 : from.Z / _localScale.Z);
    }

    /// <summary>A direction from this node into the world, scale included.</summary>
    public Vector3 DirectionToWorld(Vector3 direction) => Vector3.TransformNormal(direction, Basis);

    public Vector3 DirectionToLocal(Vector3 direction)
    {
        var above = _parent is null ? direction : _parent.DirectionToLocal(direction);
        return Unscale(Vector3.Transform(above, Quaternion.Inverse(_localRotation)), _localScale);
    }

    public void LookAt(Vector3 point) => Rotation = Geometry.Look(point - Position);

    private static Vector3 Unscale(Vector3 v, Vector3 scale) =>
        new(scale.X == 0 ? 0 : v.X / scale.X, scale.Y == 0 ? 0 : v.Y / scale.Y, scale.Z == 0 ? 0 : v.Z / scale.Z);

    private static Vector3 ScaleIn(Matrix4x4 basis, Quaternion rotation)
    {
        var straight = basis * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(rotation));
        return new(straight.M11, straight.M22, straight.M33);
    }

    private Placement WorldPlacement() => new(Origin, Rotation, WorldScale);

    private void PlaceInWorld(Placement kept)
    {
        _localPosition = _parent is null ? (Vector3)kept.Origin : _parent.ToLocal(kept.Origin);
        _localRotation = _parent is null ? kept.Rotation : Quaternion.Normalize(Quaternion.Inverse(_parent.Rotation) * kept.Rotation);
        _localScale = Vector3.One;
        Placed();
        _localScale = Unscale(kept.Scale, WorldScale);
        Placed();
    }

    private void Locate()
    {
        if (_worldKnown)
        {
            return;
        }
        var turn = Matrix4x4.CreateFromQuaternion(_localRotation);
        Vector4 x = turn.X * _localScale.X, y = turn.Y * _localScale.Y, z = turn.Z * _localScale.Z;
        if (_parent is null)
        {
            (_basis.X, _basis.Y, _basis.Z) = (x, y, z);
            _origin = _localPosition;
            _worldRotation = _localRotation;
        }
        else
        {
            _parent.Locate();
            ref readonly var above = ref _parent._basis;
            (_basis.X, _basis.Y, _basis.Z) = (Turn(x, above), Turn(y, above), Turn(z, above));
            _origin = _parent._origin + Double3.Transform(_localPosition, _parent._basis);
            _worldRotation = _parent._worldRotation * _localRotation;
        }
        _worldKnown = true;
    }

    /// <summary>A direction times a matrix, as the multiplication of matrices does it.</summary>
    private static Vector4 Turn(Vector4 way, in Matrix4x4 by) => Vector4.MultiplyAddEstimate(
        by.Z, new(way.Z), Vector4.MultiplyAddEstimate(by.Y, new(way.Y), by.X * way.X));

    private void Placed()
    {
        PlacedAt = ++s_placings;
        Moved();
    }

    private void Moved()
    {
        if (!_worldKnown)
        {
            return;
        }
        _worldKnown = false;
        MoveVersion++;
        if (Colliders is not null)
        {
            Physics.NoteMoved(this);
        }
        foreach (var child in CollectionsMarshal.AsSpan(_children))
        {
            child.Moved();
        }
    }
}
