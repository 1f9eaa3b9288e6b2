/*
 * Gathers the serial ids of the monsters first, by kind or through IsDoomed, then destroys them
 * and raises CheckTimerNextMoster.
 */
namespace Client;

/// <summary>Takes the monsters of a kind away, or all.</summary>
public sealed class DestoryMonsterTrigger : InstantTrigger
{
    protected override void Act()
    {
        var actors = ActorManager.Instance;
        // Copied into a list of its own, so that destroying actors cannot disturb the collection
        // being read.
        List<long> doomed = Row.monsterID != 0
            ? [.. SceneSys.Instance.GetSerialList(Row.monsterID)]
            : [.. (actors.GetActorByType(ActorManager.NPCType) ?? []).OfType<SceneActor>().Where(IsDoomed).Select(actor => actor.m_SerialID)];
        if (doomed.Count == 0)
        {
            actors.DestroyAllActorByType(ActorManager.NPCType);
        }
        doomed.ForEach(id => actors.Destroy(id, false));
        Events.AddEvent(Event.CheckTimerNextMoster);
    }

    /// <summary>
    /// This filter passes over card creatures and pets, and with param1 at 1 also over PT_NPC.
    /// </summary>
    private bool IsDoomed(SceneActor actor) =>
        actor.pointType is not (PointType.PT_CardCreature or PointType.PT_Pet) && !(Row.param1 == 1 && actor.pointType == PointType.PT_NPC);
}
