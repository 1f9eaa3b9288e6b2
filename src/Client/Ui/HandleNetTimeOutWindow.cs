namespace Client;

/// <summary>The window that says that the network is gone. Each connection that wants to try again registers how.</summary>
[Pending]
public sealed class HandleNetTimeOutWindow : WindowRoot
{
    /// <summary>What "try again" does, by connection, in the order of registration.</summary>
    public static readonly TarvoDictionary<string, CallBack> m_okCallBack = new();

    /// <summary>What giving up does.</summary>
    public static CallBack? m_noCallBack;

    public delegate void CallBack();

    /// <summary>A connection that has registered already keeps its first way.</summary>
    public static void AddOkCallBack(string key, CallBack callBack)
    {
        if (!m_okCallBack.ContainsKey(key))
        {
            m_okCallBack.Add(key, callBack);
        }
    }
}
