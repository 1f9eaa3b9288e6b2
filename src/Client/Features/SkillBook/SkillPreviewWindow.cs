/*
 * Fills a list with the skills of one weapon series and has a SkillStage perform the chosen one in
 * the window's texture. InitWindow puts up the stage, fills the list and starts the first
 * performance; Click then selects rows, replays or closes. The performance ends through
 * ResetPreview, whether its time runs out or another begins. The state given to InitWindow is the
 * weapon series, and the parameter, if it is a SkillInfo, names the skill to select first.
 */
namespace Client;

/// <summary>Lets a double of the hero cast the skills of a series (the state), far from the scene and before a camera of his own.</summary>
public sealed class SkillPreviewWindow : WindowRoot
{
    private const string Row = "skillitem";

    private readonly SkillStage _stage = new();
    private readonly List<ResSkill> m_ListSkillItemData = [];
    private SkillInfo? _chosen;
    private TarvoScollView? m_ScrollViewSkill;
    private int m_selectSkillItemIndex;

    public override void InitParams(object? parameters) => _chosen = parameters as SkillInfo;

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, true);
        base.InitWindow(open, state);
        if (!open)
        {
            // Closing removes the double but keeps the camera's scene and the render texture for
            // the next opening; those go in OnDestroyed.
            _stage.Dismiss();
            return;
        }
        // Must come before ShowList, which filters by the series that Show stores in the stage.
        _stage.Show(state, GetTrans("texture"));
        ShowList(_chosen);
        Play();
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "closebtn")
        {
            CloseSelf();
        }
        else if (obj.Name == "playbtn")
        {
            Play();
        }
        else if (obj.Name.StartsWith(Row, StringComparison.Ordinal) && int.TryParse(obj.Name[Row.Length..], out var index))
        {
            // The index is read back from the name ShowList gave the row: "skillitem3" selects
            // entry 3. The template's bare name has no number and is ignored.
            Select(index);
            Play();
        }
    }

    protected override void OnDestroyed()
    {
        _stage.Destroy();
        base.OnDestroyed();
    }

    private void ShowList(SkillInfo? chosen)
    {
        m_ListSkillItemData.Clear();
        m_ListSkillItemData.AddRange(
            from detail in TableLoader.Instance.All<SkillDetail>()
            where detail.NeedWeapon == _stage.m_weaponSet && detail.stage == 0
            let skill = TableLoader.Instance.Find<ResSkill>(detail.ID)
            where skill?.showTime > 0
            orderby detail.order
            select skill);
        m_ScrollViewSkill ??= new(GetTrans("SkillScrollViewList"), [new(GetTrans(Row)!, new(0, 10), 1)], ScrollViewDirection.SVD_Vertical, isSelfAdapt: true,
            panelDepth: 100);
        m_ScrollViewSkill.GetScrollView([new(0, m_ListSkillItemData.Count, (node, i) =>
        {
            node.Name = Row + i;
            LoadUISprite(GetTrans(node, "icon"), m_ListSkillItemData[i].SkillIcon);
            SetLabel(GetTrans(node, "name"), m_ListSkillItemData[i].Name);
        })]);
        m_ScrollViewSkill.ResetScrollView(true);
        // FindIndex gives -1 when no skill was chosen or the chosen one is not in this list; Max
        // turns that into the first row.
        Select(Math.Max(m_ListSkillItemData.FindIndex(skill => skill.ID == chosen?.id), 0));
    }

    private void Select(int index)
    {
        m_selectSkillItemIndex = index;
        foreach (var node in m_ScrollViewSkill?.GetParentTrans()?.Children ?? [])
        {
            SetActive(node.Find("select"), node.Name == Row + index);
        }
        SetLabel(GetTrans("describe", "name"), m_ListSkillItemData.ElementAtOrDefault(index)?.Name);
        SetLabel(GetTrans("describe", "label"), m_ListSkillItemData.ElementAtOrDefault(index)?.Describe);
    }

    private void Play()
    {
        // Ends a running performance first, so that a refused preview leaves the texture hidden
        // and the play button visible.
        ResetPreview();
        if (!ResourceAccessLimitSys.Instance.CheckCanPreviewSkillWithIndexAndTipIfNot(m_selectSkillItemIndex)
            || m_ListSkillItemData.ElementAtOrDefault(m_selectSkillItemIndex) is not { } skill)
        {
            return;
        }
        SetActive("texture", true);
        SetActive("playbtn", false);
        // ResetPreview is also the end callback; its call to Stop is what clears the stage's timer
        // numbers after the skill has run out.
        _stage.Play(skill, 0, ResetPreview);
    }

    private void ResetPreview()
    {
        _stage.Stop();
        SetActive("texture", false);
        SetActive("playbtn", true);
    }
}
