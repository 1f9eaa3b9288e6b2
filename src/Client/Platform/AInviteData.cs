namespace Client;

/// <summary>Who has invited the player to the game.</summary>
public sealed class AInviteData
{
    public int rid, sid;
    public long time;
    public string fromUID = "";

    public bool IsEmpty() => rid == 0 && sid == 0 && time == 0 && fromUID.Length == 0;
}
