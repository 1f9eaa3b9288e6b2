namespace Client;

/// <summary>How long a loaded template is kept.</summary>
public enum RessStorgeType
{
    /// <summary>Until the next clear, unless it belongs to the interface.</summary>
    RST_Never,

    /// <summary>Until everything is cleared.</summary>
    RST_Always,

    RST_NONE,
}
