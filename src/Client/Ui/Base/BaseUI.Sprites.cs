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

    public static void SetIcon(Node? node, string? name) => SetSprite(node, name);

    /// <summary>Shows a picture without changing the size of its widget.</summary>
    public static void SetTexture(Node? node, Texture? texture)
    {
        if (node?.GetBelow<TextureView>(withInactive: true) is { } view && texture != null)
        {
            view.Texture = texture;
        }
    }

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

    public static void SetFillSprite(Node? node, float fillValue, bool mustActive = true)
    {
        if (node != null && (!mustActive || node.Active) && node.GetBelow<Sprite>(withInactive: true) is { } sprite)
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
