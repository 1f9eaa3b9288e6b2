namespace Client;

public sealed partial class CFuBenSys
{
    /// <summary>One dungeon.</summary>
    public sealed class CFuBenLevel(map row)
    {
        public readonly int m_ID = row.ID, m_chapterId = row.chapter, m_difficult = row.difficult, m_time = row.time;
        public readonly int m_monsterLevel = row.monsterlevel, m_mapLevel = row.maplevel, m_CP = row.CP, m_consume = row.consume;
        public readonly int m_valueDrop = row.valueDrop, m_curRemainTime = row.time;
        public readonly string m_name = row.name, m_icon = row.icon, m_levelinformation = row.mapinformation, m_bossIcon = row.bossicon;

        /// <summary>The name of its map file.</summary>
        public readonly string m_mapName = row.mapname;

        /// <summary>Seconds; 0 for none.</summary>
        public readonly int m_timeLimit = row.timelimit;

        /// <summary>What earns its stars.</summary>
        public readonly List<tarvo_resource.Condition> m_levelCondition = [.. row.condition];

        public readonly List<bool> m_condition_finish = [.. row.condition.Select(_ => false)];
    }
}
