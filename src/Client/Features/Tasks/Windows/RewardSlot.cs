namespace Client;

/// <summary>Fills the piece "reward_slot".</summary>
internal static class RewardSlot
{
    public static void Show(WindowRoot window, Node slot, ResItem row, bool isCurrency, string count)
    {
        BaseUI.SetSprite(window.GetTrans(slot, "icon"), isCurrency && row.icon1.Length > 0 ? row.icon1 : row.icon);
        BaseUI.SetItemQulity(window.GetTrans(slot, "frame"), row);
        BaseUI.SetLabel(window.GetTrans(slot, "txt"), count);
        BaseUI.SetLabel(window.GetTrans(slot, "name"), row.name);
    }

    /// <summary>Large amounts in tens of thousands; in the Thai edition, where that is minded, in millions.</summary>
    public static string Shorten(int count, bool mindsEdition = true)
    {
        const int TenThousandText = 400140;
        var (from, unit, text) = mindsEdition && Version.Instance.CheckIsThailand() ? (10_000_000, 1_000_000, (int)EnumText.ET_MillionSign)
            : (100_000, 10_000, TenThousandText);
        return count >= from ? (count / unit) + TextData.GetText(text) : $"{count}";
    }
}
