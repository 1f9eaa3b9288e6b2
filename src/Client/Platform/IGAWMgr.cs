namespace Client;

/// <summary>The community plug-in of the Korean edition; the others have none.</summary>
public static class IGAWMgr
{
    public static void InitNaverCafe() { }

    public static void IgawAdbrixFirstTimeExperience(string param) { }

    public static void HandleLiveOpsPatchPopup() { }

    public static void LiveOpsPushEnable(bool isOn) { }
}
