/*
 * Turns the events of an actor into buffs that start, fire or end. Initialize registers one
 * handler for each kind of event; the handlers build a buff through BuffFactory, give it carrier,
 * target and source with InitBuffData and then start it. Hits, attacks and summoned cards go
 * another way: the buffs the owner carries are checked against their conditions, and those that
 * pass send an ActorTempBuffEvent to the target, whose own buff component makes a copy. Buffs from
 * the server come and go by id and source.
 */
namespace Client;

/// <summary>Who asks for buffs and their end: skills, hits, other buffs and the server.</summary>
public partial class ActorBuffComponent
{
    public override void Initialize()
    {
        var owner = GetOwner();
        owner.RegisterComponentEvent<ActorAddBuffEvent>(HandleAddBuffComponent);
        owner.RegisterComponentEvent<ActorAddLoclBuffEvent>(HandleAddLoclBuffComponent);
        owner.RegisterComponentEvent<ActorRemoveBuffEvent>(HanleRemoveBuff);
        owner.RegisterComponentEvent<ActorRemoveBuffByType>(HandleRemoveBuffByType);
        owner.RegisterComponentEvent<ActorTempBuffEvent>(HandleAddTempBuff);
        owner.RegisterComponentEvent<TriggerBuffEvent>(HandleAddBuffList);
        owner.RegisterComponentEvent<ActorAddNetBuff>(HandleAddNetBuff);
        owner.RegisterComponentEvent<ActorNetBuffExcuteEvent>(HandleNetBuffExcute);
        owner.RegisterComponentEvent<ActorNetRemoveBuffEvent>(HandleNetRemoveBuff);
        owner.RegisterComponentEvent<HitEvent>(HandleAddHitBuff);
        owner.RegisterComponentEvent<PlayAttackEvent>(HandleAddAttackBuff);
        owner.RegisterComponentEvent<ActorFollowerEvent>(HandleAddCallCardBuff);
        owner.RegisterComponentEvent<ClearBuffEffectEvent>(HandleClearBuffEffect);
        owner.RegisterComponentEvent<ActorDisableEffectEvent>(HandleDisabledEffect);
    }

    private void HandleAddBuffComponent(ActorAddBuffEvent evt) => Add(evt, null, false);

    /// <summary>
    /// The extra parameter goes along only with a single buff; for a list of ids it is dropped.
    /// </summary>
    private void HandleAddLoclBuffComponent(ActorAddLoclBuffEvent evt) => Add(evt.buff, evt.buff.m_buffId != 0 ? evt.m_param : null, true);

    private void Add(in ActorAddBuffEvent evt, object? param, bool isLocal)
    {
        // A single id takes precedence over the list, and with neither of them there is nothing to
        // do.
        foreach (var id in evt.m_buffId != 0 ? [evt.m_buffId] : evt.m_buffIds ?? [])
        {
            if (BuffFactory.GetBuffByType(id) is not { } buff)
            {
                return;
            }
            // The owner carries the buff and is also its target when the event names none.
            buff.InitBuffData(GetOwner(), evt.m_targetActor ?? GetOwner(), evt.m_fromActor, evt.m_causeType, evt.m_centerType, evt.m_trans,
                evt.m_triggerSkillID, param);
            Start(buff, evt.m_isFxTrigger, isLocal);
        }
    }

    private void HandleAddBuffList(TriggerBuffEvent evt)
    {
        if (evt.buffList == null)
        {
            return;
        }
        if (evt.causeType == BuffCauseType.Damage)
        {
            // The test itself counts, so a refused buff is counted as well. With a maximum of 2,
            // the first two in a burst give 1 and 2 and pass, and the third gives 3 and is
            // refused.
            foreach (var trigger in evt.damangeInfo.mTriggerBuffList.Where(trigger => AddDamageBuffNum(trigger.m_id) <= trigger.m_maxNum))
            {
                AddDamageTriggerBuffToBuffSys(
                    trigger.m_id, GetOwner().viewComponent.position, null, GetOwner(), evt.attacker, BuffCauseType.Damage, EnumCenterType.ECT_EffectCenter);
            }
            return;
        }
        foreach (var id in evt.buffList.Where(id => id != 0))
        {
            // This only reports the missing row; the id is handed on all the same.
            if (TableLoader.Instance.Find<ResBuff>(id) == null)
            {
                Log.Error($"buffIdList[i]  :{id}  not exsits");
            }
            AddBuffToBuffSys(id, BuffCauseType.None, null, null);
        }
    }

