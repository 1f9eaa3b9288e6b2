/*
 * Lets a number be stepped with the minus, plus and max buttons and writes it to a label.
 * SetCalculator has to give the upper bound first; HandleWidgetClick then reads the button's name,
 * and MiniNumSet changes m_curNum and redraws it.
 */
namespace Client;

/// <summary>A count from 1 up with minus, plus and "Max", on its own: it has no digits and tells nobody. Read <see cref="m_curNum"/>.</summary>
[ScriptVisible]
public sealed class CalculatorController : Component
{
    public int m_curNum;
    public int m_minMun;
    public int m_maxNum;
    public Action<int>? m_NumChanged_CallBack;

    private Node? m_NumShow;
    private Node? m_keyArea;

    public void SetCalculator(int min, int max, Action<int>? ok_Call) => (m_minMun, m_maxNum, m_NumChanged_CallBack) = (min, max, ok_Call);

    /// <summary>
    /// Has to be called after m_curNum is set from outside, as the field itself redraws nothing.
    /// </summary>
    public void RefreshNumShow() => BaseUI.SetLabel(m_NumShow, m_curNum);

    public void OpenCalculator(bool open) => m_keyArea?.SetActive(open);

    /// <summary>
    /// With a maximum of 5, 6 becomes 5 and 0 becomes 1.
    /// </summary>
    public int AdjustNum(int num) => num > m_maxNum ? m_maxNum : Math.Max(num, 1);

    public void MiniNumSet(bool isPlus, bool isMax)
    {
        // Max takes the bound as it stands and wins over isPlus; without either flag the count
        // goes down by one.
        m_curNum = isMax ? m_maxNum : AdjustNum(m_curNum + (isPlus ? 1 : -1));
        RefreshNumShow();
    }

    public void HandleWidgetClick(Node gb)
    {
        if (gb.Name is "closeBtn" or "bg")
        {
            Node.SetActive(false);
        }
        else if (gb.Name == "buyNum")
        {
            OpenCalculator(true);
        }
        else if (gb.Name is "btn_reduce" or "btn_plus" or "btn_max")
        {
            MiniNumSet(gb.Name == "btn_plus", gb.Name == "btn_max");
        }
    }

    protected override void OnStart()
    {
        (m_NumShow, m_keyArea) = (Node.FindDeep("BuyInfo")?.FindDeep("buyNum"), Node.FindDeep("Computer"));
        OpenCalculator(false);
    }
}
