namespace Client;

/// <summary>A small panel beside a box of rewards that tells what is in it.</summary>
public sealed class AwardItemsTipsWindow : ItemWindow
{
    private const int Slots = 4, RowHeight = 66, Margins = 82;

    /// <summary>How far the caption is raised, by the number of items.</summary>
    private static readonly int[] s_captionRise = [264, 132, 66, 0, -66];

    private AwardItemData? mItemData;
    private Node? mTipsRoot;
    private Widget? mTipBg;
    private Vector3 labelBasePosition;

    public override void InitParams(object? parameters) => mItemData = parameters as AwardItemData;

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        if (open && mItemData is { items.Count: > 0 })
        {
            InitWindowDetail(mItemData);
        }
        else if (open)
        {
            InitWindow(false, 0);
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "bg_blk")
        {
            InitWindow(false, 0);
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        mTipsRoot = GetTrans("rewardTips");
        mTipBg = mTipsRoot?.Get<Widget>();
        labelBasePosition = GetTrans(mTipsRoot, "label1")?.LocalPosition ?? default;
    }

    private void InitWindowDetail(AwardItemData data)
    {
        var count = data.items.Count;
        Show(mTipsRoot, "label1", data.awardBox);
        Show(mTipsRoot, "label2", !data.awardBox);
        var label = GetTrans(mTipsRoot, data.awardBox ? "label1" : "label2");
        SetLabel(label, TextData.GetText(data.textID));
        for (var i = 0; i < Slots; i++)
        {
            var slot = GetTrans(mTipsRoot, $"item{i + 1}");
            SetActive(slot, i < count && count <= Slots);
            if (slot is { OwnActive: true })
            {
                SetItem(slot, data.items[i]);
            }
        }
        if (count <= Slots)
        {
            label?.LocalPosition = labelBasePosition + new Vector3(0, s_captionRise[count], 0);
        }
        mTipBg?.Height = (RowHeight * count) + Margins;
        PositionCornetAt(top: data.pos.Y > 0, left: data.pos.X < 0, data.pos);
    }

    private void SetItem(Node slot, Item item)
    {
        if (item.m_resItem.Kind == ItemTypes.Title)
        {
            SetChengHaoItem(slot, item);
        }
        else
        {
            SetNorItem(slot, item);
        }
    }

    private void SetNorItem(Node slot, Item item) =>
        SetItemIcon_num_name(slot, "ico", "qua", GetTrans(slot, "num"), GetTrans(slot, "name"), item.m_resItem.ID, 0.8f, item.m_own);

    private void SetChengHaoItem(Node slot, Item item)
    {
        var title = CPlayerTitleSys.GetResChengHaoByID(item.m_resItem.attr.FirstOrDefault());
        Write(slot, "name", title?.name);
        Write(slot, "num", title?.timeInformation);
        ShowItem(slot, "ico", "qua", item.m_resItem);
    }

    private void PositionCornetAt(bool top, bool left, Vector2 anchor)
    {
        var size = mTipBg?.Size ?? default;
        mTipsRoot?.LocalPosition = new(anchor.X - (left ? 0 : size.X), anchor.Y + (top ? 0 : size.Y), 0);
    }
}
