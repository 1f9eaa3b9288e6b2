/*
 * Brings the bag in line with the changes that the server pushes, and tells other systems of them.
 * onBagChange keeps a push in m_saveBagChangeDataList while _isHolding is set, or else applies it
 * through showBagChange. ResetItemList then hands each entry to the card system, to TellOwners or
 * on to Store, which updates m_packItemList and m_packItemDict. Announce raises the general
 * events, for a held push both on arrival and on release. The items of a push carry new totals,
 * not differences, so pushes must be applied in the order of their arrival.
 */
namespace Client;

public sealed partial class PackSys
{
    private const int NoRoomForPetText = 2610601;
    private const int SilentSource = 150320;
    private const int RunningLowOffer = 7;

    /// <summary>
    /// Oldest first: onBagChange appends, and ReleaseHeld takes from the front.
    /// </summary>
    private readonly List<SCBagChangePush> m_saveBagChangeDataList = [];
    private bool _isHolding;

    /// <summary>Set by a feature that shows a reward in its own way first: changes wait until it is set again.</summary>
    public bool m_isNeedDelayRefresh
    {
        get => _isHolding;
        set
        {
            // Stored before the release, so that a handler that sets the flag meanwhile is not
            // overruled. Setting it to true releases as well: what waited until then is applied,
            // and holding goes on with the next push.
            _isHolding = value;
            ReleaseHeld(showBagChange);
            if (!value)
            {
                TaskSys.Instance.CheckNeedShowRewardItems();
            }
        }
    }

    /// <summary>Applies the changes that wait and stops holding. Their rewards go on waiting until the flag is cleared.</summary>
    public void showDelayBagChangeData()
    {
        ReleaseHeld(showBagChange);
        // Writes the field, because the property's setter would also call
        // CheckNeedShowRewardItems.
        _isHolding = false;
    }

    /// <summary>Applies the changes that wait, without showing their rewards, and stops holding.</summary>
    public void ClearSaveBagChangeDataList()
    {
        // Applying with ResetItemList instead of showBagChange leaves out the reward display; the
        // windows are then refreshed once for all pushes together.
        ReleaseHeld(ResetItemList);
        RefreshDisplays();
        _isHolding = false;
    }

