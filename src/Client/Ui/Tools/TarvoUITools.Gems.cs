/*
 * Dresses item icons with glows, particle effects and frames. CheckGemIsCanShow does so for gems
 * and CheckFuWenIsCanShow for items with an element effect; both get a holder node from EffectRoot
 * and put the effects in it. Icons are used again for other items, so nodes are looked up by name,
 * created when missing and mostly turned off rather than destroyed. The names therefore tie these
 * methods together and must match wherever a node is made, found or hidden.
 */
namespace Client;

public static partial class TarvoUITools
{
    /// <summary>
    /// SetGemFXColor appends the level to this, and HideGemEffects finds the effects by it; both
    /// must keep the same start.
    /// </summary>
    private const string GemEffect = "fx_baoshi_0";

    /// <summary>Gives the icon of a gem its glow, its effect and, for those that have one, its frame; any other item loses them.</summary>
    /// <param name="rootTrans">Where the icon stands.</param>
    /// <param name="item">The item that is shown, if any.</param>
    /// <param name="isShowFX">Also the effect of its level.</param>
    /// <param name="icon">The icon; "icon" below the root by default.</param>
    /// <param name="scale">Of the effect; 0 leaves it as it is.</param>
    /// <param name="sortOrder">Among other effects.</param>
    public static void CheckGemIsCanShow(Node? rootTrans, ResItem? item, bool isShowFX, Node? icon = null, float scale = 0, int sortOrder = 0)
    {
        if (!IsThere(rootTrans))
        {
            return;
        }
        // A null item has no type and so takes this way too, which clears what an earlier gem left
        // on the icon.
        if (item?.type != (int)ITEM_TYPE.TYPE_Gems)
        {
            HideGemEffects(rootTrans, "");
            HideIn(rootTrans, "light");
            HideIn(rootTrans, "fx_root");
            HideIn(rootTrans, "fuwen_kuang");
            return;
        }
        icon ??= Below(rootTrans, "icon");
        if (icon?.Get<Widget>() is not { } widget)
        {
            return;
        }
        var fxRoot = EffectRoot(rootTrans, icon, "fx_root");
        // Made once per icon and found again later. It has the icon's size at that time and lies
        // one step above it.
        if (icon.Find("light") is not { } light)
        {
            light = new Node("light", icon) { Layer = rootTrans.Layer };
            var glow = light.Add<Sprite>();
            (glow.Kind, glow.Depth, glow.Size) = (SpriteKind.Sliced, widget.Depth + 1, widget.Size);
        }
        light.SetActive(true);
        SetGemColor(icon, item.color, item);
        if (isShowFX)
        {
            SetGemFXColor(icon, item.gemlevel, item.color, fxRoot, scale, sortOrder);
        }
        ShowGemFrame(icon, widget.Width, GemFrame(item.ID));
    }

    /// <summary>
    /// The glow's picture is the item's icon name with "_light" added. The colour goes to the icon
    /// itself, not to the glow.
    /// </summary>
    public static void SetGemColor(Node? icon, int colorType, ResItem item)
    {
        if (IsThere(icon))
        {
            LoadUISprite(icon.Find("light"), item.icon + "_light", false);
            if (icon.Get<Sprite>() is { } sprite)
            {
                sprite.Color = CFuWenSys.Instance.GetColorByType(colorType);
            }
        }
    }

    public static void SetGemFXColor(Node icon, int level, int colorType, Node fxRoot, float scale = 0, int sortOrder = 0)
    {
        // Level 3 uses fx_baoshi_03. Effects of other levels are hidden below both icon and holder
        // and can be shown again later.
        var name = GemEffect + level;
        HideGemEffects(icon, name);
        HideGemEffects(fxRoot, name);
        // Must be read before the effect is made. Scaling multiplies, so doing it again on a
        // reused effect would shrink it further: 0.5 twice gives 0.25.
        var isNew = Below(fxRoot, name) == null;
        if ((Below(fxRoot, name) ?? MakeChild(fxRoot, RessType.RT_DrawDoFx, name)) is not { } effect)
        {
            return;
        }
        foreach (var renderer in effect.GetAllBelow<Renderer>(withInactive: true))
        {
            // The effect's colours are looked up 30 above the icon's: an icon of type 2 takes
            // colour 2, its effect colour 32.
            renderer.Material?.SetColor("_TintColor", CFuWenSys.Instance.GetColorByType(colorType + 30));
        }
        effect.SetActive(true);
        if (isNew && scale > 0.00001f)
        {
            scaleParticleSystem(effect, scale);
        }
        SetParticleSystemSortOrder(effect, sortOrder);
    }

    /// <summary>Shrinks an effect with all its particles.</summary>
    public static void scaleParticleSystem(Node effect, float scale)
    {
        foreach (var particles in effect.GetAllBelow<ParticleSystem>(withInactive: true))
        {
            // Particles whose own scale is not above the new one keep their values: at 0.5, one at
            // 1 is shrunk and one at 0.4 is not.
            if (particles.Node.LocalScale.X > scale)
            {
                particles.StartSize *= scale;
                particles.StartSpeed *= scale;
                particles.Stretch *= scale;
            }
        }
        effect.LocalScale *= scale;
    }

