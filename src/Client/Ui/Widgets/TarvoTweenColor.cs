/*
 * Blends a label's colour from one entry of a list to the next, starting over after the last.
 * SetColorList fills the list, and StartChange lets OnFrame run the blend, which needs at least
 * two colours. Disabling the component stops it and puts the usual colour back, so StartChange has
 * to be called again afterwards.
 */
namespace Client;

/// <summary>Leads the colour of a label through a list of colours, round and round.</summary>
public sealed class TarvoTweenColor : Component
{
    private static readonly Color s_usual = new(227 / 255f, 236 / 255f, 1);

    private readonly List<Color> colorList = [];
    [Stored] private float duration = 1;
    private float changeColorSpentTime;
    private bool canChange;
    private Label? uiLabel;
    private int targetColorIndex;

    /// <summary>Seconds from one colour to the next.</summary>
    public float Duration
    {
        get => duration;
        // Zero or less becomes 1, because OnFrame divides by this value.
        set => duration = value > 0 ? value : 1;
    }

    /// <summary>Six hexadecimal digits, or the same in brackets. More than eight characters are red.</summary>
    /// <exception cref="FormatException">It is no colour.</exception>
    public static Color HexToColor(string hex)
    {
        if (hex.Length > 8)
        {
            return new(1, 0, 0);
        }
        // Exactly eight characters count as bracketed: "[ff8000]" gives "ff8000", which becomes 1,
        // 128 / 255 and 0.
        var digits = hex.Length == 8 ? hex[1..7] : hex;
        return digits.Length >= 6 && int.TryParse(digits.AsSpan(0, 6), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var rgb)
            ? new((rgb >> 16) / 255f, ((rgb >> 8) & 255) / 255f, (rgb & 255) / 255f)
            : throw new FormatException($"\"{hex}\" is no colour");
    }

    public void SetColorList(string[] colors)
    {
        colorList.Clear();
        colorList.AddRange(colors.Select(HexToColor));
        // The target starts at the second colour, so the first blend sets out from colorList[0].
        targetColorIndex = colorList.Count > 1 ? 1 : 0;
        if (colorList.Count == 1)
        {
            // OnFrame leaves lists of fewer than two colours alone, so a single colour has to be
            // set here.
            SetLabelColor(colorList[0]);
        }
    }

    public void StartChange() => canChange = true;

    public void SetLabelColor(Color color)
    {
        uiLabel ??= Node.GetOrAdd<Label>();
        uiLabel.Color = color;
    }

    /// <summary>Turns to the next colour.</summary>
    public void RefreshTargetColor() => targetColorIndex = (targetColorIndex + 1) % colorList.Count;

    protected override void OnFrame()
    {
        if (!canChange || colorList.Count < 2)
        {
            return;
        }
        changeColorSpentTime += Clock.Delta;
        if (duration < changeColorSpentTime)
        {
            // The target reached becomes the start of the next blend and the time returns to 0, so
            // the colour does not jump.
            RefreshTargetColor();
            changeColorSpentTime = 0;
        }
        // Adding the count keeps the index from going below zero: with 3 colours and target 0, the
        // start is colour 2.
        var start = colorList[(targetColorIndex + colorList.Count - 1) % colorList.Count];
        SetLabelColor(Color.Lerp(start, colorList[targetColorIndex], changeColorSpentTime / duration));
    }

    protected override void OnDisabled()
    {
        canChange = false;
        SetLabelColor(s_usual);
    }
}
