/*
 * Keeps an actor's buffs in two lists: m_BuffList holds those whose clock runs, m_EffectBuffList
 * those that act on somebody. A buff is set up by InitBuffData and handed to Start, which may turn
 * it down, begin a known one anew or list it, and then passes it to AddToEffectBuffList if its
 * condition and chance agree. Copies made by NetBuffExcute skip the first list. Update drives both
 * lists each frame, clocks before effects. An end runs through RequestEndExecute in the buff,
 * which calls back DestroyBuff to take it out of both lists.
 */
namespace Client;

/// <summary>The buffs on an actor. On shared maps the server adds them, lets them take effect and ends them.</summary>
public sealed partial class ActorBuffComponent : SceneActorComponent
{
    /// <summary>Seconds for which what a hit brings is counted.</summary>
    private const float BurstSeconds = 0.08f;

    private const int MeleeDeathBuff = 803;

    /// <summary>All whose time runs.</summary>
    private readonly List<BaseBuff> m_BuffList = [];

    /// <summary>Those of them that have met their condition and their chance, and copies.</summary>
    private readonly List<BaseBuff> m_EffectBuffList = [];

    /// <summary>When each buff that this actor causes may start again, on whomever.</summary>
    private readonly Dictionary<int, float> m_buffCDDic = [];

    private readonly Dictionary<int, int> m_DamagebuffDic = [];
    /// <summary>
    /// Reused by both passes of Update, so that copying the lists needs no new list each frame. It
    /// has to be empty between passes.
    /// </summary>
    private readonly List<BaseBuff> _stepping = [];

    public override UpdateType m_UpdateType => UpdateType.Normal;

    public static bool IsInRate(float rate) => Dice.Shared.Fraction <= rate;

    /// <summary>
    /// Hands out the list itself, not a copy. Ending a buff inside a foreach over it removes an
    /// entry and breaks the loop.
    /// </summary>
    public List<BaseBuff> GetEffectBuffs() => m_EffectBuffList;

    public override void UnInitialize()
    {
        GetOwner().RemoveHander(this);
        ClearAllBuff(false);
        m_buffCDDic.Clear();
        m_DamagebuffDic.Clear();
    }

    /// <summary>
    /// Data of any other type brings two empty lists, so nothing is added.
    /// </summary>
    public override void InitData(object data1)
    {
        var (added, effective) = data1 switch
        {
            CreatePlayerParam player => (player.m_AddBuffList, player.m_EffectBuffList),
            CreateMonsterParam monster => (monster.m_AddBuffList, monster.m_EffectBuffList),
            _ => ([], []),
        };
        added.ForEach(buff => HandleAddNetBuff(new((int)buff.buff_id, buff.source_seq)));
        effective.ForEach(buff => HandleNetBuffExcute(new((int)buff.buff_id, Find(buff.source_seq))));
    }

    public override void Update(float deltaTime)
    {
        // Clocks go first because BaseUpdate sets the delay flag that UpdateEffect reads: a buff
        // whose delay runs out in this frame can act in it, and one whose time is over has left
        // both lists before the second pass.
        Step(m_BuffList, static (buff, time) => buff.BaseUpdate(time));
        Step(m_EffectBuffList, static (buff, time) => buff.UpdateEffect(time));
        if (Constants.IsShowBuffView && GetOwner() is { m_IsHero: true, gameObject: { } model })
        {
            model.GetOrAdd<BuffView>().buffList = m_BuffList.ConvertAll(buff => buff.m_id);
        }

        void Step(List<BaseBuff> buffs, Action<BaseBuff, float> step)
        {
            // A step may end buffs, and DestroyBuff then removes them from the list being walked,
            // hence the copy. A buff that ended earlier in the same pass is still stepped, but
            // returns at once on IsEnd.
            _stepping.AddRange(buffs);
            try
            {
                foreach (var buff in _stepping)
                {
                    step(buff, deltaTime);
                }
            }
            finally
            {
                // Also runs when a step throws; otherwise the next pass would step the leftovers
                // again, among buffs of the other list.
                _stepping.Clear();
            }
        }
    }

