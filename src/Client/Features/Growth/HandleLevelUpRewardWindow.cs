namespace Client;

/// <summary>Presents the gift of a key level, which the server has paid already. Its state is that level.</summary>
public sealed class HandleLevelUpRewardWindow : WindowRoot
{
    private const int Slots = 4, Over = -1;

    private static List<Reward> LT => CAccMgr.Instance.Gift?.Items ?? [];

    /// <summary>The level whose gift waits to be taken.</summary>
    public static int m_lv => CAccMgr.Instance.Gift?.Level ?? 0;

    /// <summary>Seconds for which the gift is still shown; -1 when none waits.</summary>
    public static int m_leftTime => (int)(CAccMgr.Instance.Gift?.SecondsLeft ?? Over);

    /// <summary>Not with the space bar: it comes in the middle of fights.</summary>
    protected internal override string[] GoOnButtons => Input.WentDown(Key.Space) ? [] : ["btn_lingqu"];

    public override void InitWindow(bool open, int state, bool animated, object? parameters)
    {
        InitCamera(open, true);
        base.InitWindow(open, state, animated, parameters);
    }

    protected override void Opened(int state)
    {
        if (m_lv != Math.Abs(state))
        {
            CAccMgr.Instance.Gift = new(Math.Abs(state));
        }
        PopupWindowManager.PutCardOff();
        InitWindowDetial();
        RegisterPerSecondUpdate(SetTimeLingqu);
    }

    protected override void Closed(int state)
    {
        UnRegisterPerSecondUpdate(SetTimeLingqu);
        if (TarvoWindowMgr.Instance is { m_returnToMainCity: true } windows)
        {
            // Until it is taken nobody hears of the level, and only a journey would bring it again.
            TimerSys.Instance.AddWaitUntilEvent(ShowAgain, () => !windows.m_returnToMainCity && !NewPlayerGuideSys.Instance.IsTeaching);
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "btn_lingqu")
        {
            Claim();
        }
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (PopupWindowManager.MakeWayForFight(this))
        {
            for (var gift = CAccMgr.Instance.Gift; gift != null; gift = gift.Next)
            {
                TellLevel(gift);
            }
            PopupWindowManager.ShowGift();
        }
    }

    private void ShowAgain()
    {
        if (IsWindowActive && !m_open)
        {
            // While it fades out it would open where it was: below a page that has come meanwhile.
            SetWindowActive(false);
        }
        PopupWindowManager.ShowGift();
    }

    private static void TellLevel(LevelGift gift)
    {
        if (!gift.IsLevelTold)
        {
            gift.IsLevelTold = true;
            EventSys.Instance.AddEvent(Event.PlayerLevelUp, gift.Level - 1, gift.Level);
        }
    }

    private void InitWindowDetial()
    {
        SetLabel(GetTrans("title", "label2"), m_lv);
        for (var i = 0; i < Slots; i++)
        {
            var slot = GetTrans("rewards", $"item{i}");
            SetActive(slot, i < LT.Count);
            if (i < LT.Count && TableLoader.Instance.Find<ResItem>(LT[i].id) is { } row)
            {
                SetSprite(GetTrans(slot, "ico"), row.icon);
                SetItemQulity(GetTrans(slot, "quality"), row);
                SetLabel(GetTrans(slot, "num"), LT[i].num);
                SetLabel(GetTrans(slot, "name"), row.name);
            }
        }
        RepositionGrid(GetTrans("rewards"), true);
        SetLabel(GetTrans("btn_lingqu", "label1"), m_leftTime);
    }

    private void SetTimeLingqu()
    {
        if (CAccMgr.Instance.Gift is { SecondsLeft: > 0 } gift)
        {
            gift.SecondsLeft--;
            SetLabel(GetTrans("btn_lingqu", "label1"), m_leftTime);
        }
        else
        {
            Claim();
        }
    }

    private void Claim()
    {
        if (CAccMgr.Instance.Gift is { } gift)
        {
            CAccMgr.Instance.Gift = gift.Next;
            TaskSys.Instance.ShowGettedRewardItems(gift.Items.ConvertAll(reward => new RewardItem(reward.id, reward.num)), false);
            TellLevel(gift);
        }
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.upgrade_ui_window, false, Over, parameters: Over);
        if (CAccMgr.Instance.Gift != null)
        {
            ShowAgain();
        }
    }
}
