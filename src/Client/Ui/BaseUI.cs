namespace Client;

/// <summary>What windows and their modules share: look-up of widgets, texts, tips.</summary>
[Pending]
public class BaseUI
{
    /// <summary>Shows a line that floats up and fades.</summary>
    public static void ShowTips(string text) => Log.Info(text);

    /// <param name="textID">The text's id; the parameters fill its gaps.</param>
    public static void ShowTips(int textID, string[]? strParam = null) => ShowTips(TextData.GetText(textID, strParam ?? []));
}
