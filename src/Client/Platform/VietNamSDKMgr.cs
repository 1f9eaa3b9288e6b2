namespace Client;

/// <summary>The publisher's kit of the Vietnamese edition. A desktop has none.</summary>
public static class VietNamSDKMgr
{
    /// <summary>The player has finished the tutorial.</summary>
    public static void VnEventTrackCompletion() { }
}
