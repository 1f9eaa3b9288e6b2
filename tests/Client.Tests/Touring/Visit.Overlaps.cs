using System.Drawing;

namespace Client.Tests;

// Of two texts in one place neither can be read.
public abstract partial class Visit
{
    private static string[] Overlaps(WindowRoot window)
    {
        // From back to front.
        var shown = Panel.Running.Where(panel => panel.Node.GetAbove<WindowRoot>() == window).SelectMany(panel => panel.Widgets)
            .Where(widget => widget is Label or Sprite && IsSeen(widget)).Select(widget => (widget.Node, (widget as Label)?.Text, Room: RoomOf(widget, window))).ToArray();
        // Outlines may touch, a shadow says the same, and what a sprite covers is no text any more.
        return
        [
            .. from upper in Enumerable.Range(0, shown.Length)
               from lower in Enumerable.Range(0, upper)
               where shown[upper].Text != null && shown[lower].Text != null && shown[upper].Text != shown[lower].Text
               let shared = RectangleF.Intersect(shown[lower].Room, shown[upper].Room)
               where shared.Width > 5 && shared.Height > 3 && !shown[lower..upper].Any(between => between.Text == null && between.Room.Contains(shared))
               select $"{PathOf(shown[lower].Node)} \"{shown[lower].Text}\" lies under {PathOf(shown[upper].Node)} \"{shown[upper].Text}\".",
        ];
    }

    /// <summary>What a tween still moves or fades only flashes up, and may do so over others.</summary>
    private static bool IsSeen(Widget widget)
    {
        var alpha = widget.Panel!.ShownAlpha;
        for (var node = widget.Node; node != null; node = node.Parent)
        {
            alpha *= node.Get<Tween>() is { Enabled: true } ? 0 : node.Get<Widget>()?.Alpha ?? 1;
        }
        return alpha > 0.5f && (widget as Label)?.Text.Trim() != "";
    }

    /// <summary>The room that its letters, or its picture, take in the window.</summary>
    private static RectangleF RoomOf(Widget widget, WindowRoot window)
    {
        Vector2 min = widget.Min, max = widget.Max;
        if (widget is Label label)
        {
            // Between the letters and the edges of their line is some air.
            var free = label.Size - label.PrintedSize with { Y = label.PrintedSize.Y - label.SpacingY };
            var across = label.Alignment switch { TextAlignment.Left => 0, TextAlignment.Center => 0.5f, TextAlignment.Right => 1, _ => label.PivotShare.X };
            min += free * new Vector2(across, label.PivotShare.Y) + new Vector2(0, label.ShownSize * 0.2f);
            max -= free * new Vector2(1 - across, 1 - label.PivotShare.Y) + new Vector2(0, label.ShownSize * 0.2f);
        }
        var room = Room(widget.Node, min, max);
        for (var panel = widget.Panel; panel != null; panel = panel.Above)
        {
            room = panel.Clips ? RectangleF.Intersect(room, Room(panel.Node, panel.Region.Min, panel.Region.Max)) : room;
        }
        return room;

        RectangleF Room(Node node, Vector2 min, Vector2 max)
        {
            Vector3 from = window.Node.ToLocal(node.ToWorld(new(min, 0))), to = window.Node.ToLocal(node.ToWorld(new(max, 0)));
            return RectangleF.FromLTRB(from.X, from.Y, to.X, to.Y);
        }
    }
}
