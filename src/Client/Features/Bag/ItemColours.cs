namespace Client;

/// <summary>The colours in which things are described, as tags of a text.</summary>
internal static class ItemColours
{
    public const string Plain = "[f8f4cc]";
    public const string Green = "[4be432]";
    public const string Bright = "[0fff06]";
    public const string Increase = "[19d42b]";
    public const string Grey = "[a8a8a8]";
    public const string Red = "[f82b2b]";
}
