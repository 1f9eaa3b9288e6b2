/*
 * Shows one general at full screen, pages through the roster, and runs summoning, star-up,
 * awakening and the gear window from the same page. Opened takes the entry from ETD_CardSelect and
 * hands it to Refresh, which stores it in m_currentCard and redraws the stage, the stars, the
 * action button and the right-hand tab. Clicks go through Click, and the main button through Act,
 * whose answers end in Refresh again with the new entry. The drawing methods read m_currentCard
 * and m_rightState, so both have to be set before ShowRight runs.
 */
namespace Client;

/// <summary>One general on a page of his own: the line of the roster that stands under <c>ETD_CardSelect</c>.</summary>
public sealed class HandleNewCardInfoWindow : GeneralWindow
{
    /// <summary>
    /// TopStar splits the main button: below 5 stars it raises stars, at 5 it turns to awakening.
    /// Slots counts the active and the passive slots alike, and Grades bounds the awakening rows
    /// that ListPassives reads.
    /// </summary>
    private const int SkillTab = 0, AttributeTab = 1, TopStar = 5, Slots = 3, Flames = 5, Grades = 3;

    /// <summary>The states of gear, by the number that the name of a slot holds.</summary>
    private static readonly EquipType[] s_gearKinds = [EquipType.Weared, EquipType.Canweared, EquipType.Nolevel, EquipType.CanCombain, EquipType.Nowear];

    /// <summary>
    /// Skill IDs for the passive slots by position: the star skills first, then awakening skills
    /// that replace none of them. Unlocked skills stand here too. Index i must mean the same slot
    /// here and in m_replaceSkill, so ListPassives clears and fills both together.
    /// </summary>
    private readonly List<int> m_unActiveSkill = [];

    /// <summary>What stands beside each of those: the skill that an awakening puts there, with its grade; grade 0 for a skill of his stars.</summary>
    private readonly List<(int Skill, int Grade)> m_replaceSkill = [];
    /// <summary>
    /// Its m_card stays null until a first Refresh succeeds, which is why Click tests it before
    /// acting on the general.
    /// </summary>
    private CCardSys.CCardState m_currentCard;
    /// <summary>
    /// SkillTab or AttributeTab. Refresh leaves it alone, so the chosen tab survives paging to
    /// another general.
    /// </summary>
    private int m_rightState;

    protected override bool IsSystemWindow => true;

    protected override bool IsFullCoverage => true;

    protected override void Opened(int state)
    {
        if (UITempDataPool.GetData(EnumUITempData.ETD_CardSelect) is CCardSys.CCardState entry)
        {
            Refresh(entry);
            TriggerNewPlayerGuideUIWindow();
        }
    }

    protected override void Closed(int state) => EventSys.Instance.AddEvent(Event.UI_Msg_RefreshMainWindow);

    public override void Click(Node obj)
    {
        // Order matters here: the cases above the null test work without a general, those below it
        // pass m_card on and rely on the test having caught null.
        switch (obj.Name)
        {
            case "step2" or "step3" or "step5":
                TurnTo(obj.Name);
                break;
            case "btn_close" when m_open:
                InitWindow(false, 0);
                break;
            case "return":
                OpenWindow(TarvoWindowEnum.CardSys_ui_window);
                break;
            case "nextCard" or "preCard":
                // m_index counts from 1 and the list from 0: at m_index 3, nextCard reads position
                // 3 (the fourth general) and preCard position 1 (the second). Past either end the
                // default entry has no card, so Refresh returns and the page stays as it is.
                Refresh(Generals.CardList.ElementAtOrDefault(m_currentCard.m_index - 1 + (obj.Name == "nextCard" ? 1 : -1)));
                break;
            case var _ when m_currentCard.m_card == null:
                break;
            case "btn_yq1" or "btn_yq2":
                m_rightState = obj.Name == "btn_yq2" ? AttributeTab : SkillTab;
                ShowRight(m_currentCard.m_card);
                break;
            case "commonbtn":
                Act(m_currentCard.m_card);
                break;
            case var name when name.Contains("cardEquip"):
                OpenGear(m_currentCard.m_card, name.Split('_'));
                break;
        }
    }

