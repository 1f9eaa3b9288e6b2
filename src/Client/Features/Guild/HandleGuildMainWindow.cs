/*
 * Lists guilds on the left and details of the selected one on the right. A caller supplies the
 * lists through RefreshWindow and receives searches, applications and requests for more through
 * the delegates. nowGuildItem is the selection that both halves share, so it is settled before
 * either is drawn. Rows are named after their guild's id, which is how a click finds its guild
 * again.
 */
namespace Client;

/// <summary>The guilds, for a hero who has none: he looks, searches, applies, or sets out to found one.</summary>
public sealed class HandleGuildMainWindow : GuildWindow
{
    public Action? m_onOneKeyJoinClicked, m_onLoadBtnClicked;
    public Action<string>? m_onSearchClicked, m_onInputStrChanged;
    public Action<int>? m_onApplyClicked;

    private const string RowName = "guild_";

    /// <summary>
    /// The drawn row of each guild by id, needed to take the highlight off the old selection.
    /// </summary>
    private readonly Dictionary<int, Node> _rows = [];
    private List<GuildListItem> nowGuilds = [];
    private GuildListItem? nowGuildItem;
    private TarvoScollView? _list;
    private TextField? _input;
    private bool m_isRefreshed, _isSearch, _isAll;
    private int CreateGuildNpcID;

    /// <summary>
    /// True only while the list on show came from a search and the field still holds more than
    /// blanks.
    /// </summary>
    public bool IsSearching => _isSearch && _input!.Value.Trim().Length > 0;

    protected override bool HasScrollView => true;

    public override void InitWindow(bool open, int state)
    {
        // Runs on closing as well as on opening, so no list or selection carries over.
        base.InitWindow(open, state);
        (nowGuilds, nowGuildItem, m_isRefreshed) = ([], null, false);
        if (open)
        {
            // The order of the templates counts: section 0 uses the guild row and section 1 the
            // row that loads more.
            _list ??= MakeScroll("scroll_view_root", GetTrans("membership0")!, Template("guildLoadItem"));
            _input!.Value = "";
        }
    }

    public void ShowOther(bool show) => SetActive("other", show);

    public void ClearDelegate() => (m_onOneKeyJoinClicked, m_onSearchClicked, m_onInputStrChanged) = (null, null, null);

    /// <summary>Draws the list on show again.</summary>
    public void RefreshWindow()
    {
        if (m_open)
        {
            RefreshWindow(nowGuilds, _isSearch, _isAll);
        }
    }

    /// <summary>
    /// Replaces the list and remembers both flags, so that the overload without parameters can draw
    /// the same view again.
    /// </summary>
    public void RefreshWindow(List<GuildListItem> list, bool isSearch, bool isAll)
    {
        (_isSearch, _isAll) = (isSearch, isAll);
        // The selection is matched by id, as a new list can hold new objects. With guild 12
        // selected, the list 7, 12 keeps 12, while 7, 9 falls back to 7; an empty list leaves
        // null. It must precede the drawing, which compares each guild with nowGuildItem.
        nowGuildItem = list.Find(guild => guild.id == nowGuildItem?.id) ?? list.FirstOrDefault();
        RefreshGuildsScrollView(list, isSearch, isAll);
        RefreshRightContent();
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        // Submitting the field does the same as the search button and passes trimmed text, while
        // each change passes the text as it stands.
        _input = GetTrans("search", "input")!.Get<TextField>()!;
        (_input.Changed, _input.Submitted) = (OnInputChanged, OnSearchClicked);
        CreateGuildNpcID = ConstantsData.GetIntValue(907108);
    }

    public override void Click(Node obj)
    {
        const int WaitText = 6248003;
        switch (obj.Name)
        {
            case "createBtn":
                GuildSys.AfterWait(WaitText, GoToClerk);
                break;
            // With nothing selected the click falls to the default case, where the button's name
            // matches no row and nothing happens.
            case "applyBtn" when nowGuildItem != null:
                m_onApplyClicked?.Invoke(nowGuildItem.id);
                break;
            case "btn_apply" when IdAfter(RowName, obj.Parent) is { } id:
                // Selecting the row first keeps the details on the right in step with the guild
                // applied to.
                SelectGuild(obj.Parent);
                m_onApplyClicked?.Invoke((int)id);
                break;
            case "btn_view" when nowGuildItem != null:
                Guilds.ViewGuild(nowGuildItem.id);
                break;
            case "auToApplyBtn":
                OnOneKeyJoinClicked();
                break;
            case "searchBtn":
                OnSearchClicked();
                break;
            case "LoadBtn":
                OnLoadBtnClicked();
                break;
            case "btn_title":
                CloseSelf();
                break;
            default:
                // A click on the background counts for its row. Names that are not the prefix and
                // a number are dropped by SelectGuild, so other nodes can land here without
                // effect.
                SelectGuild(obj.Name == "bg" ? obj.Parent : obj);
                break;
        }
    }

