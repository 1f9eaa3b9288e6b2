/*
 * Fills card views and star rows by looking up child nodes by name and writing sprites, labels and
 * visibility on them. The nodes themselves hold the state: stars and the "type_bg" mark are
 * instantiated when first needed, named, and found again by that name on later calls. SetStarBG
 * lays out its rows through BuildStars, the SetCardType family goes through MakeCardMark, and a
 * line-up place goes through InitCardItem, which tells filled, open and locked places apart.
 */
namespace Client;

public partial class BaseUI
{
    /// <summary>
    /// Up to this count GetStarString writes one "s" per star; above it only the excess is written,
    /// as "j". So 5 gives "sssss" and 7 gives "jj".
    /// </summary>
    private const int MostSmallStars = 5;

    /// <summary>Stars in the star font, where "s" is a star and "j" one that counts for more.</summary>
    public static string GetStarString(int num) => num > MostSmallStars ? new('j', num - MostSmallStars) : GetCardStar(num);

    /// <summary>
    /// A negative level gives an empty text, as the string constructor would throw on a negative
    /// count.
    /// </summary>
    public static string GetCardStar(int lv) => new('s', Math.Max(lv, 0));

    public static void SetCardStar(Node? node, int starLevel) => SetLabel(node, GetCardStar(starLevel));

    /// <summary>Builds a row of stars on their grounds. A label "cardStar" draws the stars itself.</summary>
    /// <param name="node">Where.</param>
    /// <param name="count">How many.</param>
    /// <param name="isCenter">Round the middle instead of from the left.</param>
    /// <param name="offset">Between two.</param>
    /// <param name="scale">Of each.</param>
    public static void SetStarBG(Node? node, int count, bool isCenter, int offset, float scale)
    {
        if (node == null)
        {
            return;
        }
        // Hides what a former, longer row left behind; BuildStars then shows only the stars wanted
        // now. This hides "cardStar" too, which is why it is switched on again below.
        foreach (var child in node.Children)
        {
            child.SetActive(false);
        }
        var width = BuildStars(node, "starbg", count, isCenter, offset, scale);
        if (node.Find("cardStar") is not { } glyphs)
        {
            BuildStars(node, "star", count, isCenter, offset, scale);
            return;
        }
        glyphs.SetActive(true);
        if (glyphs.Get<Label>() is { } label)
        {
            label.SpacingX = offset;
        }
        // Moves the label left by half the row, gaps included: 3 stars of scaled width 20 with
        // offset 4 take 68, so x is -34.
        if (isCenter)
        {
            glyphs.LocalPosition = new((((1 - count) * offset) - (count * width)) / 2, 0, 0);
        }
    }

    /// <summary>Shows a general's small card.</summary>
    public void InitCard(Node node, CCardSys.CCard card)
    {
        // X is the quality and Y the plus step. A step of 2 shows the badge "frame_common_plus2"
        // and ends the name in " +2"; a step of 0 hides the badge.
        var quality = GetQualityByAdvLevel(card.m_advLevel);
        var plus = (int)quality.Y;
        SetSprite(TarvoUITools.GetTrans(node, "ico_pic"), card.m_icon);
        SetQulity(TarvoUITools.GetTrans(node, "square_qulity"), card.m_advLevel);
        if (TarvoUITools.GetTrans(node, "qulityPlus") is { } badge)
        {
            badge.SetActive(plus != 0);
            SetSprite(badge, plus == 0 ? null : "frame_common_plus" + plus);
        }
        SetLabel(TarvoUITools.GetTrans(node, "star_level"), GetCardStar(card.m_starLevel));
        SetLabel(TarvoUITools.GetTrans(node, "cardName"), GetQualityColorByQuality((int)quality.X) + card.m_name + (plus == 0 ? "" : $" +{plus}"));
    }

    /// <summary>Equipment has no effect of its own in these windows; scripts ask for it all the same.</summary>
    public void AddFXForEquip(Node node, int lv, int quality, float scale, int queue) { }

    /// <summary>One place of a line-up: the general in it, or from which level on it opens.</summary>
    public void InitCard(Node node, int card_id, int index) => InitCardItem(node, CCardSys.Instance.GetEnableCardByID(card_id), index, CAccMgr.Instance.Level);

    public static void SetFightLable(Node? node, int fight) => SetLabel(node, $"[b]{fight}");

    /// <summary>Shows the mark of what a general is, in the corner of his picture.</summary>
    public static void SetCardType(Node? node, CCardSys.CCard? card)
    {
        // The mark is made on first use and found by name afterwards. The card is checked first,
        // so an empty place gets no new mark, and one already there stays as it is.
        if (node == null || card == null || (node.Find("type_bg") ?? MakeCardMark(node)) is not { } mark)
        {
            return;
        }
        foreach (var child in mark.Children)
        {
            child.SetActive(child.Name == card.m_cardTypeIcon);
        }
    }

    public static void SetCardTypeBg(Node? node, CCardSys.CCard? card) => SetCardType(node, card);

