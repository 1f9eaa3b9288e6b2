namespace Client;

/// <summary>The developer's door: console, GM button and GM window. The build stays a release.</summary>
public static class Developer
{
    /// <summary>The game was started with "--developer".</summary>
    public static bool IsOn { get; set; }
}
