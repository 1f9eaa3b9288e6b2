namespace Client;

/// <summary>The numbers that rise where a blow lands.</summary>
public sealed class PopDamageModule : ModuleRoot
{
    private const int MostLive = 21;
    private const float UsualSeconds = 0.8f;
    private const int ByPet = 1, ByBuff = 2, OnMonster = 3, OnPlayer = 4, OnDouble = 5, OnHero = 6, Heal = 7, ByGeneral = 8;
    private const string Normal = "Normal_label", Crit = "Crit_label", Miss = "Miss_label", Parry = "Parry_label", Immune = "immuse_label";
    private const string strRestraint = "font_ke", strBeRestrainted = "font_ke2";

    private static readonly string[] s_templates =
    [
        "", "PetDamageLabel", "buffDamageLabel", "DamageLabel", "DamageLabel_pvp", "PlayerDamageLabel", "PlayerDamageLabel_pvp", "bloodReturn",
        "cardCreatureDamageLabel",
    ];

    private readonly Dictionary<DamagePopupInfo, SceneActor> m_DamagePopupList = [];
    private readonly Dictionary<int, Stack<Node>> m_MovedPopList = [];
    private readonly List<DamagePopupInfo> m_needRemoveDamagePPList = [];
    private string backAttackStr = "", momianStr = "", wumianStr = "", mianyiStr = "", parryStr = "";
    private bool m_isWeaponElementFuncOpen;

    public void AddDamagePopup(SceneActor? actor, DamagePopupInfo? record)
    {
        if (!IsWindowActive() || actor?.attributeComponent == null || record == null || m_DamagePopupList.Count >= MostLive)
        {
            return;
        }
        var (kind, isParryStyle) = KindOf(actor, record);
        if (kind == 0 || GetDamagePopup(record.damageType = kind) is not { } popup)
        {
            return;
        }
        WindowRoot.SetParentAndReset(popup, Node);
        popup.SetLayer(Node.Layer, true);
        SetActive(popup, true);
        (var name, record.mShowText) = TextOf(record, isParryStyle || (record.mIsParry && actor.attributeComponent.creatureData is PlayerMonsterData));
        if (TryGetTrans(popup, name) is not { } label || record.mShowText == null)
        {
            PutDamagePopup(kind, popup);
            return;
        }
        ShowChild(popup, name, true);
        SetLabel(label, record.mShowText);
        var fromBehind = TryGetTrans(label, "BackAttack_label");
        SetActive(fromBehind, record.m_isBackAttack);
        SetLabel(fromBehind, backAttackStr);
        var mark = TryGetTrans(label, "ke_label");
        var isMarked = m_isWeaponElementFuncOpen && record.m_isRestraint && name is Normal or Crit && kind is OnPlayer or OnHero;
        if (isMarked)
        {
            SetSprite(mark, kind == OnPlayer ? strRestraint : strBeRestrainted);
        }
        SetActive(mark, isMarked);
        SetActive(TryGetTrans(label, "double"), false);
        PlayTweensInChildren(label, true);
        (record.mTrans, record.mStartTime) = (popup, GameRoot.m_gameTime);
        record.mHitPos = actor.viewComponent.position + new Vector3(0, actor.viewComponent.height, 0);
        m_DamagePopupList[record] = actor;
        BaseUITools.SetPosition(popup, actor, GameRoot.m_gameTime, 1, BaseUITools.HeadIconType.HP);
    }

    public Node? GetDamagePopup(int kind) => m_MovedPopList.GetValueOrDefault(kind)?.TryPop(out var free) == true ? free
        : GameActorManager.ThisInstance.OtherInstancePool
            .CreateInstance(ResourceMgr.GetRessTypePath(RessType.RT_FightUIItem, s_templates[kind]), null, null, null, true, null)?.m_GameObject;

    public void PutDamagePopup(int kind, Node trans)
    {
        if (trans.IsDestroyed)
        {
            return;
        }
        SetActive(trans, false);
        trans.LocalPosition = new(int.MaxValue, int.MaxValue, 0);
        if (!m_MovedPopList.TryGetValue(kind, out var free))
        {
            m_MovedPopList[kind] = free = [];
        }
        free.Push(trans);
    }

