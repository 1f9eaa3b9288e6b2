namespace Client;

/// <summary>Bride or groom.</summary>
[Pending]
public sealed class MarriagePartner
{
    public long rid;
    public string name = "";
}
