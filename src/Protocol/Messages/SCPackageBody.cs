namespace tarvo;

public partial class SCPackageBody
{
    /// <summary>The body as it came, for a command that the scripts handle. No field is filled then.</summary>
    public byte[]? data;
}
