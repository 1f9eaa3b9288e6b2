namespace Client;

public static class ListHelp
{
    /// <summary>The last element, or the default value of an empty list.</summary>
    public static T? Last<T>(List<T> list) => list.Count > 0 ? list[^1] : default;
}
