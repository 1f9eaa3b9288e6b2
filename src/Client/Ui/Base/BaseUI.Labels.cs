namespace Client;

public partial class BaseUI
{
    /// <summary>
    /// Puts a text on the label of a node or the first one below it, also while it is hidden: it may show again before anybody writes anew.
    /// A typed backslash-n breaks the line.
    /// </summary>
    public static void SetLabel(Node? node, string? txt)
    {
        if (TarvoUITools.LabelOf(node) is { } label)
        {
            TarvoUITools.Write(label, (txt ?? "").Replace("\\n", "\n"));
        }
    }

    public static void SetLabel(Node? node, int number) => SetLabel(node, number.ToString(CultureInfo.InvariantCulture));

    /// <summary>Fills the gaps of a text.</summary>
    public static void SetLabel(Node? node, string txt, string[] stringArray) => SetLabel(node, TextData.GetText(txt, stringArray));

    /// <summary>Writes on a label that is found by names; without a third text the second is what it says.</summary>
    public void SetLabel(string parentName, string? childName, string? content = null)
    {
        if (parentName.Length == 0)
        {
            return;
        }
        if (content == null)
        {
            SetLabel(GetTrans(parentName), childName);
        }
        else if (childName != "")
        {
            SetLabel(childName == null ? GetTrans(parentName) : GetTrans(parentName, childName), content);
        }
    }

    /// <summary>The label shows exactly when there is a text.</summary>
    public static void SetLabelActive(Node? node, string? txt)
    {
        SetLabel(node, txt);
        TarvoUITools.SetActive(node, txt != null);
    }

    public static void SetLabelShadow(Node? node, Color color) => SetEffect(node, TextEffect.Shadow, color);

    public static void SetLabelOutLine(Node? node, Color color) => SetEffect(node, TextEffect.Outline, color);

    public static void SetLabelColor(Node? node, Color color)
    {
        if (node?.Get<Label>() is { } label)
        {
            label.Color = color;
        }
    }

    public static void SetEffectColor(Node? node, float r, float g, float b, float a)
    {
        if (node?.Get<Label>() is { } label)
        {
            label.EffectColor = new(r, g, b, a);
        }
    }

    /// <summary>A count as the edition shortens it, plain below a limit.</summary>
    public static string GetShowNumber(float num, float limitNum) => GetShowNumberLong((long)num, (long)limitNum);

    public static string GetShowNumberForLua(float num) => GetShowNumber(num, 100000);

    public static string GetShowNumberLong(long num, long limitNum) =>
        Version.Instance.CheckIsThailand() ? num < 1_000_000 ? Plain(num) : num / 1_000_000 + TextData.GetText(EnumText.ET_MillionSign)
        : Version.Instance.CheckIsVietnam() ? num < 1_000_000 ? Plain(num) : num / 1_000 + TextData.GetText(EnumText.ET_ThousandSign)
        : num < limitNum ? Plain(num) : num / 10_000 + TextData.GetText((int)EnumText.ET_CardWan);

    /// <summary>Any amount in a few characters; nothing for 0 in most editions.</summary>
    public static string WrapLargeNumber(long num)
    {
        if (num < 0)
        {
            return "-" + WrapLargeNumber(num == long.MinValue ? long.MaxValue : -num);
        }
        string wan = TextData.GetText((int)EnumText.ET_CardWan), yi = TextData.GetText((int)EnumText.ET_HundredMillion);
        if (Version.Instance.CheckIsThailand())
        {
            return num < 1_000_000 ? Plain(num) : num < 1_000_000_000 ? num / 1_000_000 + TextData.GetText(EnumText.ET_MillionSign) : num / 100_000_000 + yi;
        }
        if (Version.Instance.CheckIsArabic())
        {
            return num < 100_000 ? Plain(num) : num < 100_000_000 ? num / 10_000 + wan : num / 1_000_000 + yi;
        }
        return num switch
        {
            0 => "",
            < 100_000 => Plain(num),
            < 100_000_000 => num / 10_000 + wan,
            // No fraction can stand before two noughts.
            < 1_000_000_000 when yi.StartsWith('0') => num / 1_000_000 + TextData.GetText(EnumText.ET_MillionSign),
            < 1_000_000_000 => (num / 100_000_000f).ToString("F1", CultureInfo.InvariantCulture) + yi,
            _ => num / 100_000_000 + yi,
        };
    }

    public static void SetNum(Node? node, int num) => SetLabel(node,
        Version.Instance.CheckIsThailand() ? num > 1_000_000 ? num / 1_000_000 + TextData.GetText(EnumText.ET_MillionSign) : Plain(num)
        : num > 10_000 ? num / 10_000 + TextData.GetText((int)EnumText.ET_CardWan) : Plain(num));

    /// <summary>A text without the colour tag round it, if it has one.</summary>
    public static string GetNoColorStr(string str)
    {
        const int Prefix = 15, Suffix = 8;
        return str.Contains("color") && str.Length >= Prefix + Suffix ? str[Prefix..^Suffix] : str;
    }

    private static string Plain(long num) => num.ToString(CultureInfo.InvariantCulture);

    private static void SetEffect(Node? node, TextEffect effect, Color color)
    {
        if (node?.Get<Label>() is { } label)
        {
            (label.Effect, label.EffectColor) = (effect, color);
        }
    }
}