    private int AddDamageBuffNum(int id)
    {
        // The timer drops the whole count for the id, not one from it, so after that the next hit
        // begins at 1 again.
        TimerSys.Instance.AddTimerEventByLeftTime(() => m_DamagebuffDic.Remove(id), BurstSeconds);
        return m_DamagebuffDic[id] = m_DamagebuffDic.GetValueOrDefault(id) + 1;
    }

    private void HandleAddTempBuff(ActorTempBuffEvent evt)
    {
        var origin = evt.buffObject;
        // A buff that triggers others starts those named in its values, under the same cause and
        // source, and makes no copy of itself. When an area triggers it, it is copied like the
        // rest.
        if (origin.Kind == BuffEffectType.BET_TriggerBuff && !evt.isAreaBuffTrigger)
        {
            origin.m_buffEffectMiscValue.ForEach(id => AddBuffToBuffSys((int)id, origin.m_causeType, origin.m_fromCreature, null));
        }
        else if (BuffFactory.GetBuffByType(origin.m_id) is { } copy)
        {
            (copy.m_effectTarget, copy.IsNetAddBuff) = (evt.isAreaBuffTrigger ? copy.m_effectTarget : (int)BuffTargetType.BTT_Self, origin.IsNetAddBuff);
            // Particles on source or target are taken out before the copy starts, and only if the
            // event is for an area effect and asks for it.
            copy.m_buffParticleList.RemoveAll(fx => evt is { isAreaEffect: true, isClearFx: true }
                && fx.m_target is BuffParticle.OnSource or BuffParticle.OnTarget);
            // Carrier and source remain those of the origin; only the target becomes this actor.
            // Since the carrier may be somebody else, Carried has to filter the list.
            copy.InitBuffData(origin.m_carrierCreature, GetOwner(), origin.m_fromCreature, origin.m_causeType);
            StartCopy(copy);
        }
    }

    private void HandleAddHitBuff(HitEvent evt)
    {
        foreach (var buff in Carried())
        {
            // A buff meant for enemies goes to the other actor of the hit, any other to the owner,
            // whether he struck or was struck.
            var target = buff.m_effectTarget == (int)BuffTargetType.BTT_Enemy ? evt.sceneActor : GetOwner();
            CheckCanSendTmpBuff(buff, evt.isHitOrHited ? BuffConditionType.BCT_Hit : BuffConditionType.BCT_Attacked, target);
            // A critical hit is checked in addition to the plain one, so a buff with both
            // conditions can fire twice, with a separate roll each time.
            if (evt.isCrit)
            {
                CheckCanSendTmpBuff(buff, evt.isHitOrHited ? BuffConditionType.BCT_Critical : BuffConditionType.BCT_Criticaled, target);
            }
        }
    }

    private void HandleAddAttackBuff(PlayAttackEvent evt)
    {
        // An attack that is not marked for buffs triggers none.
        foreach (var buff in evt.m_isBuff ? Carried() : [])
        {
            CheckCanSendTmpBuff(buff, BuffConditionType.BCT_Attack, GetOwner());
        }
    }

    private void HandleAddCallCardBuff(ActorFollowerEvent evt)
    {
        foreach (var buff in Carried())
        {
            // Sends once for each condition that matches, so two equal conditions roll twice.
            // Without a card the comparison is with null and no condition matches.
            foreach (var _ in buff.mConditions.Where(when => when.type == (int)BuffConditionType.BCT_SummonCard && when.value == evt.m_currentCard?.m_id))
            {
                SendTempBuffEvt(buff, GetOwner());
            }
        }
    }

    /// <summary>
    /// Returns a copy, because sending an event can start or end buffs at once and change
    /// m_BuffList during the loop. Buffs that another creature carries are left out, so they do not
    /// fire on this owner's hits.
    /// </summary>
    private BaseBuff[] Carried() => m_BuffList.Count == 0 ? [] : [.. m_BuffList.Where(buff => buff.m_carrierCreature == GetOwner())];

