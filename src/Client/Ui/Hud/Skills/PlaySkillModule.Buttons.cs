/*
 * Draws the skill buttons from the hero's weapons and cooldowns. InitSkillBg fills the front group
 * from the main weapon and the back group from the second, then forces a redraw. UpdateCDList
 * walks the hero's cooldowns and hands each one that has a button to SetCD, which sets cover,
 * seconds, charges and grey. m_skillCDStates, _isGray and _seconds remember what was drawn, so
 * code that changes a button by another way must clear the matching memory, as RedrawCooldowns and
 * ShowSilence do.
 */
namespace Client;

/// <summary>What the buttons show: icons, locks, cooldowns and charges.</summary>
public partial class PlaySkillModule
{
    private const int LevelText = 3258;

    /// <summary>
    /// Indexed by position: 1 and up for the skill slots, 5 for defence, 6 for the change of
    /// weapon. Place 0 is blank because slots count from 1.
    /// </summary>
    private static readonly string[] covers = ["", "skill1Cover", "skill2Cover", "skill3Cover", "skill4Cover", "defenseCover", "changeWeaponCover"];
    private static readonly string[] btns = ["", "skill1Btn", "skill2Btn", "skill3Btn", "skill4Btn", "defenseBtn", "changeWeaponBtn"];
    private static readonly string[] s_pips = ["energy2", "energy3", "energy4"];

    private readonly Dictionary<string, SkillCDState> m_skillCDStates = [];

    /// <summary>What each button showed last, so that a frame in which nothing changes costs nothing.</summary>
    private readonly Dictionary<Node, bool> _isGray = [];
    private readonly Dictionary<Node, int> _seconds = [];

    public void InitSkillBg()
    {
        var main = EquipSys.Instance.GetCurMainWeaponSet();
        // Without a second weapon the back group repeats the main one; main and second are then
        // equal, so InitWeaponChangeBg gets false.
        var second = EquipSys.Instance.GetCurSecondaryWeaponSet() is var set and not 0 ? set : main;
        InitSkillBtnsByWeapon(main, true);
        InitPeerlessBg(main);
        InitSkillBtnsByWeapon(second, false);
        InitWeaponChangeBg(main != second && main != 0 && !WeaponKingSys.Instance.IsInBingQiZhiWang);
        InitDefenseBtnBg(main);
        RedrawCooldowns();
    }

    public void InitDefenseBtnBg(int set) => SetActive(GetTrans("defenseRoot", "defenseCover"), false);

    /// <summary>A button that changes its picture when it is pressed keeps the one of a sprite.</summary>
    public static void SetSafeButtonSprite(Node? trans, Node? spriteTrans)
    {
        if (trans?.GetBelow<ButtonSprites>() is { } button && spriteTrans?.GetBelow<Sprite>() is { } sprite)
        {
            button.Normal = button.Pressed = sprite.SpriteName;
        }
    }

    public void InitSkillBtnsByWeapon(int weapon_id, bool isMainWeapon)
    {
        if (isMainWeapon)
        {
            ShowAttackIcon(weapon_id);
        }
        for (var slot = 1; slot <= s_slots.Length; slot++)
        {
            // A slot without a skill keeps what it showed before; a weapon set of 0 has none, so
            // it changes no slot.
            if (SkillOn(weapon_id, PSkillSys.index_to_key[slot]) is not { } skill)
            {
                continue;
            }
            var (root, isOpen) = (GetTrans(Group(isMainWeapon), $"skill{slot}Root"), skill.m_level > 0);
            SetActive(GetTrans(root, covers[slot]), false);
            LoadUISprite(GetTrans(root, "btn_bg"), skill.m_icon);
            SetActive(GetTrans(root, "btn_bg"), isOpen);
            SetActive(GetTrans(root, "lockBg"), !isOpen);
            var padlock = GetTrans(root, $"skill{slot}Lock");
            SetLabel(GetTrans(padlock, "label"), TextData.GetText(LevelText) + PSkillSys.Instance.skill_unlock_level[slot]);
            SetActive(padlock, !isOpen);
            if (isOpen)
            {
                Settouched(root, true);
            }
            else
            {
                SetUntouchable(root, true);
            }
        }
    }

