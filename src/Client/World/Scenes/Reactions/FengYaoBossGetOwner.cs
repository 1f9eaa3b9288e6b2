namespace Client;

/// <summary>A wild boss has got an owner.</summary>
public sealed class FengYaoBossGetOwner : TBaseConditionTriggerHandle<FengYaoBossGetOwner>
{
    private const int AnyBoss = -1;

    public override void EventHandler(EEventType eventType, object? param1, object? param2)
    {
        React(param1, AnyBoss);
        if (param1 is NPCActor { attributeComponent.creatureData: MonsterData boss })
        {
            React(param1, boss.m_ID);
        }
    }
}
