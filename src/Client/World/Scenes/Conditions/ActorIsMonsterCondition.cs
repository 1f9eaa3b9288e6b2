namespace Client;

/// <summary>The event is about a monster of the row's kind.</summary>
public sealed class ActorIsMonsterCondition : ITriggerCondition
{
    public bool CheckCondition(BaseSceneTrigger sceneTrigger, object? param1, object? param2) =>
        param1 is NPCActor { attributeComponent.creatureData: MonsterData monster }
        && monster.m_ID == ITriggerCondition.Number(sceneTrigger.resSceneTrigger.conditionParam);
}
