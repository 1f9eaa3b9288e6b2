namespace Client;

/// <summary>No monster that can be hurt is alive.</summary>
public sealed class CheckTimerCondition : ITriggerCondition
{
    public bool CheckCondition(BaseSceneTrigger sceneTrigger, object? param1, object? param2) =>
        ActorManager.Instance.GetHeroActor() is { } hero && !SceneSys.Instance.GetEnemys(hero).Exists(enemy => enemy.pointType == PointType.PT_Monster);
}
