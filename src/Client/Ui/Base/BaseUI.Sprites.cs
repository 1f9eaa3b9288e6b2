namespace Client;

public partial class BaseUI
{
    /// <summary>Shows a sprite, from whichever atlas holds it, or else a picture of that name.</summary>
    public static void SetSprite(Node? node, string? name, bool makePixelPerfect = false) => TarvoUITools.LoadUISprite(node, name, makePixelPerfect);

    /// <summary>By names; without a third one the second is the sprite.</summary>
    public void SetSprite(string transName, string? childName, string? spriteName)
    {
        if (transName.Length > 0)
        {
            SetSprite(spriteName == null ? GetTrans(transName) : GetTrans(transName, childName ?? ""), spriteName ?? childName);
        }
    }

    public static void SetSpriteImmediately(Node? node, string? name) => SetSprite(node, name);

    /// <summary>No widget is ever taken from a node here, so it is <see cref="SetSprite(Node, string, bool)"/>.</summary>
    public static void SetSpriteDontDestory(Node? node, string? name, bool makePixelPerfect = false) => SetSprite(node, name, makePixelPerfect);

    /// <summary>Shows an icon in its own colours, unless its place is blackened.</summary>
    public static void LoadUISprite(Node? node, string? iconName)
    {
        if (TarvoUITools.CheckUINeedLoadSprite(node, iconName, true))
        {
            TarvoUITools.LoadUISprite(node, iconName, false);
        }
    }

    public static void SetIcon(Node? node, string? name) => LoadUISprite(node, name);

    /// <inheritdoc cref="TarvoUITools.SetSpriteFromSelfAtlas"/>
    public static void SetSpriteFromSelfAtlas(Node? node, string? name) => TarvoUITools.SetSpriteFromSelfAtlas(node, name);

    /// <inheritdoc cref="TarvoUITools.SetItemQulity"/>
    public static void SetItemQulity(Node? node, tarvo_resource.ResItem? item, bool isSmall = false) => TarvoUITools.SetItemQulity(node, item, isSmall);

    /// <summary>The looks that the hero has now: his costume's, or else his own.</summary>
    public static int GetHeroAvatar() => FashionSys.Instance.curWearFashionID is > 0 and var costume ? FashionSys.OnHero(costume)
        : GameActorManager.ThisInstance.GetHero()?.attributeComponent.scenePlayerData?.m_avatar ?? CAccMgr.Instance.Profession;

    /// <summary>The picture of a player's head.</summary>
    /// <param name="avatar_id">His looks; -1 for the hero's.</param>
    /// <param name="isSquare">For a square frame, not a round one.</param>
    public static string GetHeadByAvatar(int avatar_id, bool isSquare)
    {
        var row = TableLoader.Instance.Find<tarvo_resource.ResAvatar>(avatar_id == -1 ? GetHeroAvatar() : avatar_id);
        return (isSquare ? row?.head : row?.head1) ?? "";
    }

    public static string GetHeadByAvatar_Static(int avatar_id, bool isSquare) => GetHeadByAvatar(avatar_id, isSquare);

    /// <summary>Shows a picture, if there is one.</summary>
    /// <param name="node">The node with the widget, or one above it.</param>
    /// <param name="texture">The picture.</param>
    /// <param name="autoFixSize">Give the widget the size of the picture.</param>
    public static void SetTexture(Node? node, Texture? texture, bool autoFixSize = false) => TarvoUITools.SetTexture(node, texture, autoFixSize);

    public static string GetSpriteName(Node? node) => node?.Get<Sprite>()?.SpriteName ?? "";

    public static void SetSpriteAlpha(Node? node, float alpha)
    {
        if (node?.Get<Sprite>() is { } sprite)
        {
            sprite.Color = sprite.Color.WithAlpha(alpha);
        }
    }

    public static void MakePixelPerfect(Node? node)
    {
        if (node is { Active: true })
        {
            node.Get<Sprite>()?.MakePixelPerfect();
        }
    }

    public static void SetFillSprite(Node? node, float fillValue)
    {
        if (node?.GetBelow<Sprite>(withInactive: true) is { } sprite)
        {
            sprite.FillAmount = fillValue;
        }
    }

    /// <summary>Colours every widget on and below a node.</summary>
    public static void SetColor(Node? node, Color color)
    {
        foreach (var widget in node?.GetAllBelow<Widget>() ?? [])
        {
            widget.Color = color;
        }
    }

    public static void SetColor(Node? node, string colorStr) => SetColor(node, HexToColor(colorStr));

    public static Color GetColor(Node? node) => node?.Get<Widget>()?.Color ?? Color.White;

    public static void SetDark(Node? node, bool dark) => SetColorOf(node, dark ? new(97 / 255f, 86 / 255f, 83 / 255f) : Color.White);

    public static void SetGrayColor(Node? node) => SetColorOf(node, Color.Black);

    public static void SetSlider(Node? node, float sliderValue, Node? pointTrans = null) => TarvoUITools.SetSlider(node, sliderValue, pointTrans);

    private static void SetColorOf(Node? node, Color color)
    {
        if (node?.Get<Sprite>() is { } sprite)
        {
            sprite.Color = color;
        }
    }
}
