/*
 * Finds whom a buff reaches and passes its effect on. GetCurrentTargetList picks actors by their
 * relation to the carrier, and FindInArea keeps those inside the shape. HandleArea, called from
 * UpdateEffect, then sends each an event to make a copy. HandleEffectDamage instead ends the buff
 * and starts another one at the place where its particles are shown.
 */
namespace Client;

/// <summary>Buffs that reach others.</summary>
public partial class BaseBuff
{
    private const int MostPlayersOnOpenLand = 4;

    /// <summary>Whom its area would reach now.</summary>
    public List<SceneActor> GetBuffTargetList()
    {
        var players = 0;
        var isOpenLand = MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine;
        // The count runs along as FindAll walks the list, so the first four players stay and
        // everyone else is kept uncounted: six players and two monsters give six actors.
        // HandleArea uses FindInArea and has no such limit.
        return FindInArea().FindAll(actor => !isOpenLand || actor is not PlayerActor || ++players <= MostPlayersOnOpenLand);
    }

    /// <summary>
    /// A shape not named here reaches nobody.
    /// </summary>
    private List<SceneActor> FindInArea() => GetCurrentTargetList().FindAll(actor => (BuffAreaType)m_buffArea.m_type switch
    {
        BuffAreaType.BAT_Circle => BuffUtil.CheckIsInCircle(m_carrierCreature, actor, this),
        BuffAreaType.BAT_Rectangle or BuffAreaType.BAT_Sector => BuffUtil.CheckIsRectangleArea(m_carrierCreature, actor, this),
        _ => false,
    });

    private List<SceneActor> GetCurrentTargetList()
    {
        var scene = SceneSys.Instance;
        var actors = (BuffTargetType)m_effectTarget switch
        {
            BuffTargetType.BTT_Enemy => scene.GetEnemys(m_carrierCreature),
            BuffTargetType.BTT_Friends or BuffTargetType.BTT_FriendsExcludeSelf =>
                scene.GetFriends(m_carrierCreature.attributeComponent.camp).FindAll(actor => actor != m_carrierCreature),
            BuffTargetType.BTT_AllCreature => scene.GetAllActors(),
            _ => [],
        };
        return actors.FindAll(actor => actor.pointType is not (PointType.PT_Broken or PointType.PT_Trap));
    }

    /// <summary>Each who is reached makes a copy for himself. In a circle only one of them shows its effects.</summary>
    private void HandleArea()
    {
        if (m_buffArea.m_type == (int)BuffAreaType.BAT_None)
        {
            m_targetCreature.SendActorComponentEvent(new ActorTempBuffEvent(this, false, false, false));
            return;
        }
        var reached = FindInArea();
        // The roll is skipped when nobody is reached, as there is no index to draw.
        var shown = reached.Count == 0 ? 0 : Dice.Shared.Next(reached.Count);
        for (var i = 0; i < reached.Count; i++)
        {
            reached[i].SendActorComponentEvent(new ActorTempBuffEvent(this, true, m_buffArea.m_type == (int)BuffAreaType.BAT_Circle && i != shown, false));
        }
    }

    /// <summary>Ends, and leaves another buff lying where its effect is shown.</summary>
    private void HandleEffectDamage()
    {
        // Without particles there is no place to leave anything, so the buff isn't ended here
        // either.
        if (m_buffParticleList.Count == 0)
        {
            return;
        }
        // The last particle's actor gives the place; if there is none, the place is the zero
        // vector.
        var centre = ActorOf(m_buffParticleList[^1], m_carrierCreature)?.viewComponent.position ?? default;
        RequestEndExecute();
        var left = m_component.AddDamageTriggerBuffToBuffSys((int)Misc(1), centre, null, m_carrierCreature, m_fromCreature, m_causeType, m_centerType);
        foreach (var particle in m_buffParticleList)
        {
            if (m_component.GetOwner().viewComponent.HandleEffectName(particle.m_name) is { Length: > 0 } name
                && GameActorManager.ThisInstance.CreateInstanceSyncInQualtiySet(
                    m_fromCreature, QualityType.ParticleQuality, ActorBuffComponent.PathOf(name), null, null, null) is { m_GameObject: { } node } instance)
            {
                var place = m_centerType == EnumCenterType.ECT_EffectCenter ? m_currentTrans : null;
                // The node is hung on its parent just to take over its place, then let go so that
                // it no longer follows.
                node.SetParent(place ?? ActorOf(particle, m_carrierCreature)?.viewComponent.m_currentTrans, keepWorld: false);
                (node.LocalPosition, node.LocalAngles) = (default, default);
                node.SetParent(null);
                node.SetActive(true);
                m_component.StartEffect(instance, m_duration, m_id);
                // With several particles the last node made becomes the centre of the new buff.
                left?.m_currentTrans = node;
            }
        }
    }
}
