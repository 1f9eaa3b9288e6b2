/*
 * Finds or makes the shader variant and the MaterialState with which a material is drawn on a
 * surface. Prepare looks in the material's own slots first and calls Make only for an empty or
 * outdated one; Make gathers the keywords and asks Find, which compiles each distinct set once.
 * The generation ties these caches together: raising it makes every state with an older number
 * outdated at its next Prepare.
 */
namespace Engine.Drawing;

/// <summary>Keeps the compiled shaders, a variant for each set of keywords that is really used, and makes materials ready.</summary>
internal static class ShaderLibrary
{
    private static readonly Dictionary<string, string> s_sources = [];
    private static readonly Dictionary<string, ShaderProgram?> s_programs = [];
    private static readonly Material s_plain = new("");
    /// <summary>
    /// A material that has the property gets the keyword, whatever the property's value is.
    /// </summary>
    private static readonly (string Property, string Keyword)[] s_lights = [("_PointLightInfo1", "FIGURE_LAMPS"), ("_PlayerLightColor", "PLAYER_LIGHT")];
    private static int s_generation;

    /// <summary>Something that concerns all variants was switched.</summary>
    public static void ChooseAgain() => s_generation++;

    public static void Clear()
    {
        // States still hold the dropped programs, so the generation has to rise as well.
        s_programs.Clear();
        ChooseAgain();
    }

    /// <summary>Null when the graphics driver refuses the shader; it has been logged then.</summary>
    public static MaterialState? Prepare(Material? material, Surface surface, int pass = 0)
    {
        material = material is null or { IsDestroyed: true } ? s_plain : material;
        var states = material.Device ??= new MaterialState?[16];
        // Each pass has a slot of its own; surface and pass together must stay below 16.
        var slot = (int)surface + pass;
        var state = states[slot];
        if (state is null || state.IsOutdated(s_generation))
        {
            state = Make(material, surface, pass);
            states[slot] = state;
        }
        state?.Update();
        return state;
    }

    /// <summary>A shader that is no material's, such as the one for the sky.</summary>
    public static ShaderProgram? Find(string file, params IEnumerable<string> keywords)
    {
        var source = Source(file);
        // Keywords that the text never mentions would only multiply equal variants. Sorting makes
        // the order irrelevant: if the text knows only LIT and SHADOWS, then SHADOWS, SKINNED, LIT
        // ends in the key "file LIT SHADOWS".
        string[] used = [.. keywords.Where(keyword => source.Contains(keyword, StringComparison.Ordinal)).Distinct().Order(StringComparer.Ordinal)];
        var key = used.Length == 0 ? file : $"{file} {string.Join(' ', used)}";
        if (!s_programs.TryGetValue(key, out var program))
        {
            program = ShaderProgram.Compile(key, source, used);
            // Null is kept too, so a refused shader is not compiled and logged again at each
            // Prepare, though its slot stays empty.
            s_programs[key] = program;
        }
        return program;
    }

    private static MaterialState? Make(Material material, Surface surface, int pass)
    {
        var isWidget = surface is Surface.Widget or Surface.MaskedWidget;
        var info = isWidget && material.Shader.Length == 0 ? Shaders.Widget : Shaders.Find(material.Shader);
        // Widgets are all drawn by one file; their material's shader still lends its keywords,
        // blending and queue.
        var file = isWidget ? "ui" : info.File;
        string[] special = surface switch
        {
            Surface.Figure => ["SKINNED"],
            Surface.Sprites => ["SPRITES"],
            Surface.Streaks => ["STREAKS"],
            Surface.MaskedWidget => ["CLIP_MASK"],
            Surface.Screen => [$"PASS_{pass}"],
            _ => [],
        };
        // Read only while a state is made, so switching shadows reaches existing states through
        // ChooseAgain.
        string[] wide = Graphics.Shadows && info.Keywords.Contains("LIT") ? ["SHADOWS"] : [];
        var lights = s_lights.Where(light => material.Has(light.Property)).Select(light => light.Keyword);
        var program = Find(file, [.. info.Keywords, .. material.Keywords, .. Material.Global.Keywords, .. lights, .. special, .. wide]);
        return program is null ? null : new(material, info, program, s_generation);
    }

    private static string Source(string file)
    {
        if (!s_sources.TryGetValue(file, out var source))
        {
            source = ShaderSource.Read(file);
            s_sources[file] = source;
        }
        return source;
    }
}
