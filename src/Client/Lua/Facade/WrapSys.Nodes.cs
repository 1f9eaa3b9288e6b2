/*
 * Wraps scene nodes and their widgets so that scripts can move, colour, scroll and copy them
 * without knowing the widget classes. Two styles of lookup run through it. Many setters use a
 * null-conditional lookup, so a missing node or widget means that nothing happens; others go
 * through PartOf, which throws a LuaException naming the node and the missing type. Which style a
 * method uses is part of its behaviour towards scripts, so switching it turns a silent skip into
 * an error or the reverse.
 */
using TarvoArabFixer;

namespace Client;

/// <summary>Nodes and their widgets. Where a function takes no nil, the node must have what it works on.</summary>
public static partial class WrapSys
{
    private const string MaskShader = "Unlit/Transparent Mask Colored";

    /// <summary>
    /// Sits in the order of the item colours, which count from 1: colour 1 is entry 0, "ff0000",
    /// and colour 7 is entry 6, "a74bfc". A new colour needs an entry here and a wider range in
    /// SetItemColor.
    /// </summary>
    private static readonly string[] s_itemColors = ["ff0000", "c5fcff", "ffce3a", "4bfc71", "fd7b47", "4b96fc", "a74bfc"];

    /// <summary>
    /// The cast cuts off a fraction of a pixel. GetScreenAspect divides the uncut sizes instead, so
    /// it can differ slightly from width over height.
    /// </summary>
    public static int EngineScreen_width => (int)App.ScreenSize.X;

    public static int EngineScreen_height => (int)App.ScreenSize.Y;

    public static float GetScreenAspect() => App.ScreenSize.X / App.ScreenSize.Y;

    /// <summary>
    /// Throws when there is no main camera, since any position returned then would look like a real
    /// one.
    /// </summary>
    public static Vector3 GetTransScreenPos(Node trans) =>
        BaseUI.GetMainCamera()?.WorldToScreen(trans.Position) ?? throw new LuaException("there is no camera");

    public static void TarvoTools_SetCameraDepth(Camera cam, float depth) => TarvoTools.SetCameraDepth(cam, depth);

    public static Node? GetParent(Node go) => go.Parent;

    /// <summary>
    /// An index past the last child gives null, and so does a null node, because comparing with a
    /// missing count is false.
    /// </summary>
    public static Node? GetTransChild(Node? trans, int index) => index < trans?.ChildCount ? trans.Children[index] : null;

    public static void setTransRotation(Node trans, float x, float y, float z) => trans.LocalAngles = new(x, y, z);

    public static void TarvoTools_RecyleGb(Node? trans) => trans?.Destroy();

    public static void WidgetTools_SetLayer(Node? gb, int layer) => WindowRoot.SetLayer(gb, layer);

    public static bool WidgetTools_GetActive(Node trans) => trans.Active;

    public static void WidgetTools_ActiveOutLine(Node? trans, bool isOutline) => trans?.Get<Label>()?.Effect = isOutline ? TextEffect.Outline : TextEffect.None;

    /// <summary>
    /// The text goes through GetTextWithChannel first and only then through the Arabic fixer, so
    /// the fixer works on the final wording. An empty text skips both.
    /// </summary>
    public static string WidgetTools_FiexedArabic(string str) => str.Length == 0 ? str : ArabicTextFix.FixArabText(TarvoTools.GetTextWithChannel(str));

    public static void SetLabelWidth(Node trans, int width) => PartOf<Label>(trans).Width = width;

    public static string? BaseUI_GetUILabelValue(Node? trans) => trans?.Get<Label>()?.Text;

    public static void BaseUI_SetUIInputValue(Node? trans, string str) => trans?.Get<TextField>()?.Value = str;

    public static string? BaseUI_GetUIInputValue(Node? trans) => trans?.Get<TextField>()?.Value;

    public static void BaseUI_SetUIInputLimit(Node? trans, int num)
    {
        // A negative number leaves the present limit alone; 0 is passed on like any other value.
        if (num >= 0)
        {
            trans?.Get<TextField>()?.Limit = num;
        }
    }

    public static void BaseUI_SetBoxColliderActive(Node? trans, bool active) => trans?.Get<BoxCollider>()?.Enabled = active;

    public static void BaseUI_SetShader(Node? ico) => ico?.Get<TextureView>()?.Shader = MaskShader;

    /// <summary>
    /// Only the offset comes from the script. The size stays 1 by 1, so the view still spans one
    /// whole texture, merely shifted.
    /// </summary>
    public static void BaseUI_SetUITextUVRect(Node? trans, Vector2 vec) => trans?.Get<TextureView>()?.UvRect = new(vec.X, vec.Y, 1, 1);

    public static Component? BaseUI_GetOrAddTarvoParticleMaskComponent(Node? trans) => TarvoTools.GetOrAddComponent<TarvoParticleMask>(trans);

    public static void SetSliderBarValue(float value, Node? sliderTrans) => sliderTrans?.Get<ProgressBar>()?.Value = value;

