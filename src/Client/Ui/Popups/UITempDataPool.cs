namespace Client;

/// <summary>Where a feature leaves the data for the window that it is about to open.</summary>
public static class UITempDataPool
{
    private static readonly Dictionary<int, object?> m_tempDataDic = [];

    public static void InsetData(EnumUITempData enumUITempData, object? data) => m_tempDataDic[(int)enumUITempData] = data;

    /// <summary>The value stays until another one replaces it, unless windows are not kept loaded either.</summary>
    public static object? GetData(EnumUITempData enumUITempData)
    {
        var value = m_tempDataDic.GetValueOrDefault((int)enumUITempData);
        if (enumUITempData is EnumUITempData.ETD_MainCityUI or EnumUITempData.ETD_WatchPeople && !ResourceMgr.CheckCanUIAlwaysStore())
        {
            m_tempDataDic.Remove((int)enumUITempData);
        }
        return value;
    }
}
