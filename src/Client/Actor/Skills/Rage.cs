namespace Client;

/// <summary>The anger that fights fill and the peerless skill spends.</summary>
[Pending]
public sealed class Rage
{
    public void InitData() { }

    public void DealRage(CreatureData target, float damage, float critValue) { }

    public void DealRageWhenQTE() { }
}
