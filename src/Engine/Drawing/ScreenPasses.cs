namespace Engine.Drawing;

/// <summary>Draws pictures over whole targets, with the passes of a material.</summary>
internal static class ScreenPasses
{
    private static readonly Material s_copy = new("Hidden/Copy");
    private static uint s_corners;

    /// <param name="source">Bound as "_MainTex"; none leaves the material's own.</param>
    /// <param name="target">What is drawn into.</param>
    /// <param name="material">None copies the picture.</param>
    /// <param name="pass">Which pass, -1 for all one after the other.</param>
    /// <param name="area">Left, bottom, right and top of the drawn part, 0 to 1.</param>
    public static void Draw(Texture? source, DrawTarget target, Material? material, int pass, Vector4 area)
    {
        material ??= s_copy;
        var count = Shaders.Find(material.Shader).PassCount;
        target.Use(new(0, 0, 1, 1));
        DrawState.UseDepth(test: false, write: false);
        for (var i = Math.Max(pass, 0); i < (pass < 0 ? count : Math.Min(pass + 1, count)); i++)
        {
            if (ShaderLibrary.Prepare(material, Surface.Screen, i) is not { } state)
            {
                continue;
            }
            var program = state.Program;
            state.Apply();
            DrawState.UseCull(0);
            var picture = source ?? material.MainTexture;
            DrawState.UseTexture(program.MainTextureUnit, DeviceTextures.Find(picture));
            program.Set(program.Locations.Texel, picture is null ? Vector2.One : new Vector2(1f / picture.Width, 1f / picture.Height));
            program.Set(program.Locations.Range, SeenDepth.Range);
            program.Set(program.Locations.Area, area);
            program.Set(program.Locations.Flip, target.IsTopFirst ? -1f : 1f);
            DrawCorners(Gl.TriangleStrip, 4);
        }
    }

    /// <summary>One triangle over everything; its shader makes the corners from their numbers.</summary>
    public static void DrawAll() => DrawCorners(Gl.Triangles, 3);

    public static void Clear() => s_corners = 0;

    private static unsafe void DrawCorners(uint kind, int count)
    {
        if (s_corners == 0)
        {
            uint made;
            Gl.GenVertexArrays(1, &made);
            s_corners = made;
        }
        DrawState.UseVertexArray(s_corners);
        Gl.DrawArrays(kind, 0, count);
    }
}
