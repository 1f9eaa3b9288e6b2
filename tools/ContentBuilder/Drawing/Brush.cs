/*
 * Offers the drawing vocabulary of the art on top of a Skia canvas. The static methods build
 * paths, and the others paint them in flat colours, gradients, lines or blurs; Piece and Rod layer
 * several of these. Later calls paint over earlier ones, so order matters. Inside, Turned, Placed
 * and Mirrored change the canvas only while their callback runs, and can therefore be nested.
 */
using SkiaSharp;

namespace ContentBuilder;

/// <summary>Draws the shapes that pictures are made of. Shapes are paths in the notation of SVG ("M4 4 L60 60 Z").</summary>
internal sealed class Brush(SKCanvas canvas)
{
    /// <summary>
    /// Skia answers null for text it can't parse; throwing here shows the faulty text instead of
    /// failing later while drawing.
    /// </summary>
    public static SKPath Path(string data) =>
        SKPath.ParseSvgPathData(data) ?? throw new InvalidDataException($"'{data}' is no path");

    public static SKPath Circle(float x, float y, float radius) => Ellipse(x, y, radius, radius);

    public static SKPath Ellipse(float x, float y, float radiusX, float radiusY)
    {
        using var builder = new SKPathBuilder();
        builder.AddOval(new(x - radiusX, y - radiusY, x + radiusX, y + radiusY));
        return builder.Detach();
    }

    public static SKPath Box(float x, float y, float width, float height, float round = 0)
    {
        using var builder = new SKPathBuilder();
        builder.AddRoundRect(new(x, y, x + width, y + height), round, round);
        return builder.Detach();
    }

    /// <summary>A box whose corners are cut inwards by quarter circles, as on old plaques.</summary>
    public static SKPath Plaque(float x, float y, float width, float height, float cut)
    {
        float right = x + width, bottom = y + height;
        // The invariant culture matters, as a decimal comma would turn 1.5 into two numbers. The
        // outline runs clockwise while the arcs sweep the other way (last flag 0), which bends the
        // corners inwards.
        return Path(FormattableString.Invariant(
            $"M{x + cut} {y} L{right - cut} {y} A{cut} {cut} 0 0 0 {right} {y + cut} L{right} {bottom - cut} A{cut} {cut} 0 0 0 {right - cut} {bottom} L{x + cut} {bottom} A{cut} {cut} 0 0 0 {x} {bottom - cut} L{x} {y + cut} A{cut} {cut} 0 0 0 {x + cut} {y} Z"));
    }

    public static SKPath Star(float x, float y, float radius, float inner, int points = 5)
    {
        using var builder = new SKPathBuilder();
        for (var i = 0; i < points * 2; i++)
        {
            // Corners alternate between the outer and the inner radius, starting straight up
            // because y grows downwards. Five points make ten corners 36 degrees apart: the first
            // at -90 on the outer radius, the next at -54 on the inner.
            float angle = (i * MathF.PI / points) - (MathF.PI / 2), r = i % 2 == 0 ? radius : inner;
            var at = new SKPoint(x + (MathF.Cos(angle) * r), y + (MathF.Sin(angle) * r));
            if (i == 0)
            {
                builder.MoveTo(at);
            }
            else
            {
                builder.LineTo(at);
            }
        }
        builder.Close();
        return builder.Detach();
    }

    /// <summary>The outline that a brush leaves which is pressed harder and softer on its way: places, and its width there.</summary>
    public static SKPath Stroke(Vector3[] way, Vector2 at)
    {
        // The way needs at least two places, since its stretches are what gets sampled. Each gives
        // 11 samples, both ends included.
        const int Steps = 10;
        List<Vector2> left = [], right = [];
        for (var i = 0; i + 1 < way.Length; i++)
        {
            // The curve needs a neighbour on either side. At the ends of the way, the end place
            // itself stands in for the missing one.
            Vector3 before = way[Math.Max(i - 1, 0)], from = way[i], to = way[i + 1], after = way[Math.Min(i + 2, way.Length - 1)];
            for (var step = 0; step <= Steps; step++)
            {
                var t = step / (float)Steps;
                // A second point slightly further on gives the direction. At t = 1 it lies just
                // past the stretch, on the same cubic.
                Vector3 place = Curve(before, from, to, after, t), next = Curve(before, from, to, after, t + 0.02f);
                // Turns the direction by a right angle and scales it to half the width, widened by
                // a quarter: a width of 8 puts each edge 8 / 2 × 1.25 = 5 from the middle.
                Vector2 ahead = Vector2.Normalize(new(next.X - place.X, next.Y - place.Y)), side = new Vector2(-ahead.Y, ahead.X) * place.Z / 2 * 1.25f;
                var middle = new Vector2(place.X, place.Y) + at;
                left.Add(middle + side);
                right.Add(middle - side);
            }
        }
        // The outline goes along the left edge and comes back along the right one; unreversed, it
        // would cut across itself.
        right.Reverse();
        using var builder = new SKPathBuilder();
        builder.MoveTo(left[0].X, left[0].Y);
        foreach (var point in left.Concat(right))
        {
            builder.LineTo(point.X, point.Y);
        }
        builder.Close();
        return builder.Detach();
    }

    public void Fill(string path, uint colour, float alpha = 1) => Fill(Path(path), colour, alpha);