    /// <summary>
    /// The actor passed in is not looked at: whichever it is, this owner's buffs with that id end.
    /// </summary>
    public override void OnActorDestory(BaseSceneActor actor) => RemoveBuffByID(MeleeDeathBuff);

    public void AddBuffToBuffSys(int buffId, BuffCauseType causeType, SceneActor? fromCre, SceneActor? targetCre)
    {
        if (BuffFactory.GetBuffByType(buffId) is { } buff)
        {
            buff.InitBuffData(GetOwner(), targetCre ?? GetOwner(), fromCre, causeType);
            HandleStartBuff(buff, false);
        }
    }

    /// <summary>Starts a buff that lies at a place.</summary>
    public BaseBuff? AddDamageTriggerBuffToBuffSys(
        int buffId, Vector3 position, Node? centre, SceneActor carrier, SceneActor source, BuffCauseType cause, EnumCenterType centerType)
    {
        // A row that the factory doesn't know starts nothing.
        if (BuffFactory.GetBuffByType(buffId) is not { } buff)
        {
            return null;
        }
        // InitBuffData takes m_component from the carrier, while this component lists the buff, so
        // the two agree only when the carrier is this owner.
        buff.InitBuffData(carrier, carrier, source, cause, centerType, centre);
        buff.m_pos = position;
        HandleStartBuff(buff, false);
        // The buff comes back even if Start has turned it down, so a result other than null
        // doesn't prove that it runs.
        return buff;
    }

    /// <param name="buff">It has been set up.</param>
    /// <param name="isFxTrigger">It takes effect whatever its conditions.</param>
    public void HandleStartBuff(BaseBuff buff, bool isFxTrigger) => Start(buff, isFxTrigger, false);

    /// <summary>Lets a buff take effect here as the server says.</summary>
    /// <param name="buffID">Its row.</param>
    /// <param name="target">On whom.</param>
    /// <param name="fromActor">Who caused it.</param>
    /// <param name="leftTime">Milliseconds; -1 for its whole time.</param>
    public void NetBuffExcute(int buffID, SceneActor target, SceneActor? fromActor, float leftTime)
    {
        // Aiming the copy at BTT_Self sends UpdateEffect to HandleSelf, so it doesn't search an
        // area again. A leftTime of 2500 becomes a duration of 2.5 seconds.
        if (BuffFactory.GetBuffByType(buffID) is { } copy)
        {
            (copy.m_effectTarget, copy.m_duration) = ((int)BuffTargetType.BTT_Self, leftTime == -1 ? copy.m_duration : leftTime / 1000);
            copy.InitBuffData(target, target, fromActor, BuffCauseType.None);
            StartCopy(copy);
        }
    }

    public void HandleTriggerHPModifiedBuff()
    {
        const int Occasion = (int)BuffConditionType.BCT_HPModified;
        foreach (var buff in m_BuffList.Where(buff => BuffUtil.IsInCondition(buff.mConditions, Occasion, GetOwner(), m_BuffList)))
        {
            var (step, health) = (BuffUtil.GetConditionValue(buff, Occasion), GetOwner().attributeComponent.HPRatio);
            // Health must move a whole step from the last value kept, which is then rounded to the
            // nearest step. With a step of 0.1 and a kept value of 1, health 0.73 stores 0.7 and
            // keeps 1 as the last; a later 0.78 is only 0.08 away and changes nothing. A step of 0
            // is skipped, as it would divide by zero.
            if (step > 0 && Math.Abs(health - buff.m_currentEffectValue) >= step)
            {
                (buff.m_lastEffectValue, buff.m_currentEffectValue) = (buff.m_currentEffectValue, step * (int)((health / step) + 0.5f));
            }
        }
    }

    /// <summary>Whether another buff of a kind holds the actor in its state.</summary>
    public bool HasTargetTypeBuffEffect(int type, BaseBuff? removeBuff) =>
        m_EffectBuffList.Exists(buff => buff != removeBuff && buff.m_effectType == type && buff.m_buffState);

