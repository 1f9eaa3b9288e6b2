/*
 * Lets the player choose one attribute row of the spare piece and one row of the worn piece, then
 * asks the server to move the first into the second. InitDetail finds the worn counterpart, copies
 * both pieces into lists of exactly five rows and resets the choice; it runs on opening and again
 * after each successful polish. Clicks change only iSrcIndex and iDestIndex, and
 * RefreshSelectState then redraws the marks, the button and the score change from them. Panels and
 * lists must be filled before any row is chosen, as the checks index the lists directly.
 */
namespace Client;

/// <summary>Moves a polish attribute from a spare piece, on the right, to the one that is worn in its slot. Rows count from 1; 0 is none.</summary>
public sealed class PolishEquipWindow : WorkshopWindow
{
    /// <summary>The spare piece; the opener sets it.</summary>
    public static ForgeEquItem? m_ChoseItemDataPolish;

    private const string RowName = "PolishAttrItem";
    /// <summary>
    /// The last three are the answers of CheckRightCanClick.
    /// </summary>
    private const int Rows = 5, Selectable = 0, Empty = 1, NotBetter = 2;

    private ForgeEquItem? m_ForgeItemData;
    private Node? m_PolishMainEquTip, m_PolishEquMatTip, m_PolishButton;
    private List<Attr> MainAttrType = [], ChoseAttrType = [];
    private int iDestIndex, iSrcIndex, m_iCost;

    protected override void Opened(int state) => InitDetail();

    protected override void CreateWindow()
    {
        base.CreateWindow();
        SetUIElement();
    }

    public override void Click(Node button)
    {
        if (button.Name == "buttonPolish")
        {
            // The request is passed on as a callback, so it is up to CoinNeedExchange to run it
            // once the cost is dealt with.
            CoinNeedExchange(m_iCost, onClickPolishEqu);
        }
        else if (NumberIn(button, RowName) is >= 1 and var row && row <= ChoseAttrType.Count)
        {
            (button.Parent?.Parent == m_PolishMainEquTip ? ChooseTarget : (Action<int>)ChooseMaterial)(row);
            RefreshSelectState();
        }
    }

    /// <summary>
    /// Picks the worn piece to improve. A main weapon goes to the second hand if the weapon there
    /// is of the same set; everything else is matched by its own position.
    /// </summary>
    private static EquipData? GetEquip(ResItem material) =>
        material.pos == (int)EquipPos.MainWeapon && Equipment.GetEquipedEquip(EquipPos.SecondaryWeapon) is { } second && second.m_tableData?.set == material.set
            ? second
            : Equipment.GetEquipedEquip((EquipPos)material.pos);

    /// <summary>
    /// Pads with empty attributes, whose index is 0, and cuts at five, so that rows 1 to 5 can be
    /// read without a check. A piece with two attributes gives two filled rows and three empty
    /// ones.
    /// </summary>
    private static List<Attr> RowsOf(EquipData piece) =>
        [.. piece.GetPolishAttrsDic().Select(pair => new Attr { index = pair.Key, value = pair.Value }).Concat(Enumerable.Repeat(new Attr(), Rows)).Take(Rows)];

    private static Node? RowOf(Node? panel, int row) => At(panel, $"PolishAttrItemAll/{RowName}{row}");

    private void SetUIElement()
    {
        var m_PolishMainRoot = GetTrans("PolishMainRoot");
        (m_PolishMainEquTip, m_PolishEquMatTip, m_PolishButton) = (At(m_PolishMainRoot, "PolishEquTip"), At(m_PolishMainRoot, "PolishMatTip"),
            GetTrans("buttonPolish"));
    }

    private void InitDetail()
    {
        // Without a spare piece or a worn counterpart nothing is set up. On a first opening the
        // lists then stay empty, and Click ignores the rows because none is within their count.
        if (m_ChoseItemDataPolish?.m_EquipData is not { m_tableData: { } row } material || GetEquip(row) is not { m_tableData: { } worn } target)
        {
            return;
        }
        m_ChoseItemDataPolish.m_PolishTableData = EquipSys.GetEquipPolishTableData(row.ID);
        m_ForgeItemData = new(target) { m_PolishTableData = EquipSys.GetEquipPolishTableData(worn.ID) };
        iDestIndex = 0;
        iSrcIndex = 0;
        // Both lists come before the panels: drawing the spare piece compares its values with
        // MainAttrType.
        MainAttrType = RowsOf(target);
        ChoseAttrType = RowsOf(material);
        DrawPanel(m_PolishMainEquTip, target, MainAttrType, worn);
        DrawPanel(m_PolishEquMatTip, material, ChoseAttrType, worn);
        RefreshSelectState();
        initPolishMoneyData();
    }

