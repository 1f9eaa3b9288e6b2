/*
 * Presents earned rewards and reveals them step by step before the player may dismiss them. Show
 * puts the data in the pool, registers the window and opens it; Opened then reads the data, merges
 * it, calls LayOut and starts Reveal. Reveal presents generals one at a time and, for an
 * expedition, may turn on bonus marks and set m_beginTime, from which OnFrame rolls the counts.
 * While m_isPlayAnimal is set, HandleClickBtnClose refuses to close; afterwards it closes and runs
 * m_cbk and the first queued callback. Those callbacks are static and so outlive a single opening.
 */
namespace Client;

/// <summary>
/// Shows what was earned, as it lies under <see cref="EnumUITempData.ETD_RewardData"/>. It has no id, only a name.
/// Its state is the caller's own number, or -2 for the spoils of an expedition.
/// </summary>
[ScriptVisible]
public sealed partial class HandleTaskResultWindow : WindowRoot
{
    public const int GoldID = 100000, GeneralID = 100070, ExpID = 100040;
    public const string WindowName = "task_result_ui_window";

    private const int Expedition = -2;
    private const float m_duration = 0.5f;

    private static readonly Queue<CallBack> m_okCallBackQueue = new(5), m_noCallBackQueue = new(5);

    public static bool m_canClickCollider;

    /// <summary>Runs once, when it is clicked away.</summary>
    public static OkCallBack? m_cbk;

    private readonly CombinedItemList combinedItemList = new();
    private RewardData? m_reward_data;
    private bool m_isPlayAnimal, m_isExpeditionAward;
    private int ExpeditionMultTime = 1;
    private int m_leftCoundDownTime;
    private int m_id;

    /// <summary>When the counts began to roll.</summary>
    private float m_beginTime = float.MaxValue;

    public delegate void OkCallBack(int id);

    public delegate void CallBack(object? p1, object? p2);

    public enum ResultType
    {
        Task = 0,
        Fuben = 1,
        Expedition = 2,
        Hongbao = 3,
        Email = 4,
        Mine = 5,
    }

    /// <summary>The first of those that wait for a closing. Setting one queues it; null takes the first away.</summary>
    public static CallBack? m_okCallBack
    {
        get => m_okCallBackQueue.FirstOrDefault();
        // Assignment appends instead of replacing: after setting A and then B, the getter still
        // returns A until A is taken away.
        set => Queue(m_okCallBackQueue, value);
    }

    public static CallBack? m_noCallBack
    {
        get => m_noCallBackQueue.FirstOrDefault();
        set => Queue(m_noCallBackQueue, value);
    }

    /// <summary>Shows rewards under the name that this edition gives the window.</summary>
    public static void Show(RewardData rewards, int state = 0)
    {
        // The data must be in the pool before the window opens, because Opened reads it from
        // there.
        UITempDataPool.InsetData(EnumUITempData.ETD_RewardData, rewards);
        TarvoWindowMgr.Instance?.RegisterWindowInfo(WindowName, typeof(HandleTaskResultWindow), WindowName, null, false, false);
        OpenWindow(TarvoWindowEnum.luaWindow, state, name: WindowName);
    }

    protected internal override string[] GoOnButtons => ["bgBtn"];

    protected override void Opened(int state)
    {
        const int Spoils = 5;
        // Stops a reveal still running from an earlier opening, which would otherwise go on
        // changing the state reset below.
        StopRoutines();
        (m_isExpeditionAward, m_leftCoundDownTime) = (state == Expedition, ConstantsData.GetIntValue(EnumConstants.EC_TalkCountdown));
        (m_isPlayAnimal, m_id, m_beginTime) = (false, state, float.MaxValue);
        SetActive(TryGetTrans("1"), false);
        SetActive("txt_tips", false);
        m_reward_data = UITempDataPool.GetData(EnumUITempData.ETD_RewardData) as RewardData;
        if (m_reward_data is { m_tittle.Length: > 0 })
        {
            SetLabel(GetTrans("reward_title"), m_reward_data.m_tittle);
        }
        combinedItemList.TranslateFromRewardData(m_reward_data);
        // The multiplier is asked for only on an expedition. A missing or null result gives 1, and
        // a fraction is cut off, so 2.5 becomes 2.
        ExpeditionMultTime = m_isExpeditionAward && WindowBaseLua.m_luaMgr?.CallLuaFunction("ActivityData.GetMultipleByType", Spoils) is [{ } multiple, ..]
            ? (int)Convert.ToDouble(multiple, CultureInfo.InvariantCulture) : 1;
        // Must precede Reveal, which walks the slots that LayOut stores.
        LayOut();
        StartRoutine(Reveal());
        if (TarvoWindowMgr.Instance is { } windows
            && (windows.CheckWindowOpen(TarvoWindowEnum.task_npc_ui_window) || windows.CheckWindowOpen(TarvoWindowEnum.plot_ui_window)))
        {
            CloseSelf();
        }
    }

