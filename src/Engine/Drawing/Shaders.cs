using Engine.Drawing;

namespace Engine;

/// <summary>The shaders that materials can name. Asking needs no display.</summary>
public static class Shaders
{
    /// <summary>Lit, with colours from the vertices: the usual surface of the world.</summary>
    public const string Solid = "Tarvo/Solid";

    /// <summary>Clips an effect to the panels round it; stands before another shader's name.</summary>
    public const string InPanel = "Dornik2/UI";

    internal static ShaderInfo Widget { get; } = ShaderInfo.SeeThrough("ui", Blend.Premultiplied);

    private static readonly Dictionary<string, ShaderInfo> s_known = new()
    {
        [""] = new("mesh", "LIT"),
        [Solid] = new("mesh", "LIT"),
        ["Tarvo/Cutout"] = new("mesh", "LIT", "CUTOUT") { Queue = 2450, IsTwoSided = true },
        ["Tarvo/Unlit"] = new("mesh"),
        ["Tarvo/Transparent"] = ShaderInfo.SeeThrough("mesh", Blend.Premultiplied, "LIT"),
        // Corners of scenery have no bones: their weights choose among four grains, their numbers tell wind and glow.
        ["Tarvo/Scenery"] = new("mesh", "LIT", "WINDY", "GRAINED"),
        ["Tarvo/Sward"] = new("mesh", "LIT", "WINDY", "GROUND", "SWARD") { Queue = 2190, IsTwoSided = true },
        // The ground comes last, where nothing covers it.
        ["Tarvo/Ground"] = new("mesh", "LIT", "GROUND") { Queue = 2200 },
        ["Tarvo/Meadow"] = new("mesh", "LIT", "GROUND", "MEADOW") { Queue = 2210 },
        // Below all else that one can see through: its pieces are so large that their distance says little.
        ["Tarvo/Water"] = ShaderInfo.SeeThrough("mesh", Blend.Premultiplied, "LIT", "WATER") with { Queue = 2910 },
        ["Tarvo/BlobShadow"] = ShaderInfo.SeeThrough("mesh", Blend.Premultiplied, "BLOB") with { Queue = 2900 },
        ["Tarvo/Glow"] = ShaderInfo.SeeThrough("mesh", Blend.Premultiplied, "GLOW"),
        ["Tarvo/Smoke"] = ShaderInfo.SeeThrough("mesh", Blend.Premultiplied),
        ["Tarvo/Dissolve"] = new("mesh", "LIT", "DISSOLVE") { Queue = 2450, IsTwoSided = true },
        ["Transparent/Diffuse"] = ShaderInfo.SeeThrough("mesh", Blend.Premultiplied, "LIT") with { IsTwoSided = false },
        ["Unlit/Transparent Colored"] = ShaderInfo.SeeThrough("mesh", Blend.Premultiplied),
        ["Unlit/Premultiplied Colored"] = ShaderInfo.SeeThrough("mesh", Blend.Premultiplied),
        ["Tarvo/Flare"] = ShaderInfo.SeeThrough("flare", Blend.Premultiplied),
        ["Tarvo/Projected"] = ShaderInfo.SeeThrough("projected", Blend.Premultiplied),
        ["Dornik2/RenderShadow"] = ShaderInfo.SeeThrough("mesh", Blend.Premultiplied),
        ["Hidden/Shadow_Mask"] = new("mesh", "FLAT") { IsTwoSided = true },
        ["Hidden/Copy"] = ShaderInfo.Screen("copy", 1),
        ["Hidden/SimpleClear"] = ShaderInfo.Screen("clear", 1),
        ["Hidden/MobileBlur"] = ShaderInfo.Screen("blur", 5),
        ["Hidden/MobileDOF"] = ShaderInfo.Screen("blur", 6),
        ["Hidden/MobileUberPostProcess"] = ShaderInfo.Screen("bloom", 4),
        ["Hidden/SunShaftsComposite"] = ShaderInfo.Screen("shafts", 5),
        ["Tarvo/ImageEffects/RadialBlur"] = ShaderInfo.Screen("radial", 1),
        ["Unlit/Transparent Mask Colored"] = ShaderInfo.SeeThrough("mesh", Blend.Premultiplied, "MASK"),
    };

    /// <summary>Switches a keyword for all materials.</summary>
    public static void SetKeyword(string keyword, bool on)
    {
        if (Material.Global.HasKeyword(keyword) != on)
        {
            Material.Global.SetKeyword(keyword, on);
            ShaderLibrary.ChooseAgain();
        }
    }

    /// <summary>Whether a material with this shader can be drawn as it should be.</summary>
    public static bool Has(string name) => TryFind(name) is not null;

    /// <summary>An unknown name is reported once and drawn as a plain surface.</summary>
    internal static ShaderInfo Find(string name)
    {
        if (TryFind(name) is { } info)
        {
            return info;
        }
        Log.WarnOnce($"There is no shader \"{name}\": a plain one stands in.");
        return s_known[Solid];
    }

    private static ShaderInfo? TryFind(string name)
    {
        if (s_known.TryGetValue(name, out var info))
        {
            return info;
        }
        return name.StartsWith(InPanel, StringComparison.Ordinal) ? s_known.GetValueOrDefault(name[InPanel.Length..].TrimStart('/')) : null;
    }
}
