namespace Client;

/// <summary>Gives labels the texts of their ids, and sides of the screen their places.</summary>
public static class CreateUIScripts
{
    /// <summary>The text for ids that have none.</summary>
    private const int FallbackText = 506;

    public static string AutoSetLabelIDCB(int textID, Label? label)
    {
        if (label == null)
        {
            return "";
        }
        var row = TableLoader.Instance.Find<ResText>(textID);
        if (row == null)
        {
            Log.WarnOnce($"There is no text {textID}.");
            row = TableLoader.Instance.Find<ResText>(FallbackText);
        }
        TarvoUITools.Write(label, row?.text.Replace("\\n", "\n") ?? "[NO LABEL]" + FallbackText);
        return label.Text;
    }

    /// <summary>Where an anchored node stands, from the middle of the screen, in UI units, with the offsets of its anchor.</summary>
    public static Vector3 Place(AnchorSide side, Node trans, int screenWidth, int screenHeight, int iphoneXOffset)
    {
        var x = side switch
        {
            AnchorSide.TopRight or AnchorSide.Right or AnchorSide.BottomRight => (screenWidth / 2) - iphoneXOffset,
            AnchorSide.BottomLeft or AnchorSide.Left or AnchorSide.TopLeft => iphoneXOffset - (screenWidth / 2),
            _ => 0,
        };
        var y = side switch
        {
            AnchorSide.BottomLeft or AnchorSide.BottomRight or AnchorSide.Bottom => -(screenHeight / 2),
            AnchorSide.TopLeft or AnchorSide.Top or AnchorSide.TopRight => screenHeight / 2,
            _ => 0,
        };
        var anchor = trans.Get<CornerAnchor>();
        return anchor == null ? new(x, y, 0) : new(
            x + MathF.Round((screenWidth * anchor.relativeOffset.X) + anchor.pixelOffset.X),
            y + MathF.Round((screenHeight * anchor.relativeOffset.Y) + anchor.pixelOffset.Y), 0);
    }
}