    public void Fill(SKPath path, uint colour, float alpha = 1)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Palette.Colour(colour, alpha) };
        canvas.DrawPath(path, paint);
    }

    /// <summary>Fills from the top colour to the bottom colour.</summary>
    public void Shade(SKPath path, uint top, uint bottom, float topAlpha = 1, float bottomAlpha = 1)
    {
        // The gradient spans the shape's own height, so the same two colours fit a shape of any
        // size.
        var bounds = path.Bounds;
        Shade(path, new(0, bounds.Top), new(0, bounds.Bottom), top, bottom, topAlpha, bottomAlpha);
    }

    public void Shade(SKPath path, SKPoint from, SKPoint to, uint first, uint last, float firstAlpha = 1, float lastAlpha = 1)
    {
        using var shader = SKShader.CreateLinearGradient(
            from, to, [Palette.Colour(first, firstAlpha), Palette.Colour(last, lastAlpha)], null, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawPath(path, paint);
    }

    /// <summary>Fills from the colour at a point to the one at a distance from it.</summary>
    public void Glow(SKPath path, float x, float y, float radius, uint centre, uint edge, float centreAlpha = 1, float edgeAlpha = 1)
    {
        // Beyond the radius the edge colour goes on, so the whole path is filled even where it
        // reaches further.
        using var shader = SKShader.CreateRadialGradient(
            new(x, y), radius, [Palette.Colour(centre, centreAlpha), Palette.Colour(edge, edgeAlpha)], null, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawPath(path, paint);
    }

    public void Line(string path, uint colour, float width, float alpha = 1) => Line(Path(path), colour, width, alpha);

    public void Line(SKPath path, uint colour, float width, float alpha = 1)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            IsStroke = true,
            Color = Palette.Colour(colour, alpha),
            StrokeWidth = width,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
        };
        canvas.DrawPath(path, paint);
    }

    /// <summary>Draws a line that changes its colour from one height to another.</summary>
    public void ShadeLine(SKPath path, float width, float fromY, float toY, uint top, uint bottom)
    {
        // The heights are given and not taken from the path, so several lines can share one
        // gradient.
        using var shader = SKShader.CreateLinearGradient(
            new(0, fromY), new(0, toY), [Palette.Colour(top), Palette.Colour(bottom)], null, SKShaderTileMode.Clamp);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            IsStroke = true,
            Shader = shader,
            StrokeWidth = width,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
        };
        canvas.DrawPath(path, paint);
    }

    /// <summary>A soft shadow of the shape.</summary>
    public void Shadow(SKPath path, float blur, float alpha, float down = 0, uint colour = Palette.Black)
    {
        using var filter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        using var paint = new SKPaint { IsAntialias = true, Color = Palette.Colour(colour, alpha), MaskFilter = filter };
        // Only the shadow is moved down. It has to be drawn before its shape, or it would lie on
        // top.
        canvas.Save();
        canvas.Translate(0, down);
        canvas.DrawPath(path, paint);
        canvas.Restore();
    }

    /// <summary>One piece of a thing: an ink outline, filled from light to dark.</summary>
    public void Piece(string path, uint colour, float outline = 3) => Piece(Path(path), colour, outline);

    public void Piece(SKPath path, uint colour, float outline = 3)
    {
        // A line is centred on its path, so half of it falls inside and is covered by the fill.
        // Doubling the width leaves the full outline visible: 3 draws 6 and shows 3.
        Line(path, Palette.Ink, outline * 2);
        Shade(path, Palette.Lighter(colour, 0.28f), Palette.Darker(colour, 0.16f));
    }

    /// <summary>A rod of round ends with an ink outline.</summary>
    public void Rod(string path, uint colour, float width, float outline = 3)
    {
        // Three strokes on one path, each narrower than the last: width 10 with outline 3 gives 16
        // of ink, 10 of colour and a light streak of 3.
        Line(path, Palette.Ink, width + (outline * 2));
        Line(path, colour, width);
        Line(path, Palette.Lighter(colour, 0.4f), width * 0.3f, 0.7f);
    }

    /// <summary>A picture made of pixels, for what has no outlines.</summary>
    public void Picture(SKImage image, float size) => Picture(image, size, size);

    public void Picture(SKImage image, float width, float height) =>
        canvas.DrawImage(image, new SKRect(0, 0, width, height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));

    /// <summary>Draws only where the shape is.</summary>
    public void Inside(SKPath path, Action draw)
    {
        canvas.Save();
        // The clip narrows any clip already set, and Restore lifts only this one.
        canvas.ClipPath(path, antialias: true);
        draw();
        canvas.Restore();
    }

    public void Turned(float degrees, float x, float y, Action draw)
    {
        canvas.Save();
        // Positive degrees turn clockwise, around (x, y).
        canvas.RotateDegrees(degrees, x, y);
        draw();
        canvas.Restore();
    }

    /// <summary>Draws enlarged and moved: the origin comes to (x, y).</summary>
    public void Placed(float x, float y, float scale, Action draw)
    {
        canvas.Save();
        // Moving comes before scaling, so x and y are not enlarged: with (10, 20) and scale 2, the
        // point (3, 4) lands on (16, 28).
        canvas.Translate(x, y);
        canvas.Scale(scale);
        draw();
        canvas.Restore();
    }

    public void Mirrored(float width, Action draw)
    {
        canvas.Save();
        // Flipping alone would throw the drawing left of the origin. The shift brings it back, so
        // x becomes width - x: 10 of 64 lands on 54.
        canvas.Translate(width, 0);
        canvas.Scale(-1, 1);
        draw();
        canvas.Restore();
    }

    /// <summary>
    /// A Catmull-Rom spline: it passes through b at t = 0 and c at t = 1, while a and d only shape
    /// its slopes. Z is blended like x and y, which makes a stroke's width change smoothly.
    /// </summary>
    private static Vector3 Curve(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) =>
        0.5f * ((2 * b) + ((c - a) * t) + (((2 * a) - (5 * b) + (4 * c) - d) * t * t) + (((3 * b) - a - (3 * c) + d) * t * t * t));
}
