namespace Client;

/// <summary>
/// Asks about a step in the war for the cities, and says what it costs. Fill its settings, then open it in state 0. In the states 3 and 4
/// it stays open after a yes.
/// </summary>
public sealed class HandleCityBattleErrorWindow : WindowRoot
{
    private const int SWE_ErrorWindow = 1075, Nothing = -10;

    public static int m_windowDepth = SWE_ErrorWindow;
    public static int m_contentID = Nothing;
    public static string? m_titleStr;
    public static string? m_contentStr;

    /// <summary>What it costs. It stays for the next question unless that sets its own.</summary>
    public static string? m_consumeStr;

    /// <summary>What the button says that goes on; "OK" unless it is set.</summary>
    public static string? m_okStr;

    public static bool m_contentLeftAlign;

    private static CallBack? s_ok;
    private static CallBack? s_no;

    private int m_state;
    private string okStr = "";
    private string cancelStr = "";

    public delegate void CallBack(object? param1, object? param2);

    public static CallBack? m_okCallBack { set => s_ok = value; }

    public static CallBack? m_noCallBack { set => s_no = value; }

    protected override int SpecialDepth => m_windowDepth;

    private bool StaysOpen => m_state is 3 or 4;

    /// <summary>The next question begins anew.</summary>
    public static void Forget()
    {
        m_windowDepth = SWE_ErrorWindow;
        m_contentLeftAlign = false;
        m_titleStr = null;
        m_contentStr = null;
        m_okStr = null;
        m_contentID = Nothing;
    }

    public override void InitWindow(bool open, int state)
    {
        (okStr, cancelStr) = (m_okStr ?? TextData.GetText(EnumText.ET_OK), TextData.GetText(EnumText.ET_NO));
        base.InitWindow(open, state);
        m_state = state;
        if (!open)
        {
            return;
        }
        if (GetTrans("context")?.Get<Label>() is { } label)
        {
            label.Alignment = m_contentLeftAlign ? TextAlignment.Left : TextAlignment.Center;
        }
        SetActive("topType", true);
        if (state == 0)
        {
            SetActive("OkBtn", true);
            SetActive("NoBtn", true);
        }
        if (m_contentID >= -9)
        {
            m_contentStr = TextData.GetText(m_contentID) ?? $"ERROR {m_contentID}";
        }
        SetContent(m_contentStr ?? "");
        SetLabel(GetTrans("title"), m_titleStr ?? TextData.GetText(EnumText.ET_OneMoment));
        SetActive(GetTrans("consume"), !string.IsNullOrEmpty(m_consumeStr));
        SetLabel(GetTrans("consume", "label"), m_consumeStr ?? "");
        SetLabel(GetTrans("NoBtn", "label"), cancelStr);
        SetLabel(GetTrans("OkBtn", "label"), okStr);
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "OkBtn":
                HandleOK();
                break;
            case "NoBtn":
                HandleNO();
                break;
        }
    }

    public void HandleOK()
    {
        var ok = s_ok;
        if (!StaysOpen)
        {
            ResetData();
            ResetCbk();
        }
        ok?.Invoke(null, null);
    }

    public void HandleNO()
    {
        var no = s_no;
        ResetData();
        ResetCbk();
        no?.Invoke(null, null);
    }

    public void SetContent(string str) => SetLabel(GetTrans("context"), str);

    public void ResetData()
    {
        Forget();
        CloseWindow();
    }

    public void ResetCbk() => (s_ok, s_no) = (null, null);

    public void CloseWindow() => InitWindow(false, 0);

    public override void OnWillDestroy()
    {
        s_no = null;
        base.OnWillDestroy();
    }
}
