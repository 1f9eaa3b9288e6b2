namespace Client;

/// <summary>What equipment does to the hero in the world: his suit, his buffs and the weapons in his hands.</summary>
public sealed partial class EquipSys
{
    /// <summary>Buffs are put on again after the slot has changed.</summary>
    private const int BuffDelayFrames = 5;

    /// <summary>The suit of the piece of armour with the fewest stars; the hero's own without a record.</summary>
    public ResEquipSuitBuff GetSelfEquipSuitBuffItem(DetailInfo? info) =>
        GetSuitBuff(Armour(info).Min(piece => CheckEquipAvailable(piece) ? piece.m_awake : 0), 0);

    /// <summary>An empty row where there is no suit. The level has no influence.</summary>
    public ResEquipSuitBuff GetSuitBuff(int star, int level) => TableLoader.Instance.Find<ResEquipSuitBuff>(star) ?? new() { name = "", describeRemark = "" };

    public int GetSelfEquipSuitBuffEquipCount(int star, int level) => GetReachSpecialStarNumEquipNum(star);

    public int GetElseEquipSuitBuffEquipCount(List<EquipData> pieces, int star, int level) =>
        pieces.Count(piece => CheckEquipAvailable(piece) && IsInArmourSlot(piece) && piece.m_awake >= star);

    public int GetElseEquipSuitBuffEquipCount(int star, DetailInfo info) => GetElseEquipSuitBuffEquipCount([.. Armour(info).OfType<EquipData>()], star, 0);

    public ResEquipSuitBuff GetElsePlayerEquipSuitBuffItem(DetailInfo info) => GetSelfEquipSuitBuffItem(info);

    /// <summary>Puts the buffs of what the hero wears on him.</summary>
    public void RefreshEquipBuff()
    {
        if (GameActorManager.ThisInstance?.GetHero() is not { } hero)
        {
            return;
        }
        hero.SendActorComponentEvent(new ActorRemoveBuffByType(BuffCauseType.Equip));
        TimerSys.Instance.AddFrameEvtByLeftFrame(
            () =>
            {
                List<int> buffs = [.. Worn().Select(piece => piece.m_tableData!.buff).Where(buff => buff != 0)];
                if (buffs.Count > 0 && GameActorManager.ThisInstance?.GetHero() == hero)
                {
                    hero.SendActorComponentEvent(new ActorAddBuffEvent
                    {
                        m_fromActor = hero,
                        m_targetActor = hero,
                        m_buffIds = buffs,
                        m_causeType = BuffCauseType.Equip,
                        m_centerType = EnumCenterType.ECT_FromCreature,
                    });
                }
            },
            BuffDelayFrames);
    }

    public void SendRemoveBuffEvent(int buffId, SceneActor? actor) =>
        (actor ?? GameActorManager.ThisInstance?.GetHero())?.SendActorComponentEvent(new ActorRemoveBuffEvent(buffId));

    public void RefreshHeroActorEquipWeaponModel(bool isNeedRefreshSkills) => Arm(Main, Second, 2, isNeedRefreshSkills);

    /// <summary>Gives the hero his weapons the other way round, before the slots are swapped.</summary>
    /// <param name="package">The server's answer; none when the swap doesn't wait for it.</param>
    public void RefreshHeroActorWeaponModel(SCPackage? package) => Arm(Second, Main, package == null ? 1 : 2, true);

    /// <summary>The stars of the hero's own weapon. What is lent for the first fight has none, and its finest look.</summary>
    internal static int StarsOf(EquipData? weapon) => CAccMgr.Instance.isRealUserInfo ? weapon?.m_awake ?? 0 : -1;

    private static void Arm(EquipData? main, EquipData? second, int swapType, bool refreshSkills)
    {
        if (ActorManager.Instance?.GetHeroActor() is not { } hero)
        {
            return;
        }
        SCAreaUpdateWeapon weapons = new()
        {
            weapon = main?.m_equipID.equip_id ?? 0,
            assis_weapon = second?.m_equipID.equip_id ?? 0,
            main_weapon_star = StarsOf(main),
            second_weapon_star = StarsOf(second),
            swap_type = swapType,
        };
        PSkillSys.Instance.GetWeaponSkills(weapons.mainweaponSkills, weapons.secondaryweaponSkills, SetOf(main), SetOf(second));
        if (SetOf(main) != SetOf(hero.GetActorComponent<ActorWeaponControllerComponent>()?.MainWeapon))
        {
            // It is heard when the slots say so too.
            EventSys.Instance.AddEvent(Event.ResetLegendWeaponBuff);
        }
        hero.SendActorComponentEvent(new ActorChangeWeaponEvent(weapons));
        if (refreshSkills)
        {
            hero.SendActorComponentEvent(default(ActorRefreshSkillEvent));
        }
    }

    private IEnumerable<EquipData?> Armour(DetailInfo? info) =>
        Enumerable.Range(1, ArmourSlots).Select(pos => info == null ? GetEquipedEquip((EquipPos)pos) : GetEquipFromDetailInfo((EquipPos)pos, info));
}
