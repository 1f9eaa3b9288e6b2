namespace Client;

/// <summary>Bride or groom.</summary>
public sealed class MarriagePartner(long rid, string name, Sex sex)
{
    public long rid = rid;
    public string name = name;
    public Sex sex = sex;

    public MarriagePartner() : this(0, "", 0) { }

    public void UpdateName(string newName) => name = newName;
}
