using Slot = Client.CreatureAttributeValueType;
using Type = Client.CreatureAttributeType;

namespace Client;

/// <summary>A player copied into a creature that fights like a monster.</summary>
public class PlayerMonsterData : PlayerData
{
    public long m_ID;
    public int m_chatTriggerType;
    public int m_chatTriggerValue;
    public int m_chatAnim;
    public string m_chatContent = "";
    public bool m_willChat;
    public List<int> m_nearSkillOrder = [];
    public List<int> m_farSkillOrder = [];
    public float m_initAttackDistance;
    public float m_minAttackDistance;
    public float m_maxAttackDistance;
    public float m_angerC;
    public int m_weaponID;
    public int m_weaponLv;
    public string m_deadVoise = "";

    /// <param name="source">Who is copied.</param>
    /// <param name="isSuppressed">Strength and toughness are weighed against the hero's level.</param>
    public PlayerMonsterData(PlayerData source, bool isSuppressed)
    {
        m_name = source.m_name;
        m_level = source.m_level;
        m_shape = source.m_shape;
        for (var type = Type.MaxHP; type <= Type.Parry; type++)
        {
            Take(type, source.GetDoubleTotal(type));
        }
        Take(Type.BuffDamageAdd, source.GetDoubleTotal(Type.BuffDamageAdd));
        Take(Type.BuffAttackedDamageAdd, source.GetDoubleTotal(Type.BuffAttackedDamageAdd));
        Take(Type.BloodReturnCoef, 1);
        Take(Type.MoveSpeedAdd, 1);
        Take(Type.AttackSpeedAdd, 1);
        if (isSuppressed && TableLoader.Instance.Find<ResScoreSuppress>(CAccMgr.Instance.Level) is { } row)
        {
            var factor = row.Hpcoef * ConstantsData.GetValue(EnumConstants.EC_PlayerMonsterHPRatio);
            if (factor > 0)
            {
                Take(Type.MaxHP, m_maxHP * factor);
                Take(Type.PhysicalAttack, m_physicalAttack / factor);
            }
        }
        m_currentHP = m_maxHP;
    }

    /// <summary>Players' totals are made from what the server says, so the copy's are written there.</summary>
    private void Take(int type, double value) => SetValue(type, Slot.SvrTotal, value);
}

/// <summary>The copy of a player whom another one meets in a duel.</summary>
public sealed class RTPVPPlayerData : PlayerMonsterData
{
    public RTPVPPlayerData(PlayerData source)
        : base(source, false)
    {
        m_shape = 5;
        m_skill_tree_list = source.m_skill_tree_list;
    }
}
