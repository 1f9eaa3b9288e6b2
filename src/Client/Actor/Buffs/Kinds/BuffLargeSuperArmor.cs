namespace Client;

/// <summary>Nothing stuns, freezes or silences, and a boss does not collapse.</summary>
public sealed class BuffLargeSuperArmor(ResBuff row) : BaseBuff(row)
{
    public override void Execute()
    {
        if (!m_buffState)
        {
            Attributes.LargeSuperArmor = true;
            Hold(() => Attributes.LargeSuperArmor = false);
        }
    }
}