    private void Refresh(CCardSys.CCardState entry)
    {
        // Answers from the server can arrive after the window was closed or destroyed, and paging
        // can hand over an empty entry; in each case the page and m_currentCard keep what they
        // had.
        if (entry.m_card is not { } card || IsDestroyed || !m_open)
        {
            return;
        }
        // Must come before ShowRight, because ShowAction reads ownership from this field and not
        // from the card.
        m_currentCard = entry;
        var stage = GetTrans("card3dview")!;
        Card3DView.AddTo(stage).InitCard(card, "", GetTrans(stage, "cardTexture"), this, GetTrans(stage, "cardpersonRoot"),
            aniType: CDragRotate.InitModelAniType.Idle);
        Write(GetTrans("center"), "cardStar", GetCardStar(card.m_starLevel));
        CardInitInfo(card, GetTrans("cardinfo")!);
        SetGray(GetTrans("btn_jj"), false, false);
        SetClickable(GetTrans("btn_jj"), false);
        Hide(Node, "cardEquipRoot", "topAdvLv", "btn_AE", "btn_jj", "ToolTips_ui_window");
        ShowRight(card);
    }

    private void ShowRight(CCardSys.CCard card)
    {
        ShowAction(card);
        ShowTab(m_rightState == AttributeTab);
        if (m_rightState == AttributeTab)
        {
            ShowAttributes(new(card, 1));
        }
        else
        {
            ShowSkills(card);
        }
    }

    private void ShowAction(CCardSys.CCard card)
    {
        // Only an owned general at 5 stars gets the awakening panel; one not yet owned keeps the
        // summon and star panel whatever his stars.
        var awakens = m_currentCard.IsOwned && card.m_starLevel == TopStar;
        SetActive("callorstar", !awakens);
        SetActive("zhuling", awakens && card.CheckCanWakeOrInput());
        // The button disappears in one case only: at top star with nothing left to awaken or
        // infuse.
        SetActive("commonbtn", !awakens || card.CheckCanWakeOrInput());
        // Not owned gives the summon text. Owned at 5 stars gives awaken when IsWakeDue, otherwise
        // infuse. Owned below 5 stars, ZhulingOrStar picks between infuse and star up.
        Write("commonbtn", TextData.GetText(
            !m_currentCard.IsOwned ? SummonText : awakens ? card.IsWakeDue ? AwakenText : InfuseText : card.ZhulingOrStar() ? InfuseText : StarUpText));
        if (!awakens)
        {
            // A general not yet owned is priced from his own star-up fields, whose coin figure
            // Summon also uses; an owned one from StarCost, as in Act.
            var (item, count, coins) = m_currentCard.IsOwned ? card.StarCost(isOther: false) : (card.m_starUpItem, card.m_starUpItemNum, card.m_starUpCoinNum);
            ShowFrame(GetTrans("callorstar", "frame0"), item, count);
            Write("label_cost", GoldText(coins, $"{coins}"));
            return;
        }
        // There are two material frames; a cost missing from m_wakeList passes a null item, which
        // hides its frame.
        for (var i = 0; i < 2; i++)
        {
            var cost = card.m_wakeList.ElementAtOrDefault(i);
            ShowFrame(GetTrans("zhuling", $"frame{i}"), cost == null ? null : GetResItem(cost.id), cost?.num ?? 0);
        }
        for (var i = 0; i < Flames; i++)
        {
            // With m_wakeUpInputTime at 2, flame0 and flame1 are lit and the other three are off.
            SetActive($"flame{i}", i < card.m_wakeUpInputTime);
        }
    }

    private void ShowFrame(Node? frame, ResItem? item, int count)
    {
        SetActive(frame, item != null);
        if (item != null)
        {
            // Reads as held over needed, for example 3/10.
            Write(frame, "text", $"{PackSys.Instance.GetItemByID(item.ID).num}/{count}");
            Write(frame, "label", item.name);
            SetItemQulity(GetTrans(frame, "frame"), item);
            SetSprite(GetTrans(frame, "icon"), item.icon);
        }
    }

