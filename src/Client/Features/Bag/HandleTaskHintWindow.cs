namespace Client;

/// <summary>
/// Lets gains rise over whatever is on the screen. A feature adds its lines and calls <see cref="Show(int)"/>; they are played kind after
/// kind: attributes, labels, items, the lucky cat's gold.
/// </summary>
[ScriptVisible]
public sealed partial class HandleTaskHintWindow : ItemWindow
{
    private const string FeedSequence = "ShowFeedRewardWindow";
    private const int NameLabel = 1, PetLabel = 2, GoldLabel = 3;
    private const int NoIconAtTheEnd = 100400;
    private const float WatchdogSeconds = 15, HoldSeconds = 0.8f, IconSeconds = 1.4f, LastRiseSeconds = 0.55f;

    /// <summary>So far a number has risen when the next one may appear below it.</summary>
    private const float LineHeight = 40;

    public static bool m_IsChangeBag;

    /// <summary>Items wait to be shown, or their icons still fly.</summary>
    public static bool m_isShowItemReward;

    private static readonly Queue<RewardItem> m_reward_dataQueue = [], m_special_rewardQueue = [], m_attrQueue = [];
    private static readonly Queue<FeedRewardInfo> m_zhaocaimaoHitQue = [];
    private static readonly Vector3 m_awardItemStartPos = new(0, -70, 0), m_startPostion = new(0, 180, 0);
    private static readonly Vector3 m_endPostion = new(0, 280, 0), m_middlePostion = new(0, 234, 0);

    /// <summary>Items are being shown; the sequence looks for more when it ends.</summary>
    private static bool m_isLock;

    private Node? m_itemRoot, m_rewardRoot, m_rewardItemRoot, _lastNumber;
    private bool isBlock;

    /// <summary>Items that were about to be shown wait for a card or a gift.</summary>
    private bool _isHeld;

    private int m_timerSeq = -1;

    protected override int SpecialDepth => 199;

