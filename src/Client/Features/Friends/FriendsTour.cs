/*
 * Describes the tour's stops for the windows of friends, flowers, charm prizes and marriage, with
 * the commands and states each one needs. Where a window depends on more than its state, the stop
 * has its own Open or Prepare, which fetches data or sets a static value before the window is
 * opened.
 */
using static Client.TarvoWindowEnum;

namespace Client;

internal sealed class FriendsTour : Tour
{
    /// <summary>
    /// The order counts: static fields are initialised from top to bottom, and s_circle copies
    /// s_company.
    /// </summary>
    private static readonly string[] s_company = ["residents 7"], s_circle = [.. s_company, "friends 3 2 1"];

    private static bool IsGrown => CAccMgr.Instance.Level >= MarriageSys.Instance.MarryOpenLevel;

    public override TourStop[] Stops =>
    [
        new(Friend_ui_window) { Commands = s_circle },
        new(FriendAdd_ui_window) { Commands = s_company },
        new(FriendApplication_ui_window) { Commands = s_circle },
        new(FriendBlackList_ui_window) { Commands = s_circle },
        new(sendflowers_record_ui_window)
        {
            Commands = [.. s_circle, "bouquets"],
            States = [0, 1],
            Open = state => CSendFlowersSys.Instance.ReqSendFlowersData(() => BaseUI.OpenWindow(sendflowers_record_ui_window, state)),
        },
        new(sendflowers_sec_ui_window) { Commands = s_circle, When = () => IsGrown, Open = _ => OfferRoses() },
        new(sendflowers_fx_ui_window) { States = [1, 2, 3], ClosesItself = true, Open = Rain },
        new(charm_reward_ui_window)
        {
            Commands = [.. s_company, "bouquets"],
            Open = _ => CSendFlowersSys.Instance.ReqSendFlowersData(() => BaseUI.OpenWindow(charm_reward_ui_window)),
        },
        new(charm_reward_tips_ui_window) { States = [1, 3, 4, 5], Open = ShowPrizes },
        new(marry_ui_window),
        new(marry_main_ui_window),
        new(marriage_book_ui_window) { Prepare = () => UITempDataPool.InsetData(EnumUITempData.ETD_Marriage_Paper, Sample()) },
    ];

    /// <summary>
    /// A couple, one male and one female, who both carry the player's own rid. The wedding lies 40
    /// days back, 40 * 86400 = 3456000 seconds.
    /// </summary>
    private static MarriageInfo Sample() => new(new()
    {
        carat = (int)MarriageLevel.high,
        marriage_time = TimerSys.Instance.GetCurrentDateTime() - (40 * 86400),
        data =
        {
            new() { mate_rid = (int)CAccMgr.Instance.RID, name = "Chen Dao", sex = (int)Sex.Male, c_type = 1 },
            new() { mate_rid = (int)CAccMgr.Instance.RID, name = "Wang Yi", sex = (int)Sex.Female, c_type = 2 },
        },
    });

    /// <summary>
    /// The window needs a friend's rid and name, so it opens only in the callback. The list is
    /// fetched again there, since the sync has replaced it.
    /// </summary>
    private static void OfferRoses() => FriendSys.Instance.SyncFriendListFromServer(() =>
    {
        var friend = FriendSys.Instance.GetFriendList()[0];
        CSendFlowersSys.Instance.setSendFlowerId(CSendFlowersSys.NinetyNine);
        BaseUI.OpenWindow(sendflowers_sec_ui_window, 0, new SendFlowersSecWindow.FlowerSecInfo(CSendFlowersSys.NinetyNine, friend.rid, friend.name));
    });

    /// <summary>
    /// The kind travels through a static setter, which must come first because OpenWindow is not
    /// given it.
    /// </summary>
    private static void Rain(int kind)
    {
        SendFlowersFxWindow.SetSendFlowerType(kind);
        BaseUI.OpenWindow(sendflowers_fx_ui_window);
    }

    /// <summary>Each kind of list, for its first rank.</summary>
    private static void ShowPrizes(int kind)
    {
        // The state already carries the rank, so the kind goes through this static field before
        // the window opens.
        CharmeRewardTipsWindow.tipsType = (CharmeRewardTipsWindow.TipsType)kind;
        BaseUI.OpenWindow(charm_reward_tips_ui_window, 1);
    }
}
