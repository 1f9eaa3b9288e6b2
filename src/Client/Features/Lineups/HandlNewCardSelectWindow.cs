/*
 * Lets the player put generals into a lineup, the formation or a territory's party of defenders,
 * all in one window. The open state and m_territoryID decide which of them is edited. A click goes
 * through Pick or PushDownHeroByPos to SaveTeam, which raises an event for the formation and sends
 * a request for the others. After the server's consent the list in Generals is replaced and
 * Refresh reads it back. Until the answer comes, m_isProcess turns away clicks on generals.
 */
namespace Client;

/// <summary>Chooses who stands in a lineup, a party or the formation; the state is the <see cref="CardType"/>.
/// A party of defenders is handed its territory.</summary>
public sealed class HandlNewCardSelectWindow : LineupWindow
{
    private const int PerPage = 5, BusyText = 2300006;

    /// <summary>Set by scripts that open the window; it runs after each change and on leaving.</summary>
    public static Action? m_confirmCB;

    /// <summary>
    /// The order is that of the slots. Outside the formation this can be the very list that
    /// Generals holds, so changes build a new list and leave this one alone.
    /// </summary>
    private List<int> m_curCardlist = [];
    /// <summary>
    /// The generals left by the country filter; the numbers in the cells' names are places in this
    /// list.
    /// </summary>
    private List<CCardSys.CCard> _listed = [];
    private int m_maxSelectNum, m_selectCountry, m_pageIndex, m_territoryID;
    private bool m_isProcess;
    private TarvoButtonGroup m_btnGroup = null!;
    private TarvoLimitScrollView? m_cardScrollView;

    private bool IsFormation => m_selfOpenState == (int)CardType.ECTT_Phalanx;

    private bool IsForTerritories => m_selfOpenState == (int)CardType.ECTT_SlgAttack;

    /// <summary>
    /// The same open state also serves an attacking lineup; only a territory above 0 makes it a
    /// defence.
    /// </summary>
    private bool IsDefence => IsForTerritories && m_territoryID > 0;

    /// <summary>
    /// The formation uses the nodes from hero_0, the others from hero_1, so hero_1 is place 1 in a
    /// formation but place 0 in a lineup.
    /// </summary>
    private int m_startIndex => IsFormation ? 0 : 1;

    /// <summary>Adds a general to the lineup in use, and suggests the next one who waits.</summary>
    public static void PickFight(CCardSys.CCardState state)
    {
        Generals.m_hasNewCardWindowWait = false;
        if (state.m_card is { } card)
        {
            // The last two arguments are the refused and the saved case: generals still waiting
            // get their turn either way.
            SendLineup(Generals.m_useTeamId, [.. Generals.m_cardTeamList[Generals.m_useTeamId], card.m_id], SuggestNext, SuggestNext);
        }

        static void SuggestNext()
        {
            if (Generals.m_newPickCards.Count > 0)
            {
                Generals.CheckCanPickFight();
            }
        }
    }

    public void SendDefenceParty(int territoryID, List<int> cards) => SendParty(territoryID, cards, Generals.HandleNetErr, () => CloseSelf());

    /// <summary>
    /// Parameters that are not a number leave the territory as it was; Closed is what sets it back
    /// to 0.
    /// </summary>
    public override void InitParams(object? parameters) => m_territoryID = parameters as int? ?? m_territoryID;

    protected override void Opened(int state)
    {
        // A lineup counts its slots up to the first one still locked: if they open at levels 1, 10
        // and 20, a player at level 12 may choose two.
        m_maxSelectNum = IsFormation ? Formation.m_curPhalanxPosCount
            : Enumerable.Range(0, Slots).TakeWhile(slot => LevelOfSlot(slot) <= CAccMgr.Instance.Level).Count();
        (m_selectCountry, m_pageIndex, m_isProcess) = (0, 0, false);
        m_btnGroup.ClickButton(GetTrans("0_country"), true);
        // Only the formation keeps this list; for the others Refresh replaces it at once with the
        // one in Generals.
        m_curCardlist = Formation.PlacedOrAsked;
        Refresh(true);
    }