    public static void SetItemColor(Node? trans, ResItem? item)
    {
        // Also false for a null item, so the sprite keeps its colour for that as well as for a
        // colour outside 1 to 7.
        if (item?.color is >= 1 and <= 7)
        {
            SetSpriteColorByStr(trans, s_itemColors[item.color - 1]);
        }
    }

    /// <summary>"255+0+0" is red; fewer than three numbers are white.</summary>
    public static Color TransStringToColor(string colorStr) => colorStr.Split('+') is [var r, var g, var b, ..]
        ? new(float.Parse(r, CultureInfo.InvariantCulture) / 255, float.Parse(g, CultureInfo.InvariantCulture) / 255,
            float.Parse(b, CultureInfo.InvariantCulture) / 255, 1)
        : Color.White;

    public static void SetElementIconColor(int textID, Node trans) => trans.Get<Sprite>()?.Color = TransStringToColor(TextData.GetText(textID));

    public static string CPlayerTitleSys_GetQualityColor(int quality) => BaseUI.GetQualityColorByQuality(quality);

    /// <summary>
    /// The children themselves form the group, in their order under the parent, so adding or
    /// reordering a child changes which button an index means.
    /// </summary>
    public static void TarvoTools_InitRadioButtonGroup(Node parentTrans, string spriteName, int groupIndex) =>
        TarvoTools.InitRadioButtonGroup([.. parentTrans.Children], spriteName, groupIndex);

    /// <summary>Counts from 1.</summary>
    public static void TarvoTools_SetRadioButtonGroup(Node parentTrans, int checkIndex) =>
        TarvoTools.SetRadioButtonGroup([.. parentTrans.Children], checkIndex);

    /// <summary>Centres the name of a general below its picture.</summary>
    public static void CardBattleSys_JuZhongShiYing(Node? trans)
    {
        const float PictureWidth = 86;
        // Half of the space left over becomes the x offset: a name 60 wide gives (86 - 60) / 2 =
        // 13, and one 100 wide gives -7, so it sticks out equally on both sides. With a null node
        // the right side isn't evaluated, so PartOf can't throw then.
        trans?.LocalPosition = new((PictureWidth - PartOf<Widget>(TarvoUITools.GetTrans(trans, "cardName")).Width) / 2, 0, 0);
    }

    public static void SetCanDrag(Node? trans, bool canDrag) => trans?.Get<ScrollView>()?.Enabled = canDrag;

    /// <summary>0 is sideways, all else up and down.</summary>
    public static void SetScrollMovement(Node scrollTrans, int movement) =>
        PartOf<ScrollView>(scrollTrans).Movement = movement == 0 ? ScrollMovement.Horizontal : ScrollMovement.Vertical;

    public static void InitWithTarvoTextScrollView(Node objScrollView, Node contentTrans) =>
        TarvoTextScrollView.InitScrollViewContent(objScrollView, contentTrans);

    /// <summary>Scrolls to an item; the player can't drag meanwhile.</summary>
    public static void CenterOnTargrt(Node? scrollViewTrans, Node? target)
    {
        if (scrollViewTrans == null || target == null)
        {
            return;
        }
        // Fetched before any dragging is switched off: if the part is missing, the exception
        // leaves the list draggable.
        var center = PartOf<CenterOnChild>(scrollViewTrans);
        var drags = scrollViewTrans.GetAllBelow<DragScroll>();
        drags.ForEach(drag => drag.Enabled = false);
        // Set before CenterOn is called, so that the callback is already in place however soon the
        // scrolling ends. It is what gives the player the dragging back.
        center.onFinished = () => drags.ForEach(drag => drag.Enabled = true);
        center.Enabled = true;
        center.CenterOn(target);
        center.Enabled = false;
    }

    /// <summary>Adds a copy of an item that drags this view.</summary>
    public static Node? GetScrollViewTrans(Node? scrollViewTrans, Node? parent, Node? trans)
    {
        if (scrollViewTrans == null || parent == null || trans == null)
        {
            return null;
        }
        var copy = trans.Copy(parent);
        // Takes over the parent's own scale, not the scale of the item that was copied.
        copy.LocalScale = parent.LocalScale;
        // A template may itself be hidden, so the copy is shown explicitly.
        copy.SetActive(true);
        if (scrollViewTrans.Get<ScrollView>() is { } view)
        {
            copy.Get<DragScroll>()?.ScrollView = view;
        }
        return copy;
    }

    public static EngineObject? ResourceMgr_GetInstantiateAsset(RessType ressType, string ressName, RessStorgeType ressStorgeType, bool forceInit) =>
        ResourceMgr.GetInstantiateAsset(ressType, ressName, ressStorgeType);

    /// <summary>
    /// Returns the widget or throws, never null, so callers can use the result directly. The
    /// message says "nothing" when the node itself is null.
    /// </summary>
    private static T PartOf<T>(Node? node)
        where T : class =>
        node?.Get<T>() ?? throw new LuaException($"{node?.Name ?? "nothing"} has no {typeof(T).Name}");
}