    protected override void Closed(int state) => StopRoutines();

    public override void Click(Node obj)
    {
        if (obj.Name is "contents" or "bgBtn")
        {
            HandleClickBtnClose();
        }
    }

    public override void HandleClickBtnClose()
    {
        // Stands before the animation check, so the delayed load happens even on a click that
        // doesn't close the window.
        if (HongbaoSys.Instance.isNeedDelay)
        {
            HongbaoSys.Instance.DelayDisplayLoad();
            HongbaoSys.Instance.isNeedDelay = false;
        }
        if (m_isPlayAnimal)
        {
            return;
        }
        CloseSelf();
        if (m_cbk is { } once)
        {
            // Cleared before the call, so it runs once and the callback may set a new m_cbk
            // without losing it.
            m_cbk = null;
            once(m_id);
            m_id = 0;
        }
        if (m_okCallBackQueue.TryDequeue(out var next))
        {
            next(this, null);
        }
    }

    protected override void UpdatePerSecond()
    {
        base.UpdatePerSecond();
        // The count reaches zero once per opening, so the automatic click comes once; a starting
        // value of 0 turns it off.
        if (m_leftCoundDownTime >= 1 && --m_leftCoundDownTime == 0 && GetTrans("bgBtn") is { } ground)
        {
            HandleWidgetClick(ground);
        }
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // m_beginTime stays at float.MaxValue while nothing rolls, which makes passed negative.
        var passed = GameRoot.m_gameTime - m_beginTime;
        if (!m_isExpeditionAward || passed < 0)
        {
            return;
        }
        foreach (var (slot, line) in Shown())
        {
            // A line of 100 with a bonus of 40 shows x120 after 0.25 of the 0.5 seconds. The share
            // is capped at 1, so the last frame shows x140 before the roll is switched off.
            SetLabel(GetTrans(slot, "txt"), $"[19d42b]x{line.num + (int)(Math.Min(passed / m_duration, 1) * BonusOf(line.id))}");
        }
        m_beginTime = passed > m_duration ? float.MaxValue : m_beginTime;
    }

    private static void Queue(Queue<CallBack> queue, CallBack? callback)
    {
        if (callback == null)
        {
            queue.TryDequeue(out _);
        }
        else
        {
            queue.Enqueue(callback);
        }
    }

    /// <summary>
    /// Lines are merged by id, so the bonuses of every entry with that id have to be summed as
    /// well.
    /// </summary>
    private int BonusOf(int id) => m_reward_data?.m_itemList.Where(line => line.m_id == id).Sum(line => line.m_addNum) ?? 0;

    private IEnumerator Reveal()
    {
        m_isPlayAnimal = true;
        yield return Wait.Seconds(0.3f);
        // ToArray fixes the list of generals now, so the loop doesn't keep a query open over the
        // slots while it waits.
        foreach (var general in Shown().Select(shown => shown.Line.id).Where(id => TableLoader.Instance.Find<CardState>(id) != null).ToArray())
        {
            var isSeen = false;
            UITempDataPool.InsetData(EnumUITempData.ETD_GetCardID, general);
            HandleCardGetWindow.m_callBack = () =>
            {
                isSeen = true;
                CCardSys.Instance.AddCard(general, true);
            };
            OpenWindow(TarvoWindowEnum.cardGet_ui_window, 2);
            // A card that goes away without a word must not lock this window.
            yield return Wait.Until(() => isSeen || TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.cardGet_ui_window) != true);
        }
        // Bonus marks appear only for an expedition, and only if the player's VIP level reaches
        // the one the bonus asks for.
        if (m_isExpeditionAward && VipActivityAward.CreatInstance().GetAwardBaseBySysEnum(0) is { } bonus && VipSys.Instance.GetVipLv() >= bonus.vip)
        {
            yield return Wait.Seconds(0.3f);
            foreach (var mark in Shown().Where(shown => BonusOf(shown.Line.id) > 0).Select(shown => GetTrans(shown.Slot, "vip_root")))
            {
                SetActive(mark, true);
                SetLabelActive(GetTrans(mark, "vip"), $"v{bonus.vip}");
                SetLabelActive(GetTrans(mark, "num"), FormattableString.Invariant($"+{bonus.bonusValue}%"));
            }
            yield return Wait.Seconds(0.1f);
            m_beginTime = GameRoot.m_gameTime;
            // Keeps the window locked while OnFrame rolls the counts.
            yield return Wait.Seconds(m_duration);
        }
        m_isPlayAnimal = false;
        SetActive("txt_tips", true);
    }
}
