/*
 * Loads, places and ends the effects that make buffs visible. AddFx asks for the model and returns
 * at once; InitFX goes on when the model has come, checks whether it is still wanted, puts it on
 * its parent and gives it to the buff. From then on the buff holds the effect until it is cleared
 * or reports that it has been disabled.
 */
namespace Client;

/// <summary>What shows the buffs.</summary>
public partial class ActorBuffComponent
{
    public void AddFx(BaseBuff buffObj, string name, float time, Node parent, Vector3 pos, BuffDisplayPos type)
    {
        var owner = GetOwner();
        // No file name means nothing to show. Stun and frost are not shown on an owner that can't
        // be controlled.
        if (owner.viewComponent.HandleEffectName(name) is not { Length: > 0 } file
            || (buffObj is BuffDizziness or BuffFrozen && owner.attributeComponent.CantBeControlled))
        {
            return;
        }
        EventSys.Instance.AddEventNow(Event.BuffFxTimeRefresh, buffObj.m_id, buffObj.m_carrierCreature);
        // InitFX serves as both callbacks, so it has to cope with a missing instance.
        GameActorManager.ThisInstance.CreateInstanceAsyncInQualtiySet(
            owner, QualityType.ParticleQuality, PathOf(file), InitFX, InitFX, new FXParam(buffObj, name, time, parent, pos, type));
    }

    internal static string PathOf(string effect) => $"{ResourcePathConst.SKILL_ITEM_PATH}{effect}.prefab";

    internal ActorEffectController StartEffect(InstanceObject instance, float seconds, int buff)
    {
        var effect = instance.m_GameObject!.GetOrAdd<ActorEffectController>();
        // An infinite time, or one that is no number, becomes Endless; 3.5 stays 3.5.
        effect.Init(this, instance, false, 0, float.IsFinite(seconds) ? seconds : ActorEffectController.Endless, buffIdList: [buff]);
        return effect;
    }

    private void InitFX(InstanceObject? instance, string? error, string resourcePath, object? param)
    {
        if (instance?.m_GameObject is not { IsDestroyed: false } node || param is not FXParam fx)
        {
            return;
        }
        RoundAreaRandomFx.InitIn(node);
        // Loading takes time, so the parent may be destroyed or the buff over by now. A temporary
        // buff may have ended and still shows its effect.
        var isLate = fx.parent.IsDestroyed || fx.buffObj is { IsEnd: true, m_IsTempBuff: false };
        if (!isLate)
        {
            // The same effect of another buff gives way.
            fx.parent.Children.FirstOrDefault(child => child != node && child.Name == node.Name)?.SetActive(false);
            node.SetParent(fx.parent, keepWorld: false);
            (node.LocalPosition, node.LocalAngles) = (fx.pos, default);
            node.SetLayer(fx.parent.Layer, true);
            if (fx.type == BuffDisplayPos.BDP_PlayerStartPos)
            {
                // The parent has only given the place to start from; once released, the effect
                // stays behind when the player moves on.
                node.SetParent(null);
            }
        }
        node.SetActive(true);
        // Done for a late model too, because only through its controller can it be disabled
        // properly just below.
        var effect = StartEffect(instance, fx.time, fx.buffObj.m_id);
        if (isLate)
        {
            effect.DisableSelf(false);
        }
        else
        {
            fx.buffObj.AddActorEffect(effect);
        }
    }

    private void HandleClearBuffEffect(ClearBuffEffectEvent evt) => m_EffectBuffList.ForEach(buff => buff.ClearFxEffects());

    /// <summary>Its pool hands it to somebody else next.</summary>
    private void HandleDisabledEffect(ActorDisableEffectEvent evt)
    {
        // The event doesn't say whose effect it was, so every buff in the list is asked to let go
        // of it.
        foreach (var buff in m_EffectBuffList)
        {
            buff.RemoveActorEffect(evt.m_effectController);
        }
    }

    private sealed record FXParam(BaseBuff buffObj, string name, float time, Node parent, Vector3 pos, BuffDisplayPos type);
}
