/*
 * Turns the living particles into a mesh of one quad each. Prepare makes room and lets
 * WriteCorners fill four vertices per particle, in the same unscaled space that PlaceFrom maps to
 * the world relative to the eye. Step and Clear reset _isDrawn, so further calls before the next
 * step reuse the finished corners.
 */
namespace Engine;

public sealed partial class ParticleSystem
{
    /// <summary>Particles are kept without scale: in the node's directions when attached, else in the world's.</summary>
    internal override Matrix4x4 PlaceFrom(Double3 eye)
    {
        var matrix = Attached ? Matrix4x4.CreateFromQuaternion(Node.Rotation) : Matrix4x4.Identity;
        matrix.Translation = (Attached ? Node.Origin : _anchor) - eye;
        return matrix;
    }

    /// <summary>Makes the corners for drawing, only when a camera sees them.</summary>
    internal override void Prepare()
    {
        if (_isDrawn)
        {
            return;
        }
        _isDrawn = true;
        var mesh = Mesh!;
        if (mesh.Vertices.Length < _count * 4)
        {
            // Sized by the particle array, not by _count, so the mesh is replaced only after that
            // array has grown.
            var room = Math.Max(_particles.Length, 16);
            mesh.Set(new MeshVertex[room * 4], QuadIndices(room));
        }
        for (var i = 0; i < _count; i++)
        {
            WriteCorners(ref _particles[i], mesh.Vertices.AsSpan(i * 4, 4));
        }
        mesh.MarkChanged(_count * 4, _count * 6);
    }

    /// <summary>
    /// Two triangles share the diagonal from corner 0 to 2; quad 1 gets 4, 5, 6, 4, 6, 7.
    /// </summary>
    private static int[] QuadIndices(int quads)
    {
        var indices = new int[quads * 6];
        for (var i = 0; i < quads; i++)
        {
            ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
            for (var corner = 0; corner < 6; corner++)
            {
                indices[i * 6 + corner] = i * 4 + corners[corner];
            }
        }
        return indices;
    }

    private void WriteCorners(ref Particle particle, Span<MeshVertex> to)
    {
        var part = particle.Age / particle.Life;
        // Halved because the corners lie at -1 and 1: size 0.3 with EndSize 2 gives 0.225 at half
        // its life.
        var size = particle.Size * (1 + (EndSize - 1) * part) / 2;
        var color = Color.Lerp(StartColor, EndColor, part);
        var packed = color.WithAlpha(color.A * (FadeIn > 0 ? Math.Min(part / FadeIn, 1) : 1)).Straight();
        int cells = Math.Max(Columns * Rows, 1), cell = Math.Min((int)(part * cells), cells - 1);
        Vector2 cellSize = new(1f / Math.Max(Columns, 1), 1f / Math.Max(Rows, 1));
        // Cells run from the top left, while V grows upwards: with 4 columns and 2 rows, cell 4
        // starts at (0, 0).
        Vector2 corner = new(cell % Math.Max(Columns, 1) * cellSize.X, 1 - (cell / Math.Max(Columns, 1) + 1) * cellSize.Y);
        (var sin, var cos) = MathF.SinCos(particle.Angle);
        for (var i = 0; i < 4; i++)
        {
            float x = i is 1 or 2 ? 1 : -1, y = i < 2 ? 1 : -1;
            Vector2 turned = new((x * cos - y * sin) * size, (x * sin + y * cos) * size);
            to[i].Color = packed;
            to[i].Uv = corner + cellSize * new Vector2((x + 1) / 2, (y + 1) / 2);
            switch (Look)
            {
                case ParticleLook.Sprite:
                    // All four corners share one place; only the normal carries their turned
                    // offsets.
                    to[i].Position = particle.Place;
                    to[i].Normal = new(turned, 0);
                    break;
                case ParticleLook.Streak:
                    // Centred on the particle: at 10 m/s and Stretch 0.08 the ends lie 0.4 m
                    // before and behind it. Angle has no effect here.
                    to[i].Position = particle.Place + particle.Speed * (Stretch * y / 2);
                    to[i].Normal = particle.Speed;
                    to[i].Width = x * size;
                    break;
                default:
                    to[i].Position = particle.Place + new Vector3(turned.X, 0, turned.Y);
                    to[i].Normal = Vector3.UnitY;
                    break;
            }
        }
    }
}
