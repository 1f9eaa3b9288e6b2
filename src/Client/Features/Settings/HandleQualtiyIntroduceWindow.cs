namespace Client;

/// <summary>Lets the player choose one of the four levels.</summary>
public sealed class HandleQualtiyIntroduceWindow : WindowRoot
{
    /// <summary>The state in which it starts at the level in force and closes by itself. In all others it leads on to signing in.</summary>
    public const int FromSettings = 1;

    private const float Pause = 3;

    private static readonly string[] s_buttons = ["img_lowBtn", "img_mediumBtn", "img_highBtn", "img_perfectBtn"];

    private readonly List<Node?> m_optionTransList = [];
    private readonly TimeCount m_waitCallTime = new();
    private int m_introduceIndex, m_curSelectIndex;

    protected override void Opened(int state)
    {
        if (state == FromSettings)
        {
            (m_curSelectIndex, m_waitCallTime.Value) = (QualitySys.Instance.GetQualityLevelByType(QualityType.SceneQuality), 0);
        }
        InitOptionSet();
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "btn_ok")
        {
            HandleOKClick();
        }
        else if (Array.IndexOf(s_buttons, obj.Name) is >= 0 and var level)
        {
            HandleOptionItemClick(level);
        }
    }

    public void InitIntroduceQuality() => m_curSelectIndex = m_introduceIndex = QualityBridge.GetQualityIntroduceConfigLevel();

    public void InitWindowDetail() => InitOptionSet();

    public void InitOptionSet()
    {
        for (var i = 0; i < m_optionTransList.Count; i++)
        {
            SetOptionItem(m_optionTransList[i], i == m_curSelectIndex, i == m_introduceIndex);
        }
    }

    public void SetOptionItem(Node? option, bool isSelect, bool isIntroduce)
    {
        SetActive(GetTrans(option, "on"), isSelect);
        SetActive(GetTrans(option, "recommend"), isIntroduce);
    }

    public void HandleOptionItemClick(int selectIndex)
    {
        m_curSelectIndex = selectIndex;
        InitOptionSet();
    }

    public void HandleOKClick()
    {
        if (m_waitCallTime.Value > 0)
        {
            return;
        }
        m_waitCallTime.Value = Pause;
        var isSetting = m_selfOpenState == FromSettings;
        if (isSetting)
        {
            CloseSelf();
        }
        QualitySys.Instance.SetAllLevels((QualityLevel)m_curSelectIndex, true);
        QualitySys.Instance.SetIntroduce();
        EventSys.Instance.AddEventNow(Event.ManualChangeQuality);
        if (!isSetting)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_LoginIn);
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        InitIntroduceQuality();
        m_optionTransList.AddRange([GetTrans("option1"), GetTrans("option2"), GetTrans("option3"), GetTrans("option4")]);
    }
}
