/*
 * Offers the first prize of a calendar box once for nothing extra or twice for the box's price,
 * side by side. The opener sets the two static callbacks beforehand; a click runs the chosen one,
 * after the diamond helper if the price is in bound diamonds, and closes the window.
 */
namespace Client;

/// <summary>A box of the calendar as it is, or twice over for a price. The state is the box.</summary>
public sealed class HandleDailyRewardWindow : WindowRoot
{
    public static CallBack? m_DoubleCallback, m_NormalCallback;

    private ActiveReward? m_hydawardInfo;

    public delegate void CallBack(object? param1, object? param2);

    public override void InitWindow(bool open, int state)
    {
        const int TitleText = 2221, QuestionText = 2222, PrizeText = 2223, OnceText = 2224, TakeText = 2226;
        base.InitWindow(open, state);
        // Nothing is filled in on closing, for an unknown box or for one without prizes. The row
        // is kept in the field because Click needs its price.
        if (!open || (m_hydawardInfo = TableLoader.Instance.Find<ActiveReward>(state)) is not { reward: [var prize, ..] } box)
        {
            return;
        }
        SetLabel(GetTrans("doubleBtn", "btn_title"), box.costNum);
        SetSprite(GetTrans("doubleBtn", "icon"), GetResItem(box.costItem)?.icon);
        SetLabel(GetTrans("nomalBtn", "btn_title"), TextData.GetText(TakeText));
        SetLabel(GetTrans("title"), TextData.GetText(TitleText));
        SetLabel(GetTrans("title1"), TextData.GetText(QuestionText));
        for (var times = 1; times <= 2; times++)
        {
            var (side, item) = (GetTrans($"reward{times}"), GetResItem(prize.id));
            // Text ids follow each other: 2224 for one time and 2225 for two. A prize of 50 shows
            // as 50 and 100.
            SetLabel(GetTrans(side, "label1"), TextData.GetText(OnceText + times - 1));
            SetItemIcon(side, "ico", "frame", prize.id);
            SetLabel(GetTrans(side, "name"), GetQualityColor(item?.quality ?? 0) + TextData.GetText(PrizeText, item?.name, $"{prize.num * times}"));
        }
    }

    public override void Click(Node obj)
    {
        // The diamond helper gets only prices in bound diamonds; for another item the callback
        // runs at once.
        if (obj.Name == "doubleBtn" && m_hydawardInfo?.costItem == ItemIds.BoundDiamonds)
        {
            TarvoTools.DiamondIsNeedBuqi(m_hydawardInfo.costNum, (_, _) => Choose(m_DoubleCallback), 2);
        }
        else if (obj.Name is "doubleBtn" or "nomalBtn")
        {
            Choose(obj.Name == "doubleBtn" ? m_DoubleCallback : m_NormalCallback);
        }
    }

    private void Choose(CallBack? choice)
    {
        choice?.Invoke(null, null);
        CloseSelf();
    }
}
