/*
 * Gathers vertices and triangle indices in two lists, which ToMesh copies into a mesh. Face, Round
 * and Land only append, so one maker can take many shapes in any order. Each notes the vertex
 * count before it starts, and its indices count from there. Box is built from Face calls and Ball
 * from one call to Round. Vertices enter through Corner, which also turns the colour round.
 */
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
        // One normal, taken from the first three corners, serves the whole face and shades it
        // flat. Those three must not lie on one line, or the cross product is zero and has no
        // direction.
        Vector3 normal = Vector3.Normalize(Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]));
        int start = _vertices.Count;
        foreach (Vector3 corner in corners)
        {
            Corner(corner, normal, colour);
        }
        // Fans out from the first corner: four corners give the triangles 0 1 2 and 0 2 3. This
        // fits convex faces.
        for (int i = 2; i < corners.Length; i++)
        {
            _indices.AddRange([start, start + i - 1, start + i]);
        }
    }

    /// <summary>A box that stands on its foot; a taper below 1 makes its top narrower.</summary>
    public void Box(uint colour, Vector3 foot, Vector3 size, float taper = 1, float taperDepth = -1)
    {
        // A negative taperDepth means the same taper both ways. A width of 2 with a taper of 0.5
        // gives a top 1 wide.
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

    /// <summary>A round body through rings of a height and a radius each, shaded softly.</summary>
    public void Round(uint colour, Vector3 foot, int sides, params ReadOnlySpan<(float Height, float Radius)> rings)
    {
        int start = _vertices.Count;
        for (int ring = 0; ring < rings.Length; ring++)
        {
            (float below, float inner) = rings[Math.Max(ring - 1, 0)];
            (float above, float outer) = rings[Math.Min(ring + 1, rings.Length - 1)];
            // Tips the normal by the slope between the neighbouring rings: a radius falling from 2
            // to 1 over a height of 1 gives 1, so it leans upward. The end rings stand in for
            // their own missing neighbour. Rings are expected from low to high.
            float rise = (inner - outer) / MathF.Max(above - below, 0.01f);
            for (int side = 0; side < sides; side++)
            {
                (float sin, float cos) = MathF.SinCos((side + (ring * 0.5f)) * MathF.Tau / sides);
                // Darkens the lowest ring by 0.12 and fades to the plain colour at the top. The
                // share is divided by the ring count less one, so at least two rings are needed.
                Corner(
                    foot + new Vector3(cos * rings[ring].Radius, rings[ring].Height, sin * rings[ring].Radius),
                    Vector3.Normalize(new(cos, rise, sin)), Mix(colour, 0, 0.12f - (0.12f * ring / (rings.Length - 1))));
                if (ring > 0)
                {
                    // The remainder closes the ring: with 8 sides, side 7 joins side 0. Indices
                    // may name vertices that are added later in this loop.
                    int a = start + ((ring - 1) * sides) + side, b = start + ((ring - 1) * sides) + ((side + 1) % sides);
                    _indices.AddRange([a, a + sides, b, b, a + sides, b + sides]);
                }
            }
        }
    }

    /// <summary>A ball, or an egg.</summary>
    public void Ball(uint colour, Vector3 middle, float radius, float height)
    {
        Span<(float, float)> rings = stackalloc (float, float)[6];
        for (int i = 0; i < rings.Length; i++)
        {
            // The factor 0.98 stops just short of the poles, so the end rings keep about 3% of the
            // radius and do not shrink to a point. As the sine runs nearly from -1 to 1, height is
            // half of the full height.
            float angle = ((i / (rings.Length - 1f)) - 0.5f) * MathF.PI * 0.98f;
            rings[i] = (MathF.Sin(angle) * height, MathF.Cos(angle) * radius);
        }
        Round(colour, middle, 8, rings);
    }

    /// <summary>Land over a square, from the height and the colour of each place.</summary>
    public void Land(float half, float cell, Func<float, float, float> height, Func<Vector3, Vector3, uint> colour)
    {
        // Points along one side, one more than the cells: half 10 and cell 2 give 11.
        int count = (int)(half * 2 / cell) + 1, start = _vertices.Count;
        for (int i = 0; i < count * count; i++)
        {
            float x = (i % count * cell) - half, z = (i / count * cell) - half;
            Vector3 at = new(x, height(x, z), z);
            // Slope from heights 0.4 to either side, 0.8 being the distance between them. At the
            // rim this asks for heights just outside the square.
            Vector3 normal = Vector3.Normalize(new(height(x - 0.4f, z) - height(x + 0.4f, z), 0.8f, height(x, z - 0.4f) - height(x, z + 0.4f)));
            Corner(at, normal, colour(at, normal));
            // A point closes the cell behind it, so the first column and the first row close none.
            if (i % count > 0 && i >= count)
            {
                int a = start + i - count - 1, b = a + 1, c = start + i, d = c - 1;
                _indices.AddRange([a, d, c, a, c, b]);
            }
        }
    }

    public Mesh ToMesh(string name) => new(name, [.. _vertices], [.. _indices]);

    public static uint Mix(uint a, uint b, float share)
    {
        share = Math.Clamp(share, 0, 1);
        // The difference is taken as float, since unsigned numbers would wrap when b is darker
        // than a. The result is cut to a whole number: 255 mixed with 0 at 0.12 gives 224.
        uint Channel(int shift) => (uint)(((a >> shift) & 255) + ((((b >> shift) & 255) - (float)((a >> shift) & 255)) * share)) << shift;
        return Channel(0) | Channel(8) | Channel(16);
    }

    /// <summary>Colours are 0xrrggbb; vertices keep red first.</summary>
    private void Corner(Vector3 at, Vector3 normal, uint colour) => _vertices.Add(new()
    {
        Position = at,
        Normal = normal,
        Color = 0xff000000 | ((colour & 255) << 16) | (colour & 0xff00) | ((colour >> 16) & 255),
    });
}
