/*
 * Shows what the viewed hero wears, in an equipment tab and an ornament tab that share the
 * scrolling list of attributes. InitEquipUI finds the slots, while InitEquipInfo and
 * InitDecorationInfo refill m_equipData and m_weapons from the server's data; the update methods
 * draw from these. Clicks on a slot look up the same lists and open a tip. Tips inside this window
 * go through SetTipOpen, which also stops or frees the list behind them.
 */
namespace Client;

/// <summary>The tabs of what the hero wears: equipment with his attributes, and ornaments.</summary>
public partial class RoleInformatiomWindow
{
    private const int Slots = 10, OrnamentSlots = 8;

    /// <summary>
    /// Looked up by m_pos, so its order does not matter. In m_weapons the place itself is the slot,
    /// counted from 0.
    /// </summary>
    private readonly List<EquipData> m_equipData = [];
    private readonly List<Weapon?> m_weapons = [];
    private List<Node?> m_equipTrans = [], m_weaponTrans = [];
    private ResEquipSuitBuff m_equipBuff = new();
    private TarvoScollView? m_ScrollViewEquip;
    private List<CScrollConstruct>? m_ScrollViewEquipCC;
    private Collider? m_jichuCollider, m_gaojiCollider;
    private Node? m_taozhuangTipTran, m_WeaponElementsTrans, m_weaponInfoTran;

    public EquipData? GetEquipData(int pos) => m_equipData.Find(piece => piece.m_pos == pos);

    /// <param name="tiers">0 for no glow, 1 for the weak one, 2 for both.</param>
    /// <param name="from">The weakest that is shown.</param>
    private static void ShowGlows(Node? holder, int quality, int tiers, int from = 1)
    {
        // Only 5, 7 and 10 have a colour of their own, which becomes part of the name of the glows
        // looked for below.
        var colour = quality switch { 5 => "zi", 7 => "cheng", 10 => "hong", _ => "" };
        holder?.OwnActive = quality >= 5;
        foreach (var glow in holder?.Children ?? [])
        {
            // Shows the tiers between from and tiers. Equipment with tiers 2 shows 1 and 2;
            // ornaments pass from as 2 and show only the second.
            glow.OwnActive = NumberAfter($"fx_gaojizhuangbei_{colour}_", glow) is var tier && tier >= from && tier <= tiers;
        }
    }

    private static void SetTexiao(Node? holder, int level, int quality)
    {
        // Below the first threshold there is no glow, from the first on the weak one, from the
        // second on both.
        ShowGlows(holder, quality, level < ConstantsData.GetValue(EnumConstants.EC_FirstGlow) ? 0
            : level < ConstantsData.GetValue(EnumConstants.EC_SecondGlow) ? 1 : 2);
    }

    private void SetDecorateTexiao(Node? slot, int quality) => ShowGlows(GetTrans(slot, "texiao"), quality, 2, from: 2);

    /// <summary>
    /// Slot names count from 1 but the list from 0, so "equip1" is at place 0. Callers add 1 to get
    /// back to the position.
    /// </summary>
    private List<Node?> Numbered(Node parent, string prefix, int count, int first = 1) =>
        [.. Enumerable.Range(first, count).Select(number => GetTrans(parent, prefix + number))];

    private void InitEquipUI()
    {
        m_equipTrans = Numbered(Center(RoleInformationType.Equip), "equip", Slots);
        m_weaponTrans = Numbered(Center(RoleInformationType.Decoration), "weapon", OrnamentSlots);
        (m_taozhuangTipTran, m_WeaponElementsTrans) = (GetTrans(m_centerParent, "taozhuang_tips"), GetTrans("wuxing"));
        m_weaponInfoTran = GetTrans(Center(RoleInformationType.Decoration), "zhuangbei");
    }

    private void InitEquipInfo()
    {
        // The list is reused for each hero, so the pieces of the one before must go first.
        m_equipData.Clear();
        foreach (var worn in m_roleDetailinfo.new_equips)
        {
            EquipData piece = new(worn) { m_bIfPolished = true };
            worn.extraAttr.ForEach(polish => piece.SetPolishAttr(polish.index, polish.value));
            m_equipData.Add(piece);
        }
        m_equipBuff = EquipSys.Instance.GetSuitBuff(m_scenePlayerData.m_minstar, m_scenePlayerData.m_minlevel);
    }

    private void InitDecorationInfo()
    {
        m_weapons.Clear();
        // The places follow the server's order, as both the drawing and the clicks find an
        // ornament by its place.
        m_weapons.AddRange(m_roleDetailinfo.shipin.Select(ornament => Weapon.CreateInstance(ornament.id, ornament.lev)));
    }

