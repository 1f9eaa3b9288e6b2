using System.Text;
using static Client.TarvoUITools;

namespace Client;

/// <summary>Draws titles into the nodes of windows and name plates. Parts that a node lacks are left out.</summary>
public sealed partial class CPlayerTitleSys
{
    /// <summary>The height of the ornaments for which the effects of titles are made.</summary>
    public const float UsualSize = 153;

    /// <summary>The type of a drawing without ornaments at its ends.</summary>
    public const int Bare = -1;

    public const int NoTitleText = 188029;

    private const int RanOutText = 188052, PictureTitle = 1;

    /// <param name="type"><see cref="Bare"/>, or anything else.</param>
    /// <param name="partner">Whom a wedding title names; null for the hero's own partner.</param>
    public static void SetTitle(Node? node, ResChengHao? row, float defalutSize, bool isOutTime, bool useFX, int type, string? partner = null)
    {
        var (left, label, icon) = (TryGetTrans(node, "sprite_l"), TryGetTrans(node, "label"), TryGetTrans(node, "nameIcon"));
        if (label == null)
        {
            return;
        }
        var isPicture = row?.notShow == PictureTitle;
        label.SetActive(row == null || (!isPicture && row.name.Length > 0));
        icon?.SetActive(isPicture);
        if (isPicture)
        {
            LoadUISprite(icon, row!.nameIcon, false);
        }
        SetLabel(label, row == null ? NoTitle(isOutTime) : TextOf(row, partner));
        SetTitleColor(label, row?.namecolor1 ?? "");
        foreach (var (half, suffix) in (ReadOnlySpan<(Node?, string)>)[(left, "_l"), (TryGetTrans(node, "sprite_r"), "_r")])
        {
            half?.SetActive(type != Bare && row is { background.Length: > 0 });
            if (half is { OwnActive: true })
            {
                LoadUISprite(half, row!.background + suffix, false);
                SetTitleColor(half, row.specialType == WeddingTitle ? "" : row.backgroundcolor.Length > 0 ? row.backgroundcolor : row.namecolor1);
            }
        }
        AddFx(node, useFX ? row?.effects : "", ScaleOf(left, defalutSize));
    }

    /// <summary>Writes only the words of a title, in their colour.</summary>
    public static void SetTitleForAttr(Node? node, ResChengHao? row)
    {
        if (row != null && TryGetTrans(node, "label") is { } label)
        {
            SetLabel(label, TextOf(row, null));
            SetTitleColor(label, row.namecolor1);
        }
    }

    /// <summary>On a plate that stands in the scene.</summary>
    /// <param name="partner">Whom a wedding title names.</param>
    public static void SetTitleMeshText(Node? node, ResChengHao? row, float defalutSize, bool isOutTime, bool useFX, string partner = "")
    {
        const int LetterWidth = 21, Ends = 80, UsualHeight = 32;
        if (TryGetTrans(node, "sprite") is not { } back || TryGetTrans(node, "labelTextMesh") is not { } line)
        {
            return;
        }
        var words = row == null ? NoTitle(isOutTime) : TextOf(row, partner);
        line.SetActive(words.Length > 0);
        SetTextMesh(line, words, true);
        SetTitleColor(line, row?.namecolor1 ?? "");
        SetTitleColor(back, "");
        back.SetActive(row is { background.Length: > 0 });
        if (back.OwnActive)
        {
            LoadUISprite(back, row!.background, false);
            if (back.Get<Sprite>() is { } sprite)
            {
                (sprite.Kind, sprite.Size) = (SpriteKind.Sliced, new((LetterWidth * words.Length) + Ends, sprite.Image?.Height ?? UsualHeight));
            }
        }
        AddFx(node, useFX ? row?.effects : "", ScaleOf(back, defalutSize));
    }

    public static void SetTouxianMeshText(Node? node, ResChengHao? row, bool isActive)
    {
        node?.SetActive(row == null || (isActive && row.name.Length > 0));
        if (node != null && row is { name.Length: > 0 })
        {
            SetTextMesh(node, row.name, true);
            SetTitleColor(node, row.namecolor1);
        }
    }

