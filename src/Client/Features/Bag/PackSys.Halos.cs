/*
 * Works out which halo the worn gems earn, and describes it and the next one. CollectHalos has to
 * fill mHaloItems first, in ascending order of para2, the gem level, so that index + 1 is the next
 * halo.
 */
namespace Client;

/// <summary>The light around a hero who wears enough gems of a level.</summary>
public sealed partial class PackSys
{
    private const int NoHaloText = 185068, HowToGetHaloText = 185069;

    private List<ResWaiguan> mHaloItems = [];

    /// <summary>The effect of the halo that is earned; empty for none.</summary>
    public string GetCurHaloName() => CurrentHalo() is >= 0 and var current ? mHaloItems[current].effect : "";

    /// <summary>Lines about the halo that is earned and the next one.</summary>
    public List<string> GetHaloAttList()
    {
        if (mHaloItems.Count == 0)
        {
            return [];
        }
        var current = CurrentHalo();
        var lines = current < 0
            ? [ItemColours.Red + TextData.GetText(NoHaloText), ItemColours.Red + TextData.GetText(HowToGetHaloText)]
            : HaloLines(mHaloItems[current], ItemColours.Green, ItemColours.Green);
        // The gem level limit also hides halos: with a limit of 5 and 8 rows, index 3 still shows
        // row 4, but index 4 shows no next one. With none earned, row 0 follows.
        if (current < 0 || current + 1 < Math.Min(CFuWenSys.Instance.GetFuWenLimitLevel(), mHaloItems.Count))
        {
            lines.AddRange(HaloLines(mHaloItems[current + 1], ItemColours.Grey, ItemColours.Red));
        }
        return lines;
    }

    private void CollectHalos() =>
        mHaloItems = [.. TableLoader.Instance.All<ResWaiguan>().Where(row => row is { isvisible: not 0, ID: >= 201 and <= 299 }).OrderBy(row => row.para2)];

    /// <summary>
    /// Searches from the end, so the highest halo with at least para1 gems counted for para2 wins;
    /// -1 if there is none.
    /// </summary>
    private int CurrentHalo() => mHaloItems.FindLastIndex(halo => CFuWenSys.Instance.CheckLevelAchieveNum(halo.para2) >= halo.para1);

    private static List<string> HaloLines(ResWaiguan halo, string colour, string countColour) =>
    [
        colour + TextData.GetText(EnumText.ET_GemsOfLevel, $"{halo.para1}", $"{halo.para2}")
            + TextData.GetText(EnumText.ET_CountOfNeeded, countColour, $"{CFuWenSys.Instance.CheckLevelAchieveNum(halo.para2)}", $"{halo.para1}"),
        colour + TextData.GetText(EnumText.ET_PowerOf, $"{halo.score}"),
        colour + halo.describeRemark,
        colour + halo.name,
    ];
}
