namespace Client;

public partial class BaseUI
{
    private const int DesignWidth = 1136;
    private const int DesignHeight = 720;

    public static UiRoot? GetUIRoot(Node? node) => node?.GetAbove<UiRoot>();

    /// <summary>A size in pixels as UI units.</summary>
    public static Vector2 TransformScreenSize(float width, float height) => new Vector2(width, height) / UiRoot.PixelScale;

    /// <summary>Where the box of a node lies below the UI root: left, bottom, right, top.</summary>
    public static Vector4 GetBoardDistance(Node node)
    {
        if (GetUIRoot(node) is not { } root || node.Get<BoxCollider>() is not { } box)
        {
            return default;
        }
        var center = box.Center;
        for (var at = node; at != null && at != root.Node; at = at.Parent)
        {
            center += at.LocalPosition;
        }
        var half = box.Size / 2;
        return new(center.X - half.X, center.Y - half.Y, center.X + half.X, center.Y + half.Y);
    }

    /// <summary>Fits a panel with a box to a screen that is narrower than the usual one.</summary>
    /// <returns>The new size of its box, or zero when there was nothing to do.</returns>
    public static Vector3 SelfAdaptScale(Node node, AdaptType left, AdaptType top, AdaptType right, AdaptType bottom)
    {
        const int NarrowBelow = 1130;
        var screen = TransformScreenSize(App.ScreenSize.X, App.ScreenSize.Y);
        if (screen.X >= NarrowBelow || node.Get<BoxCollider>() is not { } box)
        {
            return default;
        }
        var (grownX, moveX) = Adapt(left, right, screen.X - DesignWidth);
        var (grownY, moveY) = Adapt(bottom, top, screen.Y - DesignHeight);
        node.LocalPosition += new Vector3(moveX, moveY, 0);
        return box.Size += new Vector3(grownX, grownY, 0);
    }

    /// <summary>Gives the box of a panel and all pictures below its "bgs" a width.</summary>
    public static void SelfAdaptItem(Node root, float width)
    {
        if (root.Get<BoxCollider>() is { } box)
        {
            box.Size = box.Size with { X = width };
        }
        foreach (var widget in root.Find("bgs")?.GetAllBelow<Widget>() ?? [])
        {
            widget.Width = (int)width;
        }
    }

    /// <summary>The camera through which the player sees the world: that of a scripted move while one plays.</summary>
    public static Camera? GetMainCamera() => MoveCameraEvent.GetCurrentCamera() is { IsRunning: true } moving ? moving : Camera.Main;

    /// <summary>Where a point of the world shows, in UI units from the top left corner, y growing upwards.
    /// A point behind the camera lies off every screen.</summary>
    public static Vector3 WorldToScreenPos(Vector3 pos)
    {
        if (GetMainCamera() is not { } camera)
        {
            return default;
        }
        var point = camera.WorldToScreen(pos);
        var units = TarvoWindowMgr.Instance!.GetScreenHeight() / App.ScreenSize.Y;
        return point.Z < 0 ? point with { X = int.MaxValue } : new(point.X * units, (point.Y - App.ScreenSize.Y) * units, 0);
    }

    /// <summary>Places a node of the interface over a creature's middle.</summary>
    public static void SetPos(Node creature, Node trans)
    {
        var height = (creature.Get<BoxCollider>()?.Size.Y ?? 0) * creature.LocalScale.Y;
        trans.LocalPosition = WorldToScreenPos(creature.Position + new Vector3(0, (height + 0.5f) / 2, 0));
    }

    /// <summary>Ties the edges of a widget to another one.</summary>
    /// <param name="trans">The widget.</param>
    /// <param name="relativeVec">Where on the other's width or height: left, right, bottom, top.</param>
    /// <param name="absoluteVec">So many units from there.</param>
    /// <param name="target">The other one; the present one by default.</param>
    public static void SetAnctor(Node? trans, Vector4 relativeVec, Vector4 absoluteVec, Node? target = null)
    {
        if (trans?.Get<Widget>() == null)
        {
            return;
        }
        var anchor = trans.GetOrAdd<EdgeAnchor>();
        if (target != null)
        {
            anchor.SetTarget(target);
        }
        AnchorEdge[] edges = [anchor.left, anchor.right, anchor.bottom, anchor.top];
        for (var i = 0; i < edges.Length; i++)
        {
            (edges[i].factor, edges[i].offset) = (relativeVec[i], (int)absoluteVec[i]);
        }
        anchor.UpdateNow();
    }

    /// <summary>Puts the word behind its number and fits the ground to both.</summary>
    public static void AutoSetPosAndSize(Node trans)
    {
        const int Margin = 30;
        if (trans.Find("num") is { } num && trans.Find("label") is { } label)
        {
            float numWidth = GetWidgetSize(num).X, labelWidth = GetWidgetSize(label).X;
            label.LocalPosition = label.LocalPosition with { X = num.LocalPosition.X + numWidth + (labelWidth / 2) };
            if (trans.Find("bg2")?.Get<Widget>() is { } ground)
            {
                ground.Height = (int)(numWidth + labelWidth) + Margin;
            }
        }
    }

    public Vector2 GetUIWidgetLocalSize(Node? tran) => GetWidgetSize(tran ?? Node);

    /// <summary>Moves all widgets of a tree nearer or further; none falls below 1.</summary>
    public static void ChangeWidgetDepth(Node? trans, int offset)
    {
        foreach (var widget in trans?.GetAllBelow<Widget>() ?? [])
        {
            widget.Depth = widget.Depth + offset >= 1 ? widget.Depth + offset : widget.Depth;
        }
    }

    public static void RepositionGrid(Node? trans, bool now)
    {
        if (trans?.GetBelow<GridLayout>(withInactive: true) is { } grid)
        {
            grid.RepositionLater = !now;
            if (now)
            {
                grid.Reposition();
            }
        }
    }

    public static void SetScrollViewDirect(Node? trans, bool vertical)
    {
        if (trans?.GetBelow<ScrollView>(withInactive: true) is { } view)
        {
            view.Movement = vertical ? ScrollMovement.Vertical : ScrollMovement.Horizontal;
        }
    }

    public static void ResetScrollViewPosition(Node? trans) => trans?.GetBelow<ScrollView>(withInactive: true)?.ResetPosition();

    private static Vector2 GetWidgetSize(Node node) => node.Get<Widget>()?.Size ?? default;

    /// <summary>One axis: the change of the size and the way that the middle moves.</summary>
    private static (float Grown, float Move) Adapt(AdaptType low, AdaptType high, float missing)
    {
        const int BothEdgesText = 400052;
        if (low == AdaptType.rigid || high == AdaptType.rigid)
        {
            if (low != AdaptType.none && high != AdaptType.none)
            {
                Log.Error(TextData.GetText(BothEdgesText));
            }
            return (0, low == AdaptType.rigid ? -missing / 2 : missing / 2);
        }
        var (follow, stay) = (low == AdaptType.normal, high == AdaptType.normal);
        return (((follow ? 1 : 0) + (stay ? 1 : 0)) * missing / 2, ((stay ? 1 : 0) - (follow ? 1 : 0)) * missing / 4);
    }
}
