namespace Client;

/// <summary>A general strikes harder.</summary>
public sealed class BuffCardAIDamage(ResBuff row) : BaseBuff(row)
{
    public override void Execute()
    {
        if (!m_buffState)
        {
            HoldBonus(Data, CreatureAttributeType.CardBuffDamage, Misc(1) + 1);
        }
    }
}
