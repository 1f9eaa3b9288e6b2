using Type = Client.CreatureAttributeType;

namespace Client;

/// <summary>A general's weapon counts for more.</summary>
public sealed class BuffCardAIAttributeDamge(ResBuff row) : BaseBuff(row)
{
    public override void Execute()
    {
        if (m_buffState)
        {
            return;
        }
        for (var type = Type.MaxHP; type <= Type.Crit; type++)
        {
            HoldBonus(Data, type, Misc(1) * Data.GetDoubleAttributeValue(type, CreatureAttributeValueType.CardWeaponAttribute));
        }
    }
}
