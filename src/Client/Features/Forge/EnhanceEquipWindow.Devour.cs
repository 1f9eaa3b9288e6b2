namespace Client;

/// <summary>A red piece devours, which raises its polish attributes by a share.</summary>
public sealed partial class EnhanceEquipWindow
{
    private const int RedQuality = 10, ShareText = 3400004, DevourRows = 7;

    private static equipDevour? DevourRow(ResItem row, int level) =>
        TableLoader.Instance.Find<equipDevour>(new ResequipDevourID { type = row.pos, level = level });

    private static double PercentOf(equipDevour? row) => row == null ? 0 : (row.fightCoef - 1000) / 10.0;

    private static void InitItem(int itemId, Node? trans, int needNum) =>
        DrawMaterial(At(trans, "FortuneStoneItem"), At(trans, "name"), At(trans, "fortuneNum"), EquipSys.GetEquipConfig(itemId), Owned(itemId), needNum);

    private static void DrawDevourRows(Node? panel, EquipData piece, double now, double next)
    {
        const double Least = 0.1;
        var polish = piece.GetPolishAttrsDic().ToList();
        for (var row = 0; row < DevourRows; row++)
        {
            Show(panel, $"Attr{row}", row < polish.Count + 2);
        }
        foreach (var (side, level) in ((string, int)[])[("Attr0/now", piece.m_soul_eater), ("Attr0/next", piece.m_soul_eater + 1)])
        {
            Put(panel, side + "/attrType", Text(3400008));
            Put(panel, side + "/value", $"{Green}+{level}");
        }
        Put(panel, "Attr1/attrType", Text(ShareText, Green, now, "%"));
        Put(panel, "Attr1/attrNext", Text(ShareText, Green, next, "%"));
        foreach (var (place, (id, value)) in polish.Take(DevourRows - 2).Index())
        {
            var own =
                $"{GetQualityColor(EquipSys.GetPolishQuality(piece.m_equipID.equip_id, id, value))}{EquipSys.GetAttrStrById(id)} +{EquipSys.GetAttrDoubleValueStr(id, value)}";
            Put(panel, $"Attr{place + 2}/attrType", WithBonus(Math.Max(value * now / 100, piece.m_soul_eater >= 1 ? Least : 0)));
            Put(panel, $"Attr{place + 2}/attrNext", WithBonus(Math.Max(value * next / 100, Least)));

            string WithBonus(double bonus) => $"{own}{Green} (+{EquipSys.GetAttrDoubleValueStr(id, bonus)})";
        }
    }

    private void InitEquipPhage()
    {
        ShowView(m_PhageRoot);
        if (m_ForgeItemData is not { m_EquipData: { m_tableData: { } row } piece } entry)
        {
            return;
        }
        var (level, isRed) = (piece.m_soul_eater, entry.m_iQua == RedQuality);
        var next = isRed && level < row.maxdevour ? DevourRow(row, level + 1) : null;
        var share = PercentOf(DevourRow(row, level));
        DrawChosen(At(m_PhageRoot, "PhageTip"), entry);
        Put(m_PhageRoot, "PhageTip/name", ColouredName(row));
        Hide(m_PhageRoot, "hongzhuang");
        var (panel, bottom, note) = (Show(m_PhageRoot, "PhageAttr", next != null), Show(m_PhageRoot, "ContentButtom", next != null),
            Show(m_PhageRoot, "shangxian", next == null));
        if (next != null)
        {
            var need = next.item.FirstOrDefault() ?? new();
            InitItem(need.id, bottom, need.num);
            DrawDevourRows(panel, piece, share, PercentOf(next));
        }
        else
        {
            PutOrHide(At(note, "words"), "shangxian", isRed ? Text(3400007, level) : null);
            PutOrHide(note, "MaxGrade", isRed ? Text(ShareText, "+", share, "%") : null);
            Put(note, "shangxian1", Text(isRed ? 3400005 : 3400002));
        }
        RefreshDot("shiling");
        RefillCells();
    }

    private void SendPhageMsg()
    {
        if (m_ForgeItemData?.m_EquipData is not { m_tableData: { } row } piece)
        {
            return;
        }
        if (DevourRow(row, piece.m_soul_eater + 1)?.item is [var need, ..] && need.num - WrapSys.PackSys_ComposeItemMaxNum(need.id) is > 0 and var lack)
        {
            // The server only says that something is lacking.
            ShowItemTips(need.id, lack, LackState);
        }
        Equipment.ReqDevour(piece, () =>
        {
            if (!IsDestroyed && m_open && GetForgeItemDataByEquipId(piece.m_equipID.equip_id) != null)
            {
                InitDetailByKind(false);
                Replay(At(m_PhageRoot, "fx_phage"));
            }
        });
    }
}
