namespace Client;

/// <summary>What the windows that show items have in common.</summary>
public abstract class ItemWindow : WindowRoot
{
    private protected static PackSys Bag => PackSys.Instance;

    private protected static int HeroLevel => CAccMgr.Instance.Level;

    /// <summary>What stands on a button that opens an item: the level that the hero lacks for it, if any.</summary>
    private protected static string OpeningText(ResItem item, int text)
    {
        return HeroLevel < item.equiplevel ? TextData.GetText(EnumText.ET_LevelPrefix) + item.equiplevel : TextData.GetText(text);
    }

    private protected static void ShutWindow(TarvoWindowEnum window) => TarvoWindowMgr.Instance?.SetWindowStatus(window, false);

    /// <summary>Also into a label that is hidden.</summary>
    private protected void Write(Node? parent, string name, string? text) => SetLabel(GetTrans(parent, name), text);

    private protected void Show(Node? parent, string name, bool show) => SetActive(GetTrans(parent, name), show);

    /// <summary>A label that is there only when it has something to say.</summary>
    private protected void WriteOrHide(Node? parent, string name, string? text)
    {
        Show(parent, name, text != null);
        Write(parent, name, text);
    }

    private protected void ShowItem(Node? slot, string icon, string frame, ResItem row)
    {
        SetSprite(GetTrans(slot, icon), row.icon);
        SetItemQulity(GetTrans(slot, frame), row);
    }

    /// <summary>A new node of a template, at the place that it has there.</summary>
    private protected static Node? Make(RessType type, string template, string name, Node? parent)
    {
        if (parent == null || ResourceMgr.InitAsset(type, template) is not Node pattern)
        {
            return null;
        }
        var made = pattern.Copy(parent);
        made.Name = name;
        made.SetLayer(parent.Layer, true);
        made.SetActive(true);
        return made;
    }
}
