namespace Client;

/// <summary>How far the start is, from 0 to 1. The start screen draws it.</summary>
public static class HandleUpdateWindow
{
    public static float Progress { get; private set; }

    public static void AddProgress(float share) => Progress = Math.Min(Progress + share, 1);
}
