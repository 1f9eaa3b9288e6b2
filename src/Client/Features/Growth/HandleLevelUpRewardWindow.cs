namespace Client;

/// <summary>
/// Presents the gift of a key level, which the server has paid already. Its state is that level; its parameter the seconds that are left of an
/// earlier showing, or -1.
/// </summary>
public sealed class HandleLevelUpRewardWindow : WindowRoot
{
    private const int Slots = 4, SecondsToClaim = 918001, Over = -1;

    public static int m_lv;

    /// <summary>Seconds for which it comes back after a change of scene; -1 when it doesn't.</summary>
    public static int m_leftTime = Over;

    private readonly List<Reward> LT = [];
    private int m_rewardId, m_oldLevel, m_param = Over;
    private float m_lingquTime;
    private bool m_isClick;

    /// <summary>Not with the space bar: it comes in the middle of fights.</summary>
    protected internal override string[] GoOnButtons => Input.WentDown(Key.Space) ? [] : ["btn_lingqu"];

    public override void InitWindow(bool open, int state, bool animated, object? parameters)
    {
        InitCamera(open, true);
        base.InitWindow(open, state, animated, parameters);
        m_param = parameters == null ? 0 : Convert.ToInt32(parameters, null);
        if (open)
        {
            (m_rewardId, m_oldLevel) = (Math.Abs(state), Math.Abs(state) - 1);
            InitWindowDetial();
            RegisterPerSecondUpdate(SetTimeLingqu);
            return;
        }
        UnRegisterPerSecondUpdate(SetTimeLingqu);
        if (state < 0 && m_param < 0)
        {
            m_lingquTime = Over;
        }
        m_leftTime = (int)m_lingquTime;
    }

    public override void HandleWidgetClick(Node obj)
    {
        base.HandleWidgetClick(obj);
        if (obj.Name == "btn_lingqu")
        {
            Claim();
        }
    }

    private void InitWindowDetial()
    {
        (m_lv, m_isClick) = (m_rewardId, false);
        SetLabel(GetTrans("title", "label2"), m_rewardId);
        LT.Clear();
        LT.AddRange(TableLoader.Instance.Find<Reskeylevel>(m_rewardId)?.item ?? []);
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
        m_lingquTime = m_param >= 0 ? m_param : ConstantsData.GetValue(SecondsToClaim);
        SetLabel(GetTrans("btn_lingqu", "label1"), (int)m_lingquTime);
    }

    private void SetTimeLingqu()
    {
        if (m_lingquTime > 0)
        {
            SetLabel(GetTrans("btn_lingqu", "label1"), m_leftTime = (int)--m_lingquTime);
        }
        else
        {
            Claim();
        }
    }

    private void Claim()
    {
        if (!m_isClick)
        {
            m_isClick = true;
            showTips();
            EventSys.Instance.AddEvent(EEventType.PlayerLevelUp, m_oldLevel, m_rewardId);
        }
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.upgrade_ui_window, false, Over, parameters: Over);
    }

    private void showTips() => TaskSys.Instance.ShowGettedRewardItems(LT.ConvertAll(reward => new RewardItem(reward.id, reward.num)), false);
}
