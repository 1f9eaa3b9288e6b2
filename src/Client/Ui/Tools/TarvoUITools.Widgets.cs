namespace Client;

public static partial class TarvoUITools
{
    private const float VisibleShare = 0.0001f;

    /// <summary>The label of a node, or the first one below it.</summary>
    public static Label? LabelOf(Node? node) => IsThere(node) ? node.GetBelow<Label>(withInactive: true) : null;

    /// <summary>Sets a text as it stands, also on labels that are switched off.</summary>
    public static void SetLabel(Node? node, string? text)
    {
        if (!IsThere(node))
        {
            return;
        }
        if (LabelOf(node) is { } label)
        {
            Write(label, text ?? "");
        }
        else
        {
            Log.Error($"{node} has no label component.");
        }
    }

    /// <summary>Puts a text on a label, in the order in which this edition's language is drawn.</summary>
    public static void Write(Label label, string text)
    {
        if (RightToLeft.IsOn && RightToLeft.Fix is { } fix && text.Length > 0)
        {
            text = fix(TarvoTools.GetTextWithChannel(text), out var isReversed);
            label.IsReversed = !isReversed;
        }
        label.Text = text;
    }

    public static void SetLabel(Node? node, int number) => SetLabel(node, number.ToString(CultureInfo.InvariantCulture));

    /// <summary>In a font whose letters are sprites.</summary>
    public static void SetLabel(Node? node, string fontName, int fontSize, string text)
    {
        if (LabelOf(node) is { } label)
        {
            label.BitmapFont = TextureManager.Instance.GetUIFont(fontName);
            label.FontSize = fontSize;
        }
        SetLabel(node, text);
    }

    /// <summary>Shows a sprite from the atlas that holds it, or else the picture of that name, or else the icon for missing ones.</summary>
    public static void LoadUISprite(Node? node, string? iconName, bool makePixelPerfect)
    {
        if (!IsThere(node) || string.IsNullOrEmpty(iconName))
        {
            return;
        }
        var sprite = node.Get<Sprite>() ?? (node.Get<TextureView>() == null ? node.GetBelow<Sprite>(withInactive: true) : null);
        var atlas = sprite?.Atlas?.Has(iconName) == true ? sprite.Atlas : UiResources.AtlasOf(iconName);
        if (sprite != null && atlas != null)
        {
            (sprite.Atlas, sprite.SpriteName) = (atlas, iconName);
            // A picture that stood in for a sprite before.
            sprite.Node.Get<TextureView>()?.Enabled = false;
            if (makePixelPerfect)
            {
                sprite.MakePixelPerfect();
            }
            return;
        }
        var picture = atlas == null ? UiResources.Texture(iconName) : null;
        if (picture == null)
        {
            Log.WarnOnce($"There is no icon called \"{iconName}\".");
        }
        ShowPicture(node, sprite, picture ?? TextureManager.Instance.DefaultIconTexture);
    }

    /// <summary>Whether a node shows something else than an icon.</summary>
    /// <param name="node">The node with a sprite or a picture.</param>
    /// <param name="iconName">The icon.</param>
    /// <param name="ReSetColor">Takes grey and tint from a sprite that isn't black.</param>
    public static bool CheckUINeedLoadSprite(Node? node, string? iconName, bool ReSetColor)
    {
        if (!IsThere(node) || string.IsNullOrEmpty(iconName))
        {
            return false;
        }
        var (sprite, picture) = (node.Get<Sprite>(), node.Get<TextureView>());
        if ((sprite == null && picture == null) || (picture is { Enabled: true } && picture.Texture?.Name == iconName))
        {
            return false;
        }
        if (sprite is not { Enabled: true })
        {
            return true;
        }
        if (ReSetColor && sprite.Color != Color.Black)
        {
            (sprite.IsGrayNow, sprite.Color) = (false, Color.White);
        }
        return sprite.SpriteName != iconName || sprite.Atlas?.Has(iconName) != true;
    }

