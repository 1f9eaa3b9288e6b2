/*
 * Shows a guild preview from the server with its member list. InitWindow stores the state and
 * builds the scroll view, so the window must have been opened before RefreshWindow fills it. Each
 * row carries the member's id in its name, and a click on a portrait reads it back and reports it
 * through m_onHeadClicked.
 */
namespace Client;

/// <summary>A look at a guild and its members. State 1 puts its place first, any other its level.</summary>
public sealed class HandleGuildLookupWindow : GuildWindow
{
    public Action<long, Node?, Node?>? m_onHeadClicked;

    private const string RowName = "member_";

    private TarvoScollView? _list;
    private int m_state;

    protected override bool HasScrollView => true;

    public override void InitWindow(bool open, int state)
    {
        // The state is kept because RefreshWindow comes later and needs it to choose the order of
        // level and place.
        base.InitWindow(open, m_state = state);
        if (open)
        {
            InitScrollView();
        }
    }

    public void ClearDelegate() => m_onHeadClicked = null;

    public void RefreshWindow(SCGuildPreviewRsp preview)
    {
        // In state 1 captions and values trade places: a guild of level 7 in place 4 shows 4 in
        // label_lv and 7 in label_rank. If the tables lack the level, LevelRow logs it and a blank
        // row stands in so that the other labels are still written.
        var (content, level, isRanked) = (GetTrans(GetTrans("body", "body1"), "content"), LevelRow(preview.level) ?? new(), m_state == 1);
        Write(content, "content_label", TextData.GetText(isRanked ? 400147 : 400149));
        Write(content, "label_lv", isRanked ? preview.rank : preview.level);
        Write(content, "label_rank1", TextData.GetText(isRanked ? 400148 : 400150));
        Write(content, "label_rank", isRanked ? preview.level : preview.rank);
        Write(content, "label_name", TextMarkup.Defuse(preview.name));
        Write(content, "label_num", $"{preview.member_num}/{level.memberNum}");
        Write(content, "label_exp", $"{preview.exp}/{level.exp}");
        Write(content, "label_intro", Written(preview.declar, NoDeclarationText));
        _list!.GetScrollView([new(0, preview.members.Count, (row, i) => RefreshGuildsItem(row, i, preview.members[i]))], true);
    }

    public override void Click(Node obj)
    {
        if (obj.Name is "close" or "bg1")
        {
            CloseSelf();
        }
        else
        {
            OnItemClicked(obj);
        }
    }

    /// <summary>
    /// Reuses the scroll view of an earlier opening, so the row template is made only once.
    /// </summary>
    private void InitScrollView() => _list ??= MakeScroll("scroll_view_root", Template("guildLookupItem"));

    private void OnItemClicked(Node obj)
    {
        // The portrait is a child of its row, so the id comes from the parent: "member_42" gives
        // 42. Clicks on other nodes are ignored.
        if (obj.Name == "ico" && IdAfter(RowName, obj.Parent) is { } rid)
        {
            // Hands over the id, the clicked portrait and this window's camera node, which is null
            // if there is no camera struct.
            m_onHeadClicked?.Invoke(rid, obj, GetCameraStruct()?.m_trans);
        }
    }

    private void RefreshGuildsItem(Node row, int index, GuildPreviewMember member)
    {
        row.Name = RowName + member.rid;
        Write(row, "name", TextMarkup.Defuse(member.name));
        // Sex 1 gives the male sign; another value, or an avatar missing from the tables, gives
        // the female one.
        Write(row, "gender", Tables.Find<ResAvatar>(member.avatar)?.sex == 1 ? "[26d4df]♂" : "[f51414]♀");
        Write(row, "lv", member.level);
        Write(row, "title", GuildSys.GetTitleText(member.job));
        Write(row, "zdl", member.fight);
        Show(row, "bg2", index % 2 == 0);
        SetSprite(GetTrans(row, "ico"), GetHeadByAvatar(member.avatar, false));
        ShowVip(GetTrans(row, "VIPRoot"), member.vip);
    }
}
