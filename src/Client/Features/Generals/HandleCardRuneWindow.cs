/*
 * Lists the generals whose runes are open and shows the slots, resonance and buttons of the chosen
 * one. InitParams has to fill cardList and the index before Opened draws. InitWindowDetail builds
 * the list of heads once, sets its length and ends in HandleClickHeadItem, which redraws the right
 * side and also serves clicks on a head. Events come back to InitWindowDetail through Refresh.
 * Clicks are sent on by object name through ClickAction_Dic, so the names given to heads and slots
 * carry their numbers.
 */
namespace Client;

/// <summary>The five runes of each general. The parameter may name one.</summary>
public sealed class HandleCardRuneWindow : GeneralWindow
{
    private const string Head = "cardHeadItem_", SlotName = "item";
    private const int SetText = 6114020, FirstSlotText = 6114028, Nobody = -1;

    private readonly Dictionary<int, Node> cardHeadTransDic = [];
    private Dictionary<string, Action<Node>> ClickAction_Dic = [];
    private TarvoLimitScrollView? m_cardScrollView;
    private List<CCardSys.CCard> cardList = [];
    private int curSelectCardIndex;
    private CardRunePos curSelectCardRunePos;

    /// <summary>
    /// Null when the list is empty or the index lies outside it; the drawing code takes null as "no
    /// general".
    /// </summary>
    private CCardSys.CCard? Card => cardList.ElementAtOrDefault(curSelectCardIndex);

    public override void InitParams(object? parameters)
    {
        curSelectCardIndex = 0;
        ResetCardList(parameters as int? ?? Nobody);
    }

    public void ResetCardList(int id)
    {
        cardList = Generals.GetListOpenRuneCard();
        // A named general is selected, or the first one if he is not in the list. With Nobody the
        // index stays while it fits: index 5 in a list cut to 4 falls back to 0.
        if (id != Nobody || curSelectCardIndex >= cardList.Count)
        {
            curSelectCardIndex = Math.Max(cardList.FindIndex(card => card.m_id == id), 0);
        }
    }

    protected override void Opened(int state) => InitWindowDetail();

    public void InitWindowDetail()
    {
        if (m_cardScrollView == null)
        {
            var (list, cell) = (GetTrans("srollview")!, GetTrans("Left", "cardHeadItem")!);
            m_cardScrollView = TarvoLimitScrollView.GetOrAddLimitScr(list);
            m_cardScrollView.Init(list, cell, ShowHead, null, null, Vector2.Zero, new(3, 3), LimitScrollViewDirection.SVD_Vertical);
            SetActive(cell, false);
        }
        // ShowHead enters the cells again as they are drawn, so the old ones must go before the
        // count is set.
        cardHeadTransDic.Clear();
        m_cardScrollView.InitItemCount(cardList.Count);
        Show(GetTrans("Left"), "title", cardList.Count == 0);
        HandleClickHeadItem(curSelectCardIndex);
    }

    public void HandleClickHeadItem(int index)
    {
        curSelectCardIndex = index;

        // A cell may show another general by now.
        foreach (var head in cardHeadTransDic.Values)
        {
            // The name is compared, not the key: after scrolling, key 2 may hold a cell that is
            // now called cardHeadItem_9.
            Show(head, "select", head.Name == Head + index);
        }
        ShowSlots(Card);
        ShowResonance(Card);
        SetActive("btn_Qualitative", Card != null);
        Show(GetTrans("btn_Qualitative"), "redPoint", Card?.CheckCardCanLeap(Card) == true);
        // Comparing null gives false, so without a general both this button and "Curing" are
        // hidden; with one, exactly one of the two shows.
        SetActive("btn_up", Card?.m_leapTime_Suc < 1);
        Show(GetTrans("btn_up"), "redPoint", Card?.CheckCanWearGreaterRune() == true);
        SetActive("Curing", Card?.m_leapTime_Suc > 0);
        Write(GetTrans("Right", "zdl"), "txt_add_power", $"{Card?.m_rune_combat_value ?? 0}");
    }

    public override void Click(Node obj)
    {
        // Numbered objects are looked up by their prefix, so "cardHeadItem_7" finds the action of
        // "cardHeadItem_"; others go by their full name, and an unknown name does nothing.
        ClickAction_Dic.GetValueOrDefault(Array.Find([Head, SlotName], key => obj.Name.StartsWith(key, StringComparison.Ordinal)) ?? obj.Name)?.Invoke(obj);
    }

    protected override void PreCreateWindow() => RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");

    protected override void CreateWindow()
    {
        base.CreateWindow();
        EventSys.Instance.AddHandler(Event.CardQuaLeap_StateChange, Refresh);
        EventSys.Instance.AddHandler(Event.BagChange, Refresh);
        EventSys.Instance.AddHandler(Event.CardRune_ChangedCardRuneOnCard, OnGeneralChanged);
        ClickAction_Dic = new()
        {
            [Head] = head => HandleClickHeadItem(Number(head.Name.AsSpan(Head.Length)) ?? curSelectCardIndex),
            [SlotName] = ClickSlot,
            ["btn_Qualitative"] = ForGeneral(card => OpenWindow(TarvoWindowEnum.card_quaLeap_ui_window, 0, card, animated: false)),
            ["btn_up"] = ForGeneral(WearBest),
            ["icoResonance"] = Opens(TarvoWindowEnum.Soldier_ui_window_ResonanceTips),
            ["btn_Resonance"] = Opens(TarvoWindowEnum.Soldier_ui_window_ResonanceTips),
            ["btn_shuxin"] = Opens(TarvoWindowEnum.Soldier_ui_window_AttributesTips),
        };

        Action<Node> Opens(TarvoWindowEnum window) => ForGeneral(card => OpenWindow(window, 0, card.m_id, animated: false));

        // Card is read at the click, not when the dictionary is made, so the actions follow the
        // selection without being rebuilt; with no general the click is dropped.
        Action<Node> ForGeneral(Action<CCardSys.CCard> act) => _ =>
        {
            if (Card is { } card)
            {
                act(card);
            }
        };
    }