    private void ShowSkills(CCardSys.CCard card)
    {
        // Has to run first, since the passive slots below read the two lists it rebuilds.
        ListPassives(card);
        var blows = TableLoader.Instance.Find<ResMonster>(card.m_monsterID)?.skill ?? [];
        for (var i = 0; i < Slots; i++)
        {
            var blow = TableLoader.Instance.Find<ResSkill>(blows.ElementAtOrDefault(i));
            ShowSlot(GetTrans($"initiative{i + 1}"), blow?.Name, blow?.Describe, blow?.SkillIcon, null);
            var gift = Generals.GetResCardSkill(m_unActiveSkill.ElementAtOrDefault(i));
            var grade = m_replaceSkill.ElementAtOrDefault(i).Grade;
            // The first places belong to star skills and lock by star level; places after them
            // lock by awakening grade. With m_wakeUpSort 1, a skill of grade 2 carries the lock
            // text for 2 and one of grade 1 carries none. A place past the end of both lists gets
            // grade 0.
            ShowSlot(GetTrans($"passive{i + 1}"), gift?.name, gift?.describ, gift?.icon, card.m_skillList.ElementAtOrDefault(i) is { } ofStar
                ? ofStar.m_isOpen ? null : CardSkillModule.LockText(ofStar.m_openStarLv, false)
                : card.m_wakeUpSort >= grade ? null : CardSkillModule.LockText(grade, true));
        }
    }

    private void ListPassives(CCardSys.CCard card)
    {
        m_unActiveSkill.Clear();
        m_replaceSkill.Clear();
        m_unActiveSkill.AddRange(card.m_skillList.Select(skill => skill.m_skill.ID));
        m_replaceSkill.AddRange(m_unActiveSkill.Select(id => (id, 0)));
        // Stops at the first grade without a row, so a gap hides the grades after it.
        for (var grade = 1; grade <= Grades && Generals.GetResCardWakeUp(card.m_id, grade) is { } row; grade++)
        {
            // An awakening that replaces a listed skill takes over its place; any other is
            // appended. With skills 11 and 12 and a grade 2 row turning 12 into 40,
            // m_replaceSkill[1] becomes (40, 2), while place 1 here stays 12 at m_wakeUpSort 1 and
            // becomes 40 at 2.
            if (m_unActiveSkill.IndexOf(row.replaceSkill) is >= 0 and var place)
            {
                m_replaceSkill[place] = (row.skill, grade);
                m_unActiveSkill[place] = card.m_wakeUpSort >= grade ? row.skill : row.replaceSkill;
                continue;
            }
            m_unActiveSkill.Add(row.skill);
            m_replaceSkill.Add((row.skill, grade));
        }
    }

    /// <param name="name">Null hides the slot.</param>
    /// <param name="lockText">Null for a skill that he has.</param>
    private void ShowSlot(Node? slot, string? name, string? description, string? icon, string? lockText)
    {
        SetActive(slot, name != null);
        if (slot == null || name == null)
        {
            return;
        }
        ShowLook(slot, "lock");
        Show(slot, "name", lockText == null);
        Write(slot, "name", name);
        Settouched(slot);
        // Assigned anew at each drawing, so the handler holds the texts of the skill now in the
        // slot. Pressing fills and shows the shared tip, releasing hides it.
        Listener.Of(slot).Press = (pressed, isDown) =>
        {
            var tip = GetTrans("ToolTips_ui_window");
            SetActive(tip, isDown && CheckBtnCanClickBase(pressed));
            Write(tip, "skilllname", name);
            Write(tip, "DescItem", description);
            Show(tip, "lockType", lockText != null);
            ShowLook(tip, "lockType");
        };

        // Serves both the slot and the tip, which differ only in the label that takes the lock
        // text.
        void ShowLook(Node? root, string lockLabel)
        {
            SetSprite(GetTrans(root, "icon"), icon);
            SetGray(GetTrans(root, "icon"), lockText != null, false);
            Show(root, "lock", lockText != null);
            Write(root, lockLabel, lockText);
        }
    }

