/*
 * Turns hits on an actor into lost health, death, sounds, sparks, numbers and events. PushHurt
 * queues a hit seen here, Update drains the queue, and Take has DamageCalculate reckon it. If the
 * actor is networked and the attacker no image, Take then just shows the number and sends a
 * report; otherwise it runs HandleDamageValue, HandleDamageEffects and HandleDamagePVPState
 * itself. HandleNetDamage runs the same three for a DamageValueEvent. Both ways see to
 * m_currAttackedInfo first, because UpdateHardByType sends the reaction from it.
 */
namespace Client;

/// <summary>
/// Takes hits. Each is reckoned here; it counts at once where this client decides, else it is reported and counts when the server says so.
/// </summary>
public sealed class ActorAttackedComponent : SceneActorComponent
{
    /// <summary>In place of a value from the server: reckon it from the damage.</summary>
    private const int Reckoned = -1;

    /// <summary>
    /// The first two are keys for ConstantsData, whose values DamagePop multiplies by health and
    /// attack; WildBoss is compared with m_WildBossType.
    /// </summary>
    private const int MostShownShare = 70101, LeastShownShare = 70102, WildBoss = 1;

    /// <summary>So many sparks at most in so many seconds.</summary>
    private const int MostSparks = 3;
    private const float SparkSeconds = 0.5f;

    private readonly Queue<CAttackedInfo> m_hurtList = [];
    /// <summary>
    /// The hit last taken up, kept after it is done so that HandleNetDamage can tell whether an
    /// event belongs to it.
    /// </summary>
    private CAttackedInfo? m_currAttackedInfo;
    private ActorCreatureComponent? m_creature;
    private float m_time;
    private int count;

    public override UpdateType m_UpdateType => UpdateType.Normal;

    private ActorAttributeComponent Attributes => GetOwner().attributeComponent;

    private bool IsDown => Attributes.creatureData.m_currentHP < 1;

    public static bool CheckNeedDamagedPopUp(SceneActor ownerActor, SceneActor? attackActor) =>
        ownerActor.m_IsHero || IsOfHero(attackActor) || attackActor?.pointType is PointType.PT_CardCreature or PointType.PT_Pet;

    public static string GetRandomDamageSound(ResDamage damage) => damage.Sound.Count == 0 ? "" : damage.Sound[Dice.Shared.Next(damage.Sound.Count)];

    /// <summary>
    /// The lowest float in m_time makes the first hit open a new span of sparks. The handler
    /// registered here must be taken off again in UnInitialize.
    /// </summary>
    public override void Initialize()
    {
        (m_creature, m_time) = (GetActorComponent<ActorCreatureComponent>(), float.MinValue);
        GetOwner().RegisterComponentEvent<DamageValueEvent>(HandleNetDamage);
    }

    public override void UnInitialize()
    {
        m_hurtList.Clear();
        m_currAttackedInfo = null;
        GetOwner().UnRegisterComponentEvent<DamageValueEvent>(HandleNetDamage);
    }

    /// <summary>A hit has met the actor; it is reckoned in his next frame.</summary>
    public void PushHurt(CAttackedInfo attInfo)
    {
        // Refused just when he is down and this client decides for him. For an actor decided
        // elsewhere, the health known here is no ground to drop a hit.
        if (!IsDown || !GetOwner().IsAuthorizedActor)
        {
            m_hurtList.Enqueue(attInfo);
        }
    }

    public override void Update(float deltaTime) => HandleDamage();

    public void HandleDamage()
    {
        // A hit that fails the test below is already off the queue and so is lost, not put off.
        // One pushed while another is handled is still met by this loop.
        while (m_hurtList.TryDequeue(out var hit))
        {
            // Asked for each hit: the one before may have killed.
            if (!Attributes.m_isInvincible && !(IsDown && GetOwner().IsAuthorizedActor))
            {
                Take(hit);
            }
        }
    }