    /// <summary>Shows a sprite on a square in the scene, from its own atlas or else from whichever holds it.</summary>
    public static void QuadLoadUISprite(Node node, string iconName)
    {
        var view = node.GetOrAdd<TarvoMeshSprite>();
        if (view.atlas?.Has(iconName) != true)
        {
            view.atlas = TextureManager.Instance.FindAtlasOwnsSprite(iconName);
        }
        view.spriteName = iconName;
    }

    /// <summary>Shows a picture, if there is one.</summary>
    /// <param name="node">The node with the widget, or one above it.</param>
    /// <param name="texture">The picture.</param>
    /// <param name="autoFixSize">Give the widget the size of the picture.</param>
    public static void SetTexture(Node? node, Texture? texture, bool autoFixSize = false)
    {
        if (texture != null && IsThere(node) && node.GetBelow<TextureView>(withInactive: true) is { } view)
        {
            view.Texture = texture;
            if (autoFixSize)
            {
                view.MakePixelPerfect();
            }
        }
    }

    /// <summary>Fills the screen with a picture.</summary>
    public static void Cover(TextureView view, Texture picture)
    {
        view.Texture = picture;
        view.Node.GetOrAdd<ScreenCover>().Fit();
    }

    public static void SetFillSprite(Node? node, float fillAmount)
    {
        if (IsThere(node) && node.GetBelow<Sprite>(withInactive: true) is { } sprite)
        {
            sprite.FillAmount = fillAmount;
        }
    }

    /// <summary>Sets a slider, or stretches a plain bar and moves its pointer to its end.</summary>
    public static void SetSlider(Node? node, float value, Node? pointer = null)
    {
        if (!IsThere(node))
        {
            return;
        }
        if (node.GetBelow<ProgressBar>(withInactive: true) is { } slider)
        {
            slider.Foreground?.Node.SetActive(value != 0);
            slider.Value = value;
            return;
        }
        node.LocalScale = node.LocalScale with { X = value };
        if (pointer != null)
        {
            pointer.SetActive(value > VisibleShare);
            if (node.Get<Sprite>() is { } sprite && node.Parent is { } parent)
            {
                pointer.Position = parent.ToWorld(node.LocalPosition with { X = Math.Max(0, node.LocalPosition.X + (sprite.Width * node.LocalScale.X)) });
            }
        }
    }

    public static Color HexToColor(string text) =>
        Color.TryParse(text.TrimStart('[') is { Length: >= 6 } hex ? hex[..6] : "", out var color) ? color : Color.White;

    public static string ColorToHex(Color color) => $"{Part(color.R):X2}{Part(color.G):X2}{Part(color.B):X2}";

    /// <summary>The colour of "red,green,blue" in 0..255; white for anything else.</summary>
    public static Color GetColorByStr(string text) =>
        text.Split(',') is [var r, var g, var b] ? new(Number(r) / 255f, Number(g) / 255f, Number(b) / 255f) : Color.White;

    /// <summary>The opening tag of such a colour, for labels or for texts in the scene.</summary>
    public static string GetColorBBCodeByStr(string text, bool isNgui) =>
        text.Split(',') is [var r, var g, var b]
            ? $"{(isNgui ? "[" : "<c=")}{Number(r):X2}{Number(g):X2}{Number(b):X2}{(isNgui ? "]" : ">")}" : "";

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    private static int Part(float part) => (int)Math.Clamp((part * 255) + 0.5f, 0, 255);

    /// <summary>One name may be a sprite or a picture: the widget changes its kind, and keeps place, size and colour.</summary>
    private static void ShowPicture(Node node, Sprite? sprite, Texture? picture)
    {
        if (picture == null)
        {
            return;
        }
        var on = sprite?.Node ?? node;
        var view = on.Get<TextureView>();
        if (view == null)
        {
            view = on.Add<TextureView>();
            if (sprite != null)
            {
                view.Size = sprite.Size;
                view.Depth = sprite.Depth;
                view.Pivot = sprite.Pivot;
                view.Color = sprite.Color;
            }
        }
        sprite?.SpriteName = "";
        (view.Texture, view.Enabled) = (picture, true);
    }
}
