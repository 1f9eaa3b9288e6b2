namespace Engine.Drawing;

/// <summary>Draws panels of widgets from their ready buffers. Moving, fading or clipping a panel changes only a few numbers.</summary>
internal static class PanelPainter
{
    private static readonly Vector4 s_open = new(-1e9f, -1e9f, 1e9f, 1e9f);

    /// <summary>False when nothing of the panel lies in the camera's sight.</summary>
    public static bool IsSeen(PanelBuffer buffer, in Matrix4x4 toClip)
    {
        if (buffer.Min.X > buffer.Max.X)
        {
            return false;
        }
        ReadOnlySpan<Vector2> corners = [buffer.Min, buffer.Max, new(buffer.Min.X, buffer.Max.Y), new(buffer.Max.X, buffer.Min.Y)];
        var outside = 15;
        foreach (var corner in corners)
        {
            var seen = Vector4.Transform(new Vector4(corner, 0, 1), toClip);
            outside &= (seen.X < -seen.W ? 1 : 0) | (seen.X > seen.W ? 2 : 0) | (seen.Y < -seen.W ? 4 : 0) | (seen.Y > seen.W ? 8 : 0);
        }
        return outside == 0;
    }

    /// <param name="panel">What to draw.</param>
    /// <param name="buffer">Its corners.</param>
    /// <param name="toClip">From the panel's space to the target.</param>
    /// <param name="size">The target's pixels.</param>
    /// <param name="onWholePixels">Keeps glyphs sharp; not for panels that grow, turn or stand in the world.</param>
    public static void Draw(Panel panel, PanelBuffer buffer, in Matrix4x4 toClip, Vector2 size, bool onWholePixels)
    {
        var surface = panel.Clip is { Mask: not null } ? Surface.MaskedWidget : Surface.Widget;
        MaterialState? used = null;
        float glyph = -1;
        foreach (ref readonly var batch in panel.Geometry.BatchSpan)
        {
            var state = ShaderLibrary.Prepare(batch.Material, surface);
            if (state is null)
            {
                continue;
            }
            var program = state.Program;
            if (!ReferenceEquals(state, used))
            {
                used = state;
                glyph = -1;
                state.Apply();
                Describe(panel, program, toClip, new(size, onWholePixels ? 1 : 0, 0));
            }
            float wanted = batch.Texture is { Format: TextureFormat.Coverage } ? 1 : 0;
            if (glyph != wanted)
            {
                glyph = wanted;
                program.Set(program.Locations.Glyph, glyph);
            }
            DrawState.UseTexture(program.MainTextureUnit, DeviceTextures.Find(batch.Texture ?? batch.Material?.MainTexture));
            buffer.Draw(batch.FirstQuad, batch.QuadCount);
        }
    }

    private static void Describe(Panel panel, ShaderProgram program, in Matrix4x4 toClip, Vector4 pixels)
    {
        var at = program.Locations;
        program.Set(at.Matrix, toClip);
        program.Set(at.Pixels, pixels);
        program.Set(at.Alpha, Math.Clamp(panel.ShownAlpha, 0, 1));
        if (panel.Clip is { } clip)
        {
            program.Set(at.Clip, new Vector4(clip.Min, clip.Max.X, clip.Max.Y));
            program.Set(at.ClipSoft, Vector4.One / Vector4.Max(clip.Softness, new(1e-3f)));
            if (clip.Mask is not null)
            {
                DrawState.UseTexture(at.ClipMask, DeviceTextures.Find(clip.Mask));
            }
        }
        else
        {
            program.Set(at.Clip, s_open);
            program.Set(at.ClipSoft, Vector4.One);
        }
    }
}