    /// <param name="str">"red,green,blue" from 0 to 255; anything else is white.</param>
    public static void SetTitleColor(Node? trans, string str) => trans?.Get<Widget>()?.Color = GetColorByStr(str);

    /// <summary>The attributes that are above 0, each followed by a separator.</summary>
    /// <param name="secFlagStr">If there is one, it follows the first of each pair instead.</param>
    public static string GetAttrNameBase(AttrData attr, string changeFlagStr, bool isNeedMaoHao, string addStr, string secFlagStr)
    {
        StringBuilder text = new();
        int[] values = [attr.m_maxHP, attr.m_attack, attr.m_defense, attr.m_magicDefense, attr.m_crit, attr.m_hit, attr.m_dodge];
        foreach (var (before, (kind, value)) in values.Index().Where(each => each.Item > 0).Index())
        {
            text.Append(TextData.GetText(EnumText.ET_HealthLine + kind, (isNeedMaoHao ? ":" : "") + addStr, $"{value}"))
                .Append(!string.IsNullOrEmpty(secFlagStr) && before % 2 == 0 ? secFlagStr : changeFlagStr);
        }
        return text.ToString();
    }

    /// <summary>The hero's title, unless he wears or shows none.</summary>
    public void ShowOrHideChengHaoTitle(Node? node) => ShowOrHide(node, m_hideShowTitle ? null : GetCurEquipTitle(), null);

    /// <summary>Shows or hides another player's title.</summary>
    public void ShowOrHideChengHaoTitle(Node? node, int titleID, int hide) => ShowOrHide(node, hide == 0 ? GetTitleDataByID(titleID) : null, "");

    public void SetChengHaoTitleByDetailInfo(Node? node, DetailInfo? info)
    {
        if (info != null)
        {
            ShowOrHideChengHaoTitle(node, info.titleInfo?.current ?? 0, info.titleInfo?.hide ?? 0);
        }
    }

    private static void ShowOrHide(Node? node, CTitleData? title, string? partner)
    {
        node?.SetActive(title != null);
        if (title != null)
        {
            SetTitle(node, title.m_resData, UsualSize, false, true, Bare, partner);
        }
    }

    private static string NoTitle(bool isOutTime) => TextData.GetText(isOutTime ? RanOutText : NoTitleText);

    private static string TextOf(ResChengHao row, string? partner) => row.specialType != WeddingTitle ? row.name
        : TextData.GetText(row.name, [TextMarkup.Defuse(partner ?? MarriageSys.Instance.GetCurMarriage()?.GetPartner(CAccMgr.Instance.RID)?.name ?? "")])
            .Trim();

    private static float ScaleOf(Node? ornament, float defalutSize) => ornament?.Get<Widget>()?.Height / defalutSize ?? 1;

    /// <summary>Shows one effect and hides the others. Each is made once.</summary>
    private static void AddFx(Node? node, string? fxName, float scale)
    {
        if (node == null)
        {
            return;
        }
        var root = node.FindDeep("fx_root") ?? new Node("fx_root", node) { Layer = node.Layer };
        foreach (var made in root.Children)
        {
            made.SetActive(made.Name == fxName);
        }
        if (string.IsNullOrEmpty(fxName) || root.Find(fxName) != null || ResourceMgr.InitAsset(RessType.RT_UIItem, fxName) is not Node template)
        {
            return;
        }
        var effect = template.Copy(root);
        effect.Name = fxName;
        effect.SetLocal(default, Quaternion.Identity, new(scale));
        effect.SetLayer(node.Layer, true);
        WindowRoot.AutoSizeParticle(effect, scale);
        effect.GetAllBelow<ParticleSystem>().ForEach(sparks => sparks.Life *= scale);
        effect.SetActive(false);
        effect.SetActive(true);
    }
}
