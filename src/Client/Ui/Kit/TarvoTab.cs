namespace Client;

/// <summary>Tabs of which one shows its content. Each is a node with "btn", which has a "high_light", and "tab".</summary>
public sealed class TarvoTab
{
    private readonly OrderedDictionary<Node, Node?> m_tabList = [];

    public Node? m_actBtn { get; private set; }

    /// <summary>The chosen tab, from 1 on.</summary>
    public int m_actIndex { get; private set; } = 1;

    public static Node? GetTrans(Node? parent, string name) => TarvoUITools.GetTrans(parent, name);

    public static void SetActive(Node? node, bool state) => TarvoUITools.SetActive(node, state);

    /// <summary>The first one is the active one.</summary>
    public void AddTab(Node node)
    {
        if (GetTrans(node, "btn") is not { } button || !m_tabList.TryAdd(button, GetTrans(node, "tab")))
        {
            return;
        }
        m_actBtn ??= button;
        Show(button, button == m_actBtn);
        if (button.Get<ButtonMessage>() == null)
        {
            Log.Error("Every btn in UITab should have a component as UIButtonMessage");
        }
    }

    public void ShowTheObj(Node button)
    {
        foreach (var each in m_tabList.Keys)
        {
            Show(each, each == button);
        }
    }

    public void HandleWidgetClick(Node obj)
    {
        if (obj != m_actBtn && m_tabList.ContainsKey(obj))
        {
            ShowTheObj(m_actBtn = obj);
            SetActIndex();
        }
    }

    public void SetActIndex() => m_actIndex = m_actBtn == null ? 1 : m_tabList.IndexOf(m_actBtn) + 1;

    private void Show(Node button, bool show)
    {
        SetActive(GetTrans(button, "high_light"), show);
        SetActive(m_tabList[button], show);
    }
}
