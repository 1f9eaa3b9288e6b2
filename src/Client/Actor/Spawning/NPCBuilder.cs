/*
 * Gives a creature that is no player its components, chosen from its CreateMonsterParam. PreBuild
 * adds one main component and then extras for open-map rows, collection items and one type of wild
 * boss; Destroy removes them again. The shared instance keeps no state, so one serves all actors.
 */
namespace Client;

public sealed class NPCBuilder : IActorBuilder
{
    private const int OwnedWildBoss = 3;

    private static readonly NPCBuilder Self = new();

    public static NPCBuilder GetInstance() => Self;

    public void PreBuild(BaseSceneActor actor, object data)
    {
        if (data is not CreateMonsterParam monster)
        {
            return;
        }
        var kind = monster.m_monsterData as MonsterData;
        var isBoss = kind?.m_quality >= Constants.BOSS_MIN_QUALITY;
        // The first match wins: card data gives the card component even below boss quality. Where
        // the data is no MonsterData, kind is null, the quality test is false and the NPC
        // component is chosen.
        actor.AddActorComponent(
            kind?.m_cardData != null || (isBoss && monster.m_pointType == PointType.PT_CardCreature) ? new ActorCardComponent()
            : isBoss ? new ActorBossComponent()
            : new ActorNPCComponent());
        if (monster.m_RTObjectData != null)
        {
            actor.AddActorComponent(new ActorRTMonsterComponent());
        }
        if (monster.m_sceneData?.m_sceneColliection != null)
        {
            actor.AddActorComponent(new ActorCollectionComponent());
        }
        if (monster is { m_isSupportNetWork: true, m_WildBossType: OwnedWildBoss })
        {
            actor.AddActorComponent(new ActorFengYaoBossComponent());
        }
    }

    public void Build(BaseSceneActor actor) { }

    public void Destroy(BaseSceneActor actor)
    {
        // Removal does not ask which of these PreBuild added to this actor.
        actor.RemoveActorComponent<ActorCreatureComponent>();
        actor.RemoveActorComponent<ActorRTMonsterComponent>();
        actor.RemoveActorComponent<ActorCollectionComponent>();
        actor.RemoveActorComponent<ActorFengYaoBossComponent>();
    }
}
