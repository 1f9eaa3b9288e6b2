namespace Client;

/// <summary>A monster of an open map, as its row describes it.</summary>
public class RTMonsterBaseData : RealTimeObjectData
{
    public RTObjectID m_ID;
    public ResRTMonster? m_tableData;
    public MonsterData? m_monsterData;

    public virtual void Init(ResRTMonsterID key)
    {
        (m_ID, m_tableData) = (new(key), RealTimeMonsterSys.GetResRTMonster(key));
        if (m_tableData is not { } row)
        {
            return;
        }
        (m_bornPos, m_scale) = (new(row.bornPos0.x, row.bornPos0.y, row.bornPos0.z), new(row.scale));
        m_bornPos = ActorViewComponent.Unburied(m_bornPos);
        m_Rotation = row.bornPos1 is { } turn ? new(turn.x, turn.y, turn.z) : default;
        m_level = LevelOf(row);
        if (m_monsterData?.m_ID != row.monsterID || m_monsterData.m_level != m_level)
        {
            var (hp, attack) = row.isSinglePlot == 1 ? GetPlotFactors() : (1, 1);
            m_monsterData = new(row.monsterID, m_level, row.Difficulty == 0 ? 1 : row.Difficulty, IsGuildMount(row) ? GetMountFactor() : hp, attack, false);
        }
        (m_monsterData.m_currentHP, m_monsterData.m_name) = (m_monsterData.m_maxHP, row.monsterName);
    }

    /// <summary>Some grow with the hero: their row says by how much they are ahead of him.</summary>
    public static int LevelOf(ResRTMonster row) => IsGuildMount(row) ? CAccMgr.Instance.Level
        : row.leveltype != 0 ? (ActorManager.Instance.GetHeroActor()?.attributeComponent.level ?? CAccMgr.Instance.Level) + row.level
        : row.level < 0 ? 1 : row.level;

    private static bool IsGuildMount(ResRTMonster row) => row.monsterID == GuildSys.MountMonsterID;

    /// <summary>How much harder the running task makes its story's monsters: they grow with the progress of the task that it needs.</summary>
    private static (float Hp, float Attack) GetPlotFactors()
    {
        var tasks = TaskSys.Instance;
        return tasks.GetTaskById(SinglePlotMap.Instance.taskID) is { m_state: not TaskStateType.TST_Finished, m_task: { reward: [var reward, ..] } task }
            && tasks.GetTaskById(task.hastask) is { } needed
            && TableLoader.Instance.Find<ResTaskItem>(new TaskItemID { quality = needed.m_progress + 1, type = TaskRewards.KindOf(reward.numFix) })
                is { atkFix: > 0.001f, hpFix: > 0.001f } item
            ? (item.hpFix, item.atkFix)
            : (1, 1);
    }

    /// <summary>How much the guild's territory has strengthened its mount.</summary>
    private static float GetMountFactor() =>
        1 + ((TableLoader.Instance.Find<ResGonghuiMount>(GuildLordMap.Instance.NowGuildMountLevel)?.mountHPAdd ?? 0) / 1000f);
}
