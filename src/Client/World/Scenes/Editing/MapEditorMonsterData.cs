/*
 * Looks up the name, model and scale that a map preview of a monster needs. The constructors run
 * InitData, which fills the fields only if the tables know the monster, so callers must check
 * m_hasInit before using them.
 */
using tools.MapData;

namespace Client;

/// <summary>What the preview of a monster on a map needs to know.</summary>
public sealed class MapEditorMonsterData
{
    public bool m_hasInit;
    public int m_ID, m_quality, m_mainlandDifficulty, m_type, m_level;
    public string m_name = "", m_title = "", m_modelPath = "";
    public float m_modelScale = 1;
    public float m_readyAttackRadius, m_visionField, m_chaseField;
    public bool m_willChat, m_ifPlayShowAni, m_isLastBoss;
    public int m_collectTypeId, m_collectBreakTimes;

    public MapEditorMonsterData() { }

    public MapEditorMonsterData(int ID, int level, int difficulty = 1) => InitData(ID, level, difficulty);

    /// <summary>
    /// The item's values are copied even if the lookup failed, so they do not show that the monster
    /// exists.
    /// </summary>
    public MapEditorMonsterData(int ID, int level, ReqMapItem item, int fubenDiffcult = 1)
        : this(ID, level, fubenDiffcult)
    {
        (m_readyAttackRadius, m_visionField, m_chaseField) = (item.m_areaRedius, item.m_visionField, item.m_chaseField);
        (m_willChat, m_ifPlayShowAni) = (item.m_willChat == 1, item.m_ifPlayShowAni);
        (m_collectTypeId, m_collectBreakTimes) = (item.m_collectTypeId, item.m_collectBreakTimes);
    }

    public void InitData(int ID, int level, int difficulty)
    {
        // Both rows must exist, though the model row is only checked and not read. Returning
        // before any assignment leaves the fields as they were.
        if (TableLoader.Instance.Find<ResMonster>(ID) is not { } row
            || TableLoader.Instance.Find<ResMonsterModel>(new ResMosterModelID
            {
                level = level,
                quality = row.quality,
                mainlandDifficulty = difficulty
            }) == null)
        {
            return;
        }
        m_ID = ID;
        m_level = level;
        m_mainlandDifficulty = difficulty;
        m_quality = row.quality;
        m_type = row.type;
        (m_name, m_title, m_modelPath) = (row.name, row.title, row.modelPath);
        // A scale of 0 in the table means normal size; other values are converted by VALUE_RATIO.
        m_modelScale = row.modelScale == 0 ? 1 : row.modelScale * Constants.VALUE_RATIO;
        m_hasInit = true;
    }
}