    public void ClearDamagePopup()
    {
        foreach (var record in m_DamagePopupList.Keys)
        {
            PutDamagePopup(record.damageType, record.mTrans!);
        }
        m_DamagePopupList.Clear();
    }

    /// <summary>A frame in which the numbers of broken armour go as soon as the others.</summary>
    public void UpdateDamagePop() => Follow(UsualSeconds);

    protected override void CreateModule()
    {
        (momianStr, wumianStr, backAttackStr) = (TextData.GetText(301609), TextData.GetText(301610), TextData.GetText(301611));
        (mianyiStr, parryStr) = (TextData.GetText(301613), TextData.GetText(301614));
        m_isWeaponElementFuncOpen = ConstantsData.GetValue(901402) == 1;
        EventSys.Instance.AddHandler(Event.UI_Msg_UpdateDamagePopup, AddDamagePopup);
        EventSys.Instance.AddHandler(Event.BeginEnterMap, ClearDamagePopup);
    }

    protected override void InitModule(bool isOpen, int state)
    {
        if (isOpen)
        {
            windowRoot!.RegisterUpdate(ModuleUpdate);
        }
        else
        {
            windowRoot!.UnRegisterUpdate(ModuleUpdate);
            ClearDamagePopup();
        }
    }

    private static (int Kind, bool IsParryStyle) KindOf(SceneActor actor, DamagePopupInfo record) =>
        record.m_attackerType == PointType.PT_Pet ? (ByPet, false)
        : actor == ActorManager.Instance.GetHeroActor() ? (record.m_addBlood ? Heal : OnHero, false)
        : record.m_addBlood ? (0, false)
        : actor is PlayerActor ? (record.m_isBuffDamage ? ByBuff : OnPlayer, false)
        : actor.attributeComponent.creatureData is PlayerData || actor.pointType == PointType.PT_NPC ? (OnDouble, true)
        : (record.m_isBuffDamage ? ByBuff : record.mIsCardCreature ? ByGeneral : record.m_isCallEnemy ? OnDouble : OnMonster, false);

    private (string Node, string? Text) TextOf(DamagePopupInfo record, bool isParryStyle)
    {
        var (value, digits) = (record.mDamage, $"{record.mDamage}");
        var immunity = record.misImmune switch { 3 => mianyiStr, 2 => momianStr, 1 => wumianStr, _ => "miss" };
        if (isParryStyle)
        {
            var node = record.mIsCardCreature ? "Player_Miss_label" : record.misImmune == 3 ? Immune : Parry;
            return record.mIsParry ? (node, value == 0 ? parryStr : $"{parryStr} {digits}") : value < 0 ? (node, immunity) : value > 0 ? (Normal, digits)
                : (node, null);
        }
        return record.m_isResurrectBuff ? (Miss, mianyiStr)
            : value <= 0 ? (record.m_isCallEnemy ? Parry : Miss, immunity)
            : (record.mIsCollapse ? "pojia_label" : record.mIsCrit ? Crit : record.misImmune != 3 ? Normal : Immune, digits);
    }

    private void ModuleUpdate() => Follow(1.5f);

    private void Follow(float collapseSeconds)
    {
        if (m_DamagePopupList.Count == 0 || GetMainCamera() == null)
        {
            return;
        }
        foreach (var record in m_DamagePopupList.Keys)
        {
            if (GameRoot.m_gameTime - record.mStartTime >= (record.mIsCollapse ? collapseSeconds : UsualSeconds))
            {
                PutDamagePopup(record.damageType, record.mTrans!);
                m_needRemoveDamagePPList.Add(record);
            }
            else
            {
                record.mTrans!.LocalPosition = WorldToScreenPos(record.mHitPos);
            }
        }
        foreach (var record in m_needRemoveDamagePPList)
        {
            m_DamagePopupList.Remove(record);
        }
        m_needRemoveDamagePPList.Clear();
    }
}