    private void DrawPanel(Node? panel, EquipData piece, List<Attr> attributes, ResItem worn)
    {
        var isTarget = panel == m_PolishMainEquTip;
        DrawPiece(panel, piece);
        Put(panel, "name", ColouredName(piece.m_tableData));
        Put(panel, "equType", Text((int)EnumText.ET_Kind) + KindOf(worn));
        Put(panel, "level", Text((int)EnumText.ET_LevelPrefix) + piece.m_tableData?.equiplevel);
        SetFightLable(At(panel, "fight"), piece.m_score);
        foreach (var (place, (id, value)) in attributes.Select(attribute => (attribute.index, attribute.value)).Index())
        {
            var row = RowOf(panel, place + 1);
            // Only the spare side shows a gain, and only for an attribute that the target has too:
            // 30 against 20 gives +10. A lower or equal value shows neither arrow nor number.
            var gain = !isTarget && RowWith(id) is > 0 and var same ? value - MainAttrType[same - 1].value : 0;
            Show(row, "PolishAttr", id != 0);
            Show(row, "UnPolishAttr", id == 0 && isTarget);
            Show(row, "upArrow", gain > 0);
            // Puts out the light of an earlier polish; ShowFx lights the right row again after the
            // redraw.
            Hide(row, "fx_xiliansaoguang");
            Put(row, "AddLabel", gain > 0 ? $"{Green}(+{gain})" : "");
            if (id != 0)
            {
                PutIcon(row, "AttrIcon", EquipSys.GetAttrIcon(id));
                // Quality is judged by the worn piece on both sides, since that is where the
                // attribute would end up.
                Put(row, "AttrLabel",
                    $"{GetQualityColor(EquipSys.GetPolishQuality(worn.ID, id, value))}{EquipSys.GetAttrStrById(id)} +{EquipSys.GetAttrValueStr(id, value)}");
            }
        }
    }

    /// <summary>The target's first row with an attribute; with 0, its first empty one.</summary>
    private int RowWith(int id) => MainAttrType.FindIndex(attribute => attribute.index == id) + 1;

    /// <summary>
    /// The entry counts from 0, unlike the rows. An equal value is refused as well: against a
    /// target value of 20, 20 is NotBetter and 21 is Selectable. An attribute that the target lacks
    /// is Selectable at any value.
    /// </summary>
    private int CheckRightCanClick(int entry) => ChoseAttrType[entry].index < 1 ? Empty
        : RowWith(ChoseAttrType[entry].index) is > 0 and var same && MainAttrType[same - 1].value >= ChoseAttrType[entry].value ? NotBetter
        : Selectable;

    /// <summary>An attribute that the target has already can only take the place of that one.</summary>
    private bool CheckLeftCanClick(int row) =>
        iDestIndex < 1 || iSrcIndex < 1 || MainAttrType[iDestIndex - 1].index != ChoseAttrType[iSrcIndex - 1].index || row == iDestIndex;

    private void ChooseMaterial(int row)
    {
        switch (CheckRightCanClick(row - 1))
        {
            case NotBetter:
                ShowTips(2610210);
                break;
            // The target row follows from the material: the row that has the same attribute, else
            // the row chosen already, else the first empty one. If the target is full and no row
            // is chosen, it stays 0 and the player has to pick one. An empty material row changes
            // nothing.
            case Selectable:
                (iSrcIndex, iDestIndex) = (row, RowWith(ChoseAttrType[row - 1].index) is > 0 and var same ? same : iDestIndex != 0 ? iDestIndex : RowWith(0));
                break;
        }
    }

