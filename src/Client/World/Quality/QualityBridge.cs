namespace Client;

public static class QualityBridge
{
    /// <summary>The level that suits this device: the lowest where the graphics card is only imitated, or the table has no row.</summary>
    public static int GetQualityIntroduceConfigLevel() => Graphics.IsSoftware ? (int)QualityLevel.Low
        : TableLoader.Instance.Find<ResQualityIntroduce>(KeyOf(Version.Device, Constants.SYSTEM_MEMORY))?.qualityLevel ?? 0;

    internal static ResQualityIntroduceID KeyOf(DevicePlatform device, int megabytes) => device != DevicePlatform.Android
        ? new() { platform = 0, phoneType = "Editor" }
        : new()
        {
            platform = 1,
            phoneType = megabytes switch
            {
                >= 7500 => "Android_8G+",
                >= 5500 => "Android_6G",
                >= 3500 => "Android_4G",
                >= 2500 => "Android_3G",
                _ => "Android_3G-",
            },
        };
}
