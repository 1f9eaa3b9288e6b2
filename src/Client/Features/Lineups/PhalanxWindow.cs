/*
 * Shows the current formation and leads to the ways of changing it. Opened draws at once if
 * Formation already has its data and otherwise asks for it, and until then Click lets only the
 * step tabs through. Answers and events come back to Refresh, which redraws suits, attributes,
 * places, buttons and header from Formation. CreateWindow must fill m_posCountDic before
 * RefreshPlaces reads it. RefreshHeader keeps the last power shown in oldCombatValue, and that
 * value decides when the effect for a changed power plays.
 */
namespace Client;

/// <summary>The formation with its generals, the suits that they light up, and what it gives.</summary>
public sealed class PhalanxWindow : LineupWindow
{
    /// <summary>
    /// Unknown stands for a power not yet recorded, so the first drawing does not count as a
    /// change.
    /// </summary>
    private const int MostPlaces = 17, Unknown = -1, LacksItem = 10;

    /// <summary>
    /// For each number of places, the board slots in order of position: index 0 holds the slot
    /// number of position 1. It is static, so all instances of the window share it.
    /// </summary>
    private static readonly Dictionary<int, List<int>> m_posCountDic = [];

    private TarvoScollView? m_scrollViewL;
    private Node? _basics, _elements;
    /// <summary>
    /// The first is the power last drawn, the second the power at the moment the card selection was
    /// opened.
    /// </summary>
    private int oldCombatValue = Unknown, handoldCombatValue = Unknown;

    protected override bool IsFullCoverage => true;

    protected override void Opened(int state)
    {
        const int Opened = 1703001;
        GameAnalyzeSys.Instance.AddDataPacket(Opened);
        if (Formation.m_hasPulledData)
        {
            OnPulled(null);
        }
        else
        {
            Formation.ReqPhalanxData(OnPulled);
        }
    }

    public override void OnFucus()
    {
        base.OnFucus();
        RefreshUpgradeButtons();
        // RefreshHeader takes the current formation as present, so it has to wait for the data.
        if (Formation.m_hasPulledData)
        {
            RefreshHeader();
        }
    }

    public override void Click(Node obj)
    {
        const int Closed = 1703002, Upgraded = 1703101, SawSuits = 1703102, FilledAtOnce = 1703103, Picked = 1703104;
        // Names that are not counted give 0 and send nothing. The point is sent before the cases
        // below, so a click counts even if it then has no effect.
        if (obj.Name switch
        {
            "btn_close" => Closed,
            "upgradeBtn1" => Upgraded,
            "detailBtn" => SawSuits,
            "btn1" => FilledAtOnce,
            "btn2" => Picked,
            _ => 0
        } is > 0 and var point)
        {
            GameAnalyzeSys.Instance.AddDataPacket(point);
        }
        switch (obj.Name)
        {
            case "step1" or "step3" or "step5":
                TurnTo(obj.Name);
                break;
            // Stops the cases below until the data is there, since they read the formation; the
            // tabs above work without it.
            case var _ when !Formation.m_hasPulledData:
                break;
            // Needing 40 with 25 owned gives a lack of 15 and the tip; with enough items the guard
            // fails and the next case sends the request.
            case "upgradeBtn" when Formation.GetNeedItemCount() - Formation.GetHasNeedItemCount() is > 0 and var lack:
                ShowItemTips(Formation.GetCurPhalanx()!.costid, lack, LacksItem);
                break;
            case "upgradeBtn":
                Formation.LevelUpPhalanx(OnRisen);
                break;
            case "upgradeBtn1" when Formation.GetCanUpgradePos() != null:
                OpenWindow(TarvoWindowEnum.phalanx_upgrade_ui_window);
                break;
            case "detailBtn":
                OpenWindow(TarvoWindowEnum.phalanx_information_ui_window);
                break;
            case "btn1":
                // The order counts as well: the ids must match the first cards of the list one by
                // one, as many as the formation has places.
                if (Formation.PlacedOrAsked.SequenceEqual(Generals.GetEnableCardList().Take(Formation.m_curPhalanxPosCount).Select(card => card.m_id)))
                {
                    ShowTips(EnumText.ET_BestAlready);
                }
                EventSys.Instance.AddEvent(Event.OneKeySetCard, 1);
                break;
            case var name when name == "btn2" || name.StartsWith("item", StringComparison.Ordinal):
                // Remembered here so that OnPicked can tell whether the choice changed the power.
                handoldCombatValue = oldCombatValue;
                OpenWindow(TarvoWindowEnum.newcardSelect_ui_window, (int)CardType.ECTT_Phalanx);
                break;
        }
    }

