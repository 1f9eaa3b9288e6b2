namespace Client;

public partial class BaseUI
{
    private const int QualityNameText = 1161;

    /// <summary>The opening colour tag of an item's quality.</summary>
    public static string GetQualityColor(int quality) => QualityColors.Items.Tag(quality);

    public static string GetQualityColorByQuality(int quality, bool isTextMeshColor) =>
        isTextMeshColor ? $"<c={QualityColors.Names.Hex(quality)}>" : GetQualityColorByQuality(quality);

    public static string GetQualityColorByQuality(int quality) => QualityColors.Names.Tag(quality);

    public static string GetqulityColor(int quality) => GetQualityColorByQuality(quality);

    public static string GetqulityColorText(int quality) => TextData.GetText(QualityNameText + quality);

    /// <summary>The colour tag of a general's quality, by his advancement.</summary>
    public static string GetCardQualityColor(int advLevel) => QualityColors.Cards.Tag(advLevel);

    public static string GetSkillColor(int quality) => QualityColors.Skills.Tag(quality);

    public static string GetChengHaoQualityColor(int quality) => QualityColors.Titles.Tag(quality);

    public static Vector2 GetQualityByAdvLevel(int advLevel) => TarvoUITools.GetQualityByAdvLevel(advLevel);

    /// <inheritdoc cref="TarvoTweenColor.HexToColor"/>
    public static Color HexToColor(string hex) => TarvoTweenColor.HexToColor(hex);

    public static void SetCircleQulity(Node? node, int quality) => SetColorOf(node, HexToColor(QualityColors.Items.Hex(quality)));

    /// <summary>Shows the frame of a quality; a fragment's own frame stands beside it.</summary>
    public static void SetQulity(Node? node, int advqulity, bool isClip = false)
    {
        if (node == null)
        {
            return;
        }
        TarvoUITools.SetQulity(node, advqulity);
        if (node.Parent?.Find("level2") is { } clip)
        {
            clip.SetActive(isClip);
            SetSprite(clip, isClip ? "frame_common_suipian" + (int)GetQualityByAdvLevel(advqulity).X : null);
        }
    }

    public void SetQulity(string name, int advqulity) => SetQulity(GetTrans(name), advqulity);

    public void SetQulity(string name, string childName, int advqulity) => SetQulity(GetTrans(name, childName), advqulity);

    /// <summary>Shows the frame of a general's quality, without the marks of items.</summary>
    public static void SetCardQulity(Node? node, int quality)
    {
        SetQulity(node, quality);
        node?.Find("cornerIcon")?.SetActive(false);
        node?.Find("card_quality")?.SetActive(false);
    }
}