    public static void SetParticleSystemSortOrder(Node effect, int sortOrder) =>
        effect.GetAllBelow<ParticleSystem>(withInactive: true).ForEach(particles => particles.SortingOrder = sortOrder);

    /// <summary>Gives the icon of a precious item the effect of its element.</summary>
    public static void CheckFuWenIsCanShow(Node? rootTrans, ResItem? item, bool isShowFX, Node? icon = null)
    {
        if (!IsThere(rootTrans))
        {
            return;
        }
        icon ??= Below(rootTrans, "icon");
        // Without an item or an icon the holder is hidden, and the effects in it disappear with
        // it.
        if (item == null || icon == null)
        {
            HideIn(rootTrans, "fx_fuwen_root");
            return;
        }
        var root = EffectRoot(rootTrans, icon, "fx_fuwen_root");
        if (isShowFX)
        {
            ShowFuWenFxByQuality(root, item.quality, icon.Get<Widget>()?.Width ?? 0, item);
        }
    }

    /// <summary>
    /// Hides the holder's effects first, then shows one from quality 7 up, so a lesser item ends
    /// with none. The item's set picks which effect.
    /// </summary>
    public static void ShowFuWenFxByQuality(Node fxRoot, int quality, float iconWidth, ResItem item)
    {
        const int Precious = 7;
        const float FullWidth = 62;
        foreach (var child in fxRoot.Children)
        {
            child.SetActive(false);
        }
        var name = "fx_fuwen_zise_" + GetFuWenNameFXName(item.set);
        if (quality >= Precious && (fxRoot.Find(name) ?? MakeChild(fxRoot, RessType.RT_UIItem, name)) is { } effect)
        {
            // Set and not multiplied, so repeated calls do not add up. An icon 31 wide gives 0.5.
            effect.LocalScale = new(iconWidth / FullWidth);
            effect.SetActive(true);
        }
    }

    /// <summary>The element of a set of runes: metal, wood, water, fire.</summary>
    public static string GetFuWenNameFXName(int set) => set switch { 1 => "jin", 2 => "mu", 3 => "shui", 4 => "huo", _ => "" };

    /// <summary>Puts a ring of light round a prize of the lucky wheel.</summary>
    public static void SetLuckyWheelItemFX(Node node, int level)
    {
        foreach (var (name, at) in ((string, int)[])[("fx_zhuanpan_hong", 1), ("fx_zhuanpan_zi", 3), ("fx_zhuanpan_cheng", 2)])
        {
            var effect = Below(node, name);
            if (level == at)
            {
                (effect ?? MakeChild(node, RessType.RT_DrawDoFx, name))?.SetActive(true);
            }
            else if (at != 1)
            {
                // The rings of levels 2 and 3 are destroyed when the level is another, and made
                // anew when needed.
                effect?.Destroy();
            }
        }
    }

    /// <summary>The number of the frame round a gem; 0 for those without.</summary>
    private static int GemFrame(int id) => id switch
    {
        711000 => 1,
        > 711000 and < 711091 => ((id - 1) % 100 / 10) + 1,
        > 711100 and < 711109 => id % 10,
        _ => 0,
    };

    /// <summary>
    /// Takes the number from GemFrame. Item 711035 gives 34 / 10 + 1 = 4 and so ico_gemkuang4, and
    /// 711104 gives its last digit, also 4. The frame is scaled to the icon: a width of 75 gives
    /// 1.5.
    /// </summary>
    private static void ShowGemFrame(Node icon, float width, int number)
    {
        const float FullWidth = 50;
        if (number == 0)
        {
            HideIn(icon, "fuwen_kuang");
        }
        else if ((Below(icon, "fuwen_kuang") ?? MakeChild(icon, RessType.RT_UIItem, "fuwen_kuang")) is { } frame)
        {
            LoadUISprite(frame, "ico_gemkuang" + number, false);
            frame.LocalScale = new(width / FullWidth);
            frame.SetActive(true);
        }
    }

    private static Node EffectRoot(Node root, Node icon, string name)
    {
        // A new holder is put where the icon stands. If the icon is the root itself, the holder is
        // its child and needs no offset. A holder that exists keeps its place.
        var effects = Below(root, name) ?? new Node(name, root) { Layer = root.Layer, LocalPosition = icon == root ? default : icon.LocalPosition };
        // Needed for reused holders, which are turned off when an item without such effects is
        // shown.
        effects.SetActive(true);
        return effects;
    }

    /// <summary>
    /// Walks the whole tree below the root, hidden nodes' children included, and turns off gem
    /// effects except the one named.
    /// </summary>
    private static void HideGemEffects(Node root, string except)
    {
        foreach (var child in root.Children)
        {
            if (child.Name.Contains(GemEffect, StringComparison.Ordinal) && child.Name != except)
            {
                child.SetActive(false);
            }
            HideGemEffects(child, except);
        }
    }
}
