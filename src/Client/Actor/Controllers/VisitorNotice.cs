namespace Client;

/// <summary>
/// Tells a creature which players walk into it. It is on only where that matters, or each pet and monster would look for contacts in every
/// step.
/// </summary>
public sealed class VisitorNotice : Component
{
    private SceneActor? _creature;

    public void Serve(SceneActor creature)
    {
        _creature = creature;
        Enabled = creature.attributeComponent.sceneTableData != null || creature.viewComponent.layer == LayerConstants.Item;
    }

    public void Leave() => _creature = null;

    protected override void OnContactBegin(Collider other)
    {
        if (_creature != null && Node.Layer == LayerConstants.Item && SceneCollCollider.PlayerOf(other) is { m_IsHero: true } hero)
        {
            hero.m_ActorCommandComponent.SendCommand(new SendMoveNow());
        }
        SceneCollCollider.TellEntry(Node, _creature, other);
    }

    protected override void OnContactEnd(Collider other) => SceneCollCollider.TellExit(Node, _creature, other);
}
