namespace Client;

/// <summary>The digits of the piece "keypad", for windows that keep their count themselves.</summary>
internal sealed class NumberPad(Node? digits)
{
    private bool m_keyBordAct, m_isFirstKeyBord = true;

    public void Show(bool isShown)
    {
        m_keyBordAct = m_isFirstKeyBord = isShown;
        digits?.SetActive(isShown);
    }

    /// <returns>The count after the click; null when it was on nothing of the pad.</returns>
    public int? Press(string button, int count, int most)
    {
        switch (button)
        {
            case "buyNum" or "bg_compute" or "EnsureNum":
                Show(button != "EnsureNum" && !m_keyBordAct);
                return count;
            case "btn_plus":
                return count + 1;
            case "btn_reduce":
                return count > 1 ? count - 1 : count;
            case "ReduceNum":
                return count / 10;
            case [>= '0' and <= '9' and var digit, .. "_numBtn"]:
                (count, m_isFirstKeyBord) = (m_isFirstKeyBord ? 0 : count, false);
                return (int)Math.Min(most, (count * 10L) + (digit - '0'));
            default:
                return null;
        }
    }
}
