namespace Client;

public sealed partial class HandleTaskHintWindow
{
    private const int DropText = 1600036, LabelText = 2601030, PetText = 2601047, CatText = 2618020, LuckyCatText = 2618018;

    /// <summary>By the cat's multiplier, from 1.</summary>
    private static readonly string[] m_color = ["[4be432]", "[0eadef]", "[d335d1]", "[fe6d2d]", "[fe6d2d]"];

    /// <summary>An item, a package or a piece; a costume is made to look like one.</summary>
    private static ResItem? RowOf(int id) => SvrPackageData.ItemOrPackage(id) ?? EquipSys.GetEquipConfig(id)
        ?? (Bag.GetAvatar(id) is { } costume ? new() { ID = id, name = costume.name, icon = costume.icon, quality = costume.quality } : null);

    /// <summary>False for an id that no table knows.</summary>
    private bool SetRewardData(Node popup, int itemID, int addNum, int itemNum, bool isDropItem)
    {
        if (RowOf(itemID) is not { } row)
        {
            return false;
        }
        if (addNum != 0)
        {
            SetLabel(popup, addNum == PetLabel ? TextData.GetText(PetText, $"{itemNum}") : TextData.GetText(LabelText, row.name, $"{itemNum}"));
            return true;
        }
        ShowIcon(GetTrans(popup, "item"), row, 0);
        Write(popup, "valueLabel", isDropItem ? TextData.GetText(DropText, row.ColouredName, $"{itemNum}")
            : TextData.GetText(EnumText.ET_GainOf, row.ColouredName, $"{itemNum}"));
        return true;
    }

    private bool FillIcon(Node popup, int itemID, int itemNum)
    {
        if (RowOf(itemID) is not { } row)
        {
            return false;
        }
        ShowIcon(popup, row, 1);
        Write(popup, "label", $"{itemNum}");
        return true;
    }

    private void ShowIcon(Node? slot, ResItem row, float effectScale)
    {
        ShowItem(slot, "icon", "quality", row);
        var icon = GetTrans(slot, "icon");
        TarvoUITools.CheckGemIsCanShow(icon, row, true, icon, effectScale, 2);
    }

    private void SetFeedData(Node label, int times, int gold)
    {
        Show(label, "bg", times > 1);
        Show(label, "fx_baoji", times > 1);
        Write(label, "label", m_color[Math.Clamp(times, 1, m_color.Length) - 1]
            + (times > 1 ? TextData.GetText(LuckyCatText, $"{times}", $"{(long)times * gold}") : TextData.GetText(CatText, $"{gold}")));
    }
}
