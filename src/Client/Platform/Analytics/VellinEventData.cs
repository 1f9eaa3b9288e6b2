namespace Client;

/// <summary>Tells one publisher how far newcomers get. This edition tells nobody.</summary>
public static class VellinEventData
{
    public static void SendOnlyOneTimeEventStepToServer(int step) { }

    public static void SendEventStepToServerForSkip() { }
}