    public void UpdateCDList()
    {
        if (!IsWindowActive() || Hero is not { } hero || hero.GetActorComponent<ActorPlayerComponent>() is not { } player)
        {
            return;
        }
        player.m_consumeSkillDic.Clear();
        foreach (var (key, info) in player.m_coolDownSkillDic)
        {
            // Key "Z" maps to 6 and "0" to "6" map to their digit; other keys give -1 and are
            // passed over. Key "0" is noted when its energy is below the maximum but has no
            // button, hence the two different tests below.
            var position = key == "Z" ? 6 : key is [>= '0' and <= '6'] ? key[0] - '0' : -1;
            if (position >= 0 && info.m_leftEnergy < info.m_maxEnergy)
            {
                // Kept for the hero who is made anew after a lost connection.
                player.m_consumeSkillWeapon = hero.GetActorComponent<ActorWeaponControllerComponent>()?.MainWeapon?.m_tableData?.set
                    ?? player.m_consumeSkillWeapon;
                player.m_consumeSkillDic[key] = info.m_leftEnergy;
            }
            if (position > 0)
            {
                var isSlot = position <= s_slots.Length;
                var parent = isSlot ? Group(true) : Node;
                var button = GetTrans(parent, btns[position])!;
                SetCD(GetTrans(parent, covers[position])!, info, key, button, isSlot ? GetTrans(button.Parent, "cnskill") : null, position);
            }
        }
    }

    public bool FirstEnterState(string key, SkillCDState state) => !m_skillCDStates.TryGetValue(key, out var drawn) || drawn != state;

    public void UpdateCDFx(Node btnTrans) => TarvoTools.AddFx("fx_jineng_lengque", 0.55f, btnTrans, default);

    public void SetNormalAttackButtonGray(bool isGray) => Block(GetTrans("attackBtn")!, isGray);

    /// <summary>Lights a pip for each use that is left.</summary>
    public void OnSetConsumeTime(ConsumeSkillData SkillBuffData)
    {
        var pips = TryGetTrans(SkillBuffData.m_uiButtonRoot, SkillBuffData.m_energyBtn);
        SetActive(pips, true);
        for (var i = 0; i < SkillBuffData.m_totalConsumeTime; i++)
        {
            SetActive(TryGetTrans(TryGetTrans(pips, $"{i}"), "on"), i < SkillBuffData.m_currentConsumeTime);
        }
    }

    public void SetDefenseState(ConsumeSkillData skillData, bool isEnable)
    {
        if (skillData.m_skillKey == "5")
        {
            SetClickable(TryGetTrans(skillData.m_uiButtonRoot, "defenseBtn"), isEnable);
        }
    }

    public void HandleChargeUIEvent(bool isShown, float share)
    {
        var bar = GetTrans("xuli")!;
        SetActive(bar, isShown);
        if (isShown && Hero is { } hero)
        {
            SetSlider(bar, Math.Min(share, 1));
            // Moves the point half a screen left and half a screen up before it is turned into a
            // world position: (-640, 360) on a screen of 1280 by 720.
            var toMiddle = new Vector3(-TarvoWindowMgr.Instance!.GetScreenWidth(), TarvoWindowMgr.Instance.GetScreenHeight(), 0) / 2;
            bar.Position = windowRoot!.Node.ToWorld(WorldToScreenPos(hero.viewComponent.position) + toMiddle);
        }
    }

    private static PSkillSys.PSkill? SkillOn(int series, string key) =>
        series == 0 ? null : PSkillSys.Instance.GetSkillByWeaponAndBtnKey(PSkillSys.Instance.m_weaponList, series, key);

    /// <summary>
    /// Slots 2 to 4 show charges from the lower of two levels, their own and that of slot 4 in the
    /// first upgrade row: with 20 and 30, level 20 is enough. Other slots, or a missing row, need
    /// just the two energy values above zero.
    /// </summary>
    private static bool ShowsCharges(SkillCDInfo info, int slot) => info is { m_energyConsume: > 0, m_maxEnergy: > 0 }
        && (slot is < 2 or > 4 || PSkillSys.GetSkillLevelUpData(1) is not { } first
            || CAccMgr.Instance.Level >= Math.Min(first.skill[slot].level, first.skill[4].level));

    private Node? Group(bool isFront) => GetTrans(m_IsSkillGroup1 == isFront ? "SkillGroup1" : "SkillGroup2");

