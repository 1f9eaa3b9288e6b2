using SkiaSharp;

namespace ContentBuilder;

/// <summary>What lies on the pieces: grain and writing.</summary>
internal sealed partial class Shape
{
    private readonly List<(Matrix4x4 Place, Vector2 Size, uint Ink, string Text)> _plaques = [];

    /// <summary>Triangles whose corners bring their own direction and colour: leaves, grass, cloth.</summary>
    public Shape Patch(IEnumerable<(Vector3 At, Vector3 Normal, uint Colour)> corners, IEnumerable<int> triangles)
    {
        var start = _vertices.Count;
        foreach ((var at, var normal, var colour) in corners)
        {
            Corner(at, colour);
            _vertices[^1] = _vertices[^1] with { Normal = Vector3.Normalize(Vector3.TransformNormal(normal, _places.Peek())) };
        }
        _indices.AddRange(triangles.Select(corner => start + corner));
        return this;
    }

    /// <summary>Gives the corners of one colour another, by the way that they face.</summary>
    public Shape Recolour(uint colour, Func<Vector3, uint> facing)
    {
        for (var i = 0; i < _vertices.Count; i++)
        {
            _vertices[i] = _vertices[i].Color == Bytes(colour) ? _vertices[i] with { Color = Bytes(facing(_vertices[i].Normal)) } : _vertices[i];
        }
        return this;
    }

    /// <summary>A colour as corners hold it.</summary>
    public static uint Bytes(uint colour) => ((colour >> 16) & 255) | (colour & 0xff00) | ((colour & 255) << 16) | 0xff000000;

    /// <summary>A place for writing, seen from -z, with what it says unless the map knows better.</summary>
    public Shape Plaque(uint ink, Vector3 middle, float width, float height, string text)
    {
        _plaques.Add((Matrix4x4.CreateTranslation(middle) * _places.Peek(), new(width, height), ink, text));
        return this;
    }

    /// <summary>Writes on all plaques, the texts in turn.</summary>
    public Shape Inscribe(params string[] texts)
    {
        foreach ((var number, (var place, var size, var ink, var usual)) in _plaques.Index())
        {
            _places.Push(place);
            Letter(texts.Length > 0 ? texts[number % texts.Length] : usual, size, ink);
            _places.Pop();
        }
        _plaques.Clear();
        return this;
    }

    /// <summary>Sets the text in small pixels, and makes a face of each block of them.</summary>
    private void Letter(string text, Vector2 room, uint ink)
    {
        const int Rows = 34;
        using var font = new SKFont(SKFontManager.Default.MatchCharacter(text[0]) ?? SKTypeface.Default, Rows - 8) { Embolden = true };
        var columns = (int)font.MeasureText(text, out var drawn) + 4;
        using var bitmap = new SKBitmap(columns, Rows, SKColorType.Alpha8, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(bitmap))
        using (var paint = new SKPaint { IsAntialias = true })
        {
            canvas.Clear();
            canvas.DrawText(text, 2, (Rows / 2f) - drawn.MidY, SKTextAlign.Left, font, paint);
        }
        var pixels = bitmap.GetPixelSpan();
        var scale = MathF.Min(room.X / columns, room.Y / (Rows - 6));
        Vector3 At(int column, int row) => new((column - (columns / 2f)) * scale, ((Rows / 2f) - row) * scale, 0);
        for (int row = 0, line = bitmap.RowBytes; row < Rows; row++)
        {
            for (var column = 0; column < columns; column++)
            {
                int width = 0, end = row;
                while (column + width < columns && pixels[(row * line) + column + width] > 127)
                {
                    width++;
                }
                while (width > 0 && end < Rows && !pixels.Slice((end * line) + column, width).ContainsAnyInRange((byte)0, (byte)127))
                {
                    pixels.Slice((end++ * line) + column, width).Clear();
                }
                if (width > 0)
                {
                    Face(ink, At(column, end), At(column, row), At(column + width, row), At(column + width, end));
                }
            }
        }
    }

    /// <summary>Scenery has no bones: their weights choose the pattern, their numbers tell wind and glow.</summary>
    private static void Engrain(ref MeshVertex vertex, uint grain)
    {
        var at = vertex.Position;
        switch (grain)
        {
            case Grain.Leaf:
                vertex.Bones = (uint)Math.Clamp(MathF.Sqrt(MathF.Max(at.Y, 0)) * 60, 0, 255);
                break;
            case Grain.Glow:
                vertex.Bones = 170 << 8;
                break;
            case > 0:
                vertex.Weights = 255u << (((int)(grain >> 24) - 1) * 8);
                vertex.Uv = new(at.X + (at.Z * 0.7f), at.Y + (grain == Grain.Wood ? 0 : at.Z * 0.5f));
                break;
        }
    }

    /// <summary>Lays the pattern flat on the face that was added last: rows level, tiles down the slope, wood along its length.</summary>
    private Shape Lay(int start, uint grain)
    {
        if (grain is 0 or > Grain.Rough)
        {
            return this;
        }
        var face = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_vertices)[start..];
        Vector3 normal = face[0].Normal, level = new(normal.Z, 0, -normal.X);
        level = level.LengthSquared() < 0.001f ? Vector3.UnitX : Vector3.Normalize(level);
        var up = Vector3.Cross(normal, level);
        if (grain == Grain.Tiles)
        {
            // Eaves bend, their rows of tiles do not.
            level = MathF.Abs(level.X) > 0.6f ? new(MathF.Sign(level.X), 0, 0) : new(0, 0, MathF.Sign(level.Z));
            up = Vector3.Cross(Vector3.UnitY, level) * 1.2f;
        }
        Vector2 least = new(float.MaxValue), most = new(float.MinValue);
        foreach (ref var corner in face)
        {
            corner.Uv = new(Vector3.Dot(corner.Position, level), Vector3.Dot(corner.Position, up));
            (least, most) = (Vector2.Min(least, corner.Uv), Vector2.Max(most, corner.Uv));
        }
        if (grain == Grain.Wood && most.X - least.X > most.Y - least.Y)
        {
            foreach (ref var corner in face)
            {
                corner.Uv = new(corner.Uv.Y, corner.Uv.X);
            }
        }
        return this;
    }
}
