/*
 * Reads the code from one text field and hands it to m_onExchangeBtnClicked; what happens to it,
 * and whether the window closes, is up to the delegates' owner. The field is emptied and focused
 * on each opening.
 */
namespace Client;

/// <summary>Takes a gift code. <see cref="PortraitSys"/> opens it.</summary>
public sealed class HandlePortraitActiveCodeWindow : WindowRoot
{
    private const int EmptyText = 400564, PlaceholderText = 8002678;

    public Action? m_onCloseBtnClicked;
    public Action<string>? m_onExchangeBtnClicked;

    private TextField? Field => GetTrans("input")?.Get<TextField>();

    protected override void Opened(int state)
    {
        ClearInputCode();
        Field?.Focus();
    }

    public override void Click(Node obj)
    {
        if (obj.Name is "buttonClose" or "btn_cancel")
        {
            OnCloseClick();
        }
        else if (obj.Name == "btn_ok")
        {
            OnExchangeClick();
        }
    }

    public void OnCloseClick() => m_onCloseBtnClicked?.Invoke();

    public void OnExchangeClick()
    {
        // A missing field counts like an empty one. The tip for it appears only while a handler is
        // set; without one the click does nothing.
        if (Field?.Value is { Length: > 0 } code)
        {
            m_onExchangeBtnClicked?.Invoke(code);
        }
        else if (m_onExchangeBtnClicked != null)
        {
            ShowTips(EmptyText);
        }
    }

    public void ClearInputCode() => Field?.Value = "";

    public void ClearDelegate() => (m_onCloseBtnClicked, m_onExchangeBtnClicked) = (null, null);

    protected override void CreateWindow()
    {
        base.CreateWindow();
        SetUIElement();
    }

    private void SetUIElement()
    {
        // Enter in the field takes the same path as btn_ok.
        Field?.Submitted = OnExchangeClick;
        if (Version.Instance.CheckIsArabic())
        {
            Field?.Placeholder = TextData.GetText(PlaceholderText);
        }
    }
}