    private void OnOneKeyJoinClicked() => m_onOneKeyJoinClicked?.Invoke();

    private void OnSearchClicked() => m_onSearchClicked?.Invoke(_input!.Value.Trim());

    private void OnLoadBtnClicked() => m_onLoadBtnClicked?.Invoke();

    private void OnInputChanged() => m_onInputStrChanged?.Invoke(_input!.Value);

    private void RefreshGuildsScrollView(List<GuildListItem> list, bool isSearch, bool isAll)
    {
        nowGuilds = list;
        // Rows may be refilled for other guilds, so old entries must not survive a new list.
        _rows.Clear();
        // The second section holds a single row for loading more, and only while the list is below
        // MostListed, is not complete and is no search result. The last argument is true for the
        // first fill after InitWindow and for each search.
        _list!.GetScrollView(
            [new(0, list.Count, (row, i) => RefreshGuildsItem(row, i, list[i])), new(1, list.Count < GuildSys.MostListed && !isAll && !isSearch ? 1 : 0)],
            !m_isRefreshed || isSearch);
        m_isRefreshed = true;
        SetActive("empty", list.Count == 0);
    }

    private void RefreshGuildsItem(Node row, int index, GuildListItem guild)
    {
        row.Name = RowName + guild.id;
        // The member limit comes from the level's row; without it filling stops and the row is not
        // entered in _rows.
        if (LevelRow(guild.level) is not { } level)
        {
            return;
        }
        _rows[guild.id] = row;
        Write(row, "name", TextMarkup.Defuse(guild.name));
        Write(row, "hero_label", TextMarkup.Defuse(guild.leader_name));
        Write(row, "grade", guild.level);
        Write(row, "num", $"{guild.member_num}/{level.memberNum}");
        Write(row, "id", $"{guild.id:000000}");
        WriteRank(row, "hero_label", guild.leader_touxian_id, "touxian");
        // At 0 the row offers its button; at 1 the button gives way to the applied mark and text.
        Show(row, "yishenqing", guild.isapplied != 0);
        Show(row, "btn_apply", guild.isapplied != 1);
        Show(row, "applyTxt", guild.isapplied == 1);
        Show(row, "bg2", guild == nowGuildItem);
    }

    private void SelectGuild(Node? row)
    {
        if (IdAfter(RowName, row) is { } id)
        {
            // The old highlight goes off before the new one comes on, so clicking the selected row
            // again leaves it lit.
            Show(_rows.GetValueOrDefault(nowGuildItem?.id ?? 0), "bg2", false);
            Show(row, "bg2", true);
            nowGuildItem = nowGuilds.Find(guild => guild.id == id);
            RefreshRightContent();
        }
    }

    /// <summary>
    /// Hides the panel when there is no selection, which is the case for an empty list.
    /// </summary>
    private void RefreshRightContent()
    {
        const int PlaceText = 2510014, ApplyText = 2510016;
        var panel = GetTrans("RightContent");
        SetActive(panel, nowGuildItem != null);
        if (nowGuildItem is not { } guild)
        {
            return;
        }
        Write(panel, "label_guildName", "[b]" + TextMarkup.Defuse(guild.name));
        // The place is the position in the list on show, counted from 1, so in a search result it
        // is the place within that result.
        Write(panel, "label_rank", TextData.GetText(PlaceText, $"{nowGuilds.IndexOf(guild) + 1}"));
        Write(panel, "label_notice", Written(guild.declar, NoDeclarationText));
        Show(panel, "label_zdl", guild.newer_fight != 0);
        Write(panel, "zdlValue", guild.newer_fight);
        SetGray(GetTrans("applyBtn"), guild.isapplied != 0);
        // An application already made greys the button and takes the next text id, 2510017.
        Write(GetTrans("applyBtn"), "label", TextData.GetText(guild.isapplied == 0 ? ApplyText : ApplyText + 1));
    }

    private void GoToClerk()
    {
        const int GoText = 2510026;
        // Checked first, so a refusal leaves the current task and the open windows as they are.
        if (JingZhouBattleSys.Instance.IsInBattle())
        {
            ShowTips(EnumText.ET_NotInThisBattle);
            return;
        }
        // The current task is dropped and the main city view restored before the walk to the clerk
        // begins.
        TaskSys.Instance.SetCurrentTask(null);
        TarvoWindowMgr.Instance?.ReturnToMainCity();
        MapMgr.Instance.GoToNpc(CreateGuildNpcID);
        ShowTips(GoText);
        if (Tables.Find<ResNPC>(CreateGuildNpcID) is { } clerk)
        {
            AddNavTarget(clerk.name);
        }
    }
}
