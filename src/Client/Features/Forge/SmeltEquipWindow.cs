/*
 * Draws the grid of pieces that can be melted and a preview of what the stamp would gain from the
 * chosen ones. SmeltSys owns the candidates, the choice and the preview; this window only asks it
 * to change them and then redraws. Cells are tied to candidates by the index in their name, so a
 * rebuilt list needs its cells refilled. A melt runs from Click through SmeltSys to OnSmelted,
 * which plays an effect and refreshes the window when its timer ends.
 */
namespace Client;

/// <summary>Melts spare pieces into the smith's stamp. The parameter may be an entry of the bag, which is then chosen.</summary>
public sealed class SmeltEquipWindow : WorkshopWindow
{
    private const string m_equipItemName = "equipItem", Gain = "[75d16e]";
    private const int FewestCells = 60, CompleteText = 2700000, EnoughText = 2700033;

    /// <summary>The boxes that choose a range of qualities.</summary>
    private static readonly Dictionary<string, (int From, int To)> s_ranges = new()
    {
        ["select0"] = (0, 0),
        ["select1"] = (1, 2),
        ["select3"] = (3, 4),
        ["select5"] = (5, 6)
    };

    private readonly LongPress _longPress = new();
    private TarvoLimitScrollView? m_scrollView;
    private WeaponBagItem? _handedOver;
    private int m_smeltFinishFxSeq;

    private static SmeltSys Smelt => SmeltSys.Instance;

    public override void InitParams(object? parameters) => _handedOver = parameters as WeaponBagItem;

    protected override void Opened(int state)
    {
        HandleCloseWindow();
        RefreshWindow(_handedOver);
    }

    protected override void Closed(int state) => HandleCloseWindow();

    public override void OnWillDestroy()
    {
        CancelTimers();
        base.OnWillDestroy();
    }

    public void RefreshWindow(WeaponBagItem? item)
    {
        // The grid must exist before RefreshEquipItem fills it, since RefillCells does nothing
        // without one. The details come last because they read the choice and preview that
        // RefreshEquipItem has just renewed.
        InitScrollView();
        RefreshEquipItem(item);
        InitWindowDetail();
    }

    public override void Click(Node button)
    {
        // While the fire burns, the cells still show what is gone.
        if (m_smeltFinishFxSeq != 0)
        {
            return;
        }
        if (button.Name == "btn_lianqi")
        {
            Smelt.HandleSmeltEquip(OnSmelted);
        }
        else if (s_ranges.TryGetValue(button.Name, out var range))
        {
            ClickSelectEquipToggle(range.From, range.To, button.Get<Toggle>()?.Value == true);
        }
        // Runs for other buttons too: a name without the cell prefix gives -1, EntryOf then finds
        // no entry, and nothing happens.
        IsClickEquipItem(button);
    }

    private static int[] AttributesOf(ResSmeltUpgrade row) => [row.defense, row.magicDefense, row.hit, row.dodge];

    /// <summary>
    /// Without an earlier row the gains are blanked. With one, a value of 120 against 100 is shown
    /// as 120 and (+20); the order in AttributesOf decides which numbered line each value goes to.
    /// </summary>
    private static void DrawAttributes(Node? panel, ResSmeltUpgrade row, ResSmeltUpgrade? before = null)
    {
        foreach (var (place, value) in AttributesOf(row).Index())
        {
            Put(panel, $"{place + 1}_attr/old_Num1", value);
            Put(panel, $"{place + 1}_attr/new_Num", before == null ? "" : $"{Gain}(+{value - AttributesOf(before)[place]})");
        }
    }

    private static WeaponBagItem? EntryOf(Node cell) => Smelt.SmeltEquipItems.ElementAtOrDefault(NumberIn(cell, m_equipItemName));

    private void InitScrollView() => m_scrollView ??= MakeGrid(GetTrans("scrollView"), GetTrans("item"), InitBagItem, 5, 3);

    private void RefreshEquipItem(WeaponBagItem? item)
    {
        Smelt.RefreshSmeltEquipItem(item);
        RefillCells(true);
        SetActive("empty", Smelt.SmeltEquipItems.Count == 0);
    }

