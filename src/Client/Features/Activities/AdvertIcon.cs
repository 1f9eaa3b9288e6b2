namespace Client;

/// <summary>On the main screen: the icon of the advert whose turn it is. It hides while none is live, and in levels.</summary>
public sealed class AdvertIcon : Component
{
    protected override void OnStart()
    {
        EventSys.Instance.AddHandler(EEventType.RefreshActivityGuideIco, Show);
        EventSys.Instance.AddHandler(EEventType.RefreshTopModule, Show);
        EventSys.Instance.AddHandler(EEventType.EnterMainCityAfterLogin, ShowAnew);
        RedPointSys.Instance.BindGraphNodeTrans(RedPointSys.MainGraph, "ico_jingcai", Node.FindDeep("redPoint"), true);
        Show(default, null, null);
    }

    protected override void OnDestroyed() => EventSys.Instance?.RemoveHander(this);

    /// <summary>The main screen outlasts a hero; his adverts don't.</summary>
    private void ShowAnew(EEventType id, object? param1, object? param2) => Show(id, null, null);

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
