/*
 * Looks for a data file for the current language and the template's name, copies the template
 * below a hidden holder node and writes the file's values into the copy.
 * ApplyPrefabDataForResource is the entry for loaded resources; it hands a container to
 * ApplyPrefabDataForOBContainer, which copies, reads and calls ApplyPrefabData. That makes the
 * missing nodes first and then sends each entry through ApplyNodeData, which calls one helper per
 * kind of component. The template itself is not written to, so it can serve again for another
 * language.
 */
using System.Text.Json;
using static Client.PrefabData;

namespace Client;

/// <summary>Adapts interface templates to a language: where a file says how, a changed copy takes the template's place.</summary>
public static class PrefabDataTools
{
    /// <summary>Holds prepared copies of templates; none until the first one is made.</summary>
    public static Node? m_UITemp;

    /// <summary>
    /// The data classes hold public fields, which System.Text.Json skips unless told otherwise;
    /// without this the lists would stay null and nothing would be applied.
    /// </summary>
    private static readonly JsonSerializerOptions s_json = new() { IncludeFields = true };

    /// <summary>The template with the data of the current language applied, or itself when there are none.</summary>
    /// <param name="childNeedClone">A copy in any case.</param>
    public static EngineObject? ApplyPrefabDataForResource(string path, EngineObject? obj, bool childNeedClone)
    {
        // "UI/Shop/Main.prefab" becomes "Main". Without a slash LastIndexOf gives -1, so the cut
        // starts at 0 and keeps the whole path.
        var name = path[(path.LastIndexOf('/') + 1)..].Replace(".prefab", "");
        // Without a data file the shared template goes back uncopied, unless the caller insists on
        // a copy. Objects other than nodes are passed through in either case.
        if (obj is not Node || (!childNeedClone && !CheckHasXUI(name)))
        {
            return obj;
        }
        LocalOBContainer container = new(obj);
        ApplyPrefabDataForOBContainer(name, container);
        return container.m_object;
    }

    /// <summary>Gives the container a changed copy of its template. What was changed before a fault stays so.</summary>
    public static void ApplyPrefabDataForOBContainer(string name, LocalOBContainer obContainer)
    {
        if (obContainer.m_objectOrginal is not Node template)
        {
            return;
        }
        // The copy is put in the container before the data is read, so the caller gets a copy even
        // when there is no file or reading fails.
        var copy = obContainer.m_objectClone = template.Copy(Holder());
        copy.Name = name;
        try
        {
            // A missing file, an empty text and a JSON null all end here quietly and leave the
            // copy as the template was. The file is looked up again because a forced copy arrives
            // without that check.
            if (FileOf(name) is { } file && Files.Read(file) is { Length: > 0 } text && JsonSerializer.Deserialize<PrefabData>(text, s_json) is { } data)
            {
                ApplyPrefabData(data, copy, TableLoader.Instance.GetLanguageCode() ?? "");
            }
        }
        catch (Exception fault)
        {
            // A broken file costs this one template its changes; the fault does not reach the code
            // that is loading it.
            Log.Error($"The language data of {name} can't be applied: {fault.Message}");
        }
    }

    /// <summary>
    /// Looks on the disk at each call, in up to two places, as no result is kept.
    /// </summary>
    public static bool CheckHasXUI(string ressName) => FileOf(ressName) != null;

    /// <summary>
    /// The order matters: addNodes builds the paths that entries in nodes may use, both as their
    /// own place and as an anchor's target.
    /// </summary>
    public static void ApplyPrefabData(PrefabData data, Node root, string language)
    {
        foreach (var entry in data.addNodes ?? [])
        {
            var at = root;
            foreach (var step in entry.m_nodeNameLs ?? [])
            {
                // Each missing step is made on the way down, in its parent's layer, so a path with
                // its last two steps missing gets both nodes. Steps that exist are reused.
                at = GetChildByNameAndIndex(at, step.m_name, step.m_index) ?? new Node(step.m_name, at) { Layer = at.Layer };
            }
            ApplyNodeData(entry, GetTransByNameLs(root, entry.m_nodeNameLs), root, language);
        }
        data.nodes?.ForEach(entry => ApplyNodeData(entry, GetTransByNameLs(root, entry.m_nodeNameLs), root, language));
    }

