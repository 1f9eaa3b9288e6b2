namespace Client;

/// <summary>How the Arab edition pays.</summary>
public enum PayChannelType
{
    Google = 1,
    Payssion = 2,
}
