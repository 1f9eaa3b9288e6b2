/*
 * Shows one box out of a set, and pushes a box that comes too near the left or right edge of the
 * screen to a fixed place there, which is the last thing done when the finger is shown.
 */
namespace Client;

/// <summary>For text boxes beside the target, which templates may have.</summary>
public sealed partial class NewPlayerGuideStepExecutionShowUI
{
    private const int RoomAtEdge = 10;

    public void RevertTarget() { }

    public static void SetTransformScale(Node trans, Vector3 scale)
    {
        trans.LocalScale = scale;
        foreach (var child in trans.Children)
        {
            SetTransformScale(child, scale);
        }
    }

    /// <summary>
    /// Gives 0 when there is no widget below.
    /// </summary>
    public static int GetWidgetsMaxDepth(Node widget) => widget.GetAllBelow<Widget>(withInactive: true).Select(each => each.Depth).DefaultIfEmpty().Max();

    /// <summary>Shows the box on one side (2, 4, 6 or 8), and hides the others.</summary>
    public static Node? GetTextBox(Node boxRoot, int dir)
    {
        Node? shown = null;
        for (var i = 2; i <= 8; i += 2)
        {
            var box = boxRoot.Find("box" + i);
            box?.SetActive(i == dir);
            shown = i == dir ? box : shown;
        }
        return shown;
    }

    /// <summary>
    /// Directions 1 and 4 show box1, 2 and 3 show box3. The number comes back even when there is no
    /// text box to switch.
    /// </summary>
    public int SetTextBoxDir()
    {
        var number = GetTargetrDir() is 1 or 4 ? 1 : 3;
        for (var i = 1; i <= 4; i++)
        {
            m_textBoxGO?.Find("textBox_root")?.Find("box" + i)?.SetActive(i == number);
        }
        return number;
    }

    /// <summary>Keeps a text box on the screen; true when it was moved.</summary>
    public static bool AdjustTextBoxPos(int bgWidth, Node bgTrans)
    {
        var (edge, half) = (TarvoWindowMgr.Instance!.GetScreenWidth() / 2, bgWidth / 2);
        var root = TarvoUITools.FindWindowTrans(bgTrans);
        var place = root?.ToLocal(bgTrans.Position) ?? bgTrans.LocalPosition;
        // On a screen 1280 wide, a bubble of 200 arrives here as 230 with its margins, so edge is
        // 640 and half is 115. At X 560 its right side would be 675, over 630, so X becomes 640 +
        // 5 - 115 = 530, and the bubble itself ends at 630.
        var x = place.X + half > edge - RoomAtEdge ? edge + (RoomAtEdge / 2) - half
            : place.X - half < RoomAtEdge - edge ? half - edge - (RoomAtEdge / 2) : place.X;
        if (x == place.X)
        {
            return false;
        }
        bgTrans.Position = root?.ToWorld(place with { X = x }) ?? place with { X = x };
        return true;
    }
}
