namespace Client;

/// <summary>Brings a page to the middle when its owner asks for it, but never pulls the content past its ends.</summary>
public sealed class TarvoCenterOnPage : CenterOnChild
{
    protected override void OnEnabled() => FindScrollView();

    protected override void OnDisabled()
    {
    }

    protected override void CenterOn(Node? target, Vector3 panelCenter)
    {
        if (target == null || FindScrollView() is not { Panel: { } panel } view)
        {
            mCenteredObject = null;
            return;
        }
        mCenteredObject = target;
        var way = panel.Node.ToLocal(panelCenter) - panel.Node.ToLocal(target.Position);
        var content = view.Content;
        var (min, max) = panel.Region;
        way = new(
            view.CanMoveHorizontally ? Inside(way.X, min.X - content.Min.X, max.X - content.Max.X, content.Size.X <= max.X - min.X) : 0,
            view.CanMoveVertically ? Inside(way.Y, max.Y - content.Max.Y, min.Y - content.Min.Y, content.Size.Y <= max.Y - min.Y) : 0,
            0);
        SpringPanel.Begin(panel.Node, panel.Node.LocalPosition + way, springStrength).Finished = () => onFinished?.Invoke();
        onCenter?.Invoke(centeredObject);
    }

    /// <summary>Between the ways that bring the start and the end into view; content that fits stays at its start.</summary>
    private static float Inside(float way, float toStart, float toEnd, bool fits) =>
        fits ? toStart : Math.Clamp(way, Math.Min(toStart, toEnd), Math.Max(toStart, toEnd));
}
