namespace tarvo;

public partial class SCPackageBody
{
    /// <summary>The body as it came, where scripts read it too.</summary>
    public byte[]? data;
}
