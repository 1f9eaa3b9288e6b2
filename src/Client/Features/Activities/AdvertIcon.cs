namespace Client;

/// <summary>On the main screen: the icon of the advert whose turn it is. It hides while none is live, and in levels.</summary>
public sealed class AdvertIcon : Component
{
    protected override void OnStart()
    {
        EventSys.Instance.AddHandler(EEventType.RefreshActivityGuideIco, Show);
        EventSys.Instance.AddHandler(EEventType.RefreshTopModule, Show);
        RedPointSys.Instance.BindGraphNodeTrans(RedPointSys.MainGraph, "ico_jingcai", Node.FindDeep("redPoint"), true);
        Show(default, null, null);
    }

    protected override void OnDestroyed() => EventSys.Instance?.RemoveHander(this);

    private void Show(EEventType id, object? icon, object? seconds)
    {
        if (ActivityGuideSys.Instance is not { } adverts)
        {
            return;
        }
        icon ??= adverts.DicToList().ElementAtOrDefault(Math.Max(adverts.GetCurShowIndex(), 0))?.icon_name;
        Node.Find("ico_jingcai")?.SetActive(icon != null && Node.GetAbove<WindowRoot>()?.m_currentWindowEnum != TarvoWindowEnum.play_ui_window);
        if (icon is string sprite)
        {
            BaseUI.SetSprite(Node.FindDeep("icon"), sprite);
        }
    }
}