    /// <summary>
    /// A step that finds nothing yields null, which the remaining steps pass on. The path (a, 1),
    /// (b, 2) leads to the second child named b below the first child named a; an empty path gives
    /// the root.
    /// </summary>
    public static Node? GetTransByNameLs(Node root, List<NodeName>? path) =>
        (path ?? []).Aggregate((Node?)root, (at, step) => GetChildByNameAndIndex(at, step.m_name, step.m_index));

    /// <param name="index">From 1 on.</param>
    public static Node? GetChildByNameAndIndex(Node? parent, string name, int index) =>
        parent?.Children.Where(child => child.Name == name).ElementAtOrDefault(index - 1);

    /// <summary>
    /// The reverse of GetChildByNameAndIndex: among children a, b, a the last one has index 2. The
    /// result is 0 when the node is not a child of this parent.
    /// </summary>
    public static int GetIndexOfParent(Node parent, Node child) => parent.Children.Where(other => other.Name == child.Name).ToList().IndexOf(child) + 1;

    /// <summary>
    /// Writes one entry into its node. Most parts add their component when the node lacks it; the
    /// panel part only changes a panel that is already there. Anchor targets are searched from
    /// root, not from the node, which is why root is passed along.
    /// </summary>
    public static void ApplyNodeData(NodeData data, Node? node, Node root, string language)
    {
        if (node == null)
        {
            return;
        }
        // The var pattern matches whatever it gets, so the text field is added even when the limit
        // is -1 and stays unchanged.
        if (data.uiInputData is { } input && node.GetOrAdd<TextField>() is var field && input.mLimit != -1)
        {
            field.Limit = input.mLimit;
        }
        ApplyUILable(data.uiLableData, node);
        ApplySpriteData(data.uiSpriteData, node);
        if (data.transformData is { } place)
        {
            // The three values are set together, so each one the file leaves out is filled in with
            // the node's present value.
            node.SetLocal(
                place.localPos?.Spatial ?? node.LocalPosition, place.localRotation is { } turn ? new(turn.Spatial, turn.w) : node.LocalRotation,
                place.localScale?.Spatial ?? node.LocalScale);
        }
        if (data.m_uiIPanelInfoData is { } clip && node.Get<Panel>() is { } panel)
        {
            (panel.ClipOffset, panel.Depth) = (clip.clipOffset?.Flat ?? panel.ClipOffset, clip.panelDepth);
            // A range of (10, 20, 300, 200) gives a centre of (10, 20) and a size of 300 by 200.
            if (clip.clipRange is { } range)
            {
                (panel.ClipCenter, panel.ClipSize) = (range.Flat, new(range.z, range.w));
            }
        }
        ApplyWidgetAnchor(data.m_anchor, node, root);
        if (data.m_uianchor is { } corner)
        {
            var anchor = node.GetOrAdd<CornerAnchor>();
            (anchor.side, anchor.runOnce, anchor.delay) = ((AnchorSide)corner.m_side, corner.m_runOnce, corner.m_needDelay ? corner.m_delayTime : 0);
            (anchor.relativeOffset, anchor.pixelOffset, anchor.usesRule) = (corner.m_relativeOffset.Flat, corner.m_pixelOffset.Flat, corner.m_usecallback);
        }
        ApplyUITexture(data.m_uitexture, node, language);
        if (data.m_boxColliderData is { } boxData)
        {
            var box = node.GetOrAdd<BoxCollider>();
            (box.IsTrigger, box.Size, box.Center) = (boxData.isTrigger, boxData.size.Spatial, boxData.center.Spatial);
        }
        if (data.m_capsuleColliderData is { } pill)
        {
            var capsule = node.GetOrAdd<CapsuleCollider>();
            capsule.IsTrigger = pill.isTrigger;
            capsule.Center = pill.center.Spatial;
            capsule.Height = pill.heiget;
            capsule.Radius = pill.radius;
            capsule.Axis = pill.direction;
        }
        // Zip stops at the shorter side: with two components and three entries the third entry is
        // ignored. This runs before the single tween below may add a component, so the pairing
        // sees only those already present.
        foreach (var (move, way) in node.Components.OfType<TweenPosition>().Zip(data.m_tweenPositionList ?? []))
        {
            ApplyUITweenPosition(way, move);
        }
        if (data.m_tweenPosition != null)
        {
            ApplyUITweenPosition(data.m_tweenPosition, node.GetOrAdd<TweenPosition>());
        }
        // Exclusive or: false keeps the state, true reverses it. Applying the same data twice to
        // one copy would therefore undo the change.
        node.OwnActive ^= data.m_isChangeActive;
        foreach (var name in data.m_scriptsList ?? [])
        {
            // Names without a known component type are passed over silently. A known one is added
            // without checking whether the node already has it.
            if (ComponentTypes.TryFind(name, out var type))
            {
                node.Add(type);
            }
        }
    }