    /// <summary>The current values are the server's; -1 where there is none.</summary>
    public void HandleDamageValue(int damageValue, float paBodyValue, SceneActor attacker, long currentHp, int currentPaValue)
    {
        // wasDown is kept from before the loss, so that Die runs on the step from alive to down
        // and not again when a fallen actor is struck.
        var (owner, data, wasDown) = (GetOwner(), Attributes.creatureData, IsDown);
        // A miss comes in as -1; without the floor it would add a point of health.
        var loss = Math.Max(damageValue, 0);
        SyncSelfPetDamagedPopUp(null, damageValue);
        if (owner.m_IsHero)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_BeAttacked);
            if (attacker is { pointType: PointType.PT_Trap, attributeComponent.creatureData: MonsterData trap })
            {
                CFightInfoSys.Instance.AddHurtTrapID(trap.m_ID);
            }
        }
        // Null outside the tower, or when the victim is no NPC, which turns both calls on it into
        // nothing.
        var tower = owner is NPCActor && MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_SingleClimbeTower
            ? SingleClimbeTowerMap.Instance : null;
        tower?.SetTotalDamageVal(loss);
        // With 500 health and a loss of 120, a currentHp of -1 leaves 380, while one of 350 is
        // taken as it stands. MinHP is the floor in both cases; at 1 or more it keeps him from
        // dying here.
        data.m_currentHP = Math.Max(currentHp == Reckoned ? data.m_currentHP - loss : currentHp, Attributes.MinHP);
        m_creature?.UpdateHurt();
        if (IsDown && !wasDown)
        {
            Die(attacker);
        }
        tower?.SetTrueDamageVal(loss);
        if (Attributes.m_createMonsterData is { m_WildBossType: WildBoss } boss)
        {
            NoteWildBoss(boss, attacker);
        }
        Attributes.UpdateHurtPABodyValue(paBodyValue, currentPaValue);
    }

    public void HandleDamageEffects(int damageID, bool isCrit, SceneActor? attacker, float damageValue)
    {
        // Stands before the search for the row, so both sides learn of the hit even when the table
        // lacks it.
        OnHitEvent(attacker, damageValue, isCrit);
        if (TableLoader.Instance.Find<ResDamage>(damageID) is not { } row)
        {
            return;
        }
        var isOwn = attacker?.m_SerialID == CAccMgr.Instance.RID || GetOwner().m_SerialID == CAccMgr.Instance.RID;
        if (isOwn)
        {
            AddHitFx(row);
        }
        // In these two battles the sounds of strangers' hits are left out; the reaction below
        // still follows.
        if (isOwn || !(MapMgr.Instance.isJingZhouBattle() || MapMgr.Instance.IsGuildCityBattle()))
        {
            playHitAndVoice(row);
        }
        UpdateHardByType(false);
    }

    /// <summary>On open land, who strikes a peaceful hero or is struck by him is his enemy for a while.</summary>
    public void HandleDamagePVPState(SceneActor attacker)
    {
        var owner = GetOwner();
        // The other party in a fight with the hero: his attacker, unless that is an image, or his
        // victim. Null when the hero has no part in it.
        var other = owner.m_IsHero ? (attacker.ImageFlag ? null : attacker) : attacker.m_IsHero ? owner : null;
        if (other is PlayerActor && QiecuoSys.Instance.QiecuoState == 0 && MapMgr.Instance.CurrentMapType
            is enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine or enPworldMapType.enPworldMapType_AcrossBoss)
        {
            EventSys.Instance.AddEventNow(Event.PVP_RefreshPVPStateTime);
            if (PVPSys.Instance.HeroPVPState == PvpModel.Peace)
            {
                other.attributeComponent.SetTempleEnemy();
            }
        }
    }

    public void DamagePop(DamagePopupInfo? popInfo, SceneActor attacker)
    {
        if (popInfo == null || !CheckNeedDamagedPopUp(GetOwner(), attacker))
        {
            return;
        }
        popInfo.mDamage = popInfo.mDamage == 0 ? DamageCalculate.Miss : popInfo.mDamage;
        // Bounds the shown number between players; the damage itself is passed on apart from it.
        // With 10000 full health and shares of 0.3 and 0.05, an attack of 1000 shows from 50 to
        // 3000, and the upper bound wins if they cross. A hit that failed its roll carries PT_NONE
        // as attacker type and so keeps its -1.
        if (GetOwner() is PlayerActor && popInfo.m_attackerType == PointType.PT_Player)
        {
            var most = Attributes.creatureData.m_maxHP * ConstantsData.GetValue(MostShownShare);
            var least = popInfo.m_attackerAtk * ConstantsData.GetValue(LeastShownShare);
            popInfo.mDamage = (int)(popInfo.mDamage > most ? most : Math.Max(popInfo.mDamage, least));
        }
        EventSys.Instance.AddEventNow(Event.UI_Msg_UpdateDamagePopup, GetOwner(), popInfo);
    }

    /// <summary>The attacker's client reports a hit; that of a monster which nobody drives is reported by its victim.</summary>
    public void SendDamageMsg(CAttackedInfo attackInfo, int damageValue, float paBodyValue, DamagePopupInfo damageInfo)
    {
        if (attackInfo.m_attacker?.GetOwner() is not { } attacker)
        {
            return;
        }
        // The attacker's side comes first; the victim's steps in if that one may not report and
        // the attacker is an NPC. With neither, nothing is sent.
        var reporter = attacker.IsAuthorizedActor && attackInfo.m_attacker.isSupportNetWork ? attacker
            : GetOwner().IsAuthorizedActor && attacker is NPCActor ? GetOwner() : null;
        // The value comes from damageValue, since DamagePop may have bounded the number in
        // damageInfo. The id of the damage row travels as m_SkillStep.
        reporter?.m_ActorCommandComponent.SendCommand(new SendDamageEvent
        {
            m_AttackerActor = attacker,
            m_AttackedActor = GetOwner(),
            m_DamageValue = damageValue,
            m_SkillID = attackInfo.m_skillId,
            m_IsCrit = damageInfo.mIsCrit,
            m_SkillStep = attackInfo.m_attInfo.m_damageID,
            m_PaBodyValue = paBodyValue,
        });
    }

    public void TriggerDamageBuff(CAttackedInfo currAttackedInfo)
    {
        if (currAttackedInfo is { m_attInfo: { mTriggerBuffList.Count: > 0 } info, m_attacker: { } attacker })
        {
            SendActorComponentEvent(new TriggerBuffEvent(BuffCauseType.Damage, attacker.GetOwner(), info, info.mTriggerBuffList.ConvertAll(buff => buff.m_id)));
        }
    }

    public void OnHitEvent(SceneActor? atacker, float damageValue, bool isCrit)
    {
        if (atacker != null)
        {
            atacker.SendActorComponentEvent(new HitEvent(true, damageValue, isCrit, GetOwner()));
            SendActorComponentEvent(new HitEvent(false, damageValue, isCrit, atacker));
        }
    }

    public void AddHitFx(ResDamage damage)
    {
        var owner = GetOwner();
        // A span counts from its first hit. Hits at 0, 0.1, 0.2 and 0.3 seconds give three sparks
        // and then none; one at 0.6 begins anew.
        if (GameRoot.m_gameTime - m_time > SparkSeconds)
        {
            (m_time, count) = (GameRoot.m_gameTime, 0);
        }
        // For the hero the display setting is not asked. A hit without an effect returns before
        // count rises and so uses up no spark.
        if (damage.Effect.Length == 0 || count >= MostSparks
            || (!owner.m_IsHero && !SceneActorShowCtrlSys.Instance.CheckEnableFXPlayType(owner, FXPlayType.HitFireEffect)))
        {
            return;
        }
        count++;
        var isSlash = damage.Effect == "hit_effect_1";
        SendActorComponentEvent(new AddFxEvent
        {
            fxName = damage.Effect,
            parentName = owner is NPCActor ? "MeshRenderer" : "Bip001 Spine1",
            lifeTime = SparkSeconds,
            localEuler = isSlash ? new(Dice.Shared.Next(360), Dice.Shared.Next(360), 0) : default,
            isControl = true,
            isFollow = isSlash,
        });
    }

    public void playHitAndVoice(ResDamage damage)
    {
        PlayHitSound(damage);
        if (Attributes is { sex: 0, m_createMonsterData.m_PrefabID: not 0 and var id }
            && TableLoader.Instance.Find<ResMonster>((int)id) is { hitVoice.Length: > 0 } monster)
        {
            AudioSys.Instance.PlayEffect(monster.hitVoice);
        }
    }

    public void PlayHitSound(ResDamage damage)
    {
        // Takes the first sound; an empty list or an empty first name stays silent, yet the hero's
        // camera shakes all the same.
        if (damage.Sound is [{ Length: > 0 } sound, ..])
        {
            AudioSys.Instance.PlayEffect(sound, GetOwner().viewComponent.position);
        }
        if (GetOwner().m_IsHero)
        {
            EventSys.Instance.AddEventNow(Event.ShakeCamera, new ShakeCamera(0.33f, 0.08f), false);
        }
    }

    /// <summary>Lets the actor react to the hit in hand.</summary>
    public void UpdateHardByType(bool isBuff)
    {
        (DamageEvent.Default.attackInfo, DamageEvent.Default.damageType) = (m_currAttackedInfo, DamageStateType.CGS_None);
        // One shared event serves all hits sent from here, so a receiver must read it at once; the
        // next hit overwrites it.
        GetOwner().SendStateEvent(DamageEvent.Default);
    }

    public void SyncSelfPetDamagedPopUp(SceneActor? attackActor, int damageValue)
    {
        if (Attributes.parent is { m_IsHero: true })
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_UpdateDamagePopup, GetOwner(), DamageCalculate.Popup(damageValue));
        }
    }

    private static bool IsOfHero(SceneActor? actor) => actor is { m_IsHero: true } or { attributeComponent.parent.m_IsHero: true };

    private void Take(CAttackedInfo hit)
    {
        m_currAttackedInfo = hit;
        var damage = DamageCalculate.CalculateDamageValue(hit, this, out var popup);
        // The popup is null when attacker or victim is missing. Past this test m_attacker is known
        // to be there.
        if (popup == null)
        {
            return;
        }
        var attacker = hit.m_attacker!.GetOwner();
        if (attacker.m_IsHero)
        {
            PVPSys.Instance.m_last_attack_time = GameRoot.m_gameTime;
            EventSys.Instance.AddEventNow(Event.UI_Msg_AddComboPopup, false);
        }
        // For a player, a row's 10 with a bonus of 0.2 makes 12; other attackers take nothing from
        // the body value.
        var body = hit.m_attacker.creatureData is PlayerData player
            ? hit.m_attInfo.m_PABodyDamage * (1 + player.GetFloatTotal(CreatureAttributeType.PaBodyDamage)) : 0;
        damage = damage == 0 ? DamageCalculate.Miss : damage;
        // Health is left alone here: it changes when HandleNetDamage gets the event, and going on
        // as well would take the loss twice. An image's hits are settled below in full.
        if (Attributes.isSupportNetWork && !attacker.ImageFlag)
        {
            DamagePop(popup, attacker);
            SendDamageMsg(hit, damage, body, popup);
            return;
        }
        TriggerDamageBuff(hit);
        HandleDamageValue(damage, body, attacker, Reckoned, Reckoned);
        HandleDamageEffects(hit.m_attInfo.m_damageID, popup.mIsCrit, attacker, damage);
        HandleDamagePVPState(attacker);
        DamagePop(popup, attacker);
    }

    private void HandleNetDamage(DamageValueEvent evt)
    {
        if (evt.m_Attacker is not { } attacker)
        {
            return;
        }
        // If row and attacker match the hit last taken here, its own position and direction are
        // kept for the reaction.
        if (m_currAttackedInfo?.m_attInfo.m_damageID != evt.m_DamageID || m_currAttackedInfo.m_attacker != attacker.attributeComponent)
        {
            // This client has not seen the blow land: the reaction is to its row, from where the attacker stands.
            var view = attacker.viewComponent;
            m_currAttackedInfo = new(evt.m_DamageID, [0, 0], 0, 1, 0, 0, 0, 0) { m_attacker = attacker.attributeComponent, m_attaskPos = view.position };
            m_currAttackedInfo.m_attackDir = m_currAttackedInfo.m_dirFromAttToDefenser = view.forward;
        }
        // A value too large for int becomes int.MaxValue instead of wrapping round to a negative,
        // which would count as no loss.
        HandleDamageValue(int.CreateSaturating(evt.m_DamageValue), evt.m_PAValueChanged, attacker, evt.m_CurrentHp, evt.m_CurrentPaValue);
        HandleDamageEffects(evt.m_DamageID, evt.m_IsCrit, attacker, evt.m_DamageValue);
        HandleDamagePVPState(attacker);
    }

    /// <summary>Tells of what the hero has felled, or one of his.</summary>
    internal static void NoteKill(SceneActor? killer, SceneActor fallen)
    {
        if (!fallen.m_IsHero && IsOfHero(killer))
        {
            EventSys.Instance.AddEventNow(Event.Battle_Kill_Actor, fallen);
        }
    }

    private void Die(SceneActor killer)
    {
        var owner = GetOwner();
        DeadEvent.Default.killer = killer;
        owner.SendStateEvent(DeadEvent.Default);
        if (owner.m_IsHero)
        {
            SendActorComponentEvent(new ActorRemoveBuffEvent(ActorRemoveBuffEvent.ClearAllExceptShopFlag));
        }
        NoteKill(killer, owner);
        EventSys.Instance.AddEventNow(Event.SceneActor_Killed, killer, owner);
    }

    private void NoteWildBoss(CreateMonsterParam boss, SceneActor attacker)
    {
        const string Joined = "参与野外首领玩法";
        // The flag lives on the monster's data, so the two reports go out once for it, however
        // many blows follow.
        if (!boss.m_isAttackedByPlayer)
        {
            DataEyeSys.Instance.SendCustomEvent(Joined);
            DataEyeSys.Instance.SendTarvoEventData("野外首领", Joined);
            boss.m_isAttackedByPlayer = true;
        }
        if (attacker.m_IsHero)
        {
            CAccMgr.Instance.CurBossSeq = GetOwner().m_SerialID;
            EventSys.Instance.AddEventNow(Event.BossAttack_Hero);
        }
    }
}
