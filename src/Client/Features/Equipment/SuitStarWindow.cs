namespace Client;

/// <summary>The next suit as a goal: which pieces have its stars already, and what it gives.</summary>
public sealed class SuitStarWindow : ItemWindow
{
    private const int GoalText = 2617016, StarUpPage = 20;

    private static EquipSys Equipment => EquipSys.Instance;

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        InitDetail();
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "btn1")
        {
            OpenWindow(TarvoWindowEnum.qianghua_ui_window, StarUpPage);
        }
        else if (NumberAfter("equip", obj) is >= 1 and <= EquipSys.ArmourSlots and var pos && Equipment.GetEquipedEquip((EquipPos)pos) is { } piece)
        {
            if (piece.m_tableData == null)
            {
                OpenWindow(TarvoWindowEnum.packsack_main_ui_window, WeaponMainUIWindow.BagState);
                return;
            }
            EnhanceEquipWindow.m_ForgeItemData = new(piece);
            OpenWindow(TarvoWindowEnum.qianghua_ui_window, StarUpPage);
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        EventSys.Instance.AddHandler(Event.UI_Msg_RefreshSuitStarWindow, InitDetail);
        EventSys.Instance.AddHandler(Event.UI_Msg_RefreshTaozhuang, InitDetail);
        EventSys.Instance.AddHandler(Event.AVATAR_HIHDESTATUS_CHANGE, InitDetail);
    }

    private void InitDetail()
    {
        if (!m_open)
        {
            return;
        }
        int goal = Math.Min(Equipment.historyMaxStarLevel + 1, Equipment.MaxStarLevel), reached = Equipment.GetEquipedStarNum(true, goal);
        for (var pos = 1; pos <= EquipSys.ArmourSlots; pos++)
        {
            DrawSlot(GetTrans("equip" + pos), Equipment.GetEquipedEquip((EquipPos)pos), goal);
        }
        var (suit, stand) = (Equipment.GetSuitBuff(goal, 0), GetTrans("playerroot", "PlayerControl"));
        InitPlayerAndWingModel(-1, CClothesSys.Instance.getCurSuitAvatarId(goal, 0, CAccMgr.Instance.Sex), -1, stand, mHaloEffectName: "");
        CFuWenSys.Instance.CheckAndAddSelfFuWenDragBuffFx(stand);
        Write(Node, "label_zdl", TextData.GetText(EnumText.ET_PowerOf, $"{suit.score}"));
        Write(Node, "label_shuxing", suit.describeRemark);
        Write(Node, "label_waiguan", TextData.GetText(EnumText.ET_SuitOf, suit.name));
        Write(Node, "slogon2", TextData.GetText(GoalText, $"{goal}"));
        SetSlider(GetTrans("progress_bar"), (float)reached / EquipSys.ArmourSlots);
        Write(GetTrans("label_collect"), "label_num", $"{reached}/{EquipSys.ArmourSlots}");
        Write(GetTrans("name"), "label", TextMarkup.Defuse(CAccMgr.Instance.Name));
    }

    private void DrawSlot(Node? slot, EquipData? piece, int goal)
    {
        var row = piece?.m_tableData;
        var isLit = piece?.m_awake >= goal;
        if (row != null)
        {
            ShowItem(slot, "ico", "quality", row);
        }
        WriteOrHide(slot, "label_star", piece?.m_awake > 0 ? GetEquipStarText(piece.m_awake) : null);
        foreach (var name in (string[])["ico", "quality"])
        {
            Show(slot, name, row != null);
            SetGray(GetTrans(slot, name), !isLit, false);
        }
        Show(slot, "fx_taozhuang_shouji", isLit);
        Show(slot, "label1", row != null && !isLit);
        Show(slot, "label2", row == null);
    }
}