    /// <summary>
    /// The data folder is tried before the package folder, so a file there takes precedence over
    /// the packaged one. Null means that neither has it.
    /// </summary>
    private static string? FileOf(string name)
    {
        var language = TableLoader.Instance.GetLanguageCode();
        var file = $"/Table/XUIData/{language}/{language}_{name}.bytes";
        return Array.Find([Folders.Data + file, Folders.Package + file], File.Exists);
    }

    /// <summary>
    /// The holder is inactive, so the copies below it are not active in the scene whatever their
    /// own state. It is kept across scenes, and made anew if it was destroyed all the same.
    /// </summary>
    private static Node Holder()
    {
        if (m_UITemp is not { IsDestroyed: false })
        {
            m_UITemp = new("UITemp") { OwnActive = false };
            m_UITemp.KeepAcrossScenes();
        }
        return m_UITemp;
    }

    private static void ApplyUILable(UILabelFixData? data, Node node)
    {
        if (data == null)
        {
            return;
        }
        var label = node.GetOrAdd<Label>();
        // Keeps the old value when the data holds the marker, unless hasUILable says that markers
        // count too. A fontSize of 16 leaves a label of size 20 alone without the flag and sets it
        // to 16 with it; 24 is written either way.
        int Take(int value, int noChange, int old) => value != noChange || data.hasUILable ? value : old;

        label.Overflow = (TextOverflow)Take(data.mOverflow, 0, (int)label.Overflow);
        label.Alignment = (TextAlignment)Take(data.alignMent, 1, (int)label.Alignment);
        // A set m_fontType decides alone; only at -1 does fontStyle get its turn, with 0 as its
        // marker.
        label.FontStyle = (FontStyle)(data.m_fontType != -1 ? data.m_fontType : Take(data.fontStyle, 0, (int)label.FontStyle));
        (label.FontSize, label.MaxLines) = (Take(data.fontSize, 16, label.FontSize), Take(data.m_maxLines, 0, label.MaxLines));
        (label.SpacingX, label.SpacingY) = (Take(data.mSpacingX, 0, label.SpacingX), Take(data.mSpacingY, 0, label.SpacingY));
        (label.GradientBottom, label.GradientTop) = (data.gradientBottom?.Color ?? label.GradientBottom, data.gradientTop?.Color ?? label.GradientTop);
        label.Gradient = data.isGradient;
        label.Effect = data.effect != 0 ? (TextEffect)data.effect : label.Effect;
        label.AspectRatio = data.aspectRatio != 0 ? data.aspectRatio : label.AspectRatio;
        // Comes after the plain effect so that it wins over it. Distance and colour are replaced
        // as well, and fall to their defaults when the file leaves them out.
        if (data.m_effect != -1)
        {
            (label.Effect, label.EffectDistance, label.EffectColor) = ((TextEffect)data.m_effect, data.m_effectVec?.Flat ?? default,
                data.m_effectColor?.Color ?? default);
        }
        if (data.m_textID != -1)
        {
            // The id is assigned within the argument list, which is not evaluated while TextById
            // is null; then neither the id nor the text changes.
            UiResources.TextById?.Invoke(label.TextId = data.m_textID, label);
        }
        // An empty name, or one for which no font is found, keeps the present font.
        label.Font = (string.IsNullOrEmpty(data.m_fontName) ? null : UiResources.Font(data.m_fontName)) ?? label.Font;
        ApplyWidget(data, label, MathF.Truncate);
    }

    private static void ApplySpriteData(UIFixSpriteData? data, Node node)
    {
        if (data == null)
        {
            return;
        }
        var sprite = node.GetOrAdd<Sprite>();
        // Type 0 is a real kind as well as the marker, so it is written only when hasUISprite is
        // set.
        sprite.Kind = data.mType != 0 || data.hasUISprite ? (SpriteKind)data.mType : sprite.Kind;
        // Atlas and sprite name are taken only as a pair. If the atlas isn't found, the present
        // one stays and the new name is looked for in it.
        if (data is { mAtlas.Length: > 0, mSprite.Length: > 0 })
        {
            (sprite.Atlas, sprite.SpriteName) = (UiResources.Atlas(data.mAtlas) ?? sprite.Atlas, data.mSprite);
            sprite.Flip = data.mFlip != 0 ? (Flip)data.mFlip : sprite.Flip;
        }
        ApplyWidget(data, sprite, MathF.Round);
    }

