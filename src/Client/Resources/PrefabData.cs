/*
 * Carries the language-specific changes to an interface template as plain data, which
 * PrefabDataTools reads from JSON and applies to a copy of the template. Each entry names its node
 * by a path of names and indexes from the root, then holds one optional part for each kind of
 * component it changes. A null part is passed over, while inside a part mostly marker values such
 * as -1 mean "keep what the template has". The has flags lift some of these markers, so that the
 * marker itself can be written.
 */
namespace Client;

/// <summary>How a template differs in one language, as its file has it. What a file leaves out keeps the value that stands here.</summary>
public sealed class PrefabData
{
    /// <summary>
    /// Applied after addNodes, so a path here can lead to a node made there. An entry whose path
    /// leads nowhere is skipped.
    /// </summary>
    public List<NodeData>? nodes;

    /// <summary>Made when they are missing.</summary>
    public List<NodeData>? addNodes;

    public sealed class NodeData
    {
        /// <summary>
        /// The way down from the root, one step per level; null or empty means the root itself.
        /// </summary>
        public List<NodeName>? m_nodeNameLs;
        /// <summary>
        /// Flips the node's own active state instead of setting it: true hides a shown node and
        /// shows a hidden one.
        /// </summary>
        public bool m_isChangeActive;
        public TransformFixData? transformData;
        public UIInputFixData? uiInputData;
        public UILabelFixData? uiLableData;
        public UIFixSpriteData? uiSpriteData;
        public UIWidgetAnchorData? m_anchor;
        public UIFixAnchor? m_uianchor;
        public UITextureFixData? m_uitexture;
        public UIBoxColliderFixData? m_boxColliderData;
        public UICapsuleColliderFixData? m_capsuleColliderData;
        public UITweenPositionData? m_tweenPosition;
        /// <summary>
        /// Paired in order with the TweenPosition components the node already has; a null entry
        /// leaves its partner as it is.
        /// </summary>
        public List<UITweenPositionData?>? m_tweenPositionList;
        public UIPanelInfoData? m_uiIPanelInfoData;
        public List<string>? m_scriptsList;
    }

    /// <param name="m_index">Which of the children of that name, from 1 on.</param>
    public sealed record NodeName(string m_name, int m_index);

    public sealed record TransformFixData(VectorDouble? localPos, VectorDouble? localRotation, VectorDouble? localScale);

    public sealed record UIInputFixData(int mLimit = -1);

    /// <summary>-1 changes nothing.</summary>
    public abstract class WidgetFixData
    {
        /// <summary>
        /// Width and height count from 1 up, pivot from 0 up. AspectType 1 works out the height
        /// from the width, a higher one the width from the height, both only with a positive
        /// aspectRatio.
        /// </summary>
        public int height = -1, width = -1, depth = -1, pivot = -1, AspectType = -1;
        public ColorDouble? color;
        public float aspectRatio;
        public bool hasWidget;
    }

    public sealed class UILabelFixData : WidgetFixData
    {
        public int effect, fontSize = 16, fontStyle, mOverflow, mSpacingX, mSpacingY, alignMent, m_maxLines;
        /// <summary>
        /// When not -1, m_effect and m_fontType win over effect and fontStyle.
        /// </summary>
        public int m_textID = -1, m_effect = -1, m_fontType = -1;
        public bool isGradient;

        /// <summary>Also values that would mean "no change" hold.</summary>
        public bool hasUILable;
        public ColorDouble? gradientBottom, gradientTop, m_effectColor;
        public VectorDouble? m_effectVec;
        public string? m_fontName;
    }

    public sealed class UIFixSpriteData : WidgetFixData
    {
        public int mFlip, mType;
        public bool hasUISprite;
        public string? mAtlas, mSprite;
    }

    public sealed class UITextureFixData : WidgetFixData
    {
        public string? mTexture;
    }

    public sealed record UIPanelInfoData(VectorDouble? clipOffset, VectorDouble? clipRange, int panelDepth);

    public sealed record UIBoxColliderFixData(bool isTrigger, VectorDouble center, VectorDouble size);

    public sealed record UICapsuleColliderFixData(bool isTrigger, VectorDouble center, float radius = -1, float heiget = -1, int direction = -1);

    public sealed record UITweenPositionData(float fromX = -1, float fromY = -1, float fromZ = -1, float toX = -1, float toY = -1, float toZ = -1);

    public sealed record UIWidgetAnchorData(
        UIWidgetAnchorPointData? m_left, UIWidgetAnchorPointData? m_right, UIWidgetAnchorPointData? m_top, UIWidgetAnchorPointData? m_bottom);

    /// <summary>
    /// A null m_targetTrans detaches the edge from its target, whereas a null point leaves the edge
    /// alone.
    /// </summary>
    public sealed record UIWidgetAnchorPointData(List<NodeName>? m_targetTrans, int m_dis, float m_relative);

    /// <param name="m_usecallback">Go where the client puts this side, not to the edge of the picture.</param>
    public sealed record UIFixAnchor(
        int m_side, bool m_runOnce, VectorDouble m_relativeOffset, VectorDouble m_pixelOffset, bool m_usecallback, bool m_needDelay, float m_delayTime);

    /// <summary>Two, three or four numbers.</summary>
    public record struct VectorDouble(float x, float y, float z, float w)
    {
        /// <summary>
        /// Drops z and w. A clip range uses all four numbers: x and y are its centre, z and w its
        /// size.
        /// </summary>
        public readonly Vector2 Flat => new(x, y);

        public readonly Vector3 Spatial => new(x, y, z);
    }

    public record struct ColorDouble(float r, float g, float b, float a)
    {
        public readonly Color Color => new(r, g, b, a);
    }
}
