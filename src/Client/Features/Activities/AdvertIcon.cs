namespace Client;

/// <summary>On the main screen: the icon of the advert whose turn it is. It hides while none is live, and in levels.</summary>
public sealed class AdvertIcon : Component
{
    protected override void OnStart()
    {
        EventSys.Instance.AddHandler(Event.RefreshActivityGuideIco, Show);
        EventSys.Instance.AddHandler(Event.RefreshTopModule, ShowNext);
        RedPointSys.Instance.BindGraphNodeTrans(RedPointSys.MainGraph, "ico_jingcai", Node.FindDeep("redPoint"), true);
        ShowNext();
    }

    protected override void OnDestroyed() => EventSys.Instance?.RemoveHander(this);

    private void ShowNext() => Show(null);

    private void Show(string? icon)
    {
        if (ActivityGuideSys.Instance is not { } adverts)
        {
            return;
        }
        icon ??= adverts.DicToList().ElementAtOrDefault(Math.Max(adverts.GetCurShowIndex(), 0))?.icon_name;
        Node.Find("ico_jingcai")?.SetActive(icon != null && Node.GetAbove<WindowRoot>()?.m_currentWindowEnum != TarvoWindowEnum.play_ui_window);
        if (icon != null)
        {
            BaseUI.SetSprite(Node.FindDeep("icon"), icon);
        }
    }
}