    private static void ApplyUITexture(UITextureFixData? data, Node node, string language)
    {
        if (data == null)
        {
            return;
        }
        var view = node.GetOrAdd<TextureView>();
        if (!string.IsNullOrEmpty(data.mTexture))
        {
            // Tried in this order: the language's own folder with .jpg, then .png, then the shared
            // folder with .jpg, then .png. The query is lazy, so the search ends at the first
            // picture that exists.
            var paths = from folder in (string[])[$"Local/{language}/BgImg/", "BgImg/"]
                        from ending in (string[])[".jpg", ".png"]
                        select ResourcePathConst.TEXTURE_PATH + folder + data.mTexture + ending;
            if (paths.FirstOrDefault(path => ResourceManager.Instance.ContaintsResources(path)) is { } found)
            {
                view.Texture = ResourceManager.Instance.LoadResource<Texture>(found) ?? view.Texture;
            }
        }
        ApplyWidget(data, view, MathF.Round);
    }

    /// <summary>
    /// Shared by labels, sprites and textures. The caller passes the way to get whole sizes: labels
    /// cut off the fraction, the other two round.
    /// </summary>
    private static void ApplyWidget(WidgetFixData data, Widget widget, Func<float, float> whole)
    {
        // An AspectType other than -1 or the hasWidget flag is needed for a new size; width and
        // height alone change nothing.
        if (data.AspectType != -1 || data.hasWidget)
        {
            var (width, height) = (data.width >= 1 ? data.width : widget.Width, data.height >= 1 ? data.height : widget.Height);
            widget.AspectMode = AspectMode.Free;
            // With type 1, width 100 and ratio 1.5 the height is 66.67, which becomes 66 for a
            // label and 67 for a sprite. Without a usable type and ratio the mode stays Free, even
            // if the template had another.
            if (data is { AspectType: > 0, aspectRatio: > 0 })
            {
                (width, height) = data.AspectType == 1 ? (width, (int)whole(width / data.aspectRatio)) : ((int)whole(height * data.aspectRatio), height);
                widget.AspectRatio = data.aspectRatio;
                widget.AspectMode = data.AspectType == 1 ? AspectMode.HeightFollowsWidth : AspectMode.WidthFollowsHeight;
            }
            (widget.Width, widget.Height) = (width, height);
        }
        // With hasWidget a depth of -1 is a real depth and is written.
        widget.Depth = data.depth != -1 || data.hasWidget ? data.depth : widget.Depth;
        widget.Color = data.color?.Color ?? widget.Color;
        widget.Pivot = data.pivot >= 0 ? (Pivot)data.pivot : widget.Pivot;
    }

    private static void ApplyWidgetAnchor(UIWidgetAnchorData? data, Node node, Node root)
    {
        if (data == null)
        {
            return;
        }
        // Makes sure that the node has a widget along with its anchor; an existing one is kept.
        _ = node.Get<Widget>() ?? node.Add<Widget>();
        var anchor = node.GetOrAdd<EdgeAnchor>();
        foreach (var (edge, point) in ((AnchorEdge, UIWidgetAnchorPointData?)[])[
            (anchor.left, data.m_left), (anchor.right, data.m_right), (anchor.top, data.m_top), (anchor.bottom, data.m_bottom)])
        {
            // A path that leads nowhere gives a null target, yet offset and factor are still
            // written.
            if (point?.m_targetTrans is { } path)
            {
                (edge.target, edge.offset, edge.factor) = (GetTransByNameLs(root, path), point.m_dis, point.m_relative);
            }
            else if (point != null)
            {
                // Only the target is cleared; offset and factor keep their values.
                edge.target = null;
            }
        }
    }

    private static void ApplyUITweenPosition(UITweenPositionData? way, TweenPosition move)
    {
        if (way != null)
        {
            (move.From, move.To) = (new(way.fromX, way.fromY, way.fromZ), new(way.toX, way.toY, way.toZ));
        }
    }
}