    /// <summary>Ends copies as well, so that all they changed is taken back.</summary>
    public void ClearAllBuff(bool skipShopBuff)
    {
        End(m_BuffList, buff => !(skipShopBuff && buff.m_isShopBuff));
        // StartCopy puts a copy in this list alone, so the first pass can't reach it. Buffs that
        // were in both lists have already left this one.
        End(m_EffectBuffList, buff => !(skipShopBuff && buff.m_isShopBuff));
        GetOwner().attributeComponent.m_damageState = DamageStateType.CGS_None;
    }

    /// <summary>
    /// Copies aren't searched here. RequestEndExecute ends them as well if the server added the
    /// buff and the owner is on the network.
    /// </summary>
    public void RemoveBuffByID(int buffID) => End(m_BuffList, buff => buff.m_id == buffID);

    public void RemoveBuffByCauseType(BuffCauseType causeType) => End(m_BuffList, buff => buff.m_causeType == causeType);

    /// <summary>
    /// RequestEndExecute calls this when a server's buff ends. The copies it finds don't call it
    /// again, since that branch leaves out m_IsTempBuff.
    /// </summary>
    public void DeletSameTempBuff(int buffID, long fromActor) =>
        End(m_EffectBuffList, buff => buff.m_IsTempBuff && buff.m_id == buffID && buff.SourceSerial == fromActor);

    public void ClearCreatureDeBuff()
    {
        foreach (var buff in m_BuffList.FindAll(IsDebuff))
        {
            EventSys.Instance.AddEventNow(Event.BuffIconClear, buff.m_id);
            buff.RequestEndExecute();
        }
    }

    /// <summary>
    /// Unlike ClearCreatureDeBuff this reaches copies too, but not a debuff that is still waiting
    /// for its condition, and it sends no BuffIconClear.
    /// </summary>
    public void ClensingBuffs() => End(m_EffectBuffList, IsDebuff);

    /// <summary>A buff has ended.</summary>
    public void DestroyBuff(BaseBuff buff)
    {
        EventSys.Instance?.AddEvent(Event.BuffEnd, GetOwner(), buff.m_id);
        // Removing what isn't in a list does nothing, so copies and buffs that never took effect
        // can come this way too.
        m_BuffList.Remove(buff);
        m_EffectBuffList.Remove(buff);
        BuffLog.Note(buff, $"DestroyBuff:{buff.m_id}   BuffCount:{m_BuffList.Count}");
    }

    private static bool IsDebuff(BaseBuff buff) => buff.m_buffkind == 1;

    private static SceneActor? Find(long serial) => ActorManager.Instance.GetActorByID(serial) as SceneActor;

    /// <summary>
    /// FindAll builds a new list, so each end may take its buff out of the searched one meanwhile.
    /// </summary>
    private static void End(List<BaseBuff> buffs, Predicate<BaseBuff> which) => buffs.FindAll(which).ForEach(buff => buff.RequestEndExecute());

    /// <summary>
    /// The source counts as well: the same row from two sources runs as two buffs, while from one
    /// source it begins anew.
    /// </summary>
    private static BaseBuff? FindSame(List<BaseBuff> buffs, BaseBuff buff) => buffs.Find(known =>
        known.m_id == buff.m_id && known.SourceSerial == buff.SourceSerial && known.m_targetCreature == buff.m_targetCreature
        && known.m_carrierCreature == buff.m_carrierCreature && known.m_IsTempBuff == buff.m_IsTempBuff && known.IsNetAddBuff == buff.IsNetAddBuff);

    /// <summary>
    /// A yes also books the cooldown, so ask once for each start. With a cooldown of 5 at time 100
    /// the buff is refused until 105 and passes at 105. The booking lies with the source, so it
    /// holds across targets; a source without this component has no cooldown.
    /// </summary>
    private static bool CheckCanAddBuff(BaseBuff buff)
    {
        if (buff.m_cooldown == 0 || buff.m_fromCreature.GetActorComponent<ActorBuffComponent>()?.m_buffCDDic is not { } ready)
        {
            return true;
        }
        if (GameRoot.m_gameTime < ready.GetValueOrDefault(buff.m_id))
        {
            return false;
        }
        ready[buff.m_id] = GameRoot.m_gameTime + buff.m_cooldown;
        return true;
    }

