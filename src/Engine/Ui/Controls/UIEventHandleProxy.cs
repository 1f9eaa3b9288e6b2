namespace Engine;

public delegate void UIEventHandleDelegate(Node node);

public delegate void UIEventHandlePressDelegate(PressRecord press);

/// <summary>
/// The one entry through which a window or a part of it hears of clicks and presses on its widgets: buttons tell the nearest proxy at
/// or above them, and no other.
/// </summary>
public sealed class UIEventHandleProxy : Component
{
    public UIEventHandleDelegate? m_ClickHandleCallBack;

    public UIEventHandlePressDelegate? m_PreClickHandleCallBack;

    public void HandleClickEvent(Node node) => m_ClickHandleCallBack?.Invoke(node);

    public void HandlePreClickEvent(PressRecord press) => m_PreClickHandleCallBack?.Invoke(press);
}
