/*
 * Collects the enemies into a reused list, counts the living monsters among them and compares that
 * with the row's number. Without a hero the condition is not met.
 */
namespace Client;

/// <summary>No more monsters are left than the row says; of its kind, if it names one.</summary>
public sealed class CheckEnemyNumCondition : ITriggerCondition
{
    private readonly List<SceneActor> m_enemyList = [];

    public bool CheckCondition(BaseSceneTrigger sceneTrigger, object? param1, object? param2)
    {
        if (ActorManager.Instance.GetHeroActor() is not { } hero)
        {
            return false;
        }
        var row = sceneTrigger.resSceneTrigger;
        var enemies = row.monsterID != 0
            ? SceneSys.Instance.GetEnemysByMonsterID(CampType.BlueCamp, row.monsterID, m_enemyList)
            : SceneSys.Instance.GetEnemys(hero, m_enemyList, false, true);
        var left = enemies.Count(static enemy => enemy.pointType == PointType.PT_Monster && enemy.StateType != ActorStateType.Dead);
        // Emptied after the count, so the list does not hold on to actors between checks.
        m_enemyList.Clear();
        // With a number of 2, three living monsters fail and two pass; without a number, none may
        // be left.
        return left <= (ITriggerCondition.Number(row.conditionParam) ?? 0);
    }
}
