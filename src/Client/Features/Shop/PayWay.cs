namespace Client;

/// <summary>How the Thai edition pays; widgets are named after these.</summary>
public enum PayWay
{
    trueMoney,
    Call12,
    BlueCoins,
    duandai,
    QR,
    appstore,
    googlePlayer,
    razerWallet,
    razerPin,
    razer12Call,
    razerTruemoney,
    razerSms,
}