    private void UpdateEquipInfo()
    {
        InitEquipScrollView();
        SetActive("taozhuang", false);
        SetActive(GetTrans(Right(RoleInformationType.Equip), "zdl_root"), true);
        SetLabel(GetTrans(Right(RoleInformationType.Equip), "zdl_value"), $"{m_scenePlayerData.m_fight}");
        if (m_isWeaponElementOpen)
        {
            // The element comes from the set of the main weapon. Without a weapon the set is 0.
            var series = TableLoader.Instance.Find<ResWeaponSeries>(GetEquipData((int)EquipPos.MainWeapon)?.m_tableData?.set ?? 0);
            SetActive(m_WeaponElementsTrans, series != null);
            if (series != null)
            {
                SetSprite(m_WeaponElementsTrans, series.elementIcon);
            }
            else
            {
                Log.Error("No MainWeapon Found");
            }
        }
        foreach (var (index, slot) in m_equipTrans.Index())
        {
            var piece = GetEquipData(index + 1);
            // A row is there only if the piece is, which is what allows piece! further down.
            // Without a row the slot is drawn empty, and quality 0 turns its glow off.
            var row = EquipSys.CheckEquipAvailable(piece) ? piece.m_tableData : null;
            ShowThing(slot, row?.icon);
            SetActive(GetTrans(slot, "label_star"), row != null && piece!.m_awake > 0);
            SetTexiao(GetTrans(slot, "texiao"), piece?.m_strengthLv ?? 0, row?.quality ?? 0);
            if (row != null)
            {
                SetItemQulity(GetTrans(slot, "quality"), row);
                SetLabel(GetTrans(slot, "label_star"), GetEquipStarText(piece!.m_awake));
            }
        }
    }

    /// <summary>A slot with an icon and room for a frame, or an empty one.</summary>
    private void ShowThing(Node? slot, string? icon)
    {
        SetActive(GetTrans(slot, "ico"), icon != null);
        SetActive(GetTrans(slot, "quality"), icon != null);
        if (icon != null)
        {
            SetSprite(GetTrans(slot, "ico"), icon);
        }
    }

    private void InitEquipScrollView()
    {
        // The list and its two sections are built once and then kept; each call only fills them
        // again and scrolls back.
        m_ScrollViewEquipCC ??= [new(GetTrans("jichu")!, new(0, 10), 1), new(GetTrans("gaoji")!, new(0, 10), 1)];
        m_ScrollViewEquip ??= new(GetTrans("ScrollViewRoot"), m_ScrollViewEquipCC, ScrollViewDirection.SVD_Vertical, isSelfAdapt: true) { m_hasShowd = false };
        m_ScrollViewEquip.GetScrollView([new(0, 1, (section, _) => InitJiChuAttr(section)), new CScrollGet(1, 1, (section, _) => InitGaoJiAttr(section))]);
        m_ScrollViewEquip.ResetScrollView(true);
        // Called without a tip, just to switch the colliders on again if an open tip had turned
        // them off.
        SetTipOpen(null, false);
    }

    private void InitJiChuAttr(Node section)
    {
        const int PiercingCaption = 4031100;
        var set = m_attribute;
        m_jichuCollider ??= section.Get<Collider>();
        // The first seven values take captions from FirstCaption on, the three others from 4031100
        // to 4031102. The order of the values decides which caption each gets.
        WriteLines(section,
        [
            .. set.Values[..7].Select((value, index) => (CaptionOf(FirstCaption + index), value)),
            .. ((int[])[set.magicalPiercing, set.physicalPiercing, set.resilience]).Select((value, index) => (CaptionOf(PiercingCaption + index), value)),
        ]);
    }

    private void InitGaoJiAttr(Node section)
    {
        const int FirstRateCaption = 4031103;
        var set = m_attribute;
        m_gaojiCollider ??= section.Get<Collider>();
        // The place in this array picks the caption: strength, at place 6, gets 4031103 + 6 =
        // 4031109. A new value belongs at the end, or all after it would shift.
        string[] values =
        [
            $"{set.hitRate}%", $"{set.dodgeRate}%", $"{set.critRate}%", $"{set.critValueRate}%", $"{set.addDamage}%", $"{set.reduceDamage}%", $"{set.strength}",
            $"{set.toughness}", $"{set.attackSpeedAdd}%", $"{set.moveSpeedAdd}%", $"{set.critResister}%", $"{set.critDamageReduce}%",
        ];
        WriteLines(section, [.. values.Select((value, index) => (CaptionOf(FirstRateCaption + index), value))]);
    }

