/*
 * Renders node trees on the CPU into images, as a perspective z-buffer rasteriser. Look draws a
 * scene from a given eye with sky and haze, Draw frames one model by its bounds, and Save lays
 * many Draw results out on a labelled PNG sheet. Look and Draw each make a fresh view, whose
 * constructor fills the background and resets the depths, pass the renderers to Add, and finish
 * with ToImage. Add poses and lights the corners in world space, moves them into camera space and
 * hands them to Triangle, which writes the shared colour and depth arrays.
 */
using SkiaSharp;

namespace ContentBuilder;

/// <summary>Draws models without a graphics card, to look at what recipes make.</summary>
internal sealed class Viewer
{
    /// <summary>
    /// Samples per picture pixel along each axis. Triangle edges are hard, so smoothing comes only
    /// when the larger picture is scaled down, as Save does.
    /// </summary>
    private const int Fine = 2;

    private readonly int _width, _height;
    /// <summary>
    /// One entry per sample, row by row from the top, in step with _depths. Values may exceed one
    /// until ToImage clamps them.
    /// </summary>
    private readonly Vector3[] _colours;
    private readonly float[] _depths;
    /// <summary>
    /// Concerns the background of the picture, unlike the local of the same name in Add, which
    /// concerns a renderer's material.
    /// </summary>
    private readonly bool _clear;
    private readonly Air? _air;

    private Viewer(int width, int height, bool clear, Air? air = null)
    {
        (_clear, _air) = (clear, air);
        (_width, _height) = (width * Fine, height * Fine);
        _colours = new Vector3[_width * _height];
        _depths = new float[_width * _height];
        (var above, var below) = air is { } seen ? (seen.Sky, seen.Haze) : (new(0.80f, 0.84f, 0.82f), new(0.62f, 0.66f, 0.62f));
        // Dividing i by the width in whole numbers gives the row. With air the factor 2 reaches
        // full haze at half height; without it the blend runs down the whole picture.
        for (var i = 0; i < _colours.Length; i++)
        {
            // The sky ends at the horizon, in the middle.
            _colours[i] = Vector3.Lerp(above, below, MathF.Min(1, i / _width / (float)_height * (air == null ? 1 : 2)));
        }
        // The largest float means nothing solid was drawn here: any real depth beats it, and
        // ToImage reads it as empty background.
        Array.Fill(_depths, float.MaxValue);
    }

    /// <summary>The light of a view, and how far one sees in it.</summary>
    public sealed record Air(Vector3 Sky, Vector3 Haze, Vector3 Light, float Far);

