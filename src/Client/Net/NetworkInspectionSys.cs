namespace Client;

/// <summary>What helps to find out why somebody can't sign in: lines about the device and the way so far, each once.</summary>
public static class NetworkInspectionSys
{
    public static readonly List<string> Info = [];

    public static void AddContent(string msg)
    {
        if (!Info.Contains(msg))
        {
            Info.Add(msg);
        }
    }

    public static void BaseInfo()
    {
        var device = QVSDKMgr.Instance;
        AddContent("deviceModel:" + device.GetDeviceModel());
        AddContent("deviceID:" + device.GetDeviceID());
        AddContent("deviceOS:" + device.GetDeviceOS());
    }

    /// <summary>All of them, each with a line break.</summary>
    public static string GetContent()
    {
        BaseInfo();
        return string.Concat(Info.Select(line => line + "\n"));
    }
}
