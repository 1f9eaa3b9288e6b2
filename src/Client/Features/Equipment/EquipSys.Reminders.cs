/*
 * Queues pieces and items that could interest the player and turns them into one popup at a time.
 * Callers fill two lists; RemindNext tries pieces first, then items, and hands the chosen
 * candidate to one of two ShowNewWeaponGetUIWindow routines. The routine waits until the screen is
 * quiet, tests the candidate again because the wait may have outdated it, and then opens the
 * window, keeps the candidate for later or goes on to the next. Both routines share
 * m_hasNewWeaponWindowWait, and both stop when _signOuts has changed.
 */
using static Client.TarvoWindowEnum;

namespace Client;

/// <summary>Offers better pieces and things to use, one at a time, when nothing else asks for the player's attention.</summary>
public sealed partial class EquipSys
{
    /// <summary>The level from which the last token can be used.</summary>
    public const int LastTokenLevel = 55;

    /// <summary>
    /// Worked from the front, whereas the items below are worked from the end.
    /// </summary>
    private readonly List<EquipData> m_remindEquipDatas = [];
    private readonly List<BagItem> m_remindBagItemDatas = [];

    /// <summary>What the player has let pass. He knows by now that it lies in his bag.</summary>
    private readonly HashSet<int> _passed = [];
    /// <summary>
    /// True while an offer of either kind waits for a quiet screen; a second one gives up at once.
    /// </summary>
    private bool m_hasNewWeaponWindowWait;

    /// <summary>A wait ends with the hero for whom it began.</summary>
    private int _signOuts;

    private static bool MayOffer => !LocalSys.Instance.CheckIsPrePublish() && GameStateMgr.Instance.GetCurStateType() == EGameStateType.MainCityState;

    /// <summary>Offers to use what has just come.</summary>
    public void OnGetNewItem(List<BagItem> items)
    {
        items.ForEach(AddNeedRemindItem);
        if (GameStateMgr.Instance.GetCurStateType() != EGameStateType.GameState)
        {
            CheckHasCanUseItem();
        }
    }

    public void AddNeedRemindItem(BagItem bi)
    {
        // Keeps an id out if the player let it pass, if the window shows it now, or if it is
        // already queued.
        if (!_passed.Contains(bi.id) && NewWeaponGetUIWindow.GetBagItem()?.id != bi.id && !m_remindBagItemDatas.Exists(other => other.id == bi.id))
        {
            m_remindBagItemDatas.Add(bi);
        }
    }

    public void LetPass(BagItem item) => _passed.Add(item.id);

    public void RemoveNeedRemindItem()
    {
        if (m_remindBagItemDatas.Count > 0)
        {
            m_remindBagItemDatas.RemoveAt(m_remindBagItemDatas.Count - 1);
        }
    }

    public void addNeedRemindEquip(EquipData piece)
    {
        // Two pieces with the same table row count as one, so a stack of equal finds is queued
        // once.
        if (!m_remindEquipDatas.Exists(other => other.m_tableData == piece.m_tableData) && CheckIsBestInBag(piece) && CheckIsBetter(piece, EquipPos.None))
        {
            m_remindEquipDatas.Add(piece);
        }
    }

    /// <summary>
    /// The Math.Min makes this a no-op on an empty list, where removing one entry would throw.
    /// </summary>
    public void RemoveNeedRemindEquip() => m_remindEquipDatas.RemoveRange(0, Math.Min(m_remindEquipDatas.Count, 1));

    /// <summary>
    /// Leaves _passed alone, so what was let pass stays out after a clearing.
    /// </summary>
    public void ClearNeedRemindItem()
    {
        m_remindEquipDatas.Clear();
        m_remindBagItemDatas.Clear();
    }

    /// <summary>Offers the next piece, or else the next item.</summary>
    public void RemindNext() => _ = CheckHasBetterEquip(isCheckLevel: false) || CheckHasCanUseItem();

    /// <param name="isCheckLevel">Only a piece that the hero's new level allows is offered.</param>
    public bool CheckHasBetterEquip(bool isCheckLevel)
    {
        if (m_remindEquipDatas is [var head, ..])
        {
            // The piece stays queued here; the routine takes it out once it is sure to be in town.
            // isCheckLevel bears only on the scan of the slots below.
            if (CheckEquipAvailable(head) && BetterSlot(head) is not EquipPos.None and var slot)
            {
                return Offer(head, slot);
            }
            RemoveNeedRemindEquip();
            // A head that can't be used ends the search; one that is usable but no longer better
            // only makes way for the scan.
            if (!CheckEquipAvailable(head))
            {
                return false;
            }
        }
        for (var pos = EquipPos.Hat; pos <= EquipPos.SecondaryWeapon; pos++)
        {
            // The first slot with a better piece decides. If that piece fails the level or
            // secondary weapon test, the result is false and later slots aren't looked at.
            if (CheckHasBetterEquip(pos) is { m_tableData: { } row } piece)
            {
                return (!isCheckLevel || HeroLevel == row.equiplevel) && (pos != EquipPos.SecondaryWeapon || CheckCanWearEquip(piece, pos))
                    && Offer(piece, pos);
            }
        }
        return false;

        // True means that a routine was started, not that a window opened: the routine may still
        // drop the piece. RemindNext then doesn't try the items.
        bool Offer(EquipData piece, EquipPos pos)
        {
            GameRoot.Instance!.StartRoutine(ShowNewWeaponGetUIWindow(piece, pos));
            return true;
        }
    }