    private static void WearBest(CCardSys.CCard card)
    {
        const int NothingBetterText = 4025055;
        if (card.CheckCanWearGreaterRune())
        {
            Generals.OneKeyWearCardRune(card.m_id);
        }
        else
        {
            ShowTips(NothingBetterText);
        }
    }

    private void OnGeneralChanged(int general)
    {
        // Changes to other generals are passed over; with no general selected the comparison is
        // false.
        if (general == Card?.m_id)
        {
            Refresh();
        }
    }

    private void Refresh()
    {
        // The handlers are added when the window is created, so events can arrive while it is
        // closed.
        if (m_open)
        {
            InitWindowDetail();
        }
    }

    private void ClickSlot(Node slot)
    {
        if (Number(slot.Name.AsSpan(SlotName.Length)) is not { } number || Card is not { } card)
        {
            return;
        }
        curSelectCardRunePos = (CardRunePos)number;
        if (card.m_leapTime_Suc < 1)
        {
            // General and slot travel in one int, which the tips window takes apart again by
            // division and remainder; the slot number must therefore stay below SlotFactor.
            OpenWindow(TarvoWindowEnum.Soldier_ui_window_CardRuneTips, 0, (card.m_id * SlotFactor) + number, animated: false);
            return;
        }
        // Once he has leapt, a slot only informs: a notice, and the item tips of the rune if there
        // is one.
        ShowTips(SetText);
        if (card.m_dic_card_rune.TryGetValue(curSelectCardRunePos, out var rune))
        {
            ShowItemTips(rune.m_ID);
        }
    }

    private void ShowHead(Node head, int index)
    {
        var card = cardList[index];
        // The cell may have served another index before; clicks and the selection mark read the
        // index from this name, so it has to be renewed at each drawing.
        head.Name = Head + index;
        cardHeadTransDic[index] = head;
        SetCardItemIcon(head, "ico_pic", "square_qulity", card);
        Write(head, "cardName", card.m_name);
        Show(head, "cardStar", !card.CheckIsWake());
        Write(head, "cardStar", GetCardStar(card.m_starLevel));
        Show(head, "star_Awaken", card.CheckIsWake());
        Write(head, "star_label", card.SplitNameWithAwake());
        Show(head, "select", index == curSelectCardIndex);
        Show(head, "redPoint", card.CheckCanLevelUpCardRune() || card.CheckCanWearGreaterRune() || card.CheckCardCanLeap(card));
    }

    private void ShowSlots(CCardSys.CCard? card)
    {
        // The position comes from the name of the slot, while place counts every child, skipped
        // ones included. The texts of empty slots go by place: the third child reads 6114028 + 2,
        // so the order of the children matters.
        foreach (var (place, slot) in GetTrans("itemRoot")!.Children.Index())
        {
            if (!slot.Name.StartsWith(SlotName, StringComparison.Ordinal) || (CardRunePos?)Number(slot.Name.AsSpan(SlotName.Length)) is not { } pos)
            {
                continue;
            }
            var rune = card?.m_dic_card_rune.GetValueOrDefault(pos);
            Show(slot, "ico", rune != null);
            Show(slot, "frame", rune == null);
            Show(slot, "redPoint", card?.CheckCanLevelUpCardRuneByPos(pos) == true || card?.CheckCanWearGreaterRuneByPos(pos) == true);
            if (rune?.m_resItem is not { } item)
            {
                Write(slot, "name", TextData.GetText(FirstSlotText + place));
                continue;
            }
            Show(GetTrans(slot, "ico"), "FX", false);
            SetSprite(GetTrans(slot, "ico"), item.icon);
            Write(slot, "name", GetCardColorByQuality(item.quality) + item.name + TextData.GetText(EnumText.ET_RuneLevel, $"{rune.m_level}"));
        }
    }

    private void ShowResonance(CCardSys.CCard? card)
    {
        const int Leapt = 4;
        var level = card?.card_rune_resonance_level ?? 0;
        var (effects, row) = (GetTrans(GetTrans("Right", "bg2"), "FX"), TableLoader.Instance.Find<ResResonance>(level));
        SetActive(effects, level > 0);
        for (var i = 1; i <= Leapt; i++)
        {
            // A leapt general gets effect 4. Otherwise three levels share one effect: 1 to 3 give
            // 1, 4 to 6 give 2, and 7 or more give 3; level 0 gives 0, which matches none.
            Show(effects, $"ResonanceFX{i}", i == (card?.m_leapTime_Suc > 0 ? Leapt : Math.Min((level + 2) / 3, Leapt - 1)));
        }
        Show(effects, "ActiveResonanceFX", false);
        SetActive("icoResonance", card != null && row != null);
        if (row != null)
        {
            SetSprite(GetTrans("Right", "icoResonance"), row.resonanceicon);
        }
    }
}
