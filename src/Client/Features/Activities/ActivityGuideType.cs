namespace Client;

/// <summary>What an advert points at.</summary>
public enum ActivityGuideType
{
    MountModule = 1,
    Accumulative,
    VIP,
    MountTryout,
    Freepurchase,
}
