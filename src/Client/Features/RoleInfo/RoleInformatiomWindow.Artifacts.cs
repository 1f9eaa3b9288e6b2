/*
 * Shows the artifacts of the viewed hero, with one small tab per kind. InitShenQiUI finds the tabs
 * and panels, and InitShenQiData turns the server's list into ShenQiData; both must run before
 * UpdateShenQiInfo. That writes the captions and calls SwitchShenqiTab, which stores the chosen
 * kind and its artifact for RefreshCurShowShenqiInfo to draw.
 */
namespace Client;

/// <summary>The tab of the artifacts, one of each kind.</summary>
public partial class RoleInformatiomWindow
{
    private static readonly (ShenQiType Kind, int Caption, string Panel)[] s_artifactKinds =
        [(ShenQiType.YuXi, 2605019, "yuxi"), (ShenQiType.ShenQi, 2605003, "shendun"), (ShenQiType.FaQi, 2605004, "faqi")];

    /// <summary>
    /// InitShenQiUI gives both the same keys, one for each entry of s_artifactKinds. Later code
    /// indexes them unchecked, so a missing key would throw.
    /// </summary>
    private readonly Dictionary<ShenQiType, Node?> m_shenQiTabDic = [], m_shenQiAttrTransDic = [];
    private List<ShenQiData> m_shenqiList = [];
    private ShenQiType m_curShowShenQiTabType;
    private ShenQiData? m_curShowShenQiData;
    private Node m_transModelShenQi = null!;

    private void NameSubTab(Node? tab, string? name)
    {
        SetLabel(GetTrans(tab, "select/label"), name);
        SetLabel(GetTrans(tab, "unSelect/label"), name);
    }

    private void InitShenQiUI()
    {
        m_transModelShenQi = Right(RoleInformationType.ShenQi);
        foreach (var (index, (kind, _, panel)) in s_artifactKinds.Index())
        {
            (m_shenQiTabDic[kind], m_shenQiAttrTransDic[kind]) = (GetTrans(m_transModelShenQi, $"subTab_{index + 1}"), GetTrans(m_transModelShenQi, panel));
        }
    }

    private void InitShenQiData() => m_shenqiList = Answer.model?.shenqi.ConvertAll(artifact => new ShenQiData(artifact)) ?? [];

    private void UpdateShenQiInfo()
    {
        const int NoneText = 4031122;
        ShowPower(null);
        // With no artifacts the whole panel is hidden, and SwitchShenqiTab is not reached.
        if (m_shenqiList.Count == 0)
        {
            m_transModelShenQi.OwnActive = false;
            ShowNothing(NoneText);
            return;
        }
        Array.ForEach(s_artifactKinds, tab => NameSubTab(m_shenQiTabDic[tab.Kind], TextData.GetText(tab.Caption)));
        // The first visit starts with YuXi; later ones return to the kind chosen last.
        SwitchShenqiTab(m_curShowShenQiTabType == ShenQiType.None ? ShenQiType.YuXi : m_curShowShenQiTabType);
    }

    private void SwitchShenqiTab(ShenQiType kind)
    {
        m_curShowShenQiTabType = kind;
        foreach (var (each, tab) in m_shenQiTabDic)
        {
            ShowChosen(tab, each == kind);
            SetActive(m_shenQiAttrTransDic[each], each == kind);
        }
        // Finds nothing when the hero lacks this kind; the row is then null and a text takes the
        // place of the content.
        m_curShowShenQiData = m_shenqiList.Find(artifact => artifact.type == kind);

        // The small tabs of the legend weapons have the same names.
        if (m_transModelShenQi.OwnActive)
        {
            RefreshCurShowShenqiInfo();
        }
    }

    private void RefreshCurShowShenqiInfo()
    {
        const int NotThisText = 4031123;
        var (row, content) = (m_curShowShenQiData?.config, GetTrans(m_transModelShenQi, "showContent")!);
        content.Children.ToList().ForEach(part => part.OwnActive = row != null);
        ShowNothing(row == null ? NotThisText : 0);
        if (row != null)
        {
            InitArtifactPrefabAndEffect(row.prefab, GetTrans(content, "artifactModelRoot"), row.effect);
            SetLabel(GetTrans(content, "zdl_value"), row.score);
            SetLabel(GetTrans(content, "label_name"), row.name);
            RefreshShenQiAttribute(row, m_shenQiAttrTransDic[m_curShowShenQiTabType]);
        }
    }

    private void RefreshShenQiAttribute(ResShenqi row, Node? panel)
    {
        const int FirstText = 188012, ToughnessText = 188103, StrengthText = 188104, MainValues = 4;
        // Only ShenQi and FaQi have this extra line, toughness for the first and strength for the
        // second.
        if ((ShenQiType)row.ID.type is (ShenQiType.ShenQi or ShenQiType.FaQi) and var kind && TryGetTrans(panel, "toughness") is { } special)
        {
            SetLabel(GetTrans(special, "name"), TextData.GetText(kind == ShenQiType.ShenQi ? ToughnessText : StrengthText));
            SetLabel(GetTrans(special, "num"), kind == ShenQiType.ShenQi ? row.toughness : row.strength);
        }
        int[] values = [row.attack, row.maxHP, row.defense, row.magicDefense, row.hit, row.dodge, row.crit];
        // Places are numbered before the filter, so each value keeps its own caption. If the first
        // four values are all 0 or more, only they are shown; otherwise every value that is not
        // negative. With 5, 9, -1, 3, 2, 2, 1 the -1 drops out and the 3 still takes text 188012 +
        // 3.
        var shown = values.Index().Where(value => value.Item >= 0).Take(values[..MainValues].All(value => value >= 0) ? MainValues : values.Length);
        WriteLines(GetTrans(panel, "attrs"), [.. shown.Select(value => (CaptionOf(FirstText + value.Index), value.Item))], "attr", 0);
    }
}
