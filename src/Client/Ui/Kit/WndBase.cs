/*
 * Gives derived components short ways to find, show and decorate nodes, mostly by handing the call
 * to TarvoUITools. Its own logic lies in hiding a node by distance and in choosing the glow of a
 * piece of equipment. Both the glow and the card type end in ShowOnly, which leaves on just the
 * child with the wanted name. State is held in the nodes themselves, in their position, active
 * flag and children.
 */
namespace Client;

/// <summary>A small base for components on widgets that are neither windows nor modules.</summary>
[ScriptVisible]
public class WndBase : Component
{
    public static Node? GetTrans(Node? parent, string name) => TarvoUITools.GetTrans(parent, name);

    /// <param name="offset">Hide it by moving it far away.</param>
    public virtual void SetActive(Node? node, bool state, bool offset = false)
    {
        // A node at x 100 hides at 10100 and, being beyond Far, comes back to 100. The test
        // against Far makes a repeated call harmless; it works for nodes whose usual x lies
        // between -1000 and 9000.
        const float Far = 9000, Way = 10000;
        if (!offset)
        {
            TarvoUITools.SetActive(node, state);
        }
        else if (node != null && (state ? node.LocalPosition.X > Far : node.LocalPosition.X < Far))
        {
            node.LocalPosition += new Vector3(state ? -Way : Way, 0, 0);
        }
    }

    /// <summary>
    /// A node that isn't active is passed on as null, just like a missing one.
    /// </summary>
    public static void SetSprite(Node? node, string name) => TarvoUITools.LoadUISprite(node is { Active: true } ? node : null, name, false);

    public static void SetCardQulity(Node? node, int advLevel, bool isClip) => TarvoUITools.SetCardQulity(node, advLevel, isClip);

    public static void SetCardType(Node? node, CCardSys.CCard card) => ShowOnly(GetTrans(node, "type_bg"), card.m_cardTypeIcon);

    /// <summary>Lets a piece of equipment glow in its colour, the more the higher its level; both 0 put the glow out.</summary>
    public static void AddFXForEquip(Node node, int level, int quality, float scale, int queue)
    {
        const int FirstLevel = 190025, Steps = 4;
        var root = node.FindDeep("fx_root");
        if (level == 0 && quality == 0)
        {
            ShowOnly(root, "");
            return;
        }
        root ??= new("fx_root", node) { Layer = node.Layer };
        root.SetActive(true);
        // The four thresholds are consecutive constants from FirstLevel on. The last one that the
        // level reaches gives the step, and 0 means none.
        var step = Enumerable.Range(1, Steps).LastOrDefault(step => level >= ConstantsData.GetValue(FirstLevel + step - 1));
        // Quality 3 at step 2 gives "fx_ui_blue_fangxing_02"; at step 0 the name ends with the
        // underscore.
        var name = $"fx_ui_{quality switch { 1 => "green_", 3 => "blue_", 5 => "purple_", 7 => "orange_", _ => "" }}fangxing_{(step > 0 ? $"0{step}" : "")}";
        ShowOnly(root, name);
        // A glow made earlier is found by its name and shown again, keeping the scale and queue it
        // got when it was made.
        if (root.Find(name) == null && TarvoUITools.MakeChild(root, RessType.RT_UIItem, name) is { } glow)
        {
            glow.LocalScale = new(scale, scale, 1);
            SetChildTransQueue(glow, queue);
        }
    }

    public static void SetChildTransQueue(Node? node, int queue) => BaseUI.SetChildTransQueue(node, queue);

    private static void ShowOnly(Node? parent, string name)
    {
        foreach (var child in parent?.Children ?? [])
        {
            child.SetActive(child.Name == name);
        }
    }
}
