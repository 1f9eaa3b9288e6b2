namespace Client;

/// <summary>Makes and finds one kind of what rows put on open maps.</summary>
public class RTBaseObjectMgr
{
    private readonly OrderedDictionary<RTObjectID, SceneActor> m_objects = [];

    public IReadOnlyList<RTObjectID> m_objectKeys => m_objects.Keys;

    public virtual void Init() => m_objects.Clear();

    /// <summary>A second one of a row takes the place of the first.</summary>
    public virtual void AddObject(RTObjectID key, SceneActor actor)
    {
        if (m_objects.TryGetValue(key, out var before) && before != actor && before.m_SerialID != actor.m_SerialID)
        {
            ActorManager.Instance.Destroy(before.m_SerialID, false);
        }
        m_objects[key] = actor;
    }

    public virtual SceneActor? CreateRTObject(RTMonsterBaseData data) => null;

    public virtual void RemoveObject(RTObjectID key) => m_objects.Remove(key);

    /// <summary>Forgets it; the actor goes by itself.</summary>
    public virtual void DestroyObject(RTObjectID key) => RemoveObject(key);

    public virtual void UpdateMgr() { }

    public virtual SceneActor? GetRTCretureByID(RTObjectID key) => m_objects.GetValueOrDefault(key);
}
