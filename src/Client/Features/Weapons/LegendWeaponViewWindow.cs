namespace Client;

/// <summary>Leafs through the looks of a legend weapon, in the hero's own hand. The state is the weapon.</summary>
public sealed class LegendWeaponViewWindow : WindowRoot
{
    private const float StillFor = 0.5f;

    private readonly List<ResQilingwaiguan> waiguanList = [];
    private int legendWeaponId;

    /// <summary>It may run over the ends: after the last look comes the first.</summary>
    private int currIndex;

    protected override void Opened(int state)
    {
        legendWeaponId = state;
        waiguanList.Clear();
        waiguanList.AddRange(TableLoader.Instance.All<ResQilingwaiguan>().Where(row => row.LegendweaponID == legendWeaponId).OrderBy(row => row.order));
        InitWindowDetail();
    }

    protected override void Closed(int state) => currIndex = 0;

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "bg" or "buttonRethink":
                InitWindow(false, 0);
                break;
            case "arrow_l" or "arrow_r":
                currIndex += obj.Name == "arrow_r" ? 1 : -1;
                InitWindowDetail();
                break;
        }
    }

    private void InitWindowDetail()
    {
        if (waiguanList is not { Count: > 0 and var count })
        {
            return;
        }
        var row = waiguanList[((currIndex % count) + count) % count];
        SetLabel(GetTrans("fontContent", "fontName"), row.name);
        SetLabel(GetTrans("fontContent", "fontDes"), row.Description);
        LegendWeaponUnlockWindow.ShowInHand(this, GetTrans("PlayerControl"), row.EquipID, StillFor);
    }
}
