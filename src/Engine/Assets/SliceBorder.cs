namespace Engine;

/// <summary>The edges that a sliced sprite does not stretch, in UI units.</summary>
public readonly record struct SliceBorder(int Left, int Bottom, int Right, int Top)
{
    public bool IsEmpty => (Left | Bottom | Right | Top) == 0;
}
