/*
 * Fills the window from two static fields, which must be set before it opens. Opened hands over to
 * InitWindowDetail, which draws the icon, the name, the two attribute lists and the banner, or
 * leaves the window as it stands when there is no piece or no table row. Closing sets the jump
 * type back to 0, so whoever wants another one has to set it before each opening.
 */
namespace Client;

/// <summary>Shows a piece that was just made.</summary>
public sealed class MakeEquipResultWindow : WorkshopWindow
{
    public static EquipData? m_equipData;

    /// <summary>0 for the smith's work, 1 for a piece from elsewhere.</summary>
    public static int mJumptype;

    private const int Rows = 5;

    protected override void Opened(int state) => InitWindowDetail();

    protected override void Closed(int state)
    {
        mJumptype = 0;
        Equipment.CheckHasBetterEquip(false);
    }

    public override void Click(Node button)
    {
        if (button.Name == "Btn")
        {
            Close();
        }
    }

    private static void DrawAttributes(Node? panel, TarvoDictionary<int, int> attributes, Func<int, int, int> qualityOf)
    {
        // Hiding all five rows first keeps rows of an earlier, richer piece from staying; a sixth
        // attribute is dropped.
        Hide(panel, [.. Enumerable.Range(1, Rows).Select(place => $"LabelWidget{place}")]);
        foreach (var (place, (id, value)) in attributes.Take(Rows).Index())
        {
            var row = Show(panel, $"LabelWidget{place + 1}");
            PutIcon(row, "icon", EquipSys.GetAttrIcon(id));
            Put(row, "attrType", $"{GetQualityColor(qualityOf(id, value))}{EquipSys.GetAttrStrById(id)} +{EquipSys.GetAttrValueStr(id, value)}");
        }
    }

    private void InitWindowDetail()
    {
        if (m_equipData is not { m_tableData: { } row } piece)
        {
            return;
        }
        Replay(GetTrans("fx_shengji_zhugong"));
        DrawIcon(GetTrans("EquipItem"), row, "quality");
        Put(Node, "EquipItem/label_name", ColouredName(row));
        DrawAttributes(GetTrans("baseAttrContent"), EquipSys.CalAttrByItem(row), (_, _) => 0);
        DrawAttributes(GetTrans("polishAttrContent"), piece.GetPolishAttrsDic(), (id, value) => EquipSys.GetPolishQuality(row.ID, id, value));
        if (mJumptype is 0 or 1)
        {
            // With jump type 0, quality 3 takes the first text, 4 and 5 the second, and 6 or more
            // the third.
            Put(Node, "banner_sx", "[b]" + Text(mJumptype == 1 ? 2617007 : row.quality < 4 ? 2610200 : row.quality < 6 ? 2610201 : 2610202));
        }
    }
}