    protected override void PreCreateWindow() => RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");

    protected override void CreateWindow()
    {
        base.CreateWindow();
        InitPhalanxPosMap(m_posCountDic);
        (_basics, _elements) = (GetTrans("attrScrollViewRoot", "title"), GetTrans("attrScrollViewRoot", "title2"));
        EventSys.Instance.AddHandler(Event.UpgradePhalanxPosSuc, Refresh);
        EventSys.Instance.AddHandler(Event.ChangePhalanxCard, Refresh);
        EventSys.Instance.AddHandler(Event.ChangePhalanx, OnPicked);
    }

    /// <summary>
    /// Only RefreshHeader changes oldCombatValue, so a difference shows here once the header has
    /// been redrawn since the selection was opened. If it was never opened, nothing plays.
    /// </summary>
    private void OnPicked()
    {
        if (handoldCombatValue != Unknown && handoldCombatValue != oldCombatValue)
        {
            Replay(GetTrans("panel", "fx_phalanx_shangzhen"));
        }
    }

    private void OnPulled(SCPackage? answer)
    {
        Refresh();
        NewPlayerGuideSys.Instance.CancelGuide(NewPlayerGuideModuleType.Module72, false);
    }

    private void OnRisen(SCPackage answer)
    {
        Refresh();
        // Has to follow Refresh, which hides this same effect. A destroyed window is not searched
        // for the node.
        Replay(IsDestroyed ? null : GetTrans("fx_shengji"));
    }

    /// <summary>
    /// Answers and events can arrive after the window is destroyed, hence the first check. Without
    /// data, "shut" is shown in place of "content" and nothing else is drawn.
    /// </summary>
    private void Refresh()
    {
        if (IsDestroyed)
        {
            return;
        }
        SetActive("content", Formation.m_hasPulledData);
        SetActive("shut", !Formation.m_hasPulledData);
        if (Formation.m_hasPulledData)
        {
            Formation.RefreshRedPoint();
            SetActive("fx_manzuo_ui", false);
            SetActive("fx_shengji", false);
            RefreshSuits();
            RefreshAttributes();
            RefreshPlaces();
            RefreshUpgradeButtons();
            RefreshHeader();
        }
    }

    private void RefreshSuits()
    {
        var m_stateList = Formation.GetPhalanxUIWindowStateList();
        // Built at the first refresh and then kept; later calls only ask it for as many lines as
        // there are states.
        m_scrollViewL ??= new(GetTrans("scroll_view_rootL"), GetTrans("item_root", "state")!, new(194, 96), ScrollViewDirection.SVD_Vertical);
        foreach (var (line, state) in m_scrollViewL.GetScrollView(m_stateList.Count).Zip(m_stateList))
        {
            ShowSuit(line, state);
        }
    }

    private void RefreshAttributes()
    {
        const float Top = -26, RowHeight = 24;
        Formation.GetCurPhalanxAttr(out var mJichuDic, out var mFiveElementsDic);
        foreach (var (section, values) in new[] { (_basics!, mJichuDic), (_elements!, mFiveElementsDic) })
        {
            TarvoUITools.CardAttrDic2List(values, out var types);
            TarvoUITools.InitCardAttrItem(section, 0, GetTrans("attrScrollViewRoot", "item"), section == _basics, types, values, Top, RowHeight);
            // A section without values is hidden together with its title.
            section.SetActive(types.Count > 0);
        }
    }

