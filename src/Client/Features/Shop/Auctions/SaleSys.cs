namespace Client;

/// <summary>Opens the auction that was looked at last.</summary>
[RegisterSystem(typeof(SaleSys), isInitNeed: false)]
public sealed class SaleSys : TCoreSystem<SaleSys>, IInitializeable, IResetable
{
    /// <summary>The captions of the tabs, one after the other, and that of the last tab.</summary>
    public const int SaleTypeStartTextID = 2610950, SaleTypeOtherTextID = 2610999;

    private TarvoWindowEnum m_windowMode = TarvoWindowEnum.paimai_ui_window;

    /// <summary>Whether something is for sale is known from the start, and in a new guild.</summary>
    public void Init()
    {
        EventSys.Instance.AddHandler(Event.EnterMainCityAfterLogin, () => WrapSys.FirstQuery());
        EventSys.Instance.AddHandler(Event.Guild_StatusChange, hasGuild =>
        {
            if (hasGuild)
            {
                GuildSaleSys.Instance.ReqQuery();
            }
        });
    }

    public void Reset() => m_windowMode = TarvoWindowEnum.paimai_ui_window;

    public void ToGuildSale(bool isAnimate)
    {
        BaseUI.OpenWindow(m_windowMode = TarvoWindowEnum.paimai_ui_window, animated: isAnimate);
        GuildSaleSys.Instance.ReqQuery();
    }

    public void ToCrossSale(bool isAnimate)
    {
        BaseUI.OpenWindow(m_windowMode = TarvoWindowEnum.cross_sale_ui_window, animated: isAnimate);
        CrossSaleSys.Instance.ReqQuery();
    }

    /// <summary>Without a guild, its auction would be an empty page.</summary>
    public void Show()
    {
        Action<bool> open = m_windowMode == TarvoWindowEnum.paimai_ui_window && GuildSys.Instance.CheckHasJoinGuild() ? ToGuildSale : ToCrossSale;
        open(true);
    }
}