    /// <summary>
    /// Three candidates still give 60 cells, the rest drawn empty; 72 candidates give 72.
    /// </summary>
    private void RefillCells(bool fromStart) => m_scrollView?.InitItemCount(Math.Max(FewestCells, Smelt.SmeltEquipItems.Count), fromStart);

    private void InitBagItem(Node trans, int index)
    {
        // The name has to be set before EntryOf, which reads the index back out of it:
        // "equipItem7" leads to candidate 7.
        trans.Name = m_equipItemName + index;
        var (listener, entry) = (Listener.Of(trans), EntryOf(trans));
        (listener.Press, listener.Click, listener.DragStart) = (onPressProcess, onClickProcess, onDragStartProcess);
        Show(trans, "other", entry != null);
        Show(trans, "select", entry?.m_isSmeltSelected == true);
        if (entry == null)
        {
            return;
        }
        entry.m_strSubName = $"{trans.Parent?.Name}_{index}";
        var piece = entry.m_equip;
        if (piece != null)
        {
            DrawPiece(trans, piece, "level");
        }
        else
        {
            DrawIcon(trans, entry.m_item, "level");
            PutOrHide(trans, "num", entry.m_num > 0 ? Plain + entry.m_num : null);
            // DrawPiece sets the star only for a piece, so a cell refilled with a plain item would
            // otherwise keep an earlier star.
            Hide(trans, "label_star");
        }
        TarvoUITools.CheckGemIsCanShow(trans, entry.m_item, true, null, 0, 2);
        var isAdvised = piece != null && Equipment.IsRemindCanEquip(piece);
        // Banner and Banner3 need opposite values of m_bIfPolished, and Banner2 and Banner3
        // opposite values of isAdvised, so neither pair can show together.
        Show(trans, "Banner", piece is { m_bIfPolished: false });
        Show(trans, "Banner2", !isAdvised && Equipment.CheckEquipCanPolish(piece, true));
        Show(trans, "Banner3", isAdvised && piece!.m_bIfPolished && Equipment.CheckCanWearEquip(piece, EquipPos.None));
        Show(trans, "new", entry.m_isNewGet);
        Show(trans, "hong", entry.m_item?.equiplevel > HeroLevel);
    }

    private void InitWindowDetail()
    {
        var (level, value, preview) = (Smelt.YuxiLevel, Smelt.YuxiValue, Smelt.SmeltYuxiAttribute);
        var row = Smelt.GetSmeltUpgradeData(SmeltSys.Stamp, level) ?? new();
        bool hasChosen = Smelt.SelectSmeltEquipItems.Count > 0, isComplete = Smelt.IsYuxiReachMaxLevel;
        Put(Node, "now_levle", Text((int)EnumText.ET_StampLevel) + level + Text(101012));
        Put(Node, "now_levle/num", hasChosen ? $"{Gain}(+{preview.NewYuxiLevel - level})" : "");
        InitArtifactPrefabAndEffect(row.model, GetTrans("artifactModelRoot"), row.effect);
        DrawAttributes(Show(Node, "attr/attr_now_center", !hasChosen), row);
        Show(Node, "attr/ongoing", hasChosen);
        DrawAttributes(GetTrans("attr", "attr_now"), row);
        // Falls back to the present row where the new level has none, which makes the gains (+0).
        DrawAttributes(GetTrans("attr", "attr_new"), Smelt.GetSmeltUpgradeData(SmeltSys.Stamp, preview.NewYuxiLevel) ?? row, row);
        var bar = Show(Node, "exp_progress", !isComplete);
        Put(bar, "label_exp", $"{(hasChosen ? preview.NewYuxiValue : value)}/{row.costNum}");
        Put(bar, "exp_add", hasChosen ? $"{Gain}+{preview.NewYuxiValue - value}" : "");
        // Once the preview passes a level, the solid bar is emptied and only the added bar shows
        // the fill of the new level. With 30 of 100 and 120 more, the label reads 150/100; if the
        // next level costs 200, the added bar stands at 50/200, or 0.25.
        SetSlider(At(bar, "slider_exp"), hasChosen && preview.NewYuxiLevel > level ? 0 : (float)value / row.costNum);
        SetSlider(At(bar, "slider_exp_add"), hasChosen ? preview.CurYuxiValueRatio : 0);
        SetActive("maxTxt", isComplete);
        SetActive("btn_lianqi", !isComplete);
        SetActive("btn_OK", isComplete);
    }

