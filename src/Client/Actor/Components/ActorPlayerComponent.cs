namespace Client;

/// <summary>A player's cooldowns, and the news of his health for the screen.</summary>
public sealed class ActorPlayerComponent : ActorCreatureComponent
{
    /// <summary>The buttons that hasten an escort and a guided ride.</summary>
    public const string EscortKey = "PVEEscortAccelerate", SightseeingKey = "SightseeingAccelerate";

    private const string ImageMark = "fx_liumangxing";

    public static readonly string[] SkillsWithCD =
        [SkillKey.Skill01, SkillKey.Skill02, SkillKey.Skill03, SkillKey.Skill04, SkillKey.Dodge, SkillKey.ChangeWeapon1];

    public readonly Dictionary<string, SkillCDInfo> m_coolDownSkillDic = [];

    /// <summary>The charges that were left, and of which series: the skill bar notes them for a lost connection.</summary>
    public readonly Dictionary<string, int> m_consumeSkillDic = [];

    public int m_consumeSkillWeapon;

    private bool m_isReconnect;

    public override UpdateType m_UpdateType => UpdateType.Normal;

    private Rage? Rage => (GetOwner().attributeComponent.creatureData as PlayerData)?.m_rage;

    private bool IsAlive => GetOwner().attributeComponent.creatureData.m_currentHP > 0;

    public override void Initialize()
    {
        GetOwner().RegisterComponentEvent<ActorRefreshSkillEvent>(RefreshSkill);
        EventSys.Instance.AddHandler(Event.MapNetReconnectSuccess, HandleReconnect);
        m_isReconnect = false;
    }

    public override void UnInitialize()
    {
        GetOwner().UnRegisterComponentEvent<ActorRefreshSkillEvent>(RefreshSkill);
        EventSys.Instance.RemoveHandleByEventType(Event.MapNetReconnectSuccess, HandleReconnect);
        m_isReconnect = false;
    }

