namespace Engine;

/// <summary>Brings the child of its node that is nearest to the middle of the scrolled panel exactly there, when shown and after drags.</summary>
public class CenterOnChild : Component
{
    public float springStrength = 8;

    /// <summary>Called with the child that is being centred, or none.</summary>
    public Action<Node?>? onCenter;

    /// <summary>Called once a child has arrived in the middle.</summary>
    public Action? onFinished;

    protected ScrollView? mScrollView;

    protected Node? mCenteredObject;

    public Node? centeredObject => mCenteredObject is { IsDestroyed: false } node ? node : null;

    /// <summary>Centres the child that is nearest to the middle now, or will be when the list has run out.</summary>
    public void Recenter()
    {
        if (FindScrollView()?.Panel is not { } panel)
        {
            return;
        }
        var center = Middle(panel);
        var ahead = mScrollView!.Speed / mScrollView.MomentumStrength * 0.5f;
        var aim = center - panel.Node.DirectionToWorld(new(ahead, 0));
        mScrollView.Stop();
        Node? nearest = null;
        var least = float.MaxValue;
        foreach (var child in Node.Children)
        {
            var distance = Vector3.DistanceSquared(child.Position, aim);
            if (child.OwnActive && !child.IsLeaving && distance < least)
            {
                least = distance;
                nearest = child;
            }
        }
        CenterOn(nearest, center);
    }

    public void CenterOn(Node? target)
    {
        if (FindScrollView()?.Panel is { } panel)
        {
            CenterOn(target, Middle(panel));
        }
    }

    /// <summary>Springs the panel so that a child comes to a place in the world.</summary>
    protected virtual void CenterOn(Node? target, Vector3 panelCenter)
    {
        mCenteredObject = target;
        if (target != null && mScrollView?.Panel is { } panel)
        {
            var way = panel.Node.ToLocal(target.Position) - panel.Node.ToLocal(panelCenter);
            way = new(mScrollView.CanMoveHorizontally ? way.X : 0, mScrollView.CanMoveVertically ? way.Y : 0, 0);
            SpringPanel.Begin(panel.Node, panel.Node.LocalPosition - way, springStrength).Finished = () => onFinished?.Invoke();
        }
        onCenter?.Invoke(centeredObject);
    }

    protected ScrollView? FindScrollView() => mScrollView ??= Node.GetAbove<ScrollView>();

    protected override void OnEnabled()
    {
        if (FindScrollView() is { } view)
        {
            view.Centering = this;
            view.DragFinished += Recenter;
            Recenter();
        }
    }

    protected override void OnDisabled()
    {
        if (mScrollView is { } view)
        {
            view.DragFinished -= Recenter;
            view.Centering = null;
        }
    }

    private static Vector3 Middle(Panel panel) => panel.Node.ToWorld(new((panel.Region.Min + panel.Region.Max) / 2, 0));
}