    /// <summary>Icons or numbers are on their way through the middle of the picture.</summary>
    internal static bool IsFlying => TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.hint_ui_window) is HandleTaskHintWindow { m_open: true } window
        && !(IsEmpty(window.m_rewardRoot) && IsEmpty(window.m_rewardItemRoot));

    private bool IsLastNumberNear => _lastNumber is { IsDestroyed: false, OwnActive: true } last && last.Get<TweenPosition>() is { } rise
        && last.LocalPosition.Y - rise.From.Y < LineHeight;

    public static void AddTipsItem(RewardItem? item) => Add(m_reward_dataQueue, item);

    public static void AddRewardLabelItem(RewardItem? item) => Add(m_special_rewardQueue, item);

    public static void AddAttrLabelItem(RewardItem? attr) => Add(m_attrQueue, attr);

    public static void AddZhaocaimaoTipsItem(FeedRewardInfo? item) => Add(m_zhaocaimaoHitQue, item);

    /// <summary>Has the lines that were added shown.</summary>
    public static void Show(int state = 0) => OpenWindow(TarvoWindowEnum.hint_ui_window, state);

    public void clearZhaocaimaoTipsItem() => StopRoutine(FeedSequence);

    public override void InitWindow(bool open, int state)
    {
        (m_isShowItemReward, m_IsTipWindow) = (m_reward_dataQueue.Count > 0 || _isHeld, true);
        open &= MapMgr.Instance?.isSinglePlot() != true;
        base.InitWindow(open, state);
        if (!open)
        {
            Clear();
        }
        else if (!m_isLock)
        {
            ShowLeftRewards();
        }
        else if (!_isHeld && IsEmpty(m_itemRoot) && IsEmpty(m_rewardRoot))
        {
            m_isLock = false;
        }
    }

    /// <summary>Drops what waits and what is rising.</summary>
    internal static void Forget()
    {
        DropWaitingLines();
        (TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.hint_ui_window) as HandleTaskHintWindow)?.Clear();
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_itemRoot, m_rewardRoot, m_rewardItemRoot) = (GetTrans("item_root"), GetTrans("reward_root"), GetTrans("rewardItem_root"));
    }

    private static bool IsEmpty(Node? root) => root != null && !root.Children.Any(child => child.OwnActive);

    private static void DropWaitingLines()
    {
        m_isLock = m_isShowItemReward = false;
        m_reward_dataQueue.Clear();
        m_special_rewardQueue.Clear();
        m_attrQueue.Clear();
        m_zhaocaimaoHitQue.Clear();
    }

    private static void Add<T>(Queue<T> queue, T? line)
    {
        if (line != null)
        {
            queue.Enqueue(line);
        }
    }

    private static T[] TakeAll<T>(Queue<T> queue)
    {
        var all = queue.ToArray();
        queue.Clear();
        return all;
    }

    /// <summary>What he got before he opened a window, or went into a level, doesn't rise over that. The chat has it.</summary>
    private static bool IsCovered(RewardItem line) =>
        (!line.IsOfWindow && TarvoWindowMgr.Instance?.IsWindowInUse() == true)
        || (!line.IsOfLevel && GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState);

    private static void Retire(Node popup)
    {
        popup.Name = "recycle_item";
        popup.SetActive(false);
        popup.Destroy();
    }

    private static void Play<T>(Node popup, Action? then = null) where T : Tween
    {
        if (popup.Get<T>() is { } tween)
        {
            tween.Restart();
            if (then != null)
            {
                tween.AddFinished(then, once: true);
            }
        }
    }

    private void Clear()
    {
        DropWaitingLines();
        StopRoutines();
        isBlock = _isHeld = false;
        m_itemRoot?.DestroyChildren();
        m_rewardRoot?.DestroyChildren();
        m_rewardItemRoot?.DestroyChildren();
    }

    /// <summary>
    /// Whatever explains itself to the player has the screen to itself, and so has who speaks to him. Numbers also wait until
    /// the last one has made room, and don't rise over a question.
    /// </summary>
    private IEnumerator Turn(bool isNumber)
    {
        const float Pause = 0.5f;
        // The gift of a level opens just after the level's gains were told.
        yield return null;
        while (PopupWindowManager.getinstance().IsAttentionTaken || (isNumber && (IsLastNumberNear || PopupWindowManager.IsAsking)))
        {
            // One card may follow the other at once.
            yield return PopupWindowManager.getinstance().IsAttentionTaken ? Wait.Seconds(Pause) : null;
        }
    }

    private void ShowLeftRewards()
    {
        m_isLock = _isHeld;
        if (!m_open)
        {
            return;
        }
        if (m_attrQueue.Count > 0)
        {
            StartRoutine(ShowAttrNewWindow(TakeAll(m_attrQueue)));
        }
        else if (m_special_rewardQueue.Count > 0)
        {
            StartRoutine(ShowSpecialRewardNewWindow(TakeAll(m_special_rewardQueue)));
        }
        else if (m_reward_dataQueue.Count > 0 && !_isHeld)
        {
            StartRoutine(ShowRewardNewWindow(TakeAll(m_reward_dataQueue)));
        }
        else if (m_zhaocaimaoHitQue.Count > 0)
        {
            StartRoutine(ShowFeedRewardWindow(TakeAll(m_zhaocaimaoHitQue)), FeedSequence);
        }
    }

    private IEnumerator ShowRewardNewWindow(RewardItem[] lines)
    {
        m_isLock = true;
        for (var i = 0; i < lines.Length; i++)
        {
            var following = lines.Length - 1 - i;
            if (i > 0)
            {
                yield return Wait.Seconds(following switch { 0 => 0.45f, 1 => 0.55f, _ => 0.47f });
            }
            TimerSys.Instance.RemoveTimerEvt(m_timerSeq);
            _isHeld = true;
            yield return Turn(isNumber: false);
            _isHeld = false;
            if (IsCovered(lines[i]))
            {
                if (following == 0)
                {
                    EndItems();
                }
                continue;
            }
            m_timerSeq = TimerSys.Instance.AddTimerEventByLeftTime(Unlock, WatchdogSeconds);
            ShowLine(i, lines[i], following);
            if (lines[i].m_id is not (ItemIds.Gold or ItemIds.Experience) && (following > 0 || lines[i].m_id != NoIconAtTheEnd))
            {
                ShowHintItem(i, lines[i], needCloseWindow: following == 0);
            }
        }
    }

    private void Unlock()
    {
        m_timerSeq = -1;
        if (m_isLock && !IsDestroyed)
        {
            m_isLock = false;
            InitWindow(true, 0);
        }
    }

    /// <summary>The last two lines stop and stay for a moment; the others rise through.</summary>
    private void ShowLine(int index, RewardItem line, int following)
    {
        if (Make(RessType.RT_UIItem, "hint_tips_item", "tips_item" + index, m_itemRoot) is not { } popup)
        {
            return;
        }
        popup.LocalPosition = m_startPostion;
        if (!SetRewardData(popup, line.m_id, 0, line.m_num, line.m_isDropItem))
        {
            Retire(popup);
            End();
        }
        else if (following > 1)
        {
            Play<TweenPosition>(popup, Fade);
        }
        else
        {
            var rise = popup.Get<TweenPosition>()!;
            rise.CopySettings(GetTrans(popup, "tweenPos")!.Get<TweenPosition>()!);
            (rise.To, rise.Duration) = following == 0 ? (m_middlePostion, LastRiseSeconds) : (m_endPostion, rise.Duration);
            Play<TweenPosition>(popup, () => After(HoldSeconds, () =>
            {
                Fade();
                End();
            }));
        }

        void Fade() => Play<TweenAlpha>(popup, () => Retire(popup));

        void End()
        {
            if (following == 0)
            {
                EndItems();
            }
        }
    }

    private void EndItems()
    {
        m_isShowItemReward = m_reward_dataQueue.Count > 0 || m_rewardItemRoot?.Children.Any(icon => icon.OwnActive) == true;
        ShowLeftRewards();
    }

    private void ShowHintItem(int index, RewardItem line, bool needCloseWindow)
    {
        if (Make(RessType.RT_UIItem, "hint_tips_item1", "itemTips" + index, m_rewardItemRoot) is not { } icon)
        {
            return;
        }
        m_IsChangeBag = false;
        icon.LocalPosition = m_awardItemStartPos;
        if (!FillIcon(icon, line.m_id, line.m_num))
        {
            icon.DestroyNow();
            return;
        }
        PlayAnimatorAnim(icon, "New Animation");
        After(IconSeconds, () =>
        {
            Retire(icon);
            if (needCloseWindow)
            {
                ShowLeftRewards();
            }
            m_isShowItemReward = m_reward_dataQueue.Count > 0;
        });
    }

    private IEnumerator ShowSpecialRewardNewWindow(RewardItem[] lines)
    {
        while (isBlock)
        {
            yield return Wait.Seconds(0.3f);
        }
        isBlock = true;
        foreach (var (i, line) in lines.Index())
        {
            yield return Turn(isNumber: true);
            var (template, name, kind) = line.m_addNum switch
            {
                NameLabel => ("RewardLabel", i + "_reward_item", NameLabel),
                PetLabel => ("RewardLabel2", i + "_petexp_item", PetLabel),
                _ => ("RewardLabel1", $"pet_exp_ {i}_gold_item", GoldLabel),
            };
            ShowNumber(line, template, name, kind);
            yield return Wait.Seconds(0.3f);
        }
        isBlock = false;
    }

    private IEnumerator ShowAttrNewWindow(RewardItem[] lines)
    {
        foreach (var (i, line) in lines.Index())
        {
            yield return Turn(isNumber: true);
            ShowNumber(line, "AttrLabel", i + "_attr_item", NameLabel);
        }
    }

    private void ShowNumber(RewardItem line, string template, string name, int kind)
    {
        if (IsCovered(line))
        {
            ShowLeftRewards();
        }
        else if (Make(RessType.RT_FightUIItem, template, name, m_rewardRoot) is { } label)
        {
            FloatUp(label, SetRewardData(label, line.m_id, kind, line.m_num, line.m_isDropItem));
        }
    }

    private IEnumerator ShowFeedRewardWindow(FeedRewardInfo[] results)
    {
        foreach (var (i, result) in results.Index())
        {
            yield return Turn(isNumber: true);
            if (Make(RessType.RT_UIItem, "hint_zhaocaimao_baoji", i + "zhaocaimao_attr_item", m_rewardRoot) is { } label)
            {
                SetFeedData(label, result.critnum, result.goldnum);
                FloatUp(label, true);
            }
            yield return Wait.Seconds(0.7f);
        }
    }

    /// <summary>A label that could not be filled ends at once.</summary>
    private void FloatUp(Node label, bool isFilled)
    {
        if (isFilled)
        {
            _lastNumber = label;
            Play<TweenAlpha>(label);
            Play<TweenScale>(label);
            Play<TweenPosition>(label, End);
        }
        else
        {
            End();
        }

        void End()
        {
            Retire(label);
            ShowLeftRewards();
        }
    }

    /// <summary>Unless the window closes first.</summary>
    private void After(float seconds, Action action)
    {
        StartRoutine(Waiting());

        IEnumerator Waiting()
        {
            yield return Wait.RealSeconds(seconds);
            action();
        }
    }
}