    private void ShowAttributes(AttributeSet attributes)
    {
        for (var i = 0; i < BasicAttributes; i++)
        {
            // Two attributes share a line, even ones right and odd ones left: number 5 goes to
            // attr_left of attrItem2. Anything but exactly three parts hides that half.
            var (line, parts) = (GetTrans($"attrItem{i / 2}", i % 2 == 0 ? "attr_right" : "attr_left"), AttributeParts(i, attributes.Values[i]));
            SetActive(line, parts.Length == 3);
            if (parts is [var name, var value, var icon])
            {
                SetLabel(line, name);
                Write(line, "title1", value);
                SetSprite(GetTrans(line, "bg"), icon);
            }
        }
    }

    /// <summary>
    /// The branches mirror the cases in ShowAction, so the button does what its text says; change
    /// both together.
    /// </summary>
    private void Act(CCardSys.CCard card)
    {
        if (!m_currentCard.IsOwned)
        {
            AskSummon(card, () => Summon(card));
        }
        else if (card.m_starLevel < TopStar)
        {
            var cost = card.StarCost(isOther: false);
            AskStar(cost, () => SendStarStep(card, cost.Item, step => OnStarStep(card, step)));
        }
        else
        {
            Generals.SendNetReq_WakeUp(card, card.IsWakeDue, hasAwakened => OnWakeStep(card, hasAwakened), null);
        }
    }

    private void Summon(CCardSys.CCard card)
    {
        // The request is passed as a continuation, to be sent once the coins are settled.
        CoinNeedExchange(card.m_starUpCoinNum, () => SendNetRequest(
            CS_CMD.CS_LOGIC_CMD_CARD_SUMMON, new() { cardSummon = new() { id = card.m_id } }, Summoned, Generals.HandleNetErr));

        void Summoned(SCPackage answer)
        {
            var entry = Generals.SummonCard(answer.body);
            Refresh(entry);
            UITempDataPool.InsetData(EnumUITempData.ETD_GetCardID, card.m_id);
            UITempDataPool.InsetData(EnumUITempData.ETD_CardSelect, entry);
            OpenWindow(TarvoWindowEnum.cardGet_ui_window);
        }
    }

    private void OnStarStep(CCardSys.CCard before, SCCardStarUpRsp step)
    {
        var entry = Generals.StarUpCard(before, step);
        UITempDataPool.InsetData(EnumUITempData.ETD_CardSelect, entry);
        Replay(GetTrans("fxShengXing"));
        // Relies on before still holding the old star level after StarUpCard: 3 to 4 celebrates,
        // while a step that stays at 3 only replays the effect.
        if (step.star_level > before.m_starLevel)
        {
            Celebrate(before, entry.m_card, isAwakening: false);
        }
        Refresh(entry);
    }

    private void OnWakeStep(CCardSys.CCard before, bool hasAwakened)
    {
        // A failure in the lookup, the celebration or the redraw is logged here and does not reach
        // the network callback.
        try
        {
            var entry = Generals.GetCCardState(before.m_id);
            if (hasAwakened)
            {
                Celebrate(before, entry.m_card, isAwakening: true);
            }
            Refresh(entry);
        }
        catch (Exception fault)
        {
            Log.Error($"card upinfo err : {fault}");
        }
    }

    /// <param name="parts">Of the slot's name: item, kind, place.</param>
    private void OpenGear(CCardSys.CCard card, string[] parts)
    {
        // The first three parts of the name must be numbers, otherwise the click is ignored. A
        // name starting 1203_3_2 means item 1203, kind CanCombain, place 2.
        if (parts.Length < 3 || Number(parts[0]) is not { } item || Number(parts[1]) is not { } kind || Number(parts[2]) is not { } place)
        {
            return;
        }
        if (kind >= 0 && kind < s_gearKinds.Length)
        {
            EquipDescribWindow.InitWindowByEquip(s_gearKinds[kind], GetResItem(item), card, 1);
        }
        // Paging changes m_currentCard without touching the pool, so the entry is written again
        // before leaving the page.
        UITempDataPool.InsetData(EnumUITempData.ETD_CardSelect, m_currentCard);
        UITempDataPool.InsetData(EnumUITempData.ETD_CardEquipIndex, place);
        OpenWindow(TarvoWindowEnum.EquipDescrib_ui_window);
        CFuBenSys.Instance.saveWantItemNum(1);
    }
}
