namespace Client;

/// <summary>Switches that the server sends with the account record.</summary>
[RegisterSystem(typeof(CSvrConfigSys), isInitNeed: true)]
public sealed class CSvrConfigSys : TCoreSystem<CSvrConfigSys>, IResetable
{
    private EnumMaincityType m_maincityType;

    /// <summary>The look of the main city.</summary>
    public enum EnumMaincityType
    {
        Default = 0,
        Snow = 1,
        Bak1 = 2,
        Bak2 = 3,
        Bak3 = 4,
    }

    /// <summary>Things can be paid for.</summary>
    public bool m_canPay { get; private set; }

    /// <summary>What the payment service tells of each payment.</summary>
    public string CallBackUrl { get; private set; } = "";

    public EnumMaincityType GetCurrentMainCityType() => m_maincityType;

    public void InitData(SCPackage? msg)
    {
        if (msg?.body?.clientSwitch is { } switches)
        {
            (m_canPay, CallBackUrl) = (switches.hasPay, switches.notify_url ?? "");
            m_maincityType = (EnumMaincityType)switches.main_city_type;
        }
    }

    public void Reset() => m_canPay = false;
}
