namespace Client;

/// <summary>How long a loaded resource is kept.</summary>
public enum RessStorgeType
{
    RST_Never = 0,
    RST_Always = 1,
    RST_NONE = 2,
}
