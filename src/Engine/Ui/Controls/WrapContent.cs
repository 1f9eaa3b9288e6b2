namespace Engine;

/// <summary>
/// An endless list out of a few nodes: what scrolls out at one end comes in again at the other. Slots count on for ever in both
/// directions: 0 is the first, 1 the next one below or to the right, -1 the one before.
/// </summary>
public class WrapContent : Component
{
    /// <summary>Units from one slot to the next.</summary>
    public int ItemSize = 100;

    /// <summary>Called when a child took over another slot, and for every child at the start.</summary>
    public Action<Node, int>? ItemMoved;

    private ScrollView? _view;
    private int _arrangedFor = -1;

    /// <summary>Puts the children into the slots from 0 on.</summary>
    public void Arrange()
    {
        _arrangedFor = Node.ChildCount;
        for (var slot = 0; slot < Node.ChildCount; slot++)
        {
            Place(Node.Children[slot], slot);
        }
    }

    protected override void OnEnabled()
    {
        _view = Node.GetAbove<ScrollView>();
        if (_view is { } view)
        {
            // The ends of the content wander with it.
            view.RestrictWithinPanel = false;
        }
    }

    protected override void OnLateFrame()
    {
        if (_arrangedFor != Node.ChildCount)
        {
            Arrange();
        }
        if (_view?.Panel is not { } panel || ItemSize <= 0 || Node.ChildCount == 0)
        {
            return;
        }
        var middle = Node.ToLocal(panel.Node.ToWorld(new((panel.Region.Min + panel.Region.Max) / 2, 0)));
        var middleSlot = (IsVertical ? -middle.Y : middle.X) / ItemSize;
        var count = Node.ChildCount;
        for (var i = 0; i < count; i++)
        {
            var child = Node.Children[i];
            var slot = SlotOf(child);
            var rounds = (int)MathF.Round((middleSlot - slot) / count);
            if (rounds != 0 && MathF.Abs(middleSlot - slot) > count / 2f)
            {
                Place(child, slot + rounds * count);
            }
        }
    }

    private bool IsVertical => _view?.Movement != ScrollMovement.Horizontal;

    private int SlotOf(Node child) => (int)MathF.Round((IsVertical ? -child.LocalPosition.Y : child.LocalPosition.X) / ItemSize);

    private void Place(Node child, int slot)
    {
        var place = child.LocalPosition;
        child.LocalPosition = IsVertical ? place with { X = 0, Y = -slot * ItemSize } : place with { X = slot * ItemSize, Y = 0 };
        ItemMoved?.Invoke(child, slot);
    }
}
