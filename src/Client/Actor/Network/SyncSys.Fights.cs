/*
 * Passes the server's fight messages on to the actors they name. Init registers these handlers,
 * and Handle calls them only for messages without an error and with a body. Attribute changes,
 * deaths and health changes go through WhenArrived, which keeps them in order until the hero has
 * arrived; the others run at once. Each handler looks its actors up with Find and then sends them
 * an event or writes to their attributes.
 */
namespace Client;

/// <summary>Damage, attributes, buffs and deaths. An actor that isn't here is skipped; the rest of the message still counts.</summary>
public partial class SyncSys
{
    private const string FightPower = "fight";

    private void OnActorDamaged(SCPackageBody body)
    {
        foreach (var info in body.areaNormalAttackDamagePush?.attackInfo ?? [])
        {
            // Looked up once for all hits of this attack. It may be null, and the damage is still
            // sent, since only a missing target skips a hit.
            var attacker = Find(info.attackerID);
            foreach (var item in info.attackItems)
            {
                foreach (var damage in item.damages)
                {
                    Find(damage.targetRid)?.m_ActorCommandComponent.SendCommand(new ReplicateDamageEvent
                    {
                        m_DamageValue = damage.hpChanged,
                        m_CurrentHp = damage.curHP,
                        m_AttackerActor = attacker,
                        m_PaBodyValue = damage.pavaluechanged,
                        m_CurrentPaValue = damage.curPAValue,
                        m_DamageID = item.skill?.step ?? 0,
                        m_IsCrit = (damage.flag & 1) != 0,
                    });
                }
            }
        }
    }

    private void OnActorAttributteChange(SCPackageBody body)
    {
        foreach (var item in body.changeInfo?.items ?? [])
        {
            if (Find(item.seq) is not { attributeComponent: var attributes })
            {
                continue;
            }
            foreach (var change in item.changes)
            {
                // Keys that the dictionary doesn't know are passed over without stopping the
                // remaining changes.
                if (ConditionAttribute.svrAttrNameDic.TryGetValue(change.key, out var type))
                {
                    attributes.creatureData.SetSvrValueByKey(type, change.value);
                }
                // Checked apart from the dictionary, so the value reaches the player's scene data
                // whether or not the key is mapped there. Actors without such data, for instance,
                // keep only the mapped attribute.
                if (change.key == FightPower && attributes.scenePlayerData is { } player)
                {
                    player.m_fight = (long)change.value;
                }
            }
        }
    }

    private void OnSvrAddNetBuff(SCPackageBody body)
    {
        foreach (var buff in body.addBuffInfo?.buff_list ?? [])
        {
            // The source goes along as a bare id here, so the buff is added even if its source has
            // no actor.
            Find(buff.target_seq)?.SendActorComponentEvent(new ActorAddNetBuff((int)buff.buff_id, buff.source_seq));
        }
    }

    private void OnActorBuffEffect(SCPackageBody body)
    {
        if (body.takeEffectBuff is { } effect)
        {
            // Unlike adding and removing, this event carries the source as an actor, which is null
            // when it isn't in the scene.
            var source = Find(effect.source_seq);
            foreach (var target in effect.target_seqs)
            {
                Find(target)?.SendActorComponentEvent(new ActorNetBuffExcuteEvent((int)effect.buff_id, source));
            }
        }
    }

    private void OnActorRemoveBuff(SCPackageBody body)
    {
        foreach (var buff in body.delBuffInfo?.buff_list ?? [])
        {
            Find(buff.target_seq)?.SendActorComponentEvent(new ActorNetRemoveBuffEvent((int)buff.buff_id, buff.source_seq));
        }
    }

    internal void OnActorDead(SCPackageBody body)
    {
        foreach (var death in body.diePush?.list ?? [])
        {
            if (Find(death.seq) is { } actor)
            {
                // Health is 0 before Die runs, so whatever Die sets off finds no health left. The
                // killer may be null.
                actor.attributeComponent.SetHealth(0);
                actor.Die(Find(death.killer_seq));
            }
        }
    }

    private void OnActorHpChange(SCPackageBody body)
    {
        foreach (var change in body.bloodChangePush?.info ?? [])
        {
            Find(change.seq)?.m_ActorCommandComponent.SendCommand(new ReplicateHpChangeEvent(change.hp));
        }
    }

    private void OnActorOutCollapse(SCPackageBody body)
    {
        if (body.collapseOutNotify is { } end && Find(end.seq) is { } actor)
        {
            // The collapse is ended first, and only then is the value that the server gives for
            // afterwards written.
            actor.SendActorComponentEvent(default(EndCollapseEvent));
            actor.attributeComponent.UpdateHurtPABodyValue(0, end.pabodyvalue);
        }
    }
}