    private void CheckCanSendTmpBuff(BaseBuff buffItem, BuffConditionType conditionType, SceneActor? target)
    {
        // The array from Carried can hold a buff that an earlier turn of the loop has ended, hence
        // the look at IsEnd. A hit without another actor gives a null target and is passed over.
        if (target != null && !buffItem.IsEnd && BuffUtil.IsInCondition(buffItem.mConditions, (int)conditionType, target, m_BuffList))
        {
            SendTempBuffEvt(buffItem, target);
        }
    }

    private static void SendTempBuffEvt(BaseBuff buffItem, SceneActor targetActor)
    {
        // The chance is rolled only after the condition holds, once for each event to be sent.
        if (IsInRate(buffItem.m_effectRate))
        {
            // Sent on the target's own bus, so its component takes it up in HandleAddTempBuff
            // before this call returns.
            targetActor.SendActorComponentEvent(new ActorTempBuffEvent(buffItem, false, true, buffItem.m_buffArea.m_type != 0));
        }
    }

    private void HanleRemoveBuff(ActorRemoveBuffEvent evt)
    {
        // Two reserved values in place of an id mean all buffs; the second of them spares those
        // from the shop.
        if (evt.m_buffId is ActorRemoveBuffEvent.ClearAllBuffFlag or ActorRemoveBuffEvent.ClearAllExceptShopFlag)
        {
            ClearAllBuff(evt.m_buffId == ActorRemoveBuffEvent.ClearAllExceptShopFlag);
        }
        else
        {
            RemoveBuffByID(evt.m_buffId);
        }
    }

    private void HandleRemoveBuffByType(ActorRemoveBuffByType evt) => RemoveBuffByCauseType(evt.type);

    private void HandleAddNetBuff(ActorAddNetBuff evt)
    {
        if (evt.m_buffId == 0)
        {
            return;
        }
        if (BuffFactory.GetBuffByType(evt.m_buffId) is not { } buff)
        {
            Log.Error($"buff is null buffid = {evt.m_buffId}");
        }
        else if ((evt.m_SourceSeq == GetOwner().m_SerialID ? GetOwner() : Find(evt.m_SourceSeq)) is { } source)
        {
            // The owner is both carrier and target. If the source can't be found by its serial
            // number, the buff is not started and nothing is logged.
            buff.InitBuffData(GetOwner(), GetOwner(), source, BuffCauseType.None);
            // Marked before the start, so that the starting code can see it; HandleAddTempBuff
            // passes the mark on to copies.
            buff.IsNetAddBuff = true;
            HandleStartBuff(buff, false);
        }
    }

    private void HandleNetBuffExcute(ActorNetBuffExcuteEvent evt) => NetBuffExcute(evt.m_buffId, GetOwner(), evt.m_FromActor, -1);

    private void HandleNetRemoveBuff(ActorNetRemoveBuffEvent evt)
    {
        // For a single buff, the first match in m_BuffList wins; only if there is none is the last
        // match in m_EffectBuffList taken. With no match the list is empty and nothing happens. To
        // clear all, m_BuffList is copied so that ending a buff can't disturb the loop.
        List<BaseBuff> ended = evt.m_buffId == ActorRemoveBuffEvent.ClearAllBuffFlag ? [.. m_BuffList]
            : (m_BuffList.Find(IsMeant) ?? m_EffectBuffList.FindLast(IsMeant)) is { } meant ? [meant] : [];
        foreach (var buff in ended)
        {
            BuffLog.Note(buff, $"HandleNetRemoveBuff:{buff.m_id}   BuffCount:{m_BuffList.Count}");
            buff.BaseEndExecute(true);
            // Temporary buffs with the same id and source go along with the one that ended.
            DeletSameTempBuff(buff.m_id, buff.SourceSerial);
        }

        // Both must agree: if the actors 7 and 9 have each put buff 12 on the owner, a removal
        // that names 7 leaves the one from 9 in place.
        bool IsMeant(BaseBuff buff) => buff.m_id == evt.m_buffId && buff.SourceSerial == evt.m_SourceActorSeq;
    }
}
