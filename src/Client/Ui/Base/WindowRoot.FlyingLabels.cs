namespace Client;

public partial class WindowRoot
{
    private const string FlyRoot = "labelFlyRoot";

    private List<string> m_showAttLabelFlyTextLs = [];
    private FLYFINFUNC? m_onFlyFin;

    public delegate void FLYFINFUNC();

    /// <summary>The texts are what the scripts' function "GetAttLabelFlyList" answers.</summary>
    public void ShowAttLabelFlyForLua(Node? trans, FLYFINFUNC? cb)
    {
        if (WindowBaseLua.m_luaMgr?.CallLuaFunction("GetAttLabelFlyList") is [LuaTable texts, ..])
        {
            ShowAttLabelFly(trans, [.. SystemBaseLua.GetLuaTableData(texts)!.Values.OfType<string>()], cb);
        }
    }

    /// <summary>Lets texts rise over a node one after the other, and empties their list. What is still rising gives way, without its callback.</summary>
    public void ShowAttLabelFly(Node? rootTrans, List<string>? txt, FLYFINFUNC? cb = null)
    {
        if (rootTrans == null || txt == null)
        {
            return;
        }
        m_onFlyFin = cb;
        var labels = TryGetTrans(rootTrans, FlyRoot);
        if (labels == null && (labels = TarvoUITools.MakeChild(rootTrans, RessType.RT_UIItem, FlyRoot)) != null)
        {
            labels.LocalPosition = new(0, 10, 0);
        }
        foreach (var label in labels?.Children ?? [])
        {
            label.SetActive(false);
        }
        m_showAttLabelFlyTextLs = txt;
        StopRoutine(nameof(DoLableFly));
        StartRoutine(DoLableFly(), nameof(DoLableFly));
    }

    public void PlaySingelEquipAnim(string str, bool isDoubleSpeed)
    {
        if (GetTrans(FlyRoot) is not { ChildCount: > 0 } labels)
        {
            return;
        }
        if (labels.Children.FirstOrDefault(child => !child.OwnActive) is not { } label)
        {
            Log.Error("trans label not enougth");
            label = labels.Children[^1];
            label.SetActive(false);
            label.Copy(labels);
        }
        label.SetActive(true);
        SetLabel(label, str);
        foreach (var tween in label.Components.OfType<Tween>())
        {
            tween.Duration = isDoubleSpeed ? 0.35f : 0.5f;
            tween.ClearFinished();
            tween.AddFinished(() => label.SetActive(false));
            tween.Restart();
        }
    }

    private IEnumerator DoLableFly()
    {
        const float Pause = 0.3f;
        for (var i = 0; i < m_showAttLabelFlyTextLs.Count; i++)
        {
            if (m_showAttLabelFlyTextLs[i] is { Length: > 0 } text)
            {
                PlaySingelEquipAnim(text, false);
                yield return Wait.Seconds(Pause);
            }
        }
        m_showAttLabelFlyTextLs.Clear();
        var done = m_onFlyFin;
        m_onFlyFin = null;
        done?.Invoke();
    }
}
