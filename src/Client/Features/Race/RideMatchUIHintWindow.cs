namespace Client;

/// <summary>How to ride a race, shown while the riders gather. The server remembers who has read it, and who wants no more of it.</summary>
public sealed class RideMatchUIHintWindow : WindowRoot
{
    public const int NoHintKey = 7;

    private const int ReadKey = 8;

    private Node? m_KnowBtn, m_NoHint, m_tick, m_redPointTran;
    private bool m_isOpen;

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, false);
        base.InitWindow(open, state);
        if (open)
        {
            CClientStore.Instance.CSClientGet(ReadKey, answer => Show(m_redPointTran, answer.body?.clientstoreGetRsp?.value != "yes"));
            SetActive(m_tick, m_isOpen);
        }
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "btn1":
                CClientStore.Instance.CSClientSet(ReadKey, "yes", _ => Show(m_redPointTran, false));
                CloseSelf();
                break;
            case "check":
                m_isOpen = !m_isOpen;
                CClientStore.Instance.CSClientSet(NoHintKey, m_isOpen ? "true" : "false", _ => Show(m_tick, m_isOpen));
                break;
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_KnowBtn, m_NoHint) = (GetTrans("btn1"), GetTrans("check"));
        (m_tick, m_redPointTran) = (GetTrans(m_NoHint, "redPoint"), GetTrans(m_KnowBtn, "redPoint"));
    }

    /// <summary>An answer may come when the window is gone.</summary>
    private void Show(Node? node, bool isShown)
    {
        if (!IsDestroyed)
        {
            SetActive(node, isShown);
        }
    }
}
