using static Client.TarvoWindowEnum;

namespace Client;

/// <summary>Tells the player what there is to do for his generals, and who has come.</summary>
public sealed partial class CCardSys
{
    public const string GrowthDot = "peiyang", BondDot = "qingyuan", LineupDot = "shangzhen", FormationDot = "zhenfa";

    private const string WearGearDot = "card_equip_wear", RaiseGearDot = "card_equip_starup", WearRuneDot = "card_rune_wear",
        RaiseRuneDot = "card_rune_levelup", LeapDot = "card_rune_leap";

    private const float SuggestionDelay = 0.3f;

    /// <summary>A suggestion for the lineup is on its way, or shown.</summary>
    public bool m_hasNewCardWindowWait;

    /// <summary>Who waits to be suggested.</summary>
    public List<CCard?> m_newPickCards = [];

    private readonly List<RewardItem> m_returnItems = [];
    private readonly Queue<int> _unannounced = [];

    /// <summary>A wait ends with the hero for whom it began.</summary>
    private int _signOuts;

    /// <summary>
    /// Whom the player leaves at home though a place is free. On another server a hero may have the same number, but was hardly made in the same second.
    /// </summary>
    internal static string HomeKey => $"generals_at_home_{CAccMgr.Instance.m_registTime}";

    public static bool CheckSummonCardRedPoint(CCard? card) => card != null && (card.m_hasEnable
        ? card.CheckCanLevelUp() || card.CheckCanStarUp() || card.CheckCanWake() || card.CheckOtherCanUp() || card.CheckOtherCanWake()
            || card.CheckCanStarUpCardEquip() || card.CheckCanWearCardEquip()
        : card.CheckCanCall());

    public static int CompareByBattleScroe(CCard? a, CCard? b) => (a?.m_fightCombat ?? 0).CompareTo(b?.m_fightCombat ?? 0);

    public bool CheckSummonCardRedPoint() => OpenFunctionAdvanceSys.Instance.IsFunctionOpenByFunctionEnum(EnumFunctionID.Fujiang1System)
        && m_cardList.Exists(entry => CheckSummonCardRedPoint(entry.m_card));

    public void RefreshAllRedPoint()
    {
        RefreshDot(GrowthDot);
        RefreshDot(BondDot);
        RefreshDot(LineupDot);
    }

