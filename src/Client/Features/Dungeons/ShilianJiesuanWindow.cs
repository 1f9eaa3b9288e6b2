namespace Client;

/// <summary>What the trial has earned: take it, or pay and take it twice. It is taken by itself after a while.</summary>
public sealed class ShilianJiesuanWindow : WindowRoot
{
    private const int Slots = 5, Seconds = 1331615, BoxText = 6253021, NoBoxText = 6253022, TakeText = 6253023, TakenText = 6253028;

    private int m_closeTime;
    private ResTrialReward? _reward;

    public override void InitWindow(bool open, int state)
    {
        m_IsTipWindow = true;
        base.InitWindow(open, state);
        m_closeTime = open ? Math.Max(ConstantsData.GetIntValue(Seconds), 1) : 0;
        if (!open)
        {
            return;
        }
        AudioSys.Instance.StopMusic();
        AudioSys.Instance.PlayEffect("Music/music_victory");
        var kills = OnlineFuBenSys.Instance.m_shilianKillNum;
        SetLabel(GetTrans("lianzhanNumber"), kills);
        _reward = OnlineFuBenSys.Instance.GetShilianRewardCfgByKillNum(kills);
        for (var i = 0; i < Slots; i++)
        {
            var line = _reward?.reward.ElementAtOrDefault(i);
            SetActive("item" + i, line != null);
            ShowCell(GetTrans("item" + i), line?.id ?? 0, line?.num ?? 0);
        }
        RepositionGrid(GetTrans("rewards"), true);
        SetActive("doubleBtn", _reward != null);
        ShowCost(GetTrans("price"), _reward?.costid ?? ItemIds.Gold, _reward?.costnum ?? 0);
        var box = OnlineFuBenSys.Instance.GetShilianBoxCanRewardByKillNum(kills);
        var isTaken = box != null && LuaRootSys.Instance.GetLuaSystem("ShilianSys")?.GetLuaBoolData("CheckShilianRewardHadGet", box.ID) == true;
        SetLabel(GetTrans("tips"), box == null ? TextData.GetText(NoBoxText) : isTaken ? TextData.GetText(TakenText)
            : TextData.GetText(BoxText, box.lianzhan.ToString()));
        ShowTime();
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "sureBtn")
        {
            Claim(false);
        }
        else if (obj.Name == "doubleBtn" && _reward != null)
        {
            // The plain prize is not taken while he is asked for diamonds.
            const int AtOnce = 2;
            var left = m_closeTime;
            m_closeTime = 0;
            TarvoTools.DiamondIsNeedBuqi(_reward.costnum, (_, _) => Claim(true), AtOnce, cancel: (_, _) => m_closeTime = left);
        }
    }

    protected override void UpdatePerSecond()
    {
        if (m_closeTime > 0)
        {
            m_closeTime--;
            ShowTime();
            if (m_closeTime == 0)
            {
                Claim(false);
            }
        }
    }

    private void ShowTime() => SetLabel(GetTrans("sureBtn", "label"), TextData.GetText(TakeText, m_closeTime.ToString()));

    private static void Claim(bool isDouble) =>
        OnlineFuBenSys.Instance.ReqGetShilianAward(isDouble, () => TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.shilian_jiesuan_ui_window, false));
}
