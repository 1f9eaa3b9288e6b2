/*
 * Confirms and carries out the passing of growth from one piece to another of the same position.
 * ShowEquipInherit checks the pair, stores it in Equipment.Inheritance and either acts at once or
 * opens the window, where Opened draws both sides and Click confirms. HandleConfirmClick and
 * InitDetail read the stored pair, so it must be set before they run.
 */
namespace Client;

/// <summary>Passes what the worn piece has grown on to its successor, which is then put on.</summary>
public sealed class InheritEquipWindow : WorkshopWindow
{
    private Node? NowEquTip, NextEquTip;

    /// <summary>Whether to ask no more. It counts once the player has confirmed.</summary>
    private bool _isTicked;

    /// <summary>
    /// One value higher in the source is enough: strength 5 against 8 passes if m_awake is 2
    /// against 1. Equal growth does not pass.
    /// </summary>
    public static bool CheckEquipCanInHerit(EquipData? source, EquipData? target) =>
        EquipSys.CheckEquipAvailable(source) && EquipSys.CheckEquipAvailable(target) && source.m_tableData!.pos == target.m_tableData!.pos
        && (source.m_strengthLv > target.m_strengthLv || source.m_awake > target.m_awake || source.m_soul_eater > target.m_soul_eater);

    public static void ShowEquipInherit(EquipData? source, EquipData? target, bool asks = true)
    {
        if (!CheckEquipCanInHerit(source, target))
        {
            return;
        }
        Equipment.Inheritance = (source!, target!);
        // A null mIsAutoInheritEquip does not equal true, so the player is still asked.
        if (!asks || Equipment.mIsAutoInheritEquip == true)
        {
            HandleConfirmClick(true);
        }
        else
        {
            OpenWindow(TarvoWindowEnum.chuancheng_ui_window);
        }
    }

    protected override void Opened(int state)
    {
        _isTicked = true;
        InitDetail();
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        SetUIElement();
    }

    public override void Click(Node button)
    {
        if (button.Name == "btn_Confirm")
        {
            Equipment.mIsAutoInheritEquip = _isTicked;
            HandleConfirmClick(false);
        }
        else if (button.Name == "remind")
        {
            SetActive("remind_icon", _isTicked = !_isTicked);
        }
    }

    private static void HandleConfirmClick(bool showAutoTip)
    {
        if (Equipment.Inheritance is not ({ m_pos: var slot } source, var target))
        {
            return;
        }
        // Read before the request, so that the rise counted afterwards includes what inheriting
        // brings.
        var power = CombatSys.Instance.GetNetCombatValue();
        Equipment.ReqInheritEquip(target, source, _ =>
        {
            CombatSys.Instance.CountNextRiseFrom(power);
            // Wearing is requested in the answer to inheriting, for the slot the source has. This
            // window is shut without waiting for the second answer.
            Equipment.ReqWearEquip(target, (EquipPos)slot, _ =>
            {
                Shut(TarvoWindowEnum.packsack_tips_ui_window);
                Equipment.RemindNext();
            }, checkInherit: false);
            if (showAutoTip)
            {
                ShowTips(185070);
            }
            Shut(TarvoWindowEnum.chuancheng_ui_window);
        });

        static void Shut(TarvoWindowEnum id)
        {
            // A window that is not open is left alone; when nothing was asked, this one need not
            // have been opened at all.
            if (TarvoWindowMgr.Instance?.GetWindowRoot(id) is { m_open: true } window)
            {
                window.InitWindow(false, 0);
            }
        }
    }

    private static void DrawPanel(Node? panel, EquipData piece, bool showSouls)
    {
        var row = piece.m_tableData ?? new();
        DrawIcon(panel, row);
        Put(panel, "level", Plain + Text(1787, row.equiplevel));
        Put(panel, "name", $"{ColouredName(row)} {Green}+{piece.m_realStrengthLv}");
        Put(panel, "label_star", GetEquipStarText(piece.m_awake));
        foreach (var (line, value) in ((Node?, int)[])[(At(panel, "labqianghua"), piece.m_realStrengthLv),
            (Show(panel, "labshiling", showSouls), piece.m_soul_eater)])
        {
            Put(line, "name", $"{Green}+{value}");
            PutOrHide(line, "name (1)", $"{Green}+{value}");
        }
    }

    private void SetUIElement() => (NowEquTip, NextEquTip) = (GetTrans("NowEquTip"), GetTrans("NextEquTip"));

    private void InitDetail()
    {
        if (Equipment.Inheritance is not var (source, target))
        {
            return;
        }
        // Souls on either piece show the line on both panels, so the two can be compared row by
        // row.
        var hasSouls = source.m_soul_eater != 0 || target.m_soul_eater != 0;
        DrawPanel(NowEquTip, source, hasSouls);
        DrawPanel(NextEquTip, target, hasSouls);
        // The gains are differences, not totals: strength 12 against 7 looks up the upgrade row
        // for 5. A difference below 1 hides its block.
        int strength = source.m_strengthLv - target.m_strengthLv, souls = source.m_soul_eater - target.m_soul_eater;
        Put(Show(NextEquTip, "up", strength >= 1), "num_add", EquipSys.GetEquipUpgradeConfig(strength)?.equip_level);
        Put(Show(NextEquTip, "up2", souls >= 1), "num_add", souls);
        SetActive("remind_icon", _isTicked);
    }
}
