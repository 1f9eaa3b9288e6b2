namespace Client;

/// <summary>The volume before a figure: enemies in it learn that a skill can't carry them further.</summary>
public sealed class SkillCollider : Component
{
    public ActorController? m_ActorController;

    protected override void OnContactBegin(Collider other) => OnContactStay(other);

    protected override void OnContactStay(Collider other)
    {
        if (other.Node != Node.Parent && m_ActorController is { } own && other.Node.Get<ActorController>() is { } touched
            && SceneSys.Instance?.CheckIsEnemy(own.sceneActor, touched.sceneActor) == true)
        {
            touched.OnSkillTriggerStay(true, own);
        }
    }
}