    /// <summary>
    /// Both are cleared so that the next opening doesn't inherit a script's function or a
    /// territory.
    /// </summary>
    protected override void Closed(int state) => (m_confirmCB, m_territoryID) = (null, 0);

    public override void SetScrollViewCanDrag(bool canDrag)
    {
        base.SetScrollViewCanDrag(canDrag);
        // The scroll view is first made in Refresh, so a call may come before it exists.
        m_cardScrollView?.SetCanDrag(canDrag);
    }

    /// <summary>The window forgets the script's function when it closes.</summary>
    public override void HandleClickBtnClose()
    {
        m_confirmCB?.Invoke();
        base.HandleClickBtnClose();
    }

    public override void Click(Node obj)
    {
        // Reduces names such as "2_country" or "hero_3" to their kind; a name without any of these
        // parts stands for itself.
        var kind = Array.Find(["country", "cardHeadItem", "hero"], part => obj.Name.Contains(part, StringComparison.Ordinal)) ?? obj.Name;
        switch (kind)
        {
            // The two refusals must come first: a case whose condition fails lets the click go on
            // to the cases below.
            case "cardHeadItem" or "confirm_btn" or "hero" when RefusesInLevel():
                break;
            case "cardHeadItem" or "hero" when m_isProcess:
                ShowTips(BusyText);
                break;
            case "btn_bg" or "btn_close" or "fight_btn" or "confirm_btn":
                // Called before closing, since Closed drops the function.
                m_confirmCB?.Invoke();
                CloseSelf();
                if (kind is "fight_btn" or "confirm_btn")
                {
                    EventSys.Instance.AddEvent(Event.ChangePhalanx);
                }
                break;
            case "country" when m_btnGroup.ClickButton(obj):
                // Country 0 stands for all, and also serves a button without a number.
                m_selectCountry = LeadingNumber(obj) ?? 0;
                Refresh(true);
                break;
            case "cardHeadItem" when GetCardByIndex(LeadingNumber(obj) ?? -1) is { } card:
                Pick(card.m_id);
                break;
            case "hero" when TarvoUITools.NumberAfter(obj, "hero_") is { } slot:
                // Turns the node into a place in the list: on the formation's second page hero_2
                // is 2 - 0 + 5 = 7.
                PushDownHeroByPos(slot - m_startIndex + (PerPage * m_pageIndex));
                break;
            case "arrow" or "arrow1":
                // Counts from the last place, not from the number of places: ten places end at
                // page 9 / 5 = 1, where 10 / 5 would add an empty page.
                m_pageIndex = Math.Clamp(m_pageIndex + (kind == "arrow" ? -1 : 1), 0, Math.Max(m_maxSelectNum - 1, 0) / PerPage);
                InitBottom();
                break;
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_btnGroup = new(GetTrans("btnGroupRoot"));
        EventSys.Instance.AddHandler(Event.ChangePhalanxCard, OnFormationChanged);
    }

    private static void SendLineup(int type, List<int> members, Action? refused, Action saved)
    {
        CSCardChangeTeamMember change = new() { tid = type };
        change.cids.AddRange(members);
        SendNetRequest(
            CS_CMD.CS_LOGIC_CMD_CARD_CHANGETEAMMEMBER, new() { CardChangeTeamMember = change },
            _ =>
            {
                // Stored under the lineup's own type, so the answer lands in the right list even
                // if the window now shows another.
                Generals.m_cardTeamList[type] = members;
                if (type == Generals.m_useTeamId)
                {
                    Generals.SetUseTeamId(type);
                    EventSys.Instance.AddEvent(Event.UI_Msg_UpdateCardTeam);
                }
                saved();
            },
            () =>
            {
                // Refusals of a lineup are reported here, before the caller's own step; SendParty
                // leaves everything to its caller.
                Generals.HandleNetErr();
                refused?.Invoke();
            });
    }

    private static void SendParty(int territory, List<int> members, Action refused, Action saved)
    {
        CSCardSlgSetDefend party = new() { area_id = territory, kind = 0 };
        party.cards.AddRange(members);
        SendNetRequest(
            CS_CMD.CS_LOGIC_CMD_CARD_SLG_SET_DEFEND, new() { cardSlgSetDefend = party },
            _ =>
            {
                Generals.m_SlgDefenceCardList[territory] = members;
                saved();
            },
            () => refused());
    }

    private void OnFormationChanged()
    {
        // The handler is added when the window is created, so the event can also arrive while it
        // is closed or editing a lineup.
        if (m_open && IsFormation)
        {
            Refresh(false);
        }
    }

    /// <summary>
    /// A place outside the list, such as the -1 for a name without a number, gives null, and the
    /// click does nothing.
    /// </summary>
    private CCardSys.CCard? GetCardByIndex(int index) => _listed.ElementAtOrDefault(index);

    private void Pick(int general)
    {
        const int ElsewhereText = 3370053, FullText = 3167;
        // Tested before the limits, so a chosen general can be taken out even when the lineup is
        // full or he has a duty.
        if (m_curCardlist.Contains(general))
        {
            PushDownHeroByPos(m_curCardlist.IndexOf(general));
        }
        else if (IsForTerritories && Generals.GetCardSlgState(general) > 0)
        {
            ShowTips(ElsewhereText);
        }
        else if (m_curCardlist.Count >= m_maxSelectNum)
        {
            ShowTips(FullText);
        }
        else
        {
            SaveTeam([.. m_curCardlist, general], m_territoryID);
        }
    }

    private void PushDownHeroByPos(int index)
    {
        // Taking out the last defender leaves the territory without a party, so the player is
        // asked first.
        if (IsDefence && m_curCardlist.Count == 1 && index == 0)
        {
            SLGLastCardPushDownByPosOpration();
        }
        else if (index < m_curCardlist.Count)
        {
            // Empty slots lie beyond the list and are ignored. Those behind the removed general
            // move up: without place 1, [a, b, c] becomes [a, c].
            SaveTeam([.. m_curCardlist.Where((_, place) => place != index)], 0);
        }
    }

    private void SLGLastCardPushDownByPosOpration()
    {
        const int GiveUpText = 3370044;
        HandleErrorWindow.Ask(TextData.GetText(GiveUpText), () =>
        {
            // Dropped first, because both SaveTeam and the leaving would otherwise call it.
            m_confirmCB = null;
            // Must come before CloseSelf: Closed sets the territory to 0, and the empty list would
            // then be sent for the attacking lineup.
            SaveTeam([], m_territoryID);
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.TerritoryLandInfo_ui_window, false);
            CloseSelf();
        });
    }

