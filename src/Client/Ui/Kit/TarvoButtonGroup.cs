namespace Client;

/// <summary>Buttons of which one is chosen. Each has a child with "select" in its name and one with "unselect",
/// as the pieces "option" and "choice" have.</summary>
[ScriptVisible]
public sealed class TarvoButtonGroup
{
    private const string LookMissing = "[SelectTrans Or UnselectTrans is null]";

    private readonly Dictionary<Node, TarvoButtonGroupItem> m_buttonGroupDic = [];
    private Node? m_lastClickButton;

    public TarvoButtonGroup() { }

    /// <summary>A group of the children of a node that have both looks.</summary>
    public TarvoButtonGroup(Node? root, bool addChildren = true, bool includeInactive = false)
    {
        if (root == null)
        {
            Log.Error("[RootTrans is Null]");
            return;
        }
        foreach (var child in root.Children)
        {
            if (addChildren && (includeInactive || child.OwnActive) && LooksOf(child) is { } looks)
            {
                m_buttonGroupDic[child] = looks;
            }
        }
    }

    public void AddItem(Node button)
    {
        if (LooksOf(button) is { } looks)
        {
            m_buttonGroupDic[button] = looks;
            return;
        }
        Log.Error(LookMissing);
    }

    /// <summary>The button is the parent of both. One that is in the group already leaves it.</summary>
    public void AddItem(Node? selectTrans, Node? unselectTrans)
    {
        if (selectTrans == null || unselectTrans == null)
        {
            Log.Error(LookMissing);
        }
        else if (selectTrans.Parent is not { } button || button != unselectTrans.Parent)
        {
            Log.Error("[SelectTrans and UnselectTrans 's parent is invaild]");
        }
        else if (!m_buttonGroupDic.Remove(button))
        {
            m_buttonGroupDic[button] = new(selectTrans, unselectTrans);
        }
    }

    /// <summary>Chooses a button, or none. False when it is chosen already and nothing forces it.</summary>
    public bool ClickButton(Node? button, bool force = false)
    {
        if (button == m_lastClickButton && !force)
        {
            return false;
        }
        foreach (var each in m_buttonGroupDic.Keys)
        {
            SetButton(each, each == button);
        }
        m_lastClickButton = button;
        return true;
    }

    public void SetButton(Node button, bool selected)
    {
        if (m_buttonGroupDic.TryGetValue(button, out var looks))
        {
            TarvoUITools.SetActive(looks.m_selectTrans, selected);
            TarvoUITools.SetActive(looks.m_unselectTrans, !selected);
        }
    }

    public Node? GetLastClick() => m_lastClickButton;

    private static TarvoButtonGroupItem? LooksOf(Node button)
    {
        static bool IsPlain(Node look) => look.Name.Contains("unSelect") || look.Name.Contains("unselect");

        return button.Children.LastOrDefault(look => look.Name.Contains("select") && !IsPlain(look)) is { } chosen
            && button.Children.LastOrDefault(IsPlain) is { } plain
            ? new(chosen, plain) : null;
    }
}
