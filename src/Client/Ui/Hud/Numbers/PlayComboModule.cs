namespace Client;

/// <summary>Counts the hits that the hero lands in quick succession, and praises them.</summary>
public sealed class PlayComboModule : ModuleRoot
{
    private const int MostHits = 999, HitsText = 4010701, HitText = 4010708;
    private const float LongestGap = 1.2f;

    private int m_comboSum;
    private float m_comboLastTime;

    /// <param name="is_punched">The run is broken.</param>
    public void AddComboPopup(bool is_punched)
    {
        if (MapMgr.Instance.CurrentMapIsOnlion || MapMgr.Instance.isJingZhouBattle() || !IsWindowActive())
        {
            return;
        }
        if (is_punched)
        {
            CheckComboPopup(true);
        }
        else
        {
            SetComboState();
        }
    }

    /// <summary>The run goes on unseen.</summary>
    public void HideComoPopup() => SetActive("root_node", false);

    public void CheckComboPopup(bool is_punched)
    {
        if (is_punched || (m_comboSum != 0 && GameRoot.m_gameTime - m_comboLastTime >= LongestGap))
        {
            m_comboSum = 0;
            HideComoPopup();
        }
    }

    public void SetComboState()
    {
        SetActive("root_node", true);
        m_comboSum = Math.Min(m_comboSum + 1, MostHits);
        CFightInfoSys.Instance.updateStrikeNum(m_comboSum);
        SetTips(m_comboSum switch { <= 10 => 0, <= 30 => 1, <= 60 => 2, _ => 3 });
        SetLabel(GetTrans("label_num"), m_comboSum);
        SetLabel(GetTrans("hits"), TextData.GetText(m_comboSum == 1 ? HitText : HitsText));
        if (m_comboSum == 1)
        {
            PlayTweensInChildren(GetTrans("bg_node"), true);
        }
        PlayTweensInChildren(GetTrans("label_node"), true);
        m_comboLastTime = GameRoot.m_gameTime;
    }

    public void SetTips(int state)
    {
        SetActive("label_good", state == 1);
        SetActive("label_great", state == 2);
        SetActive("label_awesome", state == 3);
    }

    protected override void CreateModule()
    {
        EventSys.Instance.AddHandler(Event.UI_Msg_AddComboPopup, AddComboPopup);
        EventSys.Instance.AddHandler(Event.UI_Msg_HideComboPopup, HideComoPopup);
    }

    protected override void InitModule(bool isOpen, int state)
    {
        if (isOpen)
        {
            HideComoPopup();
            windowRoot!.RegisterUpdate(EndStaleRun);
        }
        else
        {
            windowRoot!.UnRegisterUpdate(EndStaleRun);
        }
    }

    private void EndStaleRun() => CheckComboPopup(false);
}
