/*
 * Draws up to four prizes in a row of icons. The row method handles the slots and hands each prize
 * to the single-icon overload, which looks the id up as an item first and as a general second, and
 * so settles both the picture and what a click shows.
 */
namespace Client;

/// <summary>Fills the piece "prizes": up to four items or generals in a row.</summary>
internal static class Prizes
{
    public const int Most = 4;

    public static void Show(WindowRoot window, Node? award, List<tarvo_resource.Item> prizes)
    {
        // Counts over the slots and not over the list, so a shorter list also hides what a longer
        // one had shown: two prizes leave icon3 and icon4 dark, and a fifth prize is not drawn.
        for (var i = 0; i < Most; i++)
        {
            var icon = window.GetTrans(award, $"icon{i + 1}");
            window.SetActive(window.GetTrans(icon, "hook"), false);
            window.SetActive(icon, i < prizes.Count);
            if (i < prizes.Count)
            {
                Show(window, icon, prizes[i]);
            }
        }
    }

    public static void Show(WindowRoot window, Node? icon, tarvo_resource.Item prize)
    {
        var frame = window.GetTrans(icon, "frame");
        if (WindowRoot.GetResItem(prize.id) is { } item)
        {
            window.SetItemIcon(icon, "ico", "qua", prize.id);
            window.InitWinClickShowItem(frame, item);
        }
        else if (CCardSys.Instance.GetCardStateById(prize.id) is { } general)
        {
            window.SetCardItemIcon(icon, "ico", "qua", general);
            window.InitToolShowCardModle(frame, general);
        }
        window.SetActive(window.TryGetTrans(icon, "cornerIcon"), false);
        window.SetActive(window.TryGetTrans(icon, "card_quality"), false);
        BaseUI.SetLabel(window.GetTrans(icon, "num"), BaseUI.WrapLargeNumber(prize.num));
    }
}