    public override void Update(float deltaTime)
    {
        foreach (var entry in m_coolDownSkillDic.Values)
        {
            entry.ResetEventFlag();
            entry.m_state = entry is { m_energyConsume: >= 1, m_maxEnergy: > 0 } ? Recharge(entry) : CoolDown(entry);
        }
        if (GetOwner().m_IsHero)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_UpdatePlayerSkillCD);
        }
    }

    public override void HandleAttack(string key, float leftTime, float totalTime, int energyConsume, int maxEnergy)
    {
        if (key == SkillKey.Peerless)
        {
            Rage?.DeductRage();
        }
        if (GetOwner().m_IsPreview)
        {
            return;
        }
        if (key is EscortKey or SightseeingKey)
        {
            m_coolDownSkillDic.TryAdd(key, new() { m_leftTime = leftTime });
        }
        if (!m_coolDownSkillDic.TryGetValue(key, out var entry))
        {
            return;
        }
        if (entry is { m_energyConsume: not 0, m_maxEnergy: not 0 })
        {
            entry.m_totalTime = entry.m_totalTime > 0 ? entry.m_totalTime : leftTime;
            entry.m_leftEnergy = Math.Clamp(entry.m_leftEnergy - entry.m_energyConsume, 0, entry.m_maxEnergy);
            entry.m_state = SkillCDState.CoolDown;
        }
        else
        {
            entry.m_leftTime = leftTime;
            (entry.m_totalTime, entry.m_state) = (totalTime + entry.m_leftTime, SkillCDState.Casting);
        }
    }

    public override bool CheckSkillCD(string key) => key == SkillKey.Peerless
        ? Rage?.IsRageFull() == true
        : !m_coolDownSkillDic.TryGetValue(key, out var entry)
            || (entry.m_maxEnergy < 1 ? entry.m_totalTime <= 0 : entry.m_leftEnergy >= entry.m_energyConsume);

    public override void UpdateHurt()
    {
        var (owner, scene) = (GetOwner(), SceneSys.Instance);
        EventSys.Instance.AddEventNow(Event.UI_Msg_UpdatePlayerHP, owner.m_SerialID, owner.attributeComponent.HPRatio);
        if (scene.CheckIsTeamMate(owner) || scene.CheckIsEnemy(owner) || !IsAlive || MapMgr.Instance.isSingleJingZhouBattle()
            || WeaponKingSys.Instance.IsInWeaponKingDuel)
        {
            ShowHealth(IsAlive);
        }
    }

    public override void HandleDeath() => ShowHealth(false);

    public override void OnActorInst(BaseSceneActor actor)
    {
        if (ActorManager.Instance.GetHeroActor() != null
            && MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_Jingzhou or enPworldMapType.enPworldMapType_SingleJingZhou)
        {
            ShowHealth(IsAlive);
        }
    }

    public override void OnActorInSight(BaseSceneActor actor)
    {
        if (GetOwner().ImageFlag)
        {
            SendActorComponentEvent(new AddFxEvent { fxName = ImageMark, lifeTime = -1, isControl = true, isFollow = true, keyWord = ImageMark });
        }
    }

    public override void OnActorOutSight(BaseSceneActor actor)
    {
        if (GetOwner().ImageFlag)
        {
            SendActorComponentEvent(new RemoveFxEvent(ImageMark));
        }
    }

    /// <summary>Makes the table anew for the weapon in hand. Only dodge, switch and the escort's spur go on cooling.</summary>
    public void RefreshSkill(ActorRefreshSkillEvent evt)
    {
        Dictionary<string, SkillCDInfo> before = new(m_coolDownSkillDic);
        m_coolDownSkillDic.Clear();
        if (before.TryGetValue(EscortKey, out var escort))
        {
            m_coolDownSkillDic[EscortKey] = escort;
        }
        var attributes = GetOwner().attributeComponent;
        var weapon = attributes.scenePlayerData is { } described ? ActorWeaponControllerComponent.GetMainWeaponById(described.m_weapon)
            : GetOwner().m_IsHero ? EquipSys.Instance.GetMainWeapon(WeaponSwapType.Normal)
            : null;
        if (weapon?.m_tableData is not { set: not 0 and var series })
        {
            return;
        }
        foreach (var key in SkillsWithCD)
        {
            if (PSkillSys.Instance.GetSkillByWeaponAndBtnKey(attributes.creatureData.m_skill_tree_list, series, key) is { } learnt)
            {
                var advanced = TableLoader.Instance.Find<ResSkill>(learnt.m_id + learnt.m_adv)?.ID ?? learnt.m_id;
                var entry = m_coolDownSkillDic[key] = NewEntry(new(advanced, learnt.m_adv, 1), key, series);
                entry.m_totalTime = key is SkillKey.Dodge or SkillKey.ChangeWeapon1 ? before.GetValueOrDefault(key)?.m_totalTime ?? 0 : 0;
            }
        }
        m_isReconnect = false;
    }

    /// <summary>Ends all cooldowns but that of the switch.</summary>
    public void _RefreshSkill(ActorRefreshSkillEvent evt)
    {
        foreach (var (_, entry) in m_coolDownSkillDic.Where(pair => pair.Key != SkillKey.ChangeWeapon1))
        {
            entry.m_totalTime = 0;
        }
    }

    private static SkillCDState Recharge(SkillCDInfo entry)
    {
        if (entry.m_totalTime <= 0 && entry.m_leftEnergy < entry.m_maxEnergy)
        {
            entry.m_event.coolDownComplete = true;
            entry.m_leftEnergy += entry.m_energyConsume;
            entry.m_totalTime = entry.m_leftEnergy < entry.m_maxEnergy ? entry.m_leftTime : 0;
        }
        entry.m_leftEnergy = Math.Min(entry.m_leftEnergy, entry.m_maxEnergy);
        return entry.m_leftEnergy < entry.m_energyConsume ? SkillCDState.CoolDown
            : entry.m_leftEnergy < entry.m_maxEnergy ? SkillCDState.Ready
            : SkillCDState.Full;
    }

    private static SkillCDState CoolDown(SkillCDInfo entry)
    {
        var left = entry.m_totalTime;
        entry.m_event.coolDownComplete = left <= 0 && entry.m_state == SkillCDState.CoolDown;
        return left > entry.m_leftTime ? SkillCDState.Casting : left > 0 ? SkillCDState.CoolDown : SkillCDState.Ready;
    }

    private SkillCDInfo NewEntry(CSkill skill, string key, int series)
    {
        SkillCDInfo entry = new() { m_leftTime = skill.m_coolDownTime };
        if (skill.m_consumeType == CSkill.UsesEnergy)
        {
            (entry.m_energyConsume, entry.m_maxEnergy) = ((int)skill.m_consumeValue, (int)skill.m_consumeTotalValue);
            entry.m_leftEnergy = m_isReconnect && series == m_consumeSkillWeapon
                ? m_consumeSkillDic.GetValueOrDefault(key, entry.m_maxEnergy)
                : entry.m_maxEnergy;
        }
        return entry;
    }

    private void HandleReconnect() => m_isReconnect = true;

    private void ShowHealth(bool isAlive)
    {
        if (!GetOwner().m_IsHero)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_UpdateCreatureHP, GetOwner(), isAlive);
        }
    }
}