    /// <summary>The list behind an open tip does not scroll.</summary>
    private void SetTipOpen(Node? tip, bool isOpen)
    {
        SetActive(tip, isOpen);
        PlayTweensInChildren(tip, isOpen);
        // The colliders are null until the sections have been filled once.
        m_jichuCollider?.Enabled = !isOpen;
        m_gaojiCollider?.Enabled = !isOpen;
    }

    private void ShowTaoZhuangTip()
    {
        const int NoSuitText = 8020553;
        // The lowest star decides: below 1 there is no suit, so the first label says so and the
        // other two are emptied.
        var (stars, colour) = (m_scenePlayerData.m_minstar, GetqulityColor(m_scenePlayerData.m_minstar));
        SetTipOpen(m_taozhuangTipTran, true);
        SetLabel(GetTrans(m_taozhuangTipTran, "label"), stars < 1 ? TextData.GetText(NoSuitText) : colour + TextData.GetText(EnumText.ET_StarSuit, $"{stars}"));
        SetLabel(GetTrans(m_taozhuangTipTran, "label2"), stars < 1 ? "" : colour + TextData.GetText(EnumText.ET_PowerPlus) + m_equipBuff.score);
        SetLabel(GetTrans(m_taozhuangTipTran, "label3"), stars < 1 ? "" : colour + m_equipBuff.describeRemark);
    }

    private void CloseTaoZhuangTip() => SetTipOpen(m_taozhuangTipTran, false);

    private void OnEquipClicked(int pos)
    {
        const int OfAnother = 80;
        if (pos > Slots)
        {
            Log.Error($"pos {pos}out of equip pos");
        }
        else if (GetEquipData(pos) is { m_tableData: not null } piece)
        {
            // The tip gets its data before it is opened. The whole equipment goes along with the
            // clicked piece.
            PacksackTipWindow.SetTipsInfo(m_equipData, m_holeMap, new() { m_equip = piece, m_type = OfAnother }, false, false, false);
            OpenWindow(TarvoWindowEnum.packsack_tips_ui_window, 1);
        }
    }

    private void UpdateDecorationInfo()
    {
        const int Ornaments = 108;
        // The ornament tab borrows the right side of the equipment tab and hides its power display
        // there; UpdateEquipInfo turns that on again.
        Right(RoleInformationType.Equip).OwnActive = true;
        SetActive(GetTrans(Right(RoleInformationType.Equip), "zdl_root"), false);
        InitEquipScrollView();
        CloseWeaponInfoTip();
        ShowPower(GetFightScore(Ornaments, 0));
        foreach (var (index, slot) in m_weaponTrans.Index())
        {
            // Gives null past the end, so with 5 ornaments slots 6 to 8 are drawn empty and
            // without a glow.
            var ornament = m_weapons.ElementAtOrDefault(index);
            ShowThing(slot, ornament?.icon);
            SetDecorateTexiao(slot, ornament?.qualityid ?? 0);
            if (ornament != null)
            {
                SetQulity(GetTrans(slot, "quality"), ornament.qualityid);
            }
        }
    }

    private void OnWeaponClicked(int pos)
    {
        // Positions count from 1, places from 0. A position outside the list finds nothing and is
        // ignored.
        if (m_weapons.ElementAtOrDefault(pos - 1) is not { } ornament)
        {
            return;
        }
        var tip = m_weaponInfoTran;
        SetTipOpen(tip, true);
        SetSprite(GetTrans(tip, "ico"), ornament.icon);
        SetLabel(GetTrans(tip, "name"), ornament.name);
        SetLabel(GetTrans(tip, "cuilian_lv"), ornament.equiplevel);
        SetQulity(GetTrans(tip, "quality"), ornament.qualityid);
        // Numbered before the zeros are dropped, so a value at place 2 keeps text ET_AttackLine +
        // 2 even if both before it are 0. Each text is then split into name, value and icon.
        var gains = new AttributeSet(ornament).Values[..7].Index().Where(gain => gain.Item != 0)
            .Select(gain => TextData.GetText(EnumText.ET_AttackLine + gain.Index, $"{gain.Item}").Split(ConstantsData.GetSplitStrConstant())).ToList();
        // The tip has two lines, so a third gain would not be shown, and a line without a gain is
        // hidden.
        foreach (var (index, line) in Numbered(tip!, "attr", 2).Index())
        {
            SetActive(line, index < gains.Count);
            if (gains.ElementAtOrDefault(index) is [var name, var value, var icon, ..])
            {
                SetLabel(line, GetqulityColor(ornament.qualityid) + name + value);
                SetSprite(GetTrans(line, "ico"), icon);
            }
        }
    }

    private void CloseWeaponInfoTip() => SetTipOpen(m_weaponInfoTran, false);
}