    /// <summary>
    /// The call to SmeltSys in the condition is what changes the choice. If entries changed, the
    /// grid is refilled without returning to its start. If none did, a tip explains it, except when
    /// a box is cleared and the choice does not fill the last level.
    /// </summary>
    private void ClickSelectEquipToggle(int quality, int nextQuality, bool isSelect)
    {
        if (Smelt.IsYuxiReachMaxLevel)
        {
            ShowTips(CompleteText);
        }
        else if (Smelt.HandleSelectSmeltEquipToggle(quality, nextQuality, isSelect).Count > 0)
        {
            RefillCells(false);
            InitWindowDetail();
        }
        else if (isSelect || Smelt.IsYuxiReachMaxLevelWhenSelectEquip)
        {
            ShowTips(Smelt.IsYuxiReachMaxLevelWhenSelectEquip ? EnoughText : 2700005);
        }
    }

    private void IsClickEquipItem(Node gb)
    {
        if (EntryOf(gb) is not { } entry)
        {
            return;
        }
        // A full choice refuses only further entries; a chosen one can still be dropped to make
        // room.
        if (Smelt.IsYuxiReachMaxLevel || (!entry.m_isSmeltSelected && Smelt.IsYuxiReachMaxLevelWhenSelectEquip))
        {
            ShowTips(Smelt.IsYuxiReachMaxLevel ? CompleteText : EnoughText);
            return;
        }
        Smelt.HandleSelectSmeltEquipItem(NumberIn(gb, m_equipItemName), !entry.m_isSmeltSelected);
        Show(gb, "select", entry.m_isSmeltSelected);
        InitWindowDetail();
    }

    private void onPressProcess(Node cell, bool isPressed)
    {
        if (isPressed && EntryOf(cell) is { } entry)
        {
            // The tip opens only if neither a click nor the start of a drag cancels the press
            // first. Its entry is set before the window opens.
            _longPress.Start(() =>
            {
                PacksackTipWindow.SetTipsInfoHideAllBtn(entry);
                OpenWindow(TarvoWindowEnum.packsack_tips_ui_window);
            });
        }
    }

    /// <summary>
    /// Only ends the long press; choosing the cell is done in Click.
    /// </summary>
    private void onClickProcess(Node cell) => _longPress.Cancel();

    private void onDragStartProcess(Node cell) => _longPress.Cancel();

    private void OnSmelted(WeaponBagItem? none)
    {
        // The answer may arrive after the window was closed or destroyed. SmeltSys has updated its
        // own state by then, so only the drawing is skipped.
        if (IsDestroyed || !m_open)
        {
            return;
        }
        Replay(GetTrans("fx_ronglianjindutiao"));
        m_smeltFinishFxSeq = TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                // Zero lets Click work again. The refresh then rebuilds the candidates, so the
                // melted pieces leave the grid, and IsYuxiLevelUp picks which effect is played.
                m_smeltFinishFxSeq = 0;
                ResetSelectToggle();
                RefreshWindow(null);
                Replay(GetTrans(Smelt.IsYuxiLevelUp ? "fx_shengjiechenggong" : "fx_ronglianchenggong"));
            },
            1);
    }

    private void ResetSelectToggle()
    {
        foreach (var name in s_ranges.Keys)
        {
            GetTrans("selectTab", name)?.Get<Toggle>()?.Value = false;
        }
    }

    /// <summary>
    /// Runs on opening as well as on closing, so each opening starts with cleared boxes, hidden
    /// effects and no pending timer.
    /// </summary>
    private void HandleCloseWindow()
    {
        ResetSelectToggle();
        Hide(Node, "fx_ronglianchenggong", "fx_shengjiechenggong", "fx_ronglianjindutiao");
        CancelTimers();
        Smelt.SetIsYuxiReachMaxLevelWhenSelectEquipState(false);
    }

    private void CancelTimers()
    {
        _longPress.Cancel();
        TimerSys.Instance?.RemoveTimerEvt(m_smeltFinishFxSeq);
        // Must go back to zero along with the timer: its callback will no longer do so, and Click
        // ignores everything while this is set.
        m_smeltFinishFxSeq = 0;
    }
}
