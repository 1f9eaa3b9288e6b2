namespace Client;

/// <summary>Reports damage and buffs that this client decides, gathered into few messages, and takes those of others over.</summary>
public sealed class SyncAttribute : ActorCommand
{
    /// <summary>The server takes no more of anything in one list: attackers, their attacks, and who was struck.</summary>
    private const int MostInList = 5;

    private const float SendInterval = 0.1f;

    private readonly TimeCount m_SendDamageTimer = new(false);
    private readonly TimeCount m_SendBuffTimer = new(false);
    private CSAreaNormalAttackDamage m_damagePack = new();
    private CSDelBuffer m_BuffDelPack = new();
    private CSTakeEffectBufferReq m_BuffEffectPack = new();

    public override void Initialize()
    {
        m_SendDamageTimer.Value = SendInterval;
        m_SendBuffTimer.Value = SendInterval;
        m_ActorCommandComponent.RegisterCommandEvent<SendDamageEvent>(OnSendDamage);
        m_ActorCommandComponent.RegisterCommandEvent<ReplicateDamageEvent>(OnReplicateDamage);
        m_ActorCommandComponent.RegisterCommandEvent<SendBuffEvent>(OnSendBuff);
        m_ActorCommandComponent.RegisterCommandEvent<ReplicateHpChangeEvent>(OnHpChanged);
    }

    public override void UnInitialize()
    {
        m_ActorCommandComponent.UnRegisterCommandEvent<SendDamageEvent>(OnSendDamage);
        m_ActorCommandComponent.UnRegisterCommandEvent<ReplicateDamageEvent>(OnReplicateDamage);
        m_ActorCommandComponent.UnRegisterCommandEvent<SendBuffEvent>(OnSendBuff);
        m_ActorCommandComponent.UnRegisterCommandEvent<ReplicateHpChangeEvent>(OnHpChanged);
    }

    public override void Update(float deltaTime)
    {
        if (m_damagePack.attackInfo.Count > 0 && m_SendDamageTimer.Value <= 0)
        {
            SendDamageIncise(m_damagePack);
            m_damagePack = new();
            m_SendDamageTimer.Value = SendInterval;
        }
        if (m_BuffDelPack.buff_list.Count > 0 && m_SendBuffTimer.Value <= 0)
        {
            Send(CS_CMD.CS_AREA_CMD_DEL_BUFFER, new() { delBuffInfo = m_BuffDelPack });
            m_BuffDelPack = new();
            m_SendBuffTimer.Value = SendInterval;
        }
        if (m_BuffEffectPack.items.Count > 0)
        {
            Send(CS_CMD.CS_AREA_CMD_TAKE_EFFECT_BUFFER, new() { takeEffectBufferReq = m_BuffEffectPack });
            m_BuffEffectPack = new();
        }
    }

    /// <summary>Cuts a report into parts that the server takes, in order.</summary>
    internal static IEnumerable<CSAreaNormalAttackDamage> Cut(CSAreaNormalAttackDamage report)
    {
        CSAreaNormalAttackDamage part = new();
        foreach (var attacker in report.attackInfo)
        {
            AttackInfo? info = null;
            foreach (var item in attacker.attackItems)
            {
                for (var i = 0; i < item.damages.Count; i += MostInList)
                {
                    if (info == null || info.attackItems.Count == MostInList)
                    {
                        if (part.attackInfo.Count == MostInList || info != null)
                        {
                            yield return part;
                            part = new();
                        }
                        info = new() { attackerID = attacker.attackerID, attackerType = attacker.attackerType };
                        part.attackInfo.Add(info);
                    }
                    AttackItemInfo share = new() { skill = item.skill };
                    share.damages.AddRange(item.damages.Skip(i).Take(MostInList));
                    info.attackItems.Add(share);
                }
            }
        }
        if (part.attackInfo.Count > 0)
        {
            yield return part;
        }
    }

    private static void Send(CS_CMD cmd, CSPackageBody body) =>
        MapNetSys.Instance.SendMsgToPVPSrv(cmd, body, canAbandon: true, needErrowWindow: false);

    private static void SendDamageIncise(CSAreaNormalAttackDamage report)
    {
        foreach (var part in Cut(report))
        {
            Send(CS_CMD.CS_AREA_CMD_NORMAL_ATTACK_DAMAGE, new() { normalAttackDamage = part });
        }
    }

    /// <summary>The number that the server has for a kind of actor.</summary>
    private static int KindOf(SceneActor actor) =>
        actor is PlayerActor ? 0
        : actor.GetActorComponent<ActorRTMonsterComponent>() != null ? 2
        : actor.attributeComponent.m_PetData != null ? 7 : 5;

    private static AttackItemInfo GetNewAttackItem(in SendDamageEvent evt)
    {
        AttackItemInfo item = new() { skill = new() { id = evt.m_SkillID, step = evt.m_SkillStep } };
        item.damages.Add(GetDamageInfo(evt));
        return item;
    }

    private static DamageInfo GetDamageInfo(in SendDamageEvent evt) => new()
    {
        targetType = KindOf(evt.m_AttackedActor!),
        targetRid = evt.m_AttackedActor!.m_SerialID,
        hpChanged = evt.m_DamageValue,
        pavaluechanged = (int)evt.m_PaBodyValue,
        flag = evt.m_IsCrit ? 1 : 0,
    };

    private void OnSendDamage(SendDamageEvent evt)
    {
        if (evt.m_AttackerActor == null || evt.m_AttackedActor == null)
        {
            return;
        }
        var attacker = evt.m_AttackerActor.m_SerialID;
        var info = m_damagePack.attackInfo.Find(known => known.attackerID == attacker);
        if (info == null)
        {
            m_damagePack.attackInfo.Add(info = new() { attackerID = attacker, attackerType = KindOf(evt.m_AttackerActor) });
        }
        if (info.attackItems.Find(known => known.skill.id == evt.m_SkillID && known.skill.step == evt.m_SkillStep) is { } item)
        {
            item.damages.Add(GetDamageInfo(evt));
        }
        else
        {
            info.attackItems.Add(GetNewAttackItem(evt));
        }
    }

    private void OnSendBuff(SendBuffEvent evt)
    {
        if (!evt.m_IsAddBuff)
        {
            m_BuffDelPack.buff_list.Add(new() { buff_id = (uint)evt.m_BuffID, source_seq = evt.m_FromActor });
            return;
        }
        var item = m_BuffEffectPack.items.Find(known => known.buff_id == evt.m_BuffID);
        if (item == null)
        {
            m_BuffEffectPack.items.Add(item = new() { buff_id = (uint)evt.m_BuffID, owner_seq = evt.m_FromActor });
        }
        item.target_seqs.Add(evt.m_TargetActor);
        item.target_seqs.AddRange(evt.m_TargetActorList ?? []);
    }

    private void OnReplicateDamage(ReplicateDamageEvent evt) => Owner.SendActorComponentEvent(new DamageValueEvent
    {
        m_Attacker = evt.m_AttackerActor,
        m_DamageValue = evt.m_DamageValue,
        m_PAValueChanged = evt.m_PaBodyValue,
        m_DamageID = evt.m_DamageID,
        m_IsCrit = evt.m_IsCrit,
        m_CurrentHp = evt.m_CurrentHp,
        m_CurrentPaValue = evt.m_CurrentPaValue,
    });

    private void OnHpChanged(ReplicateHpChangeEvent evt) => Owner.attributeComponent.SetHealth(evt.m_CurrentHp);
}
