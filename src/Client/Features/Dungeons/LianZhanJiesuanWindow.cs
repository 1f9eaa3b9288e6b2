/*
 * Shows the kill count and prize that OnlineFuBenSys holds once the battle is over, or a no-reward
 * note when DailySys says that no experience is being earned.
 */
namespace Client;

/// <summary>What the battle against a thousand has earned.</summary>
public sealed class LianZhanJiesuanWindow : WindowRoot
{
    /// <summary>
    /// Set once the no-reward note has been shown and not cleared here, so ShowNoExp stays false
    /// from then on.
    /// </summary>
    private bool hasShowed;

    public bool ShowNoExp() => DailySys.Instance.CheckFinishQianrenzhan() && !hasShowed;

    public override void InitWindow(bool open, int state)
    {
        m_IsTipWindow = true;
        base.InitWindow(open, state);
        if (!open)
        {
            return;
        }
        AudioSys.Instance.StopMusic();
        AudioSys.Instance.PlayEffect("Music/music_victory");
        var (kills, prize, isEarning) = (OnlineFuBenSys.Instance.m_LianzhanCount, OnlineFuBenSys.Instance.m_LianzhanPrize, DailySys.Instance.isGettingExp);
        SetLabel(GetTrans("lianzhanNumber"), kills);
        SetActive("exp", isEarning);
        // Without a prize the experience icon stands beside the number 0.
        SetSprite(GetTrans("exp", "icon"), GetResItem(prize?.id ?? ItemIds.Experience)?.icon);
        SetLabel(GetTrans("exp", "num"), prize?.num ?? 0);
        SetActive("noreward", !isEarning);
        hasShowed |= !isEarning;
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "sureBtn")
        {
            CloseSelf();
        }
    }
}
