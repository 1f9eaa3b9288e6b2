/*
 * Watches the actors of the scene and calls Process when the hero comes within a row's distance of
 * one that the row names. Update examines a few actors per frame and carries its place in
 * m_CurrentFindIndex to the next. A derived class says how many values form the key and whether an
 * actor matches them.
 */
namespace Client;

/// <summary>Carries out a row when the hero comes near what it names. After its key, a row has a task (or -1) and a squared distance.</summary>
public abstract class NearbyTriggerHandle<T> : TBaseConditionTriggerHandle<T> where T : NearbyTriggerHandle<T>, new()
{
    private const int ActorsInFrame = 5, NoTask = -1;

    private readonly List<SceneActor> m_list = [];
    /// <summary>
    /// Serial numbers of actors already reacted to, so that Process runs on coming near and not on
    /// every pass.
    /// </summary>
    private readonly HashSet<long> m_EffectingActorSeq = [];
    private int m_CurrentFindIndex;

    protected abstract int KeyLength { get; }

    public override void Update()
    {
        if (m_TypeResInfo.Count == 0)
        {
            return;
        }
        SceneSys.Instance.GetAllActors(m_list);
        var end = m_CurrentFindIndex + ActorsInFrame;
        for (var i = m_CurrentFindIndex; i < Math.Min(end, m_list.Count); i++)
        {
            Examine(m_list[i]);
        }
        // The next span starts on the last actor of this one: 12 actors are read as 0 to 4, 4 to
        // 8, 8 to 11, then from 0 again.
        m_CurrentFindIndex = end <= m_list.Count ? end - 1 : 0;
        m_list.Clear();
    }

    public override void Reset()
    {
        base.Reset();
        m_EffectingActorSeq.Clear();
    }

    protected abstract bool IsNamed(SceneTableData thing, List<int> key);

    private void Examine(SceneActor actor)
    {
        foreach (var row in m_TypeResInfo)
        {
            var values = row.conditionParam;
            // The length is checked before IsNamed, which may thus read KeyLength values. A row
            // that names a task counts only while TaskSys knows that task.
            if (actor is not NPCActor { attributeComponent.sceneTableData: { } thing } || values.Count < KeyLength + 2 || !IsNamed(thing, values)
                || (values[KeyLength] != NoTask && TaskSys.Instance.GetTaskById(values[KeyLength]) == null))
            {
                continue;
            }
            if (actor.m_DistHeroSq >= values[KeyLength + 1])
            {
                // Going out of range forgets the actor, so coming back triggers it again.
                // Distances are squared: 25 means 5 units.
                m_EffectingActorSeq.Remove(actor.m_SerialID);
            }
            else if (m_EffectingActorSeq.Add(actor.m_SerialID))
            {
                Process(row, actor);
            }
        }
    }
}
