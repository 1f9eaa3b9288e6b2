/*
 * Keeps one count in static fields, so each instance works on the same number, limits and
 * callback. Click turns the name of the pressed node into a new count, and Change stores it, shows
 * it and passes it to the callback. Limits are set before the window opens; InitModule then
 * subscribes to Event.CalculatorCur, through which the starting count arrives. Closing
 * unsubscribes and resets count, limits and callback.
 */
namespace Client;

/// <summary>
/// Runs the piece "keypad". There is one count for all windows: the window sets its limits with <see cref="SetCalculator"/>, raises
/// <see cref="Event.CalculatorCur"/> with the first count, and is told of each change.
/// </summary>
public sealed class WindowCalculatorModule : ModuleRoot
{
    private const int UsualMost = 999;

    private static Action<int>? m_NumChanged_CallBack;

    private Node? m_NumShow;
    private Node? m_keyArea;

    /// <summary>The next digit begins a new number.</summary>
    private bool m_isFirstSet = true;

    public static int m_curNum { get; private set; } = 1;

    public static int m_minMun { get; private set; }

    public static int m_maxNum { get; private set; } = UsualMost;

    /// <summary>
    /// Leaves m_curNum untouched, even outside the new limits; the next step or digit goes through
    /// AdjustNum.
    /// </summary>
    public static void SetCalculator(int min, int max, Action<int>? ok_Call) => (m_minMun, m_maxNum, m_NumChanged_CallBack) = (min, max, ok_Call);

    public static void ResetSetting()
    {
        m_curNum = 1;
        SetCalculator(0, UsualMost, null);
    }

    /// <summary>Where the limits cross, the upper one holds.</summary>
    public static int AdjustNum(long num) => num > m_maxNum ? m_maxNum : (int)Math.Max(num, m_minMun);

    public void OpenCalculator(bool open)
    {
        SetActive(m_keyArea, open);
        // Closing the keys ends the number being typed; opening them leaves the flag as it was.
        m_isFirstSet |= !open;
    }

    public void RefreshNumShow() => SetLabel(m_NumShow, $"{m_curNum}");

    /// <summary>
    /// The long 1L keeps a step from int.MaxValue from wrapping round before AdjustNum cuts it to
    /// the limit.
    /// </summary>
    public void MiniNumSet(bool isPlus, bool isMax) => Change(isMax ? m_maxNum : AdjustNum(m_curNum + (isPlus ? 1L : -1L)));

    public override void Click(Node gb)
    {
        switch (gb.Name)
        {
            case "closeBtn" or "bg":
                SetActive(Node, false);
                break;
            case "buyNum" or "EnsureNum":
                OpenCalculator(gb.Name == "buyNum");
                break;
            case "btn_reduce" or "btn_plus" or "btn_max":
                MiniNumSet(gb.Name == "btn_plus", gb.Name == "btn_max");
                break;
            case "ReduceNum":
                // Integer division drops the last digit: 123 becomes 12, and 5 becomes 0, which
                // AdjustNum lifts to the lower limit.
                Change(AdjustNum(m_curNum / 10));
                break;
            // The digit stands before the first underscore, so "7_numBtn" types 7.
            case var key when key.Contains("numBtn") && int.TryParse(key.Split('_')[0], out var digit):
                // With the usual limits, 12 and then 5 gives 125, and a further 7 gives 1257,
                // which is cut to 999. The long product can't overflow on the way.
                var typed = m_isFirstSet ? digit : (m_curNum * 10L) + digit;
                m_isFirstSet = false;
                Change(AdjustNum(typed));
                break;
        }
    }

    protected override void CreateModule() => (m_NumShow, m_keyArea) = (GetTrans("BuyInfo", "buyNum"), GetTrans("Computer"));

    protected override void InitModule(bool isOpen, int state)
    {
        // Removed before it is added, so that opening twice in a row doesn't leave two
        // registrations.
        EventSys.Instance.RemoveHandleByEventType(Event.CalculatorCur, HandleEventCur);
        if (!isOpen)
        {
            ResetSetting();
            return;
        }
        EventSys.Instance.AddHandler(Event.CalculatorCur, HandleEventCur);
        OpenCalculator(false);
        Change(m_curNum);
    }

    /// <summary>
    /// Unlike Change, this doesn't invoke the callback, so whoever raises the event isn't told of
    /// its own count.
    /// </summary>
    private void HandleEventCur(int count)
    {
        m_curNum = count;
        RefreshNumShow();
    }

    private void Change(int count)
    {
        m_curNum = count;
        RefreshNumShow();
        m_NumChanged_CallBack?.Invoke(count);
    }
}
