/*
 * Sets an epic part's present grade beside the one below it. InitParams has to bring the part
 * before InitWindow opens the window; both grade rows then come from the tables, and
 * CompareWithGrade works out the old values.
 */
namespace Client;

/// <summary>Shows an epic part, which is the parameter, before and after its new grade.</summary>
public sealed class HandleEpicEquipRefineWindow : WorkshopWindow
{
    private const int Rows = 3;

    private EpicEquip? m_equip;

    protected internal override string[] GoOnButtons => ["btn_ok"];

    public override void InitParams(object? parameters) => m_equip = parameters as EpicEquip;

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        // On closing the part is let go, and InitWindowDetail then returns at once.
        m_equip = open ? m_equip : null;
        InitWindowDetail();
    }

    public override void Click(Node button)
    {
        if (button.Name is "bg_blk" or "btn_ok")
        {
            Close();
        }
    }

    private static void SetItemInfo(Node? card, ResEpicEquip row, int grade)
    {
        PutIcon(card, "icon", row.icon);
        SetQulity(At(card, "quality"), row.quality);
        Put(card, "name", row.name);
        PutStars(card, "label_star", grade);
    }

    private static void SetAttrLabel(Node? row, string name, int before, int after)
    {
        row?.SetActive(true);
        Put(row, "attrType", name);
        Put(row, "value", before);
        Put(row, "attrNext", after);
    }

    private void InitWindowDetail()
    {
        // The part already has its new grade: at refine 3, before is row 2 and after is row 3. If
        // one is missing, nothing is drawn.
        if (m_equip is not { config: { } row } part || part.GradeRow(part.refine - 1) is not { } before || part.GradeRow(part.refine) is not { } after)
        {
            return;
        }
        SetItemInfo(GetTrans("TipEquItemCur"), row, part.refine - 1);
        SetItemInfo(GetTrans("TipEquItemNext"), row, part.refine);
        var panel = GetTrans("TipAttrChange");
        SetAttrLabel(At(panel, "Grade"), Text((int)EnumText.ET_HighestLevel), before.maxlevel, after.maxlevel);
        // Hidden first, because SetAttrLabel shows again just the rows that get a line.
        Hide(panel, [.. Enumerable.Range(1, Rows).Select(place => $"Attr{place}")]);
        foreach (var (place, (name, now, then)) in part.CompareWithGrade(before).Index())
        {
            // Now belongs to the new grade and Then to the lower one, so they are passed in
            // reverse. The index starts at 0, the rows at Attr1.
            SetAttrLabel(TryGetTrans(panel, $"Attr{place + 1}"), name, then, now);
        }
    }
}
