namespace tarvo;

public partial class CSPackageBody
{
    /// <summary>An encoded body, made by the scripts. When present it is sent in place of the fields.</summary>
    public byte[]? data;

    /// <summary>Set once the body has been encoded: only then may its sender fill it again.</summary>
    public volatile bool m_isUnused;
}
