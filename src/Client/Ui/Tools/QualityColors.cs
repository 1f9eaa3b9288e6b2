namespace Client;

/// <summary>A scale of qualities: a colour for each from 0 up, and white for all others.</summary>
/// <param name="scale">A letter for each: white, green, blue, purple, orange, red.</param>
internal sealed class QualityColors(string scale)
{
    public static readonly QualityColors Items = new("wggbbppooor");
    public static readonly QualityColors Names = new("wggbbppooorrr");
    public static readonly QualityColors Cards = new("wggbbbpppprrrr");
    public static readonly QualityColors Skills = new("wgbporrr");
    public static readonly QualityColors Titles = new("wggbbppoorr");

    public string Hex(int quality) => (quality >= 0 && quality < scale.Length ? scale[quality] : 'w') switch
    {
        'g' => "4be432",
        'b' => "0eadef",
        'p' => "d335d1",
        'o' => "fe6d2d",
        'r' => "f82b2b",
        _ => "f6f5ff",
    };

    /// <summary>Opens the colour in the text of a label.</summary>
    public string Tag(int quality) => $"[{Hex(quality)}]";
}
