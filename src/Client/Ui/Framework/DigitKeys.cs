namespace Client;

/// <summary>The keyboard's digits press those of the keypad that is open, and Backspace takes the last one back.</summary>
internal static class DigitKeys
{
    private static readonly (Key Key, string Button)[] s_keys = [(Key.Backspace, "ReduceNum"),
        .. Enumerable.Range(0, 10).SelectMany(digit => new[] { (Key.Digit0 + digit, digit + "_numBtn"), (Key.Pad0 + digit, digit + "_numBtn") })];

    public static void Check()
    {
        foreach (var (key, button) in s_keys)
        {
            if (Input.WentDown(key) && TextField.Focused == null && TarvoWindowMgr.Instance?.GetCurWindowRoot() is { } top
                && top.Node.FindDeep("Computer") is { Active: true } pad)
            {
                // Who types is faster than who clicks.
                WindowRoot.m_lastClickTime = double.MinValue;
                RightBtn.Press(top, pad.FindDeep(button));
            }
        }
    }
}
