namespace Client;

/// <summary>The box that says that the network is gone. One press tries every connection again that asked for it.</summary>
public sealed class HandleNetTimeOutWindow : WindowRoot
{
    /// <summary>What "try again" does, by connection, in the order of registration.</summary>
    public static readonly TarvoDictionary<string, CallBack> m_okCallBack = new();

    /// <summary>What giving up does.</summary>
    public static CallBack? m_noCallBack;

    public delegate void CallBack();

    protected override int SpecialDepth => 1200;

    /// <summary>A connection that has registered already keeps its first way.</summary>
    public static void AddOkCallBack(string key, CallBack callBack)
    {
        if (!m_okCallBack.ContainsKey(key))
        {
            m_okCallBack.Add(key, callBack);
        }
    }

    /// <summary>A connection is back. Once all are, there is nothing left to answer.</summary>
    public static void RemoveOkCallBack(string key)
    {
        if (m_okCallBack.ContainsKey(key))
        {
            m_okCallBack.Remove(key);
            if (m_okCallBack.Count == 0)
            {
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.reconnect_ui_window, false);
            }
        }
    }

    protected override void Opened(int state)
    {
        if (state is >= 0 and <= 2)
        {
            SetActive("okbtn", state == 0);
            SetActive("yesbtn", state == 1);
            SetActive("nobtn", state == 1);
            SetActive("confirmBtn", state == 2);
        }
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "okbtn" or "yesbtn":
                var retries = m_okCallBack.m_keys.ConvertAll(key => m_okCallBack[key]);
                m_okCallBack.Clear();
                CloseSelf();
                retries.ForEach(retry => retry());
                break;
            case "nobtn":
                var giveUp = m_noCallBack;
                m_noCallBack = null;
                m_okCallBack.Clear();
                CloseSelf();
                giveUp?.Invoke();
                break;
            case "confirmBtn":
                m_okCallBack.Clear();
                CloseSelf();
                break;
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        SetLabel(GetTrans("title"), TextData.GetText(120001));
        SetLabel(GetTrans("centerCotent"), TextData.GetText(120002));
        SetLabel(GetTrans("okbtn", "label"), TextData.GetText(120003));
        SetLabel(GetTrans("yesbtn", "label"), TextData.GetText(120003));
        SetLabel(GetTrans("nobtn", "label"), TextData.GetText(120004));
    }
}
