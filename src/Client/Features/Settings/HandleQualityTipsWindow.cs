namespace Client;

/// <summary>Gives advice about the picture, and takes silence for a no. The request stands in the static fields.</summary>
public sealed class HandleQualityTipsWindow : WindowRoot
{
    /// <summary>Nobody has asked for this window: a click just after it has opened was meant for what it covers.</summary>
    private const double SecondsToSee = 0.8;

    public static string m_contentStr = "";

    /// <summary>Seconds until it refuses by itself; below 1 it waits.</summary>
    public static int m_time;

    public static Action? m_okFunc, m_noFunc;

    /// <summary>The player wants no more advice.</summary>
    public static bool m_select;

    private float m_countTime;
    private double _openedAt;

    protected override void Opened(int state)
    {
        (m_countTime, _openedAt) = (0, Clock.RealTime);
        SetActive("ico_select", m_select);
        SetLabel(GetTrans("label_content"), m_contentStr);
        ShowTime();
        if (m_time >= 1)
        {
            RegisterUpdate(UpateTimer);
        }
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "btn_cancel":
                HanldeNoClick();
                break;
            case "btn_ok":
                HanldeOkClick();
                break;
            case "btn_select":
                HanldeSelectClick();
                break;
        }
    }

    public void HanldeOkClick() => Answer(m_okFunc);

    public void HanldeNoClick() => Answer(m_noFunc);

    public void HanldeSelectClick() => SetActive("ico_select", m_select = !m_select);

    public void UpateTimer()
    {
        if ((m_countTime += Clock.Delta) <= 1)
        {
            return;
        }
        m_countTime = 0;
        if (--m_time < 1)
        {
            HanldeNoClick();
        }
        else
        {
            ShowTime();
        }
    }

    protected override bool MayClick(Node obj) => Clock.RealTime - _openedAt >= SecondsToSee && base.MayClick(obj);

    private void ShowTime() => SetLabel(GetTrans("btn_cancel", "label"), TextData.GetText(EnumText.ET_NO) + (m_time < 1 ? "" : $" ({m_time})"));

    private void Answer(Action? answer)
    {
        if (m_open)
        {
            answer?.Invoke();
            CloseSelf();
        }
    }
}
