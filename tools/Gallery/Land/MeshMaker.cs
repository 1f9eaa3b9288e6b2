using System.Numerics;
using Engine;

namespace Gallery.Land;

/// <summary>Collects coloured faces into a mesh. Corners run clockwise, seen from the front.</summary>
internal sealed class MeshMaker
{
    private readonly List<MeshVertex> _vertices = [];
    private readonly List<int> _indices = [];

    public void Face(uint colour, params ReadOnlySpan<Vector3> corners)
    {
        Vector3 normal = Vector3.Normalize(Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]));
        int start = _vertices.Count;
        foreach (Vector3 corner in corners)
        {
            _vertices.Add(new() { Position = corner, Normal = normal, Color = Packed(colour) });
        }
        for (int i = 2; i < corners.Length; i++)
        {
            _indices.AddRange([start, start + i - 1, start + i]);
        }
    }

    /// <summary>A box that stands on its foot; a taper below 1 makes its top narrower.</summary>
    public void Box(uint colour, Vector3 foot, Vector3 size, float taper = 1, float taperDepth = -1)
    {
        float x = size.X / 2, z = size.Z / 2, tx = x * taper, tz = z * (taperDepth < 0 ? taper : taperDepth);
        Vector3 top = foot + new Vector3(0, size.Y, 0);
        Vector3 a = foot + new Vector3(-x, 0, -z), b = foot + new Vector3(x, 0, -z), c = foot + new Vector3(x, 0, z), d = foot + new Vector3(-x, 0, z);
        Vector3 e = top + new Vector3(-tx, 0, -tz), f = top + new Vector3(tx, 0, -tz), g = top + new Vector3(tx, 0, tz), h = top + new Vector3(-tx, 0, tz);
        Face(colour, a, e, f, b);
        Face(colour, b, f, g, c);
        Face(colour, c, g, h, d);
        Face(colour, d, h, e, a);
        Face(colour, e, h, g, f);
        Face(colour, a, b, c, d);
    }

    public Mesh ToMesh(string name) => new(name, [.. _vertices], [.. _indices]);

    /// <summary>From 0xrrggbb to what a vertex holds.</summary>
    public static uint Packed(uint colour) => 0xff000000 | ((colour & 255) << 16) | (colour & 0xff00) | ((colour >> 16) & 255);

    public static uint Mix(uint a, uint b, float share)
    {
        share = Math.Clamp(share, 0, 1);
        uint Channel(int shift) => (uint)(((a >> shift) & 255) + ((((b >> shift) & 255) - (float)((a >> shift) & 255)) * share)) << shift;
        return Channel(0) | Channel(8) | Channel(16);
    }
}
