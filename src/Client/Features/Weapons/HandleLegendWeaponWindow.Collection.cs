using System.Text.RegularExpressions;

namespace Client;

/// <summary>What the weapons give together: for two, three, four and five of them, growing with the sum of their grades.</summary>
public partial class HandleLegendWeaponWindow
{
    private const string Gold = "[fff99b]", Pale = "[f8f4cc]", Red = "[ac2222]", Dim = "[707070]";
    private const int OwnedText = 3350061, TotalText = 3350062, SuitsText = 3350063, SuitText = 3350069, MissingSuitText = 3350071, SuitLevelText = 3350072;
    private const int NextLevelText = 3350075, NeedText = 3350076;
    private const int ListDepth = 103;

    private TarvoScollView? _tipScrollView;
    private List<CScrollConstruct> _scrollViewCc = [];

    private static int OwnedCount => Enumerable.Range(0, Weapons).Count(place => IsOwned(place, out _));

    private static bool IsOwned(int place, out tarvo_resource.LegendWeapon? row) =>
        (row = Legends.LwTableMgr.GetInfoBySortIndex(place)) != null && Legends.GetWeaponState(row.ID) != LegendWeaponState.Wait2Active;

    private static string Text(int id, params int[] numbers) => TextData.GetText(id, Array.ConvertAll(numbers, number => $"{number}"));

    [GeneratedRegex(@"\[[\w]{6}\]")]
    private static partial Regex ColourTag { get; }

    private static string Plain(string? text) => ColourTag.Replace(text ?? "", "");

    private void SetWeaponTipShow(bool show)
    {
        var tip = GetTrans("weapon_tip")!;
        SetActive(tip, show);
        SetActive(GetTrans(tip, "content"), false);
        SetActive(GetTrans(tip, "content2"), false);
        if (!show)
        {
            return;
        }
        var isNew = Legends.IsNewSuit;
        if (_tipScrollView == null)
        {
            string[] templates = isNew ? ["content/title1", "content/weapon", "content/title2", "content/suit1"] : ["content2"];
            _scrollViewCc = [.. templates.Select(path => new CScrollConstruct(GetTrans(tip, path)!, new(0, 10), 1))];
            _tipScrollView =
                new(GetTrans(tip, "ScrollViewRoot"), _scrollViewCc, ScrollViewDirection.SVD_Vertical, null, true, 1, ListDepth) { m_hasShowd = false };
        }
        List<CScrollGet> requests = [];
        (isNew ? InitNewConent : (Action<List<CScrollGet>>)InitOldConent)(requests);
        _tipScrollView.GetScrollView(requests, false);
        _tipScrollView.ResetScrollView(true);
    }

    private void InitNewConent(List<CScrollGet> requests) => requests.AddRange(
    [
        new(0, 1, (node, _) =>
        {
            SetLabel(GetTrans(node, "gongming"), Gold + Text(OwnedText, OwnedCount, Legends.LwTableMgr.WeaponCount));
            SetLabel(GetTrans(node, "zongjieshu"), Gold + Text(TotalText, Legends.GetTotalGrade()));
        }),
        new(1, 1, (node, _) => ShowNames(node, withGrades: true)),
        new(2, 1, (node, _) => SetLabel(GetTrans(node, "xiaoguo"), Gold + Text(SuitsText, Math.Max(OwnedCount - 1, 0), Legends.LwTableMgr.WeaponCount - 1))),
        new(3, Weapons - 1, ShowSuit),
    ]);

    private void InitOldConent(List<CScrollGet> requests) => requests.Add(new(0, 1, (node, _) =>
    {
        var owned = OwnedCount;
        ShowNames(GetTrans(node, "weapon")!, withGrades: false);
        SetLabel(GetTrans(node, "gongming"), Text(OwnedText, owned, Legends.LwTableMgr.WeaponCount));
        SetLabel(GetTrans(node, "xiaoguo"), Text(SuitsText, Math.Max(owned - 1, 0), Legends.LwTableMgr.WeaponCount - 1));
        for (var size = 2; size <= Weapons && Legends.LwSuitTableMgr.GetInfo(size, 0) is { } row; size++)
        {
            SetLabel(GetTrans(node, $"suit{size - 1}"), (owned < size ? Dim : MetColour) + Text(SuitText, size) + " " + Plain(row.suitDescription));
        }
    }));

    private void ShowNames(Node node, bool withGrades)
    {
        for (var place = 0; place < Weapons; place++)
        {
            var isOwned = IsOwned(place, out var row);
            var grade = isOwned ? Legends.GetlegendweaponInfo(row!.ID)!.grade : 0;
            SetLabel(GetTrans(node, $"name{place + 1}"),
                (isOwned ? MetColour : NotOwnedColour) + row?.name + (withGrades ? " " + Text((int)EnumText.ET_PlusOf, grade) : ""));
        }
    }

    private void ShowSuit(Node node, int index)
    {
        var (size, total, suits) = (index + 2, Legends.GetTotalGrade(), Legends.LwSuitTableMgr);
        var isReached = size <= OwnedCount;
        if (suits.GetInfo(size, isReached ? total : 0) is not { } row)
        {
            return;
        }
        var next = isReached ? suits.GetNextLevelInfo(size, total) : null;
        var isTop = isReached && next == null;
        ShowLines(
            GetTrans(node, "current"), !isReached,
            isReached ? Pale + Text(SuitText, size) + Text(SuitLevelText, row.level) : NotOwnedColour + Plain(Text(MissingSuitText, size)),
            isReached && row.suitGrade > 0 ? Pale + Text(TotalText, row.suitGrade) : null,
            isReached ? row.suitDescription : NotOwnedColour + Plain(row.suitDescription));
        SetActive(GetTrans(node, "next"), next != null);
        SetActive(GetTrans(node, "max"), isTop);
        GetTrans(node, "line")?.LocalPosition = new(0, !isReached ? 30 : isTop ? -9.8f : -34.9f, 0);
        if (next != null)
        {
            ShowLines(GetTrans(node, "next"), true, NotOwnedColour + Text(NextLevelText) + " " + Text(NeedText, next.suitGrade), null,
                NotOwnedColour + Plain(next.suitDescription));
        }
        else if (isTop)
        {
            SetLabel(GetTrans(node, "max"), Red + Text((int)EnumText.ET_Complete));
        }
    }

    private void ShowLines(Node? block, bool isGray, string title, string? grade, string? effect)
    {
        SetActive(block, true);
        foreach (var (i, line) in ((string?[])[title, grade, effect]).Index())
        {
            SetActive(GetTrans(block, $"txt{i + 1}"), line != null);
            SetLabel(GetTrans(block, $"txt{i + 1}"), line);
        }
        SetGray(block, isGray, false);
    }
}
