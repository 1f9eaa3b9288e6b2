/*
 * Turns gains into chat lines, floating labels, tips and entries of the hint window. Gains from
 * the bag are parked in saveItems while the bag delays its refresh, and CheckNeedShowRewardItems
 * replays them later. Otherwise GettedItemNotify writes the chat line and ShowBySource picks the
 * place by the source number. New experience also starts RefreshRTCultivateSys, which isBlock
 * limits to one waiting run at a time.
 */
namespace Client;

/// <summary>Shows the player what he has just gained, for every feature.</summary>
public sealed partial class TaskSys
{
    private const int FromGuildText = 61484, SeizedText = 1600038;
    private const int RideText = 8568, RideWithOfferText = 8551, KillText = 8567, KillWithOfferText = 8565;
    private const int GuildSource = 100, KillSource = 10403, UntoldSource = 10410, RideSource = 10411;
    private const int ExperienceLabel = 1, GoldLabel = 3;

    /// <summary>What was gained while the bag holds its changes back.</summary>
    private readonly List<BagItem> saveItems = [];

    /// <summary>The scripts will be told of new experience.</summary>
    private bool isBlock;

    public int GetItemNumInPack(int id) => PackSys.Instance.GetSPItemCountByID(id);

    /// <summary>
    /// These rewards carry no source, so 0 is passed on and none of the rules by source apply; each
    /// line goes into the hint window.
    /// </summary>
    public void ShowGettedRewardItems(List<RewardItem> items, bool showSysMsg)
    {
        foreach (var line in items)
        {
            if (showSysMsg)
            {
                GettedItemNotify(line.m_id, line.m_num, 0);
            }
            HandleTaskHintWindow.AddTipsItem(new(line.m_id, line.m_num));
        }
        HandleTaskHintWindow.Show();
    }

    public void ShowGettedRewardItems(List<BagItem> items, bool showSysMsg)
    {
        if (PackSys.Instance.m_isNeedDelayRefresh)
        {
            saveItems.AddRange(items);
            return;
        }
        var hinted = false;
        foreach (var gain in items.Where(IsShown))
        {
            if (showSysMsg)
            {
                GettedItemNotify(gain.id, gain.num, gain.source);
            }
            // The |= operator calls ShowBySource for each gain, even after one has already asked
            // for the window.
            hinted |= ShowBySource(gain);
        }
        if (hinted)
        {
            HandleTaskHintWindow.Show();
        }
        // Tests the whole list and not the filtered one, so experience that another window shows
        // counts as well.
        if (items.Exists(gain => gain is { id: ItemIds.Experience, num: > 0 }))
        {
            GameRoot.Instance?.StartRoutine(RefreshRTCultivateSys());
        }
    }

    /// <summary>A gain that no window lists.</summary>
    internal static bool IsShown(BagItem gain) => gain.num > 0 && !IsShownElsewhere(gain.source);

    public void CheckNeedShowRewardItems()
    {
        if (saveItems.Count > 0)
        {
            // A copy is needed because the call below puts the items back into saveItems if the
            // bag is still holding back. Clearing first keeps them from being shown twice.
            List<BagItem> held = [.. saveItems];
            saveItems.Clear();
            ShowGettedRewardItems(held, showSysMsg: true);
        }
    }

    /// <summary>Writes a gain into the chat; gold and experience float up as well.</summary>
    public void GettedItemNotify(int id, int num, int source)
    {
        var isItem = PackSys.Instance.GetResItem(id) != null;
        if (isItem && id == ItemIds.Experience && source is KillSource or UntoldSource or RideSource)
        {
            // Rides and kills have lines of their own, and UntoldSource gets none. The return
            // below skips the general label and line; KillLine floats its label itself.
            if (source != UntoldSource)
            {
                AddChatSysMsgItem(source == RideSource ? RideLine(num) : KillLine(num));
            }
            return;
        }
        if (GettedItemName(id) is not { } name)
        {
            return;
        }
        // The id may also belong to equipment or an avatar, so only a real item is treated as gold
        // or experience.
        if (isItem && id is ItemIds.Gold or ItemIds.Experience && !IsEarnedUnseen(id))
        {
            AddMoreReward(id, num, LabelOf(id));
        }
        AddChatSysMsgItem(TextData.GetText(EnumText.ET_GainOf, name, $"{num}") + (isItem && source == GuildSource ? TextData.GetText(FromGuildText) : ""));
    }

    /// <summary>
    /// Looks among items, then equipment, then avatars, and gives null when none has a name;
    /// GettedItemNotify then writes nothing.
    /// </summary>
    public string? GettedItemName(int id) => (PackSys.Instance.GetResItem(id) ?? EquipSys.GetEquipConfig(id))?.name ?? PackSys.Instance.GetAvatar(id)?.name;

    /// <summary>Lets a label float up: kind 1 for experience, 2 for a pet's, 3 for gold.</summary>
    public void AddMoreReward(int id, int num, int kind)
    {
        HandleTaskHintWindow.AddRewardLabelItem(new(id, num, kind));
        HandleTaskHintWindow.Show(id);
    }