    /// <summary>A lineup changes only when the server has agreed, so a refusal leaves nothing to undo.</summary>
    private void SaveTeam(List<int> members, int toldTerritory)
    {
        // Kept for the answer, which may arrive when the window has been opened in another state.
        var type = m_selfOpenState;
        if (IsFormation)
        {
            // The list is assigned before the event goes out, so a handler that leads back to
            // Refresh already finds the new members. No answer is awaited, and m_isProcess stays
            // down.
            EventSys.Instance.AddEventNow(Event.SaveSetCard, 1, m_curCardlist = members);
            return;
        }
        // Leaves before m_isProcess is raised; with nothing sent, no answer would come to lower
        // it.
        if (m_hasWaitCall)
        {
            ShowTips(BusyText);
            return;
        }
        m_isProcess = true;
        if (IsDefence)
        {
            SendParty(m_territoryID, members, Unblock, Saved);
        }
        else
        {
            SendLineup(type, members, Unblock, Saved);
        }
        m_confirmCB?.Invoke();

        void Unblock() => m_isProcess = false;

        void Saved()
        {
            Unblock();
            if (m_open && !IsDestroyed)
            {
                Refresh(false);
            }
            // Goes out even if the window has closed. The territory is only told to the listeners;
            // which party is saved was decided by IsDefence.
            EventSys.Instance.AddEventNow(Event.UI_Msg_CardUpdate, type, toldTerritory);
        }
    }

