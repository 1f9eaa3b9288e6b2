namespace Client;

/// <summary>Hangs the hero, a monster or a figure on a node of the scene.</summary>
public sealed class PlayerParentTrigger : InstantTrigger
{
    /// <summary>Takes the hero's body, controls and artifact for as long as he is carried; or gives them back.</summary>
    internal static void SetCarried(SceneActor hero, bool isCarried)
    {
        hero.viewComponent.IsEnableCollider(!isCarried);
        hero.m_ActorController?.m_disableInput = isCarried;
        hero.SendActorComponentEvent(new ActorHideShenqiEvent(isCarried));
    }

    protected override void Act()
    {
        if (Tagged is not { } root)
        {
            return;
        }
        var seat = NodeIn(root) ?? (IsLoadedLate(Row.animNodeName) ? LoadContent(root, Row.animNodeName)?.Parent?.FindDeep(Row.animNode) : null);
        var carried = Row.param1 != 0 ? Creature : null;
        carried?.SetParent(seat, false);
        if (Row.param1 == 0 && Target is { } actor)
        {
            if (Row.monsterID == 0)
            {
                SetCarried(actor, true);
            }
            actor.viewComponent.HideShadow(true);
            actor.viewComponent.parent = seat;
            carried = actor.viewComponent.m_currentTrans;
        }
        carried?.SetLocal(Vector3.Zero, Quaternion.Identity, carried.LocalScale);
    }
}