    private void ShowAttackIcon(int series)
    {
        if (SkillOn(series, "X") is { } blow)
        {
            LoadUISprite(GetTrans("attDefenseRoot", "skill"), blow.m_icon);
            SetSafeButtonSprite(GetTrans("attDefenseRoot"), GetTrans("attDefenseRoot", "skill"));
        }
    }

    private void RedrawCooldowns()
    {
        // With the states forgotten, FirstEnterState is true for each key and the covers are set
        // again. If UpdateCDList returns early, that happens at its next full pass.
        m_skillCDStates.Clear();
        _isGray.Clear();
        UpdateCDList();
    }

    private void SetCD(Node cover, SkillCDInfo info, string key, Node button, Node? energyTrans, int slot)
    {
        SetNormalAttackButtonGray(m_skillSilence);
        if (WindowRoot.CheckNeedClickBtn())
        {
            SetActive(cover, false);
            Block(button, false);
            // Forgetting the state makes the cover draw anew once this mode ends.
            m_skillCDStates.Remove(key);
            return;
        }
        var (state, hasCharges) = (info.m_state, ShowsCharges(info, slot));
        var (label, fill) = (GetTrans(cover, "label")!, GetTrans(cover, "bg"));
        // A skill with charges shows the countdown in the Ready state as well, and its cover stays
        // as it was while the skill is being cast.
        var counts = state == SkillCDState.CoolDown || (hasCharges && state == SkillCDState.Ready);
        var isCasting = state == SkillCDState.Casting && !hasCharges;
        if (FirstEnterState(key, state) && !(hasCharges && state == SkillCDState.Casting))
        {
            SetActive(cover, counts || isCasting);
            SetActive(label, counts);
            SetFillSprite(fill, 1);
        }
        if (counts)
        {
            // Rounded up, so 2.1 shows 3. The default of -1 makes the first value, even 0, reach
            // the label.
            var seconds = (int)Math.Ceiling(info.m_totalTime);
            if (_seconds.GetValueOrDefault(label, -1) != seconds)
            {
                SetLabel(label, _seconds[label] = seconds);
            }
            // Here m_totalTime serves as the time still to run and m_leftTime as the whole length:
            // 3 and 12 fill a quarter. A length of 0 gives a fill of 0 instead of a division by
            // zero.
            SetFillSprite(fill, info.m_leftTime > 0 ? (float)(info.m_totalTime / info.m_leftTime) : 0);
        }
        Block(button, isCasting || state == SkillCDState.CoolDown || m_skillSilence);
        SetActive(energyTrans, hasCharges);
        if (hasCharges && energyTrans != null)
        {
            // The number of uses picks the pip node: 100 / 30 is 3 in whole numbers, which gives
            // "energy3"; counts outside 2 to 4 take the nearest.
            var pips = s_pips[Math.Clamp(info.m_maxEnergy / info.m_energyConsume, 2, 4) - 2];
            foreach (var name in s_pips)
            {
                SetActive(GetTrans(energyTrans, name), name == pips);
            }
            // Full energy fills half of the sprite, so 50 of 100 gives 0.25.
            SetFillSprite(GetTrans(energyTrans, pips), 0.5f * info.m_leftEnergy / info.m_maxEnergy);
        }
        if (info.m_event.coolDownComplete)
        {
            UpdateCDFx(button);
        }
        m_skillCDStates[key] = state;
    }

    private void Block(Node button, bool isBlocked)
    {
        if (!_isGray.TryGetValue(button, out var was) || was != isBlocked)
        {
            SetGray(button, _isGray[button] = isBlocked);
        }
    }

    private void ShowSilence(bool isSilenced)
    {
        m_skillSilence = isSilenced;
        for (var slot = 1; slot <= s_slots.Length; slot++)
        {
            SetGray(GetTrans(Group(true), $"skill{slot}Root"), isSilenced, false);
            SetGray(GetTrans(Group(false), $"skill{slot}Root"), isSilenced, false);
        }
        // The roots were greyed without Block, so its memory may no longer match; clearing it
        // makes the next calls apply grey again.
        _isGray.Clear();
        SetNormalAttackButtonGray(isSilenced);
        SetGray(GetTrans("defenceRoot"), isSilenced);
    }
}
