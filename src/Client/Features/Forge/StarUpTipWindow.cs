/*
 * Compares a piece that has already gained its star with the same piece one star lower.
 * SetStarUpEquItemInfo must name the piece before the window opens; without one, nothing is drawn.
 * InitWindow makes two altered copies, fills a card and a column of the shared panel from each,
 * and then shows the star's buff and replays the effect.
 */
namespace Client;

/// <summary>Shows a piece before and after its new star.</summary>
public sealed class StarUpTipWindow : WorkshopWindow
{
    private const int LastStar = 15;

    private static ForgeEquItem? m_ForgeItemData;

    protected internal override string[] GoOnButtons => ["buttonEnsureStarUp"];

    public static void SetStarUpEquItemInfo(ForgeEquItem mEquItem) => m_ForgeItemData = mEquItem;

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        if (!open || m_ForgeItemData?.m_EquipData is not { } piece)
        {
            return;
        }
        AudioSys.Instance.PlayEffect("UI/UI_effect_2");
        // The stages are set on new objects, so the player's piece keeps its own. With m_awake at
        // 5, before shows 4 and after shows 5.
        EquipData before = new(piece), after = new(piece);
        before.SetAwakeStage(piece.m_awake - 1);
        after.SetAwakeStage(piece.m_awake);
        var panel = GetTrans("TipAttrChange");
        foreach (var (card, column, shown) in ((string, string, EquipData)[])[("TipEquItemCur", "value", before), ("TipEquItemNext", "attrNext", after)])
        {
            DrawPiece(GetTrans(card), shown, "quality");
            Put(GetTrans(card), "name", ColouredName(shown.m_tableData));
            Put(panel, "Fight/" + column, shown.m_score);
            var attributes = MainAttribute.In(shown.m_totalAttr);
            // Runs over all possible rows so that unused ones are hidden. Both passes set the same
            // rows, so the later one, after, decides which stay visible.
            for (var place = 0; place < MainAttribute.All.Length; place++)
            {
                var row = Show(panel, $"Attr{place + 1}", place < attributes.Length);
                if (place < attributes.Length)
                {
                    Put(row, "attrType", attributes[place].Name);
                    PutIcon(row, "ico", attributes[place].Icon);
                    Put(row, column, attributes[place].Of(shown.m_totalAttr));
                }
            }
        }
        var buff = EquipSys.GetEquipBuffTableData(EnhanceEquipWindow.BuffsByStar(piece, LastStar).GetValueOrDefault(piece.m_awake));
        // Written even without a buff, to clear the text of an earlier piece.
        Put(panel, "attrBuff", buff == null ? "" : $"{piece.m_awake}{Text(61423)}{buff.remark}");
        Put(Node, "fx_shengxing", Text(61471, piece.m_awake));
        Replay(GetTrans("fx_shengxing"));
    }

    public override void Click(Node button)
    {
        if (button.Name is "buttonEnsureStarUp" or "bg_blk")
        {
            Close();
        }
    }
}
