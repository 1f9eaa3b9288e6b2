namespace Client;

/// <summary>The shape that a buff gives the weapons.</summary>
public sealed class ActorWeaponMogrify
{
    public int set;
    public string leftModel = "";
    public string rightModel = "";
}
