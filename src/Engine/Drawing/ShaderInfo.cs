namespace Engine.Drawing;

/// <summary>What a shader's name stands for: a file with its keywords, and how its surfaces join the picture.</summary>
internal sealed record ShaderInfo(string File, params string[] Keywords)
{
    /// <summary>2000 solid, 2450 with holes, 3000 see-through.</summary>
    public int Queue { get; init; } = 2000;

    public Blend Blend { get; init; } = Blend.Off;

    public bool WritesDepth { get; init; } = true;

    public bool IsTwoSided { get; init; }

    /// <summary>Full-screen shaders can have several; each sees the keyword PASS_ with its number.</summary>
    public int PassCount { get; init; } = 1;

    public static ShaderInfo Screen(string file, int passes) => new(file) { PassCount = passes, WritesDepth = false, IsTwoSided = true };

    public static ShaderInfo SeeThrough(string file, Blend blend, params string[] keywords) =>
        new(file, keywords) { Queue = 3000, Blend = blend, WritesDepth = false, IsTwoSided = true };
}
