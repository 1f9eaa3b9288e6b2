namespace Client;

/// <summary>Free room round and between the items of a list; put it on the list's root or above it.</summary>
public sealed class TarvoScrollViewSpacer : Component
{
    public int leftSpacer;
    public int rightSpacer;
    public int topSpacer;
    public int bottomSpacer;

    /// <summary>For windows that place rows themselves.</summary>
    public int itemSpacer;
    public int itemWidth;
    public int itemHeight;
    public int specialValue;
}

/// <summary>What the nearest spacer asks for.</summary>
internal readonly record struct Spacing(float Top, float Right)
{
    public static Spacing For(Node node) => node.GetAbove<TarvoScrollViewSpacer>() is { } spacer ? new(spacer.topSpacer, spacer.rightSpacer) : default;
}
