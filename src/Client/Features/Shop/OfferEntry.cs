namespace Client;

/// <summary>An entry of the menu beside the charge window or the plans.</summary>
public abstract class OfferEntry
{
    public string name = "", treeNodeName = "";
    public TarvoWindowEnum windowEnum;
    public int windowState;

    /// <summary>The number by which the scripts know the offer; -1 for none.</summary>
    public int activityId = -1;

    /// <summary>Which badge it wears: 1 or 2, else none.</summary>
    public int headCorner;

    public bool isBought;

    public static int GetActivityHeadCorner(int activityId) =>
        LuaRootSys.Instance.Ask("ActivityManager.GetActivityHeadCorner", activityId) is [string corner, ..] && int.TryParse(corner, out var kind) ? kind : 0;

    public static bool GetActivityIsBought(int activityId) => LuaRootSys.Instance.Ask("ActivityManager.GetActivityHeadInfo", activityId) is [_, _, true, ..];

    public bool IsRedByScripts() => LuaRootSys.Instance.Ask("ActivityManager.CheckRedPoint", activityId) is [true, ..];
}