    public void PetExpItem(int id, int num, int kind) => AddMoreReward(id, num, kind);

    public void AddChatSysMsgItem(string text)
    {
        if (text.Length > 0)
        {
            CChatSys.Instance.AddChatSysMsgItem(text, ChatMessageType.SystemOnly);
        }
    }

    public IEnumerator RefreshRTCultivateSys()
    {
        // However many gains arrive while a run is waiting, they lead to one request. The run
        // waits three seconds and then checks each second until the main view is showing.
        if (isBlock)
        {
            yield break;
        }
        isBlock = true;
        yield return Wait.Seconds(3);
        while (!WrapSys.TarvoWindowMgr_IsInMainUI())
        {
            yield return Wait.Seconds(1);
        }
        // Cleared before the call, so experience gained from here on starts a new run.
        isBlock = false;
        LuaRootSys.Instance.GetLuaSystem("RTCultivateSys")?.CallLuaFunc("GetPracticeInfoFromServer");
    }

    internal void DropHeldRewards() => saveItems.Clear();

    private static bool IsShownElsewhere(int source) =>
        source is 2 or 37 or 13100 or 13600 or 13612 or 14700 or 14801 or 149820 or 150201 or 150320 or 150820 or 150821 or 150822 or 151262 or 152603;

    private static int LabelOf(int id) => id == ItemIds.Gold ? GoldLabel : ExperienceLabel;

    /// <summary>True when the gain waits in the hint window as an item.</summary>
    private static bool ShowBySource(BagItem gain)
    {
        // Only the default branch can return true, and only that makes the caller show the hint
        // window for items. The other sources have a display of their own or none here.
        switch (gain.source)
        {
            case 149000:
                if (PackSys.Instance.GetResItem(gain.id) is { } row)
                {
                    BaseUI.ShowTips(SeizedText, row.name, $"{gain.num}");
                }
                return false;
            case KillSource or UntoldSource or 149500 or 147 or 151105:
                return false;
            case 13101 or 10923:
                HandleTaskHintWindow.AddRewardLabelItem(new(gain.id, gain.num, LabelOf(gain.id)));
                return false;
            case 151502:
                EventSys.Instance.AddEvent(Event.Monopoly_Reward, gain);
                return false;
            case 151272 or 151273:
                EventSys.Instance.AddEvent(Event.CardLeapFailReturnItems, new RewardItem(gain.id, gain.num));
                return false;
            default:
                if (IsEarnedUnseen(gain.id))
                {
                    return false;
                }
                HandleTaskHintWindow.AddTipsItem(new(gain.id, gain.num));
                return true;
        }
    }

    /// <summary>What he earns by fighting on behind a window doesn't rise over that.</summary>
    private static bool IsEarnedUnseen(int id) => id is ItemIds.Gold or ItemIds.Experience && IsReading
        && Hero?.GetActorComponent<ActorAIComponent>()?.CheckIsInFight() == true;

    /// <summary>The player's bonus as a patron, and the lowest rank that has a higher one.</summary>
    private static (int Own, VIP? Better) PatronBonus(Func<VIP, int> bonus)
    {
        // A level without a row counts as a bonus of 0. If level 2 has 100, level 3 also 100 and
        // level 4 has 200, a player at level 2 gets 100 and rank 4. Better is null when no higher
        // rank gives more.
        var level = VipSys.Instance.GetVipLv();
        var own = TableLoader.Instance.Find<VIP>(level) is { } rank ? bonus(rank) : 0;
        return (own, TableLoader.Instance.All<VIP>().Where(higher => higher.ID > level && bonus(higher) > own).MinBy(higher => higher.ID));
    }

    /// <summary>
    /// The bonus must be above zero because it is the divisor. With num 400, an own bonus of 100
    /// and a better one of 150, the offer names 400 * (1.5 - 1) = 200 more.
    /// </summary>
    private static string RideLine(int num) => PatronBonus(rank => rank.cemaAddition) is ( > 0 and var own, { } better)
        ? TextData.GetText(RideWithOfferText, $"{num}", $"{better.ID}", $"{(int)(num * (((float)better.cemaAddition / own) - 1))}")
        : TextData.GetText(RideText, $"{num}");

    /// <summary>
    /// Besides building the text, this floats the experience label. The bonus counts in
    /// thousandths: num 200 with a bonus of 500 shows 300, and a better bonus of 800 offers 60
    /// more.
    /// </summary>
    private string KillLine(int num)
    {
        var (own, better) = PatronBonus(rank => rank.killAddition);
        // The long constant keeps the product from overflowing an int, and Min caps the result
        // before the cast.
        var shown = (int)Math.Min(num * (own + 1000L) / 1000, int.MaxValue);
        AddMoreReward(ItemIds.Experience, shown, ExperienceLabel);
        // The extra is at least 1, so a small gain never offers nothing: a num of 2 with a
        // difference of 100 would otherwise round down to 0.
        return better == null
            ? TextData.GetText(KillText, $"{shown}")
            : TextData.GetText(KillWithOfferText, $"{shown}", $"{better.ID}", $"{Math.Max((better.killAddition - own) * (long)num / 1000, 1)}");
    }
}