    /// <summary>Draws what is seen from a place. The picture is twice as large as asked.</summary>
    public static SKImage Look(IEnumerable<Node> things, int width, int height, Vector3 eye, Quaternion turn, Air air)
    {
        var view = new Viewer(width, height, clear: false, air);
        // Undoes the eye's position first and its rotation second, so that in camera space the eye
        // is at the origin and looks along positive Z.
        var camera = Matrix4x4.CreateTranslation(-eye) * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(turn));
        // What lets light through is drawn over the rest.
        foreach (var renderer in things.SelectMany(thing => thing.GetAllBelow<Renderer>(withInactive: true))
            .Where(renderer => renderer is not TrailRenderer && renderer.Mesh != null).OrderBy(IsClear))
        {
            // The direction to the sun is turned with the eye, so light comes from the upper left
            // behind the viewer whichever way the view faces.
            view.Add(renderer, camera, Vector3.Normalize(Vector3.Transform(new(-0.5f, 0.75f, -0.7f), turn)));
        }
        return view.ToImage();
    }

    /// <summary>Draws nodes side by side with their names, each filling its cell.</summary>
    public static void Save(IReadOnlyList<(string Name, Node Node)> models, string path, int cell, int columns, float yaw, float pitch, Bounds? frame = null)
    {
        // Rounds up, so a part-filled last row still gets its space: 7 models in 3 columns give (7
        // + 2) / 3 = 3 rows.
        var rows = (models.Count + columns - 1) / columns;
        using var sheet = new SKBitmap(cell * Math.Min(columns, models.Count), cell * rows, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(sheet);
        using var font = new SKFont(SKTypeface.Default, 13);
        using var ink = new SKPaint { IsAntialias = true, Color = SKColors.Black };
        SKImage[] images = [.. models.Select(model => Draw(model.Node, cell, yaw, pitch, frame))];
        for (var i = 0; i < images.Length; i++)
        {
            float x = i % columns * cell, y = i / columns * cell;
            canvas.DrawImage(images[i], SKRect.Create(x, y, cell, cell), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            canvas.DrawText(models[i].Name, x + (cell / 2f), y + cell - 6, SKTextAlign.Center, font, ink);
            images[i].Dispose();
        }
        using var png = sheet.Encode(SKEncodedImageFormat.Png, 90);
        using var file = File.Create(path);
        png.SaveTo(file);
    }

    /// <summary>Draws one model; with a clear background it has no shadow either. The picture is twice as large as asked.</summary>
    public static SKImage Draw(Node node, int size, float yaw, float pitch, Bounds? frame, bool clear = false)
    {
        var view = new Viewer(size, size, clear);
        var renderers = node.GetAllBelow<Renderer>(withInactive: true).FindAll(renderer => renderer is not TrailRenderer);
        // A given frame replaces the model's own bounds, so several models can be shown at one
        // scale.
        var bounds = frame ?? renderers.Aggregate(Bounds.Empty,
            (all, renderer) => all.Union(renderer.Mesh!.Bounds.Transformed(renderer.Node.MatrixFrom(default))));
        // Half the diagonal is the radius of a sphere around the bounds. The lower limit keeps the
        // eye away from the centre of an empty or tiny model.
        var radius = MathF.Max(bounds.Size.Length() / 2, 0.1f);
        var turn = Geometry.Rotation(pitch, yaw, 0);
        // Matches the 1.72 in Screen: from 3.6 radii away the sphere's outline reaches about 1.72
        // / √(3.6² − 1) ≈ 0.497 of the height from the middle, just inside the picture. Change
        // both together.
        var eye = bounds.Center - (Vector3.Transform(Vector3.UnitZ, turn) * radius * 3.6f);
        var camera = Matrix4x4.CreateTranslation(-eye) * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(turn));
        foreach (var renderer in renderers)
        {
            view.Add(renderer, camera, Vector3.Normalize(Vector3.Transform(new(-0.5f, 0.75f, -0.7f), turn)));
        }
        return view.ToImage();
    }

    /// <summary>
    /// Only the first material decides, and a renderer without materials counts as solid. Look
    /// sorts by this, false before true; Add uses it to choose the alpha.
    /// </summary>
    private static bool IsClear(Renderer renderer) =>
        renderer.SharedMaterials.FirstOrDefault()?.Shader is "Tarvo/BlobShadow" or "Tarvo/Water" or "Tarvo/Transparent" or "Tarvo/Glow";

    private SKImage ToImage()
    {
        using var bitmap = new SKBitmap(_width, _height, SKColorType.Rgba8888, _clear ? SKAlphaType.Premul : SKAlphaType.Opaque);
        var pixels = bitmap.GetPixelSpan();
        for (var i = 0; i < _colours.Length; i++)
        {
            // Clamping must come before the byte casts, since light can pass one: with no turn, a
            // white corner facing the sun gets a red of about 1.19.
            var colour = Vector3.Clamp(_colours[i], Vector3.Zero, Vector3.One) * 255;
            // On a clear background, samples without a solid depth are skipped and so get no
            // colour or alpha.
            if (!_clear || _depths[i] < float.MaxValue)
            {
                pixels[i * 4] = (byte)colour.X;
                pixels[(i * 4) + 1] = (byte)colour.Y;
                pixels[(i * 4) + 2] = (byte)colour.Z;
                pixels[(i * 4) + 3] = 255;
            }
        }
        return SKImage.FromBitmap(bitmap);
    }

    private void Add(Renderer renderer, in Matrix4x4 camera, Vector3 toSun)
    {
        var mesh = renderer.Mesh!;
        bool glows = renderer.SharedMaterials.FirstOrDefault()?.Shader is "Tarvo/Glow" or "Tarvo/Unlit", clear = IsClear(renderer);
        // See-through surfaces write no depth, so ToImage could not tell them from empty
        // background.
        if (clear && _clear)
        {
            return;
        }
        // A skinned corner goes from mesh space through the bind pose into its bone's space, then
        // out to the world. A missing bone falls back to the renderer's own node.
        Matrix4x4[] bones = renderer is SkinnedRenderer skin
            ? [.. skin.Bones.Select((bone, i) => mesh.BindPoses[i] * (bone ?? renderer.Node).MatrixFrom(default))]
            : [renderer.Node.MatrixFrom(default)];
        // People and their arms share one picture; all else has the colours of its corners.
        var isPainted = renderer.SharedMaterials.FirstOrDefault()?.MainTexture?.Name == FigurePicture.Name;
        // Runs parallel to mesh.Vertices, so each corner is posed and lit once however many
        // triangles share it.
        var corners = new (Vector3 Place, Vector3 Colour, Vector2 On)[mesh.Vertices.Length];
        for (var i = 0; i < corners.Length; i++)
        {
            var vertex = mesh.Vertices[i];
            Vector3 at = default, normal = default;
            for (var slot = 0; slot < 4; slot++)
            {
                // Four weights are packed one per byte, lowest first: 0x7F80 gives 128/255 and
                // 127/255, then two zeros. With a single matrix the packed values are ignored and
                // slot 0 takes full weight.
                var weight = bones.Length == 1 ? (slot == 0 ? 1 : 0) : ((vertex.Weights >> (slot * 8)) & 255) / 255f;
                if (weight > 0)
                {
                    var bone = bones[bones.Length == 1 ? 0 : (vertex.Bones >> (slot * 8)) & 255];
                    at += Vector3.Transform(vertex.Position, bone) * weight;
                    normal += Vector3.TransformNormal(vertex.Normal, bone) * weight;
                }
            }
            normal = Vector3.Normalize(normal);
            var sun = MathF.Max(0, Vector3.Dot(normal, toSun));
            // The ambient part falls from full for a normal pointing up to half for one pointing
            // down, and the sun adds to it. Glowing materials skip both and keep their corner
            // colours.
            var light = glows ? Vector3.One : (new Vector3(0.56f, 0.56f, 0.6f) * (0.75f + (0.25f * normal.Y))) + (new Vector3(0.68f, 0.62f, 0.52f) * sun);
            var colour = new Vector3(vertex.Color & 255, (vertex.Color >> 8) & 255, (vertex.Color >> 16) & 255) / 255;
            var place = Vector3.Transform(at, camera);
            // Haze grows in a straight line with camera depth: half of Far gives half haze, and
            // from Far onwards only haze is left.
            corners[i] = (place, _air == null ? colour * light
                : Vector3.Lerp(colour * light * _air.Light, _air.Haze, Math.Clamp(place.Z / _air.Far, 0, 1)), vertex.Uv);
        }
        // What stands in no group is not seen.
        foreach (var i in mesh.Groups.SelectMany(group => Enumerable.Range(0, group.Count / 3).Select(triangle => group.Start + (triangle * 3))))
        {
            Triangle(corners[mesh.Indices[i]], corners[mesh.Indices[i + 1]], corners[mesh.Indices[i + 2]], clear ? 0.4f : 1, isPainted);
        }
    }

    private void Triangle((Vector3 At, Vector3 Colour, Vector2 On) a, (Vector3 At, Vector3 Colour, Vector2 On) b, (Vector3 At, Vector3 Colour, Vector2 On) c,
        float alpha, bool isPainted)
    {
        // Triangles are not clipped at the near plane: one corner too close or behind the eye
        // drops the whole triangle. This also keeps zero and negative depths out of the divisions
        // below.
        if (a.At.Z < 0.05f || b.At.Z < 0.05f || c.At.Z < 0.05f)
        {
            return;
        }
        Vector2 A = Screen(a.At), B = Screen(b.At), C = Screen(c.At);
        // Twice the signed area. Screen Y points down, so it is positive for corners running
        // clockwise as seen; the test below drops back faces and also flat triangles, which would
        // divide by zero.
        var area = ((B.X - A.X) * (C.Y - A.Y)) - ((B.Y - A.Y) * (C.X - A.X));
        if (area <= 0)
        {
            return;
        }
        // The box around the triangle is cut to the picture, which keeps the pixel index in range;
        // a triangle wholly outside leaves an empty loop.
        int left = Math.Max(0, (int)MathF.Min(A.X, MathF.Min(B.X, C.X))), right = Math.Min(_width - 1, (int)MathF.Max(A.X, MathF.Max(B.X, C.X)) + 1);
        int top = Math.Max(0, (int)MathF.Min(A.Y, MathF.Min(B.Y, C.Y))), bottom = Math.Min(_height - 1, (int)MathF.Max(A.Y, MathF.Max(B.Y, C.Y)) + 1);
        for (var y = top; y <= bottom; y++)
        {
            for (var x = left; x <= right; x++)
            {
                Vector2 p = new(x + 0.5f, y + 0.5f);
                // Each weight is the signed area opposite its corner over the whole, so it is 1 at
                // that corner, 0 on the far edge and negative outside.
                var wa = (((C.X - B.X) * (p.Y - B.Y)) - ((C.Y - B.Y) * (p.X - B.X))) / area;
                var wb = (((A.X - C.X) * (p.Y - C.Y)) - ((A.Y - C.Y) * (p.X - C.X))) / area;
                var wc = 1 - wa - wb;
                var pixel = (y * _width) + x;
                // One over depth, not depth, runs evenly across the screen: halfway between depths
                // 1 and 3 this gives 1.5, not 2.
                var depth = 1 / ((wa / a.At.Z) + (wb / b.At.Z) + (wc / c.At.Z));
                if (wa >= 0 && wb >= 0 && wc >= 0 && depth < _depths[pixel])
                {
                    var colour = (a.Colour * wa) + (b.Colour * wb) + (c.Colour * wc);
                    colour *= isPainted ? FigurePicture.Look((a.On * wa) + (b.On * wb) + (c.On * wc)) : Vector3.One;
                    _colours[pixel] = Vector3.Lerp(_colours[pixel], colour, alpha);
                    // See-through samples leave the depth alone, so they do not hide each other,
                    // but a solid surface drawn later would paint over them. That is why Look
                    // draws solid things first.
                    _depths[pixel] = alpha < 1 ? _depths[pixel] : depth;
                }
            }
        }
    }

    /// <summary>A view takes in more than a portrait.</summary>
    private Vector2 Screen(Vector3 at) =>
        new Vector2(_width * 0.5f, _height * 0.5f) + (new Vector2(at.X, -at.Y) / at.Z * _height * (_air == null ? 1.72f : 1.15f));
}
