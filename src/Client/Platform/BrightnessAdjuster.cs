namespace Client;

/// <summary>The brightness of the screen, which phones let a game change. On the desktop it is the player's business.</summary>
public sealed class BrightnessAdjuster : Component
{
    private static BrightnessAdjuster? m_ins;

    public static BrightnessAdjuster? Instance => m_ins;

    public static void Setup()
    {
        Node node = new("BrightnessAdjuster");
        node.KeepAcrossScenes();
        m_ins = node.Add<BrightnessAdjuster>();
    }

    public static float GetCurrentBrightess() => 1;

    public static void SetupNative() { }

    public static void StartAutoBrightness() { }

    public static void StopAutoBrightness() { }

    /// <param name="brightness">0 to 1.</param>
    public static void SetBrightness(float brightness) { }
}