    /// <summary>Takes bound diamonds off before the server has told of it.</summary>
    public bool SubDiamond(int subNum)
    {
        if (FindEntry(ItemIds.BoundDiamonds) is not { } entry || entry.num < subNum)
        {
            return false;
        }
        // The next push brings the total, which Store writes over this number, so the diamonds are
        // not taken off twice.
        entry.num -= subNum;
        EventSys.Instance.AddEventNow(Event.UI_Msg_ChangeMoneyAnim, 2);
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshMainWindow);
        return true;
    }

    /// <summary>
    /// Raises what hangs on one currency. Gold going from 500 to 300 raises DT_CostGold with 200,
    /// while a rise raises no such event; equal totals do nothing.
    /// </summary>
    public void CheckChangeMoney(int id, int prev_num, int next_num)
    {
        if (prev_num == next_num)
        {
            return;
        }
        var events = EventSys.Instance;
        switch (id)
        {
            case ItemIds.LotteryTicket:
                events.AddEventNow(Event.UI_Msg_LotteryDiamondFree);
                break;
            case ItemIds.Gold:
                TellOfMoney(1, Event.DT_CostGold);
                events.AddEvent(Event.UI_Msg_ConstellationCheckIfNeedRefreshTips);
                GoogleMgr.UnlockCoinAchievement(next_num);
                break;
            case ItemIds.BoundDiamonds or ItemIds.Diamonds:
                // Spending either kind of diamond, but not gaining it, makes the activities due
                // for a new request.
                if (id == ItemIds.Diamonds ? TellOfMoney(2, Event.DT_CostActDiamond) : TellOfMoney(4, Event.DT_CostDiamond))
                {
                    TaskSys.Instance.SetActivityNeedRequest(true);
                }
                break;
            case ItemIds.RefiningStone:
                events.AddEvent(Event.UI_Msg_ConstellationCheckIfNeedRefreshTips);
                events.AddEventNow(Event.UI_Msg_ChangeRefiningStone, prev_num, next_num);
                break;
            case ItemIds.SkillPoints:
                SetSkillPoints(next_num);
                break;
        }

        bool TellOfMoney(int label, Event<int> spent)
        {
            events.AddEventNow(Event.UI_Msg_ChangeMoneyAnim, label);
            if (next_num < prev_num)
            {
                events.AddEventNow(spent, prev_num - next_num);
            }
            return next_num < prev_num;
        }
    }

    /// <summary>The patron's rank whose gift this is: 0 for the first purchase, -1 for none.</summary>
    public int IsVipPriceBag(int id) => id == VipSys.Instance.FFPriceBagId
        ? 0
        : Array.Find(TableLoader.Instance.All<VIP>(), rank => id != 0 && VipSys.Instance.GetVipGiftID(rank) == id)?.ID ?? -1;

    public bool checkIsCardByID(int id) => GetResItem(id)?.Kind == ITEM_TYPE.TYPE_Eternal;

    public bool CheckIsTitleByID(int id) => GetResItem(id)?.Kind == ItemTypes.Title;

    public bool CheckIsPetEgg(BagItem entry) => GetResItem(entry.id)?.Kind == ITEM_TYPE.TYPE_Pet && entry.num > 0;

    public bool IsNeedRefreshWeaponWindow(SCPackage package) => package.body?.bagChangePush is { } push && ChangesGoods(push);

    internal void onBagChange(SCPackage package)
    {
        if (package.body?.bagChangePush is not { } push)
        {
            return;
        }
        HandleTaskHintWindow.m_IsChangeBag = true;
        if (_isHolding)
        {
            m_saveBagChangeDataList.Add(push);
        }
        else
        {
            showBagChange(push);
        }
        // The sound comes on arrival, even if the push is held. It is left out for a push of
        // nothing but experience and for stamina that comes back by itself.
        if (push.items is not [{ id: ItemIds.Experience }] && !IsRest(push))
        {
            AudioSys.Instance.PlayEffect("UI/UI_get_items");
        }
        Announce(push);
    }

    /// <summary>Stamina that comes back by the clock.</summary>
    private static bool IsRest(SCBagChangePush push) => push.change_items is [{ id: ItemIds.Stamina } gain] && !TaskSys.IsShown(gain);

    private bool ChangesGoods(SCBagChangePush push) => push.items.Exists(entry => GetResItem(entry.id) is { Kind: not ITEM_TYPE.TYPE_Money });

    private void Announce(SCBagChangePush push)
    {
        var events = EventSys.Instance;
        if (ChangesGoods(push))
        {
            events.AddEvent(Event.UI_Msg_RefreshWeaponWindow, null, null);
        }
        events.AddEvent(Event.BagChange, CommonType(push));
        events.AddEvent(Event.RedPoint_CheckEvent, RedPointEventType.touxian);
        events.AddEvent(Event.RedPoint_CheckEvent, RedPointEventType.skill);
        events.AddEvent(Event.UI_Msg_RefreshGetUI);
    }

    /// <summary>The type that all that changed has; null when there are several.</summary>
    private ITEM_TYPE? CommonType(SCBagChangePush push)
    {
        // TYPE_None stands for nothing found yet. Entries without a row, or with a type that
        // ITEM_TYPE doesn't define, are passed over: TYPE_Pet beside an unknown id gives TYPE_Pet,
        // TYPE_Pet beside TYPE_Money gives null.
        var common = ITEM_TYPE.TYPE_None;
        foreach (var entry in push.items)
        {
            if (GetResItem(entry.id) is { } row && Enum.IsDefined(row.Kind))
            {
                if (common != ITEM_TYPE.TYPE_None && common != row.Kind)
                {
                    return null;
                }
                common = row.Kind;
            }
        }
        return common == ITEM_TYPE.TYPE_None ? null : common;
    }

    private void ReleaseHeld(Action<SCBagChangePush> apply)
    {
        // One by one: a handler of the events may set the flag again.
        while (m_saveBagChangeDataList is [var push, ..])
        {
            // Removed before it is applied, so that a handler that causes another release can't
            // apply the same push twice.
            m_saveBagChangeDataList.RemoveAt(0);
            apply(push);

            // Those who heard of the push when it came have read the old counts.
            Announce(push);
        }
    }

    private void showBagChange(SCBagChangePush push)
    {
        // Rewards come from change_items, the counts of the bag from items.
        TaskSys.Instance.ShowGettedRewardItems(push.change_items, showSysMsg: true);
        ResetItemList(push);
        m_seq++;
        RefreshDisplays();
    }

    private static void RefreshDisplays()
    {
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshMainWindow);
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshQianghuaTip);
    }

    private void ResetItemList(SCBagChangePush push)
    {
        List<BagItem> remind = [];
        foreach (var entry in push.items)
        {
            // A negative total counts as 0, which Store takes as used up.
            entry.num = Math.Max(entry.num, 0);
            // An entry for which GetCCardState gives a state never reaches the bag: it goes to
            // CCardSys, or nowhere if its source is one of the three below.
            if (GetCCardState(entry.id) != null)
            {
                if (entry.source is not (37 or 150820 or 150821))
                {
                    CCardSys.Instance.AddCard(entry.id, showGetUI: true);
                }
            }
            else if (TellOwners(entry))
            {
                Store(entry, remind);
            }
        }
        m_ResitemlistSeq = Stale;
        // The first gain's source decides for the whole batch; without gains there is no call.
        if (remind is [{ source: not SilentSource }, ..])
        {
            EquipSys.Instance.OnGetNewItem(remind);
        }
    }

    /// <summary>Tells the system that an item belongs to; false when that one takes it in place of the bag.</summary>
    private bool TellOwners(BagItem entry)
    {
        var events = EventSys.Instance;
        // The branches exclude each other, and apart from the summoned pet each ends in true:
        // stamina, for one, is passed to PhysicalPower and stored in the bag as well.
        if (entry.id == ItemIds.Stamina)
        {
            PhysicalPower.Instance.Set(entry.num);
            events.AddEvent(Event.UI_Msg_RefreshMainWindow);
        }
        else if (entry.id == ItemIds.BoundDiamonds)
        {
            events.AddEvent(Event.UI_Msg_LotteryDiamondFree);
        }
        else if (entry.id == ItemIds.SkillPoints)
        {
            SetSkillPoints(entry.num);
        }
        else if (checkIsCardByID(entry.id))
        {
            events.AddEventNow(Event.UI_Msg_CardHunShiUpdate);
        }
        else if (CheckIsTitleByID(entry.id) && entry.num > 0 && FirstAttr(entry.id) is { } title)
        {
            CPlayerTitleSys.Instance.OnTitleStatusNetCallBack(title, isGet: true, entry.gettime);
            events.AddEvent(Event.UI_Msg_TitleActive);
        }
        else if (CheckIsPetEgg(entry) && FirstAttr(entry.id) is { } pet)
        {
            if (PetSys.Instance.CheckPetCanSummon(pet))
            {
                events.AddEvent(Event.PetSummon, pet);
                // The egg is used up by summoning and so isn't stored. If the pet can't be
                // summoned, the player gets a tip and the egg goes into the bag.
                return false;
            }
            BaseUI.ShowTips(NoRoomForPetText);
        }
        return true;
    }

    /// <summary>
    /// On null the conditions in TellOwners fail, so a title or an egg with an empty attr is logged
    /// and stored like a plain item.
    /// </summary>
    private int? FirstAttr(int id)
    {
        if (GetResItem(id) is { attr: [var first, ..] })
        {
            return first;
        }
        Log.Error($"Item {id} doesn't say in attr what it stands for.");
        return null;
    }

    private static void SetSkillPoints(int points)
    {
        // Without a PSkillSys the number isn't kept, but the event still goes out.
        PSkillSys.Instance?.m_remainSkillPoint = points;
        EventSys.Instance.AddEventNow(Event.UI_Msg_OnSkillPointChange, points);
    }

    /// <summary>
    /// Writes one total into the bag and works out the gain or loss from the old one. Gains are
    /// added to remind, which ResetItemList passes on after the last entry.
    /// </summary>
    private void Store(BagItem pushed, List<BagItem> remind)
    {
        if (FindEntry(pushed.id) is { } owned)
        {
            var old = owned.num;
            if (old < pushed.num)
            {
                // The gain is the difference: going from 3 to 5 reports 2, with 5 as the total.
                Gained(pushed, new() { id = pushed.id, num = pushed.num - old, source = pushed.source });
            }
            else if (pushed.num < old && WrapSys.PushStoreSys_GetHeroResPushStore(RunningLowOffer, pushed.id) is { param: [var low, ..] } offer
                && pushed.num < low)
            {
                // Any fall that ends below the offer's first param counts, not just the one that
                // crosses it: with 10, both 12 to 9 and 9 to 8 add the offer.
                WrapSys.PushStoreSys_AddHeroPushStore(offer);
            }
            owned.num = pushed.num;
            // Comes after the new total is set, so that handlers reading the bag find it; the old
            // one is passed along for the difference.
            Changed(old);
            if (pushed.num == 0)
            {
                // The list and the dictionary share their entries, so a used-up item has to leave
                // both.
                m_packItemList.RemoveAll(entry => entry.id == pushed.id);
                m_packItemDict.Remove(pushed.id);
            }
        }
        else if (pushed.num != 0)
        {
            // The pushed object itself becomes the bag's entry, and as nothing was owned its total
            // is also the gain. A total of 0 for an item not owned is ignored.
            pushed.m_isNew = true;
            m_packItemList.Add(pushed);
            m_packItemDict[pushed.id] = pushed;
            Changed(0);
            Gained(pushed, pushed);
            if (IsVipPriceBag(pushed.id) is >= 0 and var rank)
            {
                VipSys.Instance.AddVipPriceBag(rank);
            }
        }

        // The total decides whether the item deserves a reminder, but the entry that is remembered
        // holds just the gain.
        void Gained(BagItem total, BagItem gain)
        {
            TellGuide($"{gain.id}", $"{gain.num}", "1", $"{gain.num}");
            if (EquipSys.Instance.CheckCanAddToRemindItems(total))
            {
                remind.Add(gain);
            }
        }

        void Changed(int old)
        {
            CheckChangeMoney(pushed.id, old, pushed.num);
            // The id of the VIP points comes from the constants table at run time, so it can't be
            // a case in CheckChangeMoney.
            if (pushed.id == ConstantsData.GetIntValue(EnumConstants.EC_VIPPointsID))
            {
                EventSys.Instance.AddEvent(Event.VipPoints_Change, old, pushed.num);
            }
        }
    }

    internal void HandeZhaocaimaoPush(SCPackage package)
    {
        if (package.body?.feedRewardInfolist?.rewardinfo is not { } results)
        {
            return;
        }
        // Several results first clear the tips of an open hint window; a single one is added
        // without clearing.
        if (results.Count > 1)
        {
            (TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.hint_ui_window) as HandleTaskHintWindow)?.clearZhaocaimaoTipsItem();
        }
        results.ForEach(HandleTaskHintWindow.AddZhaocaimaoTipsItem);
        HandleTaskHintWindow.Show();
    }

    private void ShowItemLimit(SCPackage package)
    {
        if (package.body?.notifyError is { } error)
        {
            BaseUI.ShowTips(error.err_id);
        }
    }
}
