/*
 * Shows a pop-up menu beside a member's row, with one button per caption given to RefreshView, and
 * reports the index of the clicked one. The caller owns the meaning of each index. Buttons and
 * lines are copied from templates when first needed, then hidden and reused.
 */
namespace Client;

/// <summary>What an officer can do to the member on whose row he has clicked.</summary>
public sealed class HandleGuildMemberOpWindow : GuildWindow
{
    public Action<int>? m_onBtnClicked;

    private const int Step = 60, Margin = 20;

    private readonly List<Node> m_btns = [], m_lines = [];
    private Node m_bg = null!, m_line = null!, m_btn = null!;

    protected override void Closed(int state) => HideGO();

    public void ClearDelegate() => m_onBtnClicked = null;

    /// <summary>
    /// Three captions give a height of 200, buttons at 60, 0 and -60, lines at 30 and -30, and a
    /// vertical room of 250 either way. More than 11 captions make the room negative, and
    /// Math.Clamp throws when its bounds cross.
    /// </summary>
    public void RefreshView(List<string> txts, float pos_x, float pos_y, float pos_z)
    {
        var height = (txts.Count * Step) + Margin;
        // Hides everything first, so entries of a longer earlier menu do not remain.
        HideGO();
        m_bg.Get<Sprite>()!.Height = height;
        for (var i = 0; i < txts.Count; i++)
        {
            var y = ((txts.Count - 1) * Step / 2) - (i * Step);
            Write(Place(m_btns, m_btn, "btn", i, y), "label", txts[i]);
            if (i < txts.Count - 1)
            {
                Place(m_lines, m_line, "line", i, y - (Step / 2));
            }
        }
        // To the left of the row's button, and within the picture.
        var (menu, room) = (m_bg.Parent!, 350 - (height / 2f));
        // The row's position is in world space, so it is set first; the shift and the limits then
        // apply in local space.
        menu.Position = menu.Position with { X = pos_x, Y = pos_y };
        menu.LocalPosition = new(menu.LocalPosition.X - 160, Math.Clamp(menu.LocalPosition.Y, -room, room), 0);
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        SetUIElement();
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "bgBtn")
        {
            CloseSelf();
        }
        else
        {
            // The click lands on a child of the entry, and the parent's name holds the index.
            OnBtnClicked(obj.Parent);
        }
    }

    private static Node Place(List<Node> made, Node template, string name, int index, int y)
    {
        // Callers count up from 0 and the lists never shrink, so index is at most Count and one
        // copy is enough. The name is given once and stays right on reuse.
        if (index == made.Count)
        {
            made.Add(template.Copy(template.Parent));
            made[index].Name = name + index;
        }
        made[index].LocalPosition = template.LocalPosition with { Y = y };
        made[index].SetActive(true);
        return made[index];
    }

    private void SetUIElement() => (m_bg, m_line, m_btn) = (GetTrans("bg")!, GetTrans("line")!, GetTrans("Btn")!);

    private void HideGO() => m_btns.Concat(m_lines).ToList().ForEach(node => node.SetActive(false));

    private void OnBtnClicked(Node? entry)
    {
        if (NumberAfter("btn", entry) is >= 0 and var index)
        {
            m_onBtnClicked?.Invoke(index);
        }
    }
}