    /// <summary>Offers the newest item that the hero can use. The others wait: the gift of a level comes before the news of the level.</summary>
    public bool CheckHasCanUseItem()
    {
        // Testing the flag first keeps the item queued; it is removed below before its routine
        // starts, and that routine would drop it if another offer were waiting.
        if (m_hasNewWeaponWindowWait || m_remindBagItemDatas.FindLast(CanUse) is not { } item)
        {
            return false;
        }
        m_remindBagItemDatas.Remove(item);
        GameRoot.Instance!.StartRoutine(ShowNewWeaponGetUIWindow(item));
        return true;

        // An item with a row in PackSys is judged by level and kind, any other by the level and
        // VIP level of its award package. With neither, it can't be used.
        static bool CanUse(BagItem item) => PackSys.Instance.GetResItem(item.id) is { } row
            ? HeroLevel >= row.equiplevel && row.Kind != ITEM_TYPE.TYPE_Pet
            : AwardItemSys.Instance.GetAwradItemByID(item.id) is { } package && HeroLevel >= package.openlevel
                && VipSys.Instance.GetVipLv() >= package.openviplevel;
    }

    public bool CheckEquipTypeForRemind(int type, BagItem bagItem) =>
        TableLoader.Instance.Find<ResItemsType>(type)?.isRemind == 1 && bagItem.id is not (ItemIds.Gold or ItemIds.Stamina or ItemIds.BoundDiamonds);

    /// <summary>
    /// The pet pattern needs at least two entries in attr; a pet row with fewer falls through to
    /// the check by type. An avatar without a known look or fashion state is refused.
    /// </summary>
    public bool CheckCanAddToRemindItems(BagItem bagItem) => GetEquipConfig(bagItem.id) switch
    {
        null => false,
        { Kind: ITEM_TYPE.TYPE_Avatar } row =>
            TableLoader.Instance.Find<ResAvatar>(row.avatarID) is { } look && FashionSys.Instance.GetFashionStateByID(look.destId) is { time: not -1 },
        { Kind: ITEM_TYPE.TYPE_Pet, attr: [var pet, _, ..] } => PetSys.Instance.CheckPetCanSummon(pet),
        var row => CheckEquipTypeForRemind(row.type, bagItem),
    };

    private static bool IsScriptWindowOpen(string name) => TarvoWindowMgr.Instance?.CheckWindowOpen(luaWindow, name) == true;

    private IEnumerator ShowNewWeaponGetUIWindow(EquipData piece, EquipPos pos)
    {
        if (piece.m_pos != 0)
        {
            RemoveNeedRemindEquip();
            yield break;
        }
        if (m_hasNewWeaponWindowWait)
        {
            yield break;
        }
        m_hasNewWeaponWindowWait = true;
        var hero = _signOuts;
        yield return Wait.Seconds(0.3f);
        yield return PopupWindowManager.UntilQuiet(() => PopupWindowManager.MayOffer(npc_showing_ui_window), () => hero != _signOuts);
        // The wait also ends when the hero changes, so its end alone proves nothing. The flag
        // stays set on this way out; offers for the next hero need it cleared where _signOuts
        // changes.
        if (hero != _signOuts)
        {
            yield break;
        }
        m_hasNewWeaponWindowWait = false;
        if (!MayOffer)
        {
            // Back in town it is asked for anew.
            yield break;
        }
        // Removed only after the town check, so that a piece whose wait ended elsewhere is still
        // queued. A piece found by the slot scan may not be in the list, and then nothing happens.
        m_remindEquipDatas.Remove(piece);
        if (!IsWorthOffering(piece, pos) || !IsLegalEquip(piece))
        {
            RemindNext();
            yield break;
        }
        NewWeaponGetUIWindow.SetEquipData(piece, pos);
        WindowRoot.OpenWindow(new_weapon_get_ui_window);
        piece.m_remind = true;
    }

    private IEnumerator ShowNewWeaponGetUIWindow(BagItem item)
    {
        // The caller has already taken the item off the list, so one from these sources is dropped
        // for good here.
        if (m_hasNewWeaponWindowWait || item.source is 150822 or SlowRewardSource or 151502)
        {
            yield break;
        }
        m_hasNewWeaponWindowWait = true;
        var hero = _signOuts;
        yield return PopupWindowManager.UntilQuiet(
            () => PopupWindowManager.MayOffer(choujiang_ui_window, pricebag_ui_window, card_award_ui_window)
                && !IsScriptWindowOpen("activity_base_ui_window"),
            () => hero != _signOuts);
        if (hero != _signOuts)
        {
            yield break;
        }
        // Token ids run in step with weapon types from 1: the id FirstToken + 2 gives type 3. A
        // token is idle if its weapon is unlocked, and the last one also below level 55.
        var isIdleToken = item.id is >= FirstToken and <= LastToken
            && (CheckHasUnlockWeapon(item.id - FirstToken + 1) || (item.id == LastToken && HeroLevel < LastTokenLevel));
        // The player may have opened the bag in the meantime.
        var isGone = (PackSys.Instance.GetResItem(item.id) != null
            ? PackSys.Instance.GetSPItemCountByID(item.id) : AwardItemSys.Instance.GetOwnAwardItemNum(item.id)) == 0;
        // Cleared before RemindNext, which would find no item to offer while the flag is set.
        m_hasNewWeaponWindowWait = false;
        if (isIdleToken || isGone)
        {
            RemindNext();
        }
        else if (!MayOffer || IsScriptWindowOpen("card_award_ui_window"))
        {
            // Back in town it is offered.
            AddNeedRemindItem(item);
        }
        else
        {
            NewWeaponGetUIWindow.SetBagItem(item);
            WindowRoot.OpenWindow(new_weapon_get_ui_window);
        }
    }
}