    public static void SetCardTypeBg(Node? node, CardState cardState) => SetCardType(node, CCardSys.Instance.GetCCardState(cardState.ID).m_card);

    public static void SetCardTypeActive(Node? node, bool isActive)
    {
        foreach (var child in node?.Find("type_bg")?.Children ?? [])
        {
            child.SetActive(isActive);
        }
    }

    /// <summary>
    /// Countries count from 1 and children from 0, so country 1 shows the first child; country 0
    /// gives -1, which hides them all.
    /// </summary>
    public static void SetCardCountry(Node? node, CCardSys.CCard card) => ShowOnly(node, card.m_country - 1);

    public static void SetCardCountry(Node? node, CardState cardState) => ShowOnly(node, cardState.country - 1);

    protected void CardInitInfo(CCardSys.CCard card, Node node)
    {
        SetCardType(node, card);
        SetFightLable(TarvoUITools.GetTrans(node.Find("zdl") ?? node, "label_zdl"), card.m_combatValue);
        SetLabel(TarvoUITools.GetTrans(node, "cardName"), card.m_name);
    }

    private static void ShowOnly(Node? node, int index)
    {
        for (var i = 0; i < node?.ChildCount; i++)
        {
            node.Children[i].SetActive(i == index);
        }
    }

    private static Node? MakeCardMark(Node node)
    {
        const int Height = 906108, Lift = 906107;
        if (node.GetBelow<TextureView>() is not { } picture || ResourceMgr.GetInstantiateAsset(RessType.RT_UIItem, "card_quality_left") is not Node mark)
        {
            return null;
        }
        // At least 1, because it is divided by below.
        var full = Math.Max(ConstantsData.GetValue(Height), 1);
        mark.Name = "type_bg";
        mark.SetParent(node, false);
        // While the picture's height over the configured one is at most 1, the mark sits at half
        // the picture's height, 50 for a height of 100; beyond that the configured lift multiplies
        // this half.
        var top = picture.Height / full <= 1 ? picture.Height / 2 : ConstantsData.GetValue(Lift) * picture.Height / 2;
        (mark.LocalPosition, mark.LocalScale) = (new(-picture.Width / 2, top, 0), new Vector3(picture.Width / full));
        return mark;
    }

    /// <returns>The width of one.</returns>
    private static float BuildStars(Node node, string kind, int count, bool isCenter, int offset, float scale)
    {
        float width = 0;
        for (var i = 0; i < count; i++)
        {
            // Place and scale are set only when a star is made; one found by name is just shown
            // again.
            var star = node.Find($"{kind}_{i}");
            if (star == null)
            {
                if (ResourceMgr.GetInstantiateAsset(RessType.RT_UIItem, kind) is not Node made)
                {
                    return 0;
                }
                star = made;
                star.Name = $"{kind}_{i}";
                star.SetParent(node, false);
                star.SetLayer(node.Layer, true);
                width = star.Get<Widget>()?.Width ?? 0;
                // For 3 stars of width 20, offset 4 and scale 1, the centred places are -24, 0 and
                // 24; from the left they are 10, 34 and 58.
                var x = isCenter ? (1 - count + (2 * i)) * (width + offset) / 2 : ((i + 0.5f) * width * scale) + (i * offset);
                (star.LocalScale, star.LocalPosition) = (new(scale, scale, 1), new(x, -width / 2 * scale, 0));
            }
            star.SetActive(true);
            // Read again because a star that was found skips the block above.
            width = star.Get<Widget>()?.Width ?? 0;
        }
        return width * scale;
    }

    private void InitCardItem(Node node, CCardSys.CCard? card, int index, int lv)
    {
        const int FirstPlace = 50002;
        // A filled place counts as opening at level 0. An empty one looks its level up by index,
        // so index 3 reads constant 50005.
        var opensAt = card == null ? ConstantsData.GetIntValue(index + FirstPlace) : 0;
        var isOpen = lv >= opensAt;
        // The last argument leaves clicks as they are, so a locked place only looks grey.
        SetGray(TarvoUITools.GetTrans(node, "bg"), !isOpen, false);
        TarvoUITools.GetTrans(node, "lockRoot")?.SetActive(!isOpen);
        TarvoUITools.GetTrans(node, "text")?.SetActive(card == null && isOpen);
        TarvoUITools.GetTrans(node, "hero_pic")?.SetActive(card != null);
        TarvoUITools.GetTrans(node, "star_level")?.SetActive(card != null);
        SetLabel(TarvoUITools.GetTrans(node, "name"), card?.m_name);
        if (card != null)
        {
            TarvoUITools.SetQulity(TarvoUITools.GetTrans(node, "frame"), card.m_advLevel);
            SetSprite(TarvoUITools.GetTrans(node, "hero_pic"), card.m_icon);
            SetLabel(TarvoUITools.GetTrans(node, "star_level"), GetStarString(card.m_starLevel));
        }
        else if (!isOpen)
        {
            SetLabel(TarvoUITools.GetTrans(TarvoUITools.GetTrans(node, "lockRoot"), "Label"), TextData.GetText(EnumText.ET_LevelWord) + opensAt);
        }
    }
}
