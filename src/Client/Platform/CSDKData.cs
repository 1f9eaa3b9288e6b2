namespace Client;

/// <summary>The push service of a phone. A desktop has none.</summary>
public static class CSDKData
{
    public static void SetXgPushTag(string tag) { }

    public static void DeleteXgPushTag(string tag) { }
}