    public bool CheckHasQuest() => _enableCardList.Exists(card => card.CheckCanCall() || CheckCardCanInputOrWake(card.m_id))
        || _dsbCardList.Exists(card => card.CheckCanCall())
        || (PlayerLevel >= OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.QingYuan) && HasRelationsNeedTips());

    public void AddPickCardMember(CCard? card)
    {
        m_newPickCards.Add(card);
        CheckCanPickFight();
    }

    /// <summary>Suggests the first who waits for the lineup in use, or drops him when it has no room for him.</summary>
    public bool CheckCanPickFight()
    {
        // Who stands in it already keeps nobody back.
        m_newPickCards.RemoveAll(card => card == null || Lineup.Contains(card.m_id));
        if (HasRoom && m_newPickCards is [{ } first, ..])
        {
            GameRoot.StartMonoCoroutine(Suggest(first));
            return true;
        }
        RemoveNeedRemindCard();
        return false;
    }

    public bool CheckCanPickHighScoreCardIfHasEmpty()
    {
        if (!CheckCardLineupNumber())
        {
            return false;
        }
        m_newPickCards = [.. _enableCardList];
        m_newPickCards.Sort(CompareByBattleScroe);
        if (m_newPickCards is [{ } first, ..])
        {
            GameRoot.StartMonoCoroutine(Suggest(first));
            return true;
        }
        RemoveNeedRemindCard();
        return false;
    }

    /// <summary>The suggestion gave way to something else before it was answered.</summary>
    internal void SuggestAgain(int id)
    {
        m_hasNewCardWindowWait = false;
        m_newPickCards.Insert(0, GetEnableCardByID(id));
        CheckCanPickFight();
    }

    /// <summary>The player has decided: who is at home now stays there, unless he is still to be suggested.</summary>
    internal void NoteWhoStaysHome()
    {
        var staying = AtHome.Where(card => CheckCardLineupPos() && !m_newPickCards.Exists(other => other?.m_id == card.m_id));
        WrapSys.SaveInKeyStore(HomeKey, string.Join(' ', staying.Select(card => card.m_id)));
    }

    public void RemoveNeedRemindCard() => m_newPickCards.RemoveRange(0, Math.Min(m_newPickCards.Count, 1));

    public void ClearNeedRemindCard()
    {
        m_newPickCards.Clear();
        m_hasNewCardWindowWait = false;
    }

    /// <summary>What a missed leap gives back waits until the miss has been shown.</summary>
    public void StoreItemsDelayShow(RewardItem item) => m_returnItems.Add(item);

    public void ReleaseItemsDelayShow()
    {
        m_returnItems.ForEach(HandleTaskHintWindow.AddTipsItem);
        if (m_returnItems.Count > 0)
        {
            BaseUI.OpenWindow(hint_ui_window);
        }
        m_returnItems.Clear();
    }

    /// <summary>Of several who came together, shows the next when the window has closed on the one before.</summary>
    internal void AnnounceNext()
    {
        if (_unannounced.Count > 0)
        {
            TimerSys.Instance.AddFrameEvtByLeftFrame(() => Announce(_unannounced.TryDequeue(out var id) ? GetEnableCardByID(id) : null), 1);
        }
    }

    /// <summary>Who does not stand in the lineup in use, the strongest first.</summary>
    private IEnumerable<CCard> AtHome => GetEnableCardList().Where(card => !Lineup.Contains(card.m_id));

    private bool HasRoom => CheckCardLineupNumber() && Lineup.Count != GetOpenCardSlotNumber();

    private static void RefreshDot(string name) => RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, name);

    private void BindDots()
    {
        foreach (var (name, check) in ((string, Func<bool>)[])[(GrowthDot, CheckSummonCardRedPoint), (BondDot, HasRelationsNeedTips),
            (LineupDot, CheckCardLineupRedPoint), (WearGearDot, CheckCanWearCardEquip), (RaiseGearDot, CheckCanStarUpCardEquip),
            (WearRuneDot, CheckCanWearCardRune), (RaiseRuneDot, CheckCanLevelUpCardRune), (LeapDot, CheckCanCardLeap)])
        {
            RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, name, check);
        }
    }

    private void Announce(CCard? card)
    {
        if (card == null)
        {
            return;
        }
        if (TarvoWindowMgr.Instance?.GetWindowRoot(cardGet_ui_window) is HandleCardGetWindow { m_open: true, m_selfOpenState: 0 })
        {
            _unannounced.Enqueue(card.m_id);
            return;
        }
        UITempDataPool.InsetData(EnumUITempData.ETD_GetCardID, card.m_id);
        UITempDataPool.InsetData(EnumUITempData.ETD_CardSelect, card);
        BaseUI.OpenWindow(cardGet_ui_window);
    }

    private IEnumerator Suggest(CCard card)
    {
        if (card.m_id == 0)
        {
            RemoveNeedRemindCard();
            yield break;
        }
        if (m_hasNewCardWindowWait || !CheckCardLineupNumber())
        {
            yield break;
        }
        m_hasNewCardWindowWait = true;
        var hero = _signOuts;
        yield return Wait.Seconds(SuggestionDelay);
        // The story may lead straight from a new general into a dungeon: he waits in town.
        yield return PopupWindowManager.UntilQuiet(
            () => GameStateMgr.Instance.GetCurStateType() == EGameStateType.MainCityState && PopupWindowManager.MayOffer(npc_showing_ui_window),
            () => hero != _signOuts);
        if (hero != _signOuts)
        {
            yield break;
        }
        if (LocalSys.Instance.CheckIsPrePublish())
        {
            m_hasNewCardWindowWait = false;
            yield break;
        }
        m_newPickCards.Remove(card);
        if (HasRoom && !Lineup.Contains(card.m_id))
        {
            NewWeaponGetUIWindow.SetCardData(card);
            BaseUI.OpenWindow(new_weapon_get_ui_window);
            yield break;
        }
        // The player has changed the lineup himself meanwhile.
        m_hasNewCardWindowWait = false;
        CheckCanPickFight();
    }

    /// <summary>A place may have opened, or the game was closed before a new general had his.</summary>
    private void SuggestForFreePlaces()
    {
        var staying = (WrapSys.GetStringFromKeyStore(HomeKey) ?? "").Split(' ');
        m_newPickCards.AddRange(AtHome.Where(card => !staying.Contains($"{card.m_id}")).Take(GetOpenCardSlotNumber() - Lineup.Count));
        CheckCanPickFight();
    }

    private void ResetNews()
    {
        _signOuts++;
        ClearNeedRemindCard();
        m_returnItems.Clear();
        _unannounced.Clear();
    }

    private void OnLeapReturnedItem(RewardItem item)
    {
        StoreItemsDelayShow(item);
    }

    private void OnBagChange(ITEM_TYPE? type)
    {
        if (type is null or ITEM_TYPE.TYPE_None or ITEM_TYPE.TYPE_CardEquip or ITEM_TYPE.TYPE_CardEquipFragment)
        {
            _card_equip_max_star_up_exp = null;
        }
    }

    private void OnPlayerLevelUp()
    {
        _is_open_card_equip = _is_open_level_card_rune = null;
        SuggestForFreePlaces();
    }

    private void TellGuide()
    {
        const NewPlayerGuideConditionType ObtainCard = NewPlayerGuideConditionType.ObtainCard;
        if (NewPlayerGuideSys.Instance.IsNeedTrigger(ObtainCard))
        {
            NewPlayerGuideSys.Instance.Trigger(ObtainCard, []);
        }
    }
}
