using Families = System.Collections.Generic.List<System.Collections.Generic.List<System.Collections.Generic.List<Client.FashionState>>>;
using FashionType = Client.FashionState.FashionType;

namespace Client;

/// <summary>Costumes as the wardrobe lists them: by family, then colour, then length of time; and what they add up to.</summary>
public sealed partial class FashionSys
{
    private const int HoursLeftText = 2622002, DaysLeftText = 2622003, Day = 86400, Hour = 3600;

    private Families? _bodies, _artifacts;
    private Dictionary<int, Families>? _weapons;

    public Families m_fashionLLL => _bodies ??= GetPlayerSexFashionLLL();

    public Families m_shenqiLLL => _artifacts ??= GetShenqiFashionLLL();

    /// <summary>The looks of weapons, by the series of the weapon that they show.</summary>
    public Dictionary<int, Families> m_weaponDLLL => _weapons ??= Listed(FashionType.Weapon)
        .GroupBy(state => getWeaponModelData(state.m_avatarID)?.m_tableData?.set).Where(series => series.Key != null)
        .ToDictionary(series => series.Key!.Value, Group);

    public Families GetPlayerSexFashionLLL() => Group(Listed(FashionType.Avatar).Where(IsOwnSex));

    public Families GetShenqiFashionLLL() => Group(Listed(FashionType.Shenqi));

    /// <summary>Family, colour and length of time; zeros for what is not listed.</summary>
    public int[] GetIndexFromLLL(int id) => IndexIn(m_fashionLLL, id) ?? [0, 0, 0];

    public int[] GetShenqiIndexFromLLL(int id) => IndexIn(m_shenqiLLL, id) ?? [0, 0, 0];

    /// <summary>Writes series, family, colour and length of time, if the series lists the costume.</summary>
    public bool GetWeaponIndexForSet(int[] indexs, int set, int id)
    {
        if (!m_weaponDLLL.TryGetValue(set, out var families) || IndexIn(families, id) is not { } place)
        {
            return false;
        }
        indexs[0] = set;
        place.CopyTo(indexs, 1);
        return true;
    }

    public int[] GetCurWearWeaponIndexForSet(int set)
    {
        var indexs = new int[4];
        GetWeaponIndexForSet(indexs, set, curWearWeaponAvatars.GetValueOrDefault(set));
        return indexs;
    }

    public int[] GetWeaponIndexFromDLLL(int id)
    {
        var indexs = new int[4];
        _ = m_weaponDLLL.Keys.Any(set => GetWeaponIndexForSet(indexs, set, id));
        return indexs;
    }

    /// <summary>Pairs of a family's name and its colours; those are named only when there are two to five.</summary>
    public List<string> GetHaveFashion()
    {
        List<string> pairs = [];
        foreach (var family in m_fashionLLL.Concat(m_weaponDLLL.Values.SelectMany(series => series)).Concat(m_shenqiLLL))
        {
            var owned = family.Select(colour => colour[^1]).Where(state => state.IsUnlock).Select(state => state.avatar).ToList();
            var text = owned.Count switch { 2 => 2622008, 3 => 2622005, 4 => 2622006, 5 => 2622007, _ => 0 };
            if (owned.Count > 0)
            {
                pairs.AddRange([owned[0].name, text == 0 ? "" : TextData.GetText(text, owned.ConvertAll(row => row.colortext))]);
            }
        }
        return pairs;
    }

    /// <summary>Pairs of an attribute's name and its sum.</summary>
    public List<string> GetAllJichuAttributes() => Totals(state => state is { IsOrig: true, IsMain: true, IsUnlock: true });

    public List<string> GetAllColorAttributes() => Totals(IsLiveDye);

    public int GetFashionCombatValue() => m_fashionDic.Values
        .Where(state => (state.mFashionType != FashionType.Avatar || IsOwnSex(state))
            && (state is { IsUnlock: true, IsOrig: true, IsMain: true } || IsLiveDye(state)))
        .Sum(state => state.avatar.score);

    /// <summary>How many costumes he has for good.</summary>
    public int getCurActiveFashionNum() => m_fashionLLL.Count(family => family[0] is [{ IsOrig: true }, ..] and [.., { time: FashionState.ForGood }]);

    /// <summary>How long a costume lasts yet; empty unless it runs out.</summary>
    public string TimeToString(int id)
    {
        var left = GetFashionStateByID(id) is { time: > 0 } state ? state.time - TimerSys.Instance.GetCurrentDateTime() : 0;
        return left <= 0 ? ""
            : left >= Day ? TextData.GetText(DaysLeftText, $"{left / Day}", $"{left % Day / Hour}")
            : TextData.GetText(HoursLeftText, $"{left / Hour}", $"{left % Hour / 60}", $"{left % 60}");
    }

    private static Families Group(IEnumerable<FashionState> states) =>
    [
        .. states.GroupBy(state => state.avatar.oriclothID)
            .Select(family => family.GroupBy(state => state.avatar.destId)
                .Select(colour => colour.DistinctBy(state => state.avatar.timelimit)
                    .OrderBy(state => state.avatar.timelimit == 0).ThenBy(state => state.avatar.timelimit).ToList())
                .OrderBy(colour => colour[0].avatar.colorpriority).ToList())
            .OrderBy(family => family[0][0].avatar.clothpriority),
    ];

    private static int[]? IndexIn(Families families, int id) =>
        (from family in families.Index()
         from colour in family.Item.Index()
         from state in colour.Item.Index()
         where state.Item.m_avatarID == id
         select new[] { family.Index, colour.Index, state.Index }).FirstOrDefault();

    private IEnumerable<FashionState> Listed(FashionType kind) => m_fashionDic.Values.Where(state => state.mFashionType == kind && state.avatar.ishide != 1);

    /// <summary>A dye counts while its costume is owned.</summary>
    private bool IsLiveDye(FashionState state) =>
        state is { IsOrig: false, IsUnlock: true } && GetFashionStateByID(state.avatar.oriclothID) is { IsUnlock: true };

    private List<string> Totals(Func<FashionState, bool> counts) =>
    [
        .. m_fashionDic.Values.Where(counts).SelectMany(state => state.Bonuses.Index()).GroupBy(bonus => bonus.Index, bonus => bonus.Item)
            .Where(bonus => bonus.Sum() != 0).SelectMany(bonus => (string[])[TextData.GetText(EnumText.ET_HealthWord + bonus.Key), $"{bonus.Sum()}"]),
    ];

    private void DropLists() => (_bodies, _artifacts, _weapons) = (null, null, null);
}
