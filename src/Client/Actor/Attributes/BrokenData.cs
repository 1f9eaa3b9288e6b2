/*
 * Fills a CreatureData from two table rows: the monster's own, found by ID, and the model for its
 * level, quality and difficulty. InitData multiplies the two through Share and writes the results
 * as totals, then leaves rates and elements to SetMonsterAttributesNew. The constructor does this
 * at once with difficulty 1.
 */
using Type = Client.CreatureAttributeType;

namespace Client;

/// <summary>The attributes of a thing that can be broken, from the monster tables.</summary>
public sealed class BrokenData : CreatureData
{
    public int m_ID, m_quality;
    public string m_title = "", m_modelPath = "";
    public float m_attackSpeed;

    public BrokenData(int ID, int level) => InitData(ID, level, 1);

    /// <summary>The tables know it.</summary>
    public bool m_hasInit { get; private set; }

    public void InitData(int ID, int level, int fubenDiffcult)
    {
        // Both rows are looked up before anything is written, so a miss leaves all fields, and
        // m_hasInit, as they were.
        if (TableLoader.Instance.Find<ResMonster>(ID) is not { } row
            || TableLoader.Instance.Find<ResMonsterModel>(new ResMosterModelID { level = level, quality = row.quality, mainlandDifficulty = fubenDiffcult })
                is not { } ofLevel)
        {
            return;
        }
        m_ID = ID;
        m_level = level;
        m_quality = row.quality;
        m_name = row.name;
        m_title = row.title;
        m_modelPath = row.modelPath;
        // The fraction is cut off once, so current and maximum hit points start out equal.
        m_currentHP = m_maxHP = (long)Share(ofLevel.maxHP, row.maxHP);
        (m_physicalAttack, m_hit) = (Share(ofLevel.attack, row.attack), Share(ofLevel.hit, row.hit));
        (m_armor, m_resistance) = (Share(ofLevel.defense, row.defense), Share(ofLevel.magicDefense, row.magicDefense));
        (m_attackSpeed, m_moveSpeed) = (Share(ofLevel.attackSpeed, row.attackSpeed), Share(ofLevel.moveSpeed, row.moveSpeed));
        // Dodge and Crit have no property in the base class, so they are written by type, into the
        // same slot that the setters above use.
        SetValue(Type.Dodge, CreatureAttributeValueType.Total, Share(ofLevel.dodge, row.dodge));
        SetValue(Type.Crit, CreatureAttributeValueType.Total, Share(ofLevel.crit, row.crit));
        SetMonsterAttributesNew(row, ofLevel, false);
        m_hasInit = true;
    }
}
