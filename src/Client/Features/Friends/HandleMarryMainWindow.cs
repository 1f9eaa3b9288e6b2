namespace Client;

/// <summary>The three weddings, of which he who proposes picks one.</summary>
public sealed class HandleMarryMainWindow : WindowRoot
{
    protected override bool IsFullCoverage => true;

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        foreach (var level in open ? Enum.GetValues<MarriageLevel>() : [])
        {
            if (TableLoader.Instance.Find<ResWedding>((int)level) is { } row)
            {
                var panel = GetTrans($"level{row.ID}");
                SetLabel(GetTrans(panel, "title"), row.name);
                SetSprite(GetTrans(panel, "bg_banner"), row.picture);
                SetSprite(GetTrans(panel, "ring"), GetResItem(row.ringID)?.icon);
                SetLabel(GetTrans(panel, "label0"), TextData.GetText(row.rightTextID));
                SetSprite(GetTrans(panel, "Cost"), GetResItem(row.costid)?.icon);
                SetLabel(GetTrans(panel, "moneyNum"), row.costnum);
            }
        }
    }

    public override void Click(Node obj)
    {
        const int AskText = 2650053;
        if (obj.Name == "participateBtn" && TableLoader.Instance.Find<ResWedding>(TarvoUITools.NumberAfter(obj.Parent, "level") ?? 0) is { } row)
        {
            HandleErrorWindow.Ask($"{TextData.GetText(EnumText.ET_PairNeeded + row.ID, $"{row.costnum}")}\n{TextData.GetText(AskText)}", () => Choose(row));
        }
    }

    private static void Choose(ResWedding row)
    {
        const int MakeUp = 2;
        void Propose() => MarriageSys.Instance.RequestPropose(
            (MarriageLevel)row.ID, static () => TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.marry_main_ui_window, false));
        if (row.costid == ItemIds.BoundDiamonds)
        {
            TarvoTools.DiamondIsNeedBuqi(row.costnum, (_, _) => Propose(), MakeUp);
        }
        else
        {
            Propose();
        }
    }
}