    private void ChooseTarget(int row)
    {
        if (CheckLeftCanClick(row))
        {
            iDestIndex = row;
            // Drops the material if its attribute sits in another row of the target, so that the
            // same attribute can't end up there twice.
            iSrcIndex = iSrcIndex > 0 && RowWith(ChoseAttrType[iSrcIndex - 1].index) is > 0 and var same && same != row ? 0 : iSrcIndex;
        }
    }

    private void RefreshSelectState()
    {
        // All rows are redrawn, because one choice can change which rows on the other side may
        // still be chosen.
        for (var row = 1; row <= Rows; row++)
        {
            Mark(RowOf(m_PolishEquMatTip, row), row == iSrcIndex, CheckRightCanClick(row - 1) == Selectable);
            Mark(RowOf(m_PolishMainEquTip, row), row == iDestIndex, CheckLeftCanClick(row));
        }
        initPolishButtonState();

        static void Mark(Node? row, bool isChosen, bool canBeChosen)
        {
            Show(row, "selBg", isChosen);
            Show(row, "selPoint", isChosen);
            Show(row, "unSelPoint", !isChosen);
            Show(row, "check", canBeChosen);
        }
    }

    private void initPolishButtonState()
    {
        var isReady = iSrcIndex >= 1 && iDestIndex >= 1;
        // Compares the scores of the two rows, not their values, as they may be different
        // attributes. Scores of 150 and 120 show 30 as a rise, the reverse shows 30 as a fall, and
        // equal ones show neither.
        var gain = isReady ? ScoreOf(ChoseAttrType[iSrcIndex - 1]) - ScoreOf(MainAttrType[iDestIndex - 1]) : 0;
        SetGray(m_PolishButton, !isReady);
        Show(m_PolishButton, "fx_xilian_tishi", isReady);
        PutOrHide(m_PolishMainEquTip, "addFight", gain > 0 ? $"{gain}" : null);
        PutOrHide(m_PolishMainEquTip, "downFight", gain < 0 ? $"{-gain}" : null);

        static int ScoreOf(Attr attribute) => EquipSys.GetPolishScore(attribute.index, attribute.value);
    }

    private void initPolishMoneyData()
    {
        // Without polish data the cost is 0. The number is kept because Click passes it on when
        // the button is pressed.
        m_iCost = m_ChoseItemDataPolish?.m_PolishTableData?.costnum ?? 0;
        Put(Node, "SpendAll/moneyNum", (PackSys.Instance.GetMoney() < m_iCost ? Red : Green) + m_iCost);
    }

    private void onClickPolishEqu()
    {
        // Click doesn't look at the choice, so an incomplete one ends here without a request.
        if (iSrcIndex == 0 || iDestIndex == 0)
        {
            return;
        }
        // The moved attribute is kept now, because InitDetail clears the choice and rebuilds the
        // lists before ShowFx needs it.
        var (target, material, moved) = (m_ForgeItemData?.m_EquipData, m_ChoseItemDataPolish?.m_EquipData, ChoseAttrType[iSrcIndex - 1]);
        if (!EquipSys.CheckEquipAvailable(target) || !EquipSys.CheckEquipAvailable(material))
        {
            Close();
            return;
        }
        // Attributes are named by their ids, not by their rows; an empty target row sends 0. The
        // events are reported even if the window has been closed meanwhile, but only an open one
        // is redrawn.
        Equipment.ReqPolishEquip(target, material, MainAttrType[iDestIndex - 1].index, moved.index, _ =>
        {
            const string Polishing = "装备洗练";
            DataEyeSys.Instance.SendCustomEvent(Polishing);
            DataEyeSys.Instance.SendTarvoEventData(Polishing, Polishing);
            if (!IsDestroyed && m_open)
            {
                InitDetail();
                ShowFx(moved);
            }
        });
    }

    private void ShowFx(Attr moved)
    {
        Replay(At(m_PolishMainEquTip, "fx_xiliansaoguang_zhandouli"));
        // Lights the row only if the redrawn target really has the attribute with the moved value.
        if (RowWith(moved.index) is > 0 and var row && MainAttrType[row - 1].value == moved.value)
        {
            Replay(At(RowOf(m_PolishMainEquTip, row), "fx_xiliansaoguang"));
        }
    }
}
