/*
 * Turns the lowest star level among the worn pieces into effect names, and hangs those effects as
 * nodes on the player's model. The names come as a list read by position, so its order ties
 * GetSuitFXNames to AddSuitFxToPlayerModel. Effects are switched off and kept rather than
 * destroyed: a later call finds them by name and shows them again, and a template is instantiated
 * only when none is found.
 */
namespace Client;

public static partial class TarvoUITools
{
    private const string SuitEffect = "fx_zhujuejinjie_", SuitRoot = "fx_suit_root", DragonRoot = "fx_dragon_root";
    private const int SuitSlots = 10, FirstSuitStar = 3, LastSuitStar = 15;

    /// <summary>The stars of the hero's poorest piece; 0 unless he wears one in every slot.</summary>
    public static int GetAllEquipMinStarLevel() =>
        OpenFunctionAdvanceSys.Instance?.IsFunctionOpenByFunctionEnum(EnumFunctionID.SecondWeapon) == true && EquipSys.Instance is { } worn
            ? getAllEquipMinStarLevel([.. Enumerable.Range(1, SuitSlots).Select(pos => worn.GetEquipedEquip((EquipPos)pos))]) : 0;

    /// <summary>
    /// An empty slot counts as 0, so one gap among ten pieces starred 12 gives 0; a null or shorter
    /// list also gives 0.
    /// </summary>
    public static int getAllEquipMinStarLevel(List<EquipData?>? pieces) =>
        pieces is { Count: >= SuitSlots } ? pieces.Min(piece => piece?.m_tableData == null ? 0 : piece.m_awake) : 0;

    /// <summary>The effects of weapon, body, aura, dragon and wheel; empty for none.</summary>
    public static List<string> GetSuitFXNames(int starLevel)
    {
        var star = starLevel > LastSuitStar ? FirstSuitStar : starLevel;
        string From(int first, string name) => star >= first ? SuitEffect + name : "";

        // There are five entries at any level, "" where the threshold isn't reached, because
        // callers index them. Level 10 gives the endings "wuqi", "11" (13 capped), "ziqi", then
        // two empty names.
        return
        [
            From(FirstSuitStar, "wuqi"), From(6, $"{Math.Min(star + 3, 11):00}"), From(9, star switch { 9 => "lanqi", 10 => "ziqi", _ => "chengqi" }),
            From(12, $"{star}"),
            From(LastSuitStar, "16"),
        ];
    }

    public static Node? InitSuitFXRoot(string name, Node? parent, int layer) => parent == null || name.Length == 0 ? null : new(name, parent) { Layer = layer };

    /// <param name="allInOne">The dragon stands with the other effects instead of on the model.</param>
    public static void AddSuitFxToPlayerModel(Node? modelRoot, Node? fxParent, int starLevel, bool allInOne)
    {
        if (modelRoot == null)
        {
            return;
        }
        if (starLevel < FirstSuitStar || fxParent == null)
        {
            HideIn(fxParent, SuitRoot);
            HideIn(modelRoot, DragonRoot);
            return;
        }
        var (names, root) = (GetSuitFXNames(starLevel), EmptiedRoot(SuitRoot, fxParent, fxParent.Layer));
        // Entry 0, the weapon's, is skipped; the count of 3 takes in the dragon at index 3.
        names.GetRange(1, allInOne ? 3 : 2).ForEach(name => ShowEffect(root, name));
        AddWheelFX(fxParent, names[4]);
        if (!allInOne)
        {
            AddDragonFX(modelRoot, fxParent, names[3]);
        }
    }

    public static void AddWheelFX(Node? fxParent, string name)
    {
        if (Below(fxParent, "Bip001") is { } bone)
        {
            // The wheel hangs straight on the bone, without a root to empty, so it is hidden by
            // name first; an empty name then leaves it hidden.
            HideIn(bone, SuitEffect + "16");
            WindowRoot.SetLayer(ShowEffect(bone, name), fxParent!.Layer);
        }
    }

    public static void AddDragonFX(Node? modelRoot, Node? fxParent, string name)
    {
        // The root is emptied before the name matters, so an empty name clears the previous
        // dragon.
        if (modelRoot != null && fxParent != null && ShowEffect(EmptiedRoot(DragonRoot, modelRoot, fxParent.Layer), name) is { } dragon
            && Below(modelRoot, "PlayerControl") is { } figure)
        {
            (dragon.LocalPosition, dragon.LocalScale) = (figure.LocalPosition, figure.LocalScale);
        }
    }

    public static void ShowWeaponEffectActive(Node? weapon, int starLevel)
    {
        if (weapon != null)
        {
            ShowAllSameNameTrans(weapon, "fxpingbi", starLevel >= FirstSuitStar);
            ShowAllSameNameTrans(weapon, "fxpingji", starLevel >= FirstSuitStar);
        }
    }

    private static Node EmptiedRoot(string name, Node parent, int layer)
    {
        // The result can't be null here, since the parent exists and both root names are non-empty
        // constants.
        var root = Below(parent, name) ?? InitSuitFXRoot(name, parent, layer)!;
        root.SetActive(true);
        root.SetLayer(layer, true);
        foreach (var effect in root.Children)
        {
            effect.SetActive(false);
        }
        return root;
    }

    private static Node? ShowEffect(Node root, string name)
    {
        // Null comes back for an empty name or a missing template.
        var effect = name.Length == 0 ? null : Below(root, name) ?? MakeChild(root, RessType.RT_UIItem, name);
        effect?.SetActive(true);
        return effect;
    }
}
