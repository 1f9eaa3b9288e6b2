using System.Numerics;

namespace Client;

public partial class WindowRoot
{
    /// <summary>Fits a background round all widgets on and below a node beside it.</summary>
    /// <param name="bgTrans">The background.</param>
    /// <param name="widgetRoot">What it lies behind.</param>
    /// <param name="board">The margins: left, top, right, bottom.</param>
    public static void AutoSetBgScale(Node? bgTrans, Node? widgetRoot, Vector4 board)
    {
        if (bgTrans?.Get<Widget>() is not { } background || widgetRoot?.Parent is not { } space || WidgetBounds.Of(widgetRoot, space) is not { IsEmpty: false } room)
        {
            return;
        }
        var (min, max) = (room.Min - new Vector3(board.X, board.W, 0), room.Max + new Vector3(board.Z, board.Y, 0));
        bgTrans.LocalPosition = new((min.X + max.X) / 2, (min.Y + max.Y) / 2, bgTrans.LocalPosition.Z);
        (background.Width, background.Height) = ((int)(max.X - min.X), (int)(max.Y - min.Y));
    }
}