    /// <summary>A line joins each two neighbours who are both there.</summary>
    private void RefreshPlaces()
    {
        // Throws if the map has no layout for this number of places.
        var layout = m_posCountDic[Formation.m_curPhalanxPosCount];
        var board = GetTrans("array")!;
        var lines = GetTrans("lineRoot")!;
        var pattern = GetTrans("item_root", "line")!;
        // The lines are copies added anew by each refresh, so the old ones must go first or they
        // would pile up.
        TarvoUITools.DestoryChildsInTrans(lines);
        for (var number = 1; number <= MostPlaces; number++)
        {
            // Turns a slot number into a position from 1. In the layout 4, 9, 2, slot 9 has index
            // 1 and position 2; a slot that is missing gives -1 + 1 = 0 and is hidden.
            var (slot, position) = (board.Find($"item{number}")!, layout.IndexOf(number) + 1);
            slot.SetActive(position > 0);
            if (position == 0)
            {
                continue;
            }
            ShowPlace(slot, number, Formation.GetPhalanxPos(position));
            // A missing place or card compares as false. This check also guards layout[position]
            // below, the slot of the next position, which would lie past the end for the last one.
            if (Formation.GetPhalanxPos(position)?.card?.id > 0 && Formation.GetPhalanxPos(position + 1)?.card?.id > 0)
            {
                // The line is centred between the two slots, turned along the way and made as long
                // as it. From (0, 0) to (30, 40) the centre is (15, 20), the angle about 53
                // degrees and the width 50. "array" and "lineRoot" need the same origin and scale
                // for this, as local positions are mixed.
                var (line, way) = (pattern.Copy(lines), board.Find($"item{layout[position]}")!.LocalPosition - slot.LocalPosition);
                (line.LocalPosition, line.LocalRotation) = (slot.LocalPosition + (way / 2),
                    Geometry.Rotation(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X))));
                line.Get<Widget>()!.Width = (int)way.Length();
            }
        }
    }

    /// <summary>
    /// The slot number serves only the log. A taken place whose card Generals does not know keeps
    /// its old icon and stars, and an error is logged.
    /// </summary>
    private void ShowPlace(Node slot, int number, phalanxSpace? space)
    {
        if (space == null)
        {
            Log.Error("no phalanx pos data " + number);
            return;
        }
        var (isTaken, card) = (space.card?.id > 0, Generals.GetEnableCardByID(space.card?.id ?? 0));
        var face = slot.Find(isTaken ? "fujiang" : "none");
        ShowChosen(slot, isTaken, "fujiang", "none");
        Write(face, "num", TextData.GetText(EnumText.ET_GeneralLevel, $"{space.level}"));
        if (card != null)
        {
            SetSprite(GetTrans(face, "ico"), card.m_icon);
            ShowRank(GetTrans(face, "star"), GetTrans(face, "Awaken"), card);
        }
        else if (isTaken)
        {
            Log.Error("no this card " + space.card!.id);
        }
    }

    private void RefreshUpgradeButtons()
    {
        const int TopText = 101023, PlacesText = 101024, RiseText = 1638;
        // One of the two buttons shows at a time. Places come first: the formation itself can be
        // raised only when no place is left to raise. At the top the places button stays, grey and
        // with its own text.
        var (rise, places, isForPlaces) = (GetTrans("upgradeBtn"), GetTrans("upgradeBtn1"), Formation.IsAtTop || Formation.GetCanUpgradePos() != null);
        var (m_needItemNum, m_hasItemNum) = (Formation.GetNeedItemCount(), Formation.GetHasNeedItemCount());
        SetActive(places, isForPlaces);
        SetActive(rise, !isForPlaces);
        Write(places, "label", TextData.GetText(Formation.IsAtTop ? TopText : PlacesText));
        SetGray(places, Formation.IsAtTop);
        Write(rise, "cost", $"{(m_hasItemNum < m_needItemNum ? "[f82b2b]" : "[4be432]")}{m_needItemNum}");
        Write(rise, "label", TextData.GetText(RiseText));
        Show(rise, "redPoint", Formation.CheckRedPointPhalanx());
        Show(places, "redPoint", Formation.CheckRedPointPhalanxPos(1));
    }

    private void RefreshHeader()
    {
        // The power is cut to a whole number, so a change from 1234.2 to 1234.9 plays no effect.
        var (row, title, power) = (Formation.GetCurPhalanx()!, GetTrans("panel", "title"), (int)Formation.GetCurCombatValue());
        var canDoBetter = Formation.CheckRedPointHasBetterCard() || Formation.CheckRedPointHasPos();
        Write(title, "label1", row.name);
        Write(title, "num", $"{row.ID}");
        Write(title, "label2", TextData.GetText(EnumText.ET_Phalanx12));
        if (oldCombatValue != Unknown && power != oldCombatValue)
        {
            Replay(GetTrans("panel", "fx_phalanx_shangzhen"));
        }
        // Stored only after the comparison above, which needs the previous value.
        SetFightLable(GetTrans("txt_add_power"), oldCombatValue = power);
        Write(GetTrans("panel", "money"), "num", $"{Owned(row.costid)}");
        Show(GetTrans("btn1"), "redPoint", canDoBetter);
        Show(GetTrans("btn2"), "redPoint", canDoBetter);
    }
}
