namespace Engine;

/// <summary>Names for the layers 0 to 31, and which of them touch each other.</summary>
public static class Layers
{
    private static readonly string[] s_names = [.. Enumerable.Repeat("", 32)];
    private static readonly int[] s_touching = [.. Enumerable.Repeat(-1, 32)];

    public static void Name(int layer, string name) => s_names[layer] = name;

    /// <summary>-1 when no layer has the name.</summary>
    public static int Find(string name) => name.Length == 0 ? -1 : Array.IndexOf(s_names, name);

    public static string NameOf(int layer) => s_names[layer & 31];

    /// <summary>The bits of the named layers; unknown names add none.</summary>
    public static int Mask(params ReadOnlySpan<string> names)
    {
        var mask = 0;
        foreach (var name in names)
        {
            var layer = Find(name);
            mask |= layer < 0 ? 0 : 1 << layer;
        }
        return mask;
    }

    public static void SetTouching(int a, int b, bool touching)
    {
        s_touching[a] = touching ? s_touching[a] | 1 << b : s_touching[a] & ~(1 << b);
        s_touching[b] = touching ? s_touching[b] | 1 << a : s_touching[b] & ~(1 << a);
    }

    /// <summary>A bit for each layer that one touches; none for layers such as that of the windows.</summary>
    public static int TouchedBy(int layer) => s_touching[layer & 31];
}
