/*
 * Draws the page that rewards the sum of purchases: a scrolling list of goals and a free box.
 * ShowRewards takes the list from Sum and ShowReward fills a row by its index. Claim sends a pick
 * to the server and, on the answer, runs OnFreeBox or OnReward before it refreshes the red points.
 * OnReward plays a timed animation on the old row and only then calls ShowRewards again.
 */
namespace Client;

// The page of rewards for the sum of all purchases.
public sealed partial class DiamondChargeWindow
{
    private List<AccumulativeItemData> m_acculativeChargeData = [];
    private TarvoLimitScrollView? m_giftScrollViewScript;

    private void ShowRewards()
    {
        m_giftScrollViewScript ??= TarvoLimitScrollView.Column(GetTrans(m_leijichongzhi, "scrollView")!, GetTrans(m_leijichongzhi, "item")!, ShowReward);
        // Replaced before InitItemCount is called, because ShowReward indexes this list while the
        // rows are filled.
        m_acculativeChargeData = Sum.GetCurShowItemData();
        m_giftScrollViewScript.InitItemCount(m_acculativeChargeData.Count, true);
    }

    private void ShowReward(Node node, int index)
    {
        const int GoalText = 7417;
        var reward = m_acculativeChargeData[index];
        var (row, bar) = (reward.m_tableConfig, GetTrans(node, "jindu"));
        // The row's name carries the reward's ID, not its index; the click handler reads it back
        // to know what to claim.
        node.Name = Row + row.ID;
        SetLabel(node.Find("label"), TextData.GetText(GoalText, $"{row.condition}"));
        SetSlider(GetTrans(bar, "progress"), reward.m_progress);
        // The sum is capped at the goal, so 1200 against a goal of 500 reads 500/500.
        SetLabel(GetTrans(bar, "label"), $"{Math.Min(Sum.GetTotalChargeNum(), row.condition)}/{row.condition}");
        SetActive(GetTrans(node, "btnGetAccumulativeReward"), reward.m_rewardState == AccumulativeRewardState.CanGet);
        SetActive(GetTrans(node, "btnGotoCharge"), reward.m_rewardState == AccumulativeRewardState.Charge);
        SetActive(GetTrans(node, "yilingqu"), reward.m_rewardState == AccumulativeRewardState.Got);
        Prizes.Show(this, GetTrans(node, "award"), row.prizeitem);
    }

    private void ShowFreeBox()
    {
        const int DaysLeftText = 8256;
        var (box, m_countTime) = (GetTrans("baoxiang"), GetTrans(m_leijichongzhi, "time"));
        SetActive(GetTrans(box, "fx_baoxiangkelingqu (1)"), !Sum.m_isGetFreeReward);
        SetActive("yilingqubaoxiang", Sum.m_isGetFreeReward);
        SetGray(box, Sum.m_isGetFreeReward);
        SetLabel(m_countTime, AccumulativeChargeSys.GetActivityCountDownStr());
        SetLabel(GetTrans(m_countTime, "time1"), TextData.GetText(DaysLeftText, $"{AccumulativeChargeSys.GetActivityRemainDays()}"));
    }

    private void ShowSumDot()
    {
        SetActive(GetTrans(m_tabLeiChong, "redPoint"), Sum.CheckRedPoint());
        Sum.RefreshRedPoint();
    }

    private void Claim(int id, Action claimed) =>
        SendNetRequest(CS_CMD.CS_LOGIC_CMD_ACCUMULATE_CHARGE, new() { accumulateCharge = new() { pick_id = id } }, _ =>
    {
        // Runs first because it marks the reward as taken in Sum, which the red point check then
        // reads.
        claimed();
        ShowSumDot();
    });

    private void OnFreeBox()
    {
        Sum.m_isGetFreeReward = true;
        ShowFreeBox();
    }

    /// <summary>Ticks the prizes off one by one; then the row moves to the end.</summary>
    private void OnReward(Node row, int id)
    {
        Sum.OnGetReward(id);
        // Hidden at once, since the row stays on show until the animation ends and could otherwise
        // be pressed again.
        SetActive(GetTrans(row, "btnGetAccumulativeReward"), false);
        SetActive(GetTrans(row, "yilingquAni"), true);
        Node? Hook(int prize) => GetTrans(GetTrans(GetTrans(row, "award"), $"icon{prize + 1}"), "hook");
        foreach (var (prize, seconds) in new[] { 0.4f, 0.57f, 0.74f, 1.24f }.Index())
        {
            // Prize 0 uses node icon1 and is ticked after 0.4 seconds, the fourth one after 1.24.
            After(seconds, () => SetActive(Hook(prize), true));
        }
        After(1.54f, () =>
        {
            // The stamp and the ticks are put back before the redraw, because ShowReward doesn't
            // reset the stamp itself.
            ResetTweenAnim(GetTrans(row, "yilingquAni"));
            SetActive(GetTrans(row, "yilingquAni"), false);
            for (var prize = 0; prize < Prizes.Most; prize++)
            {
                ResetTweenAnim(GetTrans(Hook(prize), "hook1"));
                SetActive(Hook(prize), false);
            }
            ShowRewards();
        });
    }

    private void After(float seconds, Action action) => TimerSys.Instance.AddTimerEventByLeftTime(
        () =>
        {
            // Checked when the time is up, not when the timer is set, as the window may have been
            // destroyed meanwhile. A window that is merely closed still runs the action.
            if (!IsDestroyed)
            {
                action();
            }
        },
        seconds);
}