    /// <summary>
    /// Called once with the source's serial and once with the target's, so a player who buffs
    /// himself can get both texts. An empty text shows nothing.
    /// </summary>
    private static void Prompt(BaseBuff buff, long serial, string text, BuffTipType type)
    {
        if (text.Length > 0 && !buff.m_IsTempBuff && serial == CAccMgr.Instance.RID)
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.fujiang_buff_ui_window, true);
            EventSys.Instance.AddEventNow(Event.UI_Msg_ShowBuffTips_New, type, buff);
        }
    }

    /// <summary>The server leaves the traits of pets to the client that drives them.</summary>
    private bool MayStartHere(BaseBuff buff) => !buff.m_targetCreature.attributeComponent.isSupportNetWork || buff.Kind == BuffEffectType.BET_TriggerBuff
        || buff.m_causeType == BuffCauseType.Pet
        || (GetOwner() is PlayerActor { m_IsHero: true, m_needNewBuff: true } && buff is { m_isshow: true, m_buffkind: 0 });

    /// <summary>
    /// A buff with IsNetAddBuff skips the cooldown, MayStartHere and the roll. isLocal skips
    /// MayStartHere, and isFxTrigger skips the condition but not the roll.
    /// </summary>
    private void Start(BaseBuff buff, bool isFxTrigger, bool isLocal)
    {
        // What raises an attribute for ever is part of the server's sum.
        if ((buff.Kind == BuffEffectType.BET_Attribute && !float.IsFinite(buff.m_duration))
            || !(buff.IsNetAddBuff || (CheckCanAddBuff(buff) && (isLocal || MayStartHere(buff)))))
        {
            return;
        }
        buff.BaseStart();
        if (isLocal)
        {
            EventSys.Instance.AddEvent(Event.BuffStart, GetOwner(), buff.m_id);
        }
        if (FindSame(m_BuffList, buff) is { } known)
        {
            // The one whose time runs is the one that takes effect, or nothing would end it.
            buff = known;
            buff.ReStart();
            // ReStart leaves the delay flag as it was; this works it out from the new start time,
            // so a buff with a delay waits again. It may also end the buff, for instance if who
            // feels it is dead.
            buff.BaseUpdate(Clock.Delta);
        }
        else
        {
            m_BuffList.Add(buff);
        }
        // DestroyBuff has already run for an ended buff, so listing it now would leave it there
        // with nothing to remove it.
        if (!buff.IsEnd
            && (isFxTrigger || BuffUtil.IsInCondition(buff.m_resBuff.condition, (int)BuffConditionType.BCT_BuffEffect, buff.m_carrierCreature, m_BuffList))
            && (buff.IsNetAddBuff || IsInRate(buff.m_effectRate)))
        {
            AddToEffectBuffList(buff);
        }
    }

    /// <summary>
    /// Nothing calls BaseUpdate for a copy, so UpdateEffect ends it: on the first update after its
    /// effect if it has an interval, otherwise once its duration has passed.
    /// </summary>
    private void StartCopy(BaseBuff copy)
    {
        (copy.m_component, copy.m_IsTempBuff, copy.mConditions) = (this, true, [new() { type = (int)BuffConditionType.BCT_BuffEffect }]);
        copy.BaseStart();
        AddToEffectBuffList(copy);
    }

    private void AddToEffectBuffList(BaseBuff buff)
    {
        Prompt(buff, buff.SourceSerial, buff.m_SkillPrompt, BuffTipType.Effect);
        Prompt(buff, buff.m_targetCreature.m_SerialID, buff.m_BuffPrompt, BuffTipType.Effected);
        if (FindSame(m_EffectBuffList, buff) is { } known)
        {
            known.ReStart();
            known.UpdateEffect(Clock.Delta);
            return;
        }
        // Listed before its first effect, because UpdateEffect may end it at once and DestroyBuff
        // must find it here.
        m_EffectBuffList.Add(buff);
        // The delay flag of a new buff starts as true, so without this check one with a delay
        // would act immediately.
        if (buff.m_delayTime <= 0)
        {
            buff.UpdateEffect(Clock.Delta);
        }
    }
}