    private void Refresh(bool fromTop)
    {
        // Picks for the formation may be ahead of its answers.
        m_curCardlist = IsFormation ? m_curCardlist
            : (IsDefence ? Generals.m_SlgDefenceCardList.GetValueOrDefault(m_territoryID) : Generals.m_cardTeamList.GetValueOrDefault(m_selfOpenState)) ?? [];
        _listed = Generals.GetEnableCardList().FindAll(card => m_selectCountry == 0 || card.m_country == m_selectCountry);
        m_cardScrollView ??= TarvoLimitScrollView.Column(GetTrans("state0ScrollView")!, GetTrans("item_root", "cardHeadItem")!, InitCardSysItem, 3);
        // Must follow the new _listed, from which the cells are filled by index.
        m_cardScrollView.InitItemCount(_listed.Count, fromTop);
        SetActive("nobody", _listed.Count == 0);
        InitBottom();
    }

    private void InitCardSysItem(Node cell, int index)
    {
        const int Attacks = 1, Defends = 2;
        if (GetCardByIndex(index) is not { } card)
        {
            return;
        }
        var (isChosen, duty) = (m_curCardlist.Contains(card.m_id), IsForTerritories ? Generals.GetCardSlgState(card.m_id) : 0);
        // The click reads this number back, so a reused cell needs its name renewed with each
        // general.
        cell.Name = index + "_cardHeadItem";
        ShowFace(GetTrans(cell, "headRoot"), "ico_pic", "square_qulity", card);
        ShowRank(GetTrans(cell, "cardStar"), GetTrans(cell, "Awaken1"), card);
        Write(cell, "cardName", card.m_name);
        // For territories a general is grey when he has any duty, elsewhere when he is already in
        // this lineup.
        SetGray(GetTrans(cell, "itemRoot"), IsForTerritories ? duty > 0 : isChosen, false);
        Show(cell, "select", isChosen);
        Show(cell, "cardState", duty > 0);
        Show(cell, "zhengzhanRoot", duty == Attacks);
        Show(cell, "fangshouRoot", duty == Defends);
    }

    private void InitBottom()
    {
        var row = GetTrans("selectHeroRoot");
        Show(row, "fight_score", IsForTerritories);
        Write(GetTrans(row, "fight_score"), "num", $"{m_curCardlist.Sum(CombatValue.GetCardCombatByID)}");
        SetActive("arrow", IsFormation);
        SetActive("arrow1", IsFormation);
        for (var slot = 0; slot < PerPage; slot++)
        {
            // The formation shows all five nodes; a lineup leaves out hero_0 and those beyond its
            // number of slots.
            var (node, isShown) = (GetTrans(row, $"hero_{slot}"), IsFormation || slot is >= 1 and <= Slots);
            SetActive(node, isShown);
            if (isShown)
            {
                InitCard(node, slot - m_startIndex + (PerPage * m_pageIndex));
            }
        }
    }

    private void InitCard(Node? slot, int index)
    {
        const int NotYetText = 102001;
        var isOpen = IsFormation || CAccMgr.Instance.Level >= LevelOfSlot(index);
        // Stays null for a locked or an empty place.
        var card = isOpen && index < m_curCardlist.Count ? Generals.GetCCardState(m_curCardlist[index]).m_card : null;
        ShowFace(slot, "ico_head", "ico_frame", card);
        ShowRank(GetTrans(slot, "star_level"), GetTrans(slot, "Awaken"), card);
        Show(slot, "lock", !isOpen);
        // Marks open places beyond the allowed number: a formation of 7 has them at places 7 to 9
        // of its second page.
        SetLabelActive(GetTrans(slot, "lock_label"), isOpen && index >= m_maxSelectNum ? TextData.GetText(NotYetText) : null);
    }
}
