/*
 * Has two pages: Window1_Myself for the new name and Window2_SentCard with a friends tab and a
 * guild tab. The owner's delegates do the renaming, the sending and the fetching of players, and
 * the owner answers through the public Refresh and Goto methods. ridList holds the ticked ids,
 * _listed the ids of the tab on show, and isFriendPage says which tab that is. Whatever changes
 * the ticks calls SetStateDisplay, which redraws the check marks and the button for all.
 */
namespace Client;

/// <summary>Takes a new name for the hero; its second page gives rename cards to friends or guild mates. <see cref="PortraitSys"/> opens it.</summary>
public sealed class HandlePortraitRenameWindow : ItemWindow
{
    /// <summary>What <see cref="CheckNewName"/> finds.</summary>
    public const int Fine = 0, Banned = 1, WrongLength = 2;

    private const int MostLetters = 12, BannedText = 11, SameNameText = 103012, RowsAFrame = 4;
    /// <summary>
    /// Both row prefixes must have the same length, because RoleOf cuts FriendRow.Length characters
    /// from either.
    /// </summary>
    private const string FriendRoot = "friend_scroll_view_root", GuildRoot = "guilds_scroll_view_root", FriendRow = "friend_", GuildRow = "guilds_";

    public Action? m_onCloseBtnWindow1, m_onSendPage, m_onFriendMember, m_onGuildMember;
    public Action<string>? m_onSureBtnWindow1;
    public Action<List<long>>? m_onSendCard;

    /// <summary>The players who are ticked.</summary>
    private readonly List<long> ridList = [];

    /// <summary>The players who are listed on the tab that shows.</summary>
    private List<long> _listed = [];
    private bool isFriendPage = true;
    private Action<string>? m_randomChrName;
    private string selectAll = "", cancelAll = "";
    private Node? m_selectOrCancel, m_noMemberToSend, m_friendBtnBG, m_guildBtnBG, m_headIcon;
    private TextField? m_nameInput;
    private TarvoScollView? m_friendScrollView, m_guildScrollView;

    /// <summary>
    /// Comparing counts is enough as long as ticked ids come from the list. The first test makes an
    /// empty list count as not all ticked.
    /// </summary>
    private bool AreAllTicked => ridList.Count > 0 && ridList.Count == _listed.Count;

    /// <summary>
    /// The length is tested first, so an empty name or one of 13 characters gives WrongLength
    /// without a look at the banned words. The count comes from GetCharacterCount, not from the
    /// string's length.
    /// </summary>
    public static int CheckNewName(string chrName) =>
        chrName.Length == 0 || TarvoTools.GetCharacterCount(chrName) > MostLetters ? WrongLength : CChatSys.Instance.NameHaveBannedWord(chrName)
            ? Banned : Fine;

    protected override void Opened(int state)
    {
        InitScrollView();
        SetSprite(m_headIcon, GetHeadByAvatar(-1, false));
        // Puts a reopened window back to its start: no ticks, friends tab, first page.
        OnCloseBtn2();
    }

    public override void Click(Node obj)
    {
        Action action = obj.Name switch
        {
            "closebtn1" => OnCloseBtn1,
            "closebtn2" => OnCloseBtn2,
            "bg1" or "bg2" => OnSendPage,
            "ico_randName" => OnBtnDiceClicked,
            "surebtn1" => OnSureBtnRename,
            "surebtn2" => OnSureBtnSendCard,
            "selectAllBtn" => OnSeletctOrCancelClicked,
            "friendbg" => OnFriendBtn,
            "guildbg" => OnGuildBtn,
            _ => () => OnOther(obj),
        };
        action();
    }

    public void RefreshPortraitRenameWindow() => RefreshRenameCardNum();

    public void FriendGuildPage()
    {
        SetActive("Window1_Myself", false);
        SetActive("Window2_SentCard", true);
        GotoFriendMemberPage();
    }

    /// <summary>
    /// Only switches what is visible; the rows come from RefreshFriendWindow.
    /// </summary>
    public void GotoFriendMemberPage() => ShowTab(true);

    public void GotoGuildMemberPage() => ShowTab(false);

    public void RefreshFriendWindow(List<FriendInfo> friendMemberInfo) => RefreshFriendScrollView(friendMemberInfo);

    public void RefreshGuildWindow(List<GuildMember> guildMemberInfo) => RefreshGuildScrollView(guildMemberInfo);

    public void DisplayNoMember(bool isOn) => SetActive(m_noMemberToSend, isOn);

    /// <summary>Back to the first page.</summary>
    public void OnCloseBtn2()
    {
        // Must come before the change of tab: SetStateDisplay redraws only the tab that
        // isFriendPage names, so afterwards the guild rows would keep their check marks.
        OnCancelAll();
        GotoFriendMemberPage();
        SetActive("Window1_Myself", true);
        SetActive("Window2_SentCard", false);
    }

    public void ClearDelegate()
    {
        m_onCloseBtnWindow1 = m_onSendPage = m_onFriendMember = m_onGuildMember = null;
        (m_onSureBtnWindow1, m_onSendCard) = (null, null);
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        SetUIElement();
    }

    private void SetUIElement()
    {
        m_nameInput = GetTrans(GetTrans("Window1_Myself", "ReName_root"), "input_name")?.Get<TextField>();
        m_nameInput?.Accepts = letter => letter is not ('\n' or ' ' or '\t');
        m_headIcon = GetTrans("Window1_Myself", "headIcon");
        (m_selectOrCancel, m_noMemberToSend) = (GetTrans("selectcancel"), GetTrans("noMember"));
        (m_friendBtnBG, m_guildBtnBG) = (GetTrans("friendbg", "Select1"), GetTrans("guildbg", "Select2"));
        (selectAll, cancelAll) = (TextData.GetText(EnumText.ET_Portrait1153), TextData.GetText(EnumText.ET_Portrait1154));
        // Has to be set before RandomByCharSex, which passes this field along with the event. A
        // new window thus asks for a random name at once.
        m_randomChrName = DisplayRandChrName;
        RandomByCharSex(CAccMgr.Instance.Sex);
        RefreshRenameCardNum();
    }

    private void InitScrollView()
    {
        TarvoScollView? List(string root) => ResourceMgr.InitAsset(RessType.RT_UIItem, "renameItem") is Node row
            ? new(GetTrans(root), [new(row, new(800, 0), 1)], ScrollViewDirection.SVD_Vertical, isSelfAdapt: true) : null;

        // A list stays null if its row couldn't be loaded, and the next opening tries again.
        m_friendScrollView ??= List(FriendRoot);
        m_guildScrollView ??= List(GuildRoot);
    }

    private void RefreshRenameCardNum() => Write(Node, "cardNum", TextData.GetText(EnumText.ET_Portrait1152, $"{PortraitSys.OwnedDeeds}"));

    /// <summary>Whoever answers knows the hero's sex.</summary>
    private void RandomByCharSex(Sex type) => EventSys.Instance.AddEvent(Event.RandChrName, m_randomChrName);

    private void DisplayRandChrName(string chrName)
    {
        // The name arrives through an event, possibly after the window is gone.
        if (!IsDestroyed)
        {
            m_nameInput?.Value = chrName;
        }
    }

    private void OnCloseBtn1() => m_onCloseBtnWindow1?.Invoke();

    private void OnSendPage() => m_onSendPage?.Invoke();

    private void OnBtnDiceClicked() => RandomByCharSex(CAccMgr.Instance.Sex);

    private void OnSureBtnRename()
    {
        // Removes a typed backslash followed by n; real line breaks are already kept out by
        // Accepts.
        var name = (m_nameInput?.Value ?? "").Replace("\\n", "");
        // The pattern both tests the result and names it, so fault is WrongLength or Banned here.
        if (CheckNewName(name) is not Fine and var fault)
        {
            (HandleErrorWindow.m_contentID, HandleErrorWindow.m_yesTextID) = (fault == WrongLength ? (int)EnumText.ET_CHRNAMELENGTHLIMITE : BannedText,
                (int)EnumText.ET_ErrSure);
            HandleErrorWindow.OpenInTurn();
        }
        else if (name == CAccMgr.Instance.Name && m_onSureBtnWindow1 != null)
        {
            HandleErrorWindow.Tell(TextData.GetText(SameNameText));
        }
        else
        {
            m_onSureBtnWindow1?.Invoke(name);
            // Shows the count as it is right after the handler returns; for a later change the
            // owner calls RefreshPortraitRenameWindow.
            RefreshRenameCardNum();
        }
    }

    private void OnSureBtnSendCard()
    {
        if (ridList.Count == 0)
        {
            ShowTips((int)EnumText.ET_Portrait1155);
        }
        else
        {
            // Passes the list itself, which OnCancelAll clears, so a receiver that needs the ids
            // later must copy them.
            m_onSendCard?.Invoke(ridList);
        }
    }

    private void OnFriendBtn() => TurnTab(true, m_onFriendMember);

    private void OnGuildBtn() => TurnTab(false, m_onGuildMember);

    /// <summary>
    /// A click on the tab already open keeps the ticks. Otherwise they are cleared while
    /// isFriendPage still names the old tab, and the switch itself is left to the handler, through
    /// GotoFriendMemberPage or GotoGuildMemberPage.
    /// </summary>
    private void TurnTab(bool toFriends, Action? fill)
    {
        if (toFriends != isFriendPage)
        {
            OnCancelAll();
            fill?.Invoke();
        }
    }

    private void ShowTab(bool friends)
    {
        isFriendPage = friends;
        SetActive(m_friendBtnBG, friends);
        SetActive(m_guildBtnBG, !friends);
        SetActive(FriendRoot, friends);
        SetActive(GuildRoot, !friends);
    }

    private void OnSeletctOrCancelClicked() => (AreAllTicked ? OnCancelAll : (Action)OnSeletctAll)();

    private void OnSeletctAll()
    {
        // Adds only what is missing: with 1, 2, 3 listed and 2 ticked, 1 and 3 are added, so no id
        // is in the list twice.
        ridList.AddRange([.. _listed.Except(ridList)]);
        SetStateDisplay();
    }

    private void OnCancelAll()
    {
        ridList.Clear();
        SetStateDisplay();
    }

    private void OnOther(Node node)
    {
        if (node.Name == "checkbox")
        {
            OnItemClicked(node);
        }
    }

    private void OnItemClicked(Node node)
    {
        // The check box has the same name in each row, so the player is read from the name of its
        // parent.
        if (RoleOf(node.Parent) is not { } rid)
        {
            Log.Error("get RID error");
            return;
        }
        // Remove returns false for an id that wasn't ticked, which makes this a toggle.
        if (!ridList.Remove(rid))
        {
            ridList.Add(rid);
        }
        SetStateDisplay();
    }

    /// <summary>
    /// Reads the id back from the name that ShowRoles gave the row: "guilds_42" gives 42. A missing
    /// row, a bare prefix or a rest that isn't a number gives null.
    /// </summary>
    private static long? RoleOf(Node? row) => row?.Name.Length > FriendRow.Length && long.TryParse(row.Name.AsSpan(FriendRow.Length), out var rid) ? rid : null;

    /// <summary>The ticks, and what the button for all of them would do.</summary>
    private void SetStateDisplay()
    {
        // Covers the rows that exist by now; those built later set their own check mark in
        // ShowRoles.
        foreach (var row in (isFriendPage ? m_friendScrollView : m_guildScrollView)?.GetParentTrans()?.Children ?? [])
        {
            Show(row, "check", RoleOf(row) is { } rid && ridList.Contains(rid));
        }
        SetLabel(m_selectOrCancel, AreAllTicked ? cancelAll : selectAll);
    }

    private void RefreshFriendScrollView(List<FriendInfo> friends) =>
        ShowRoles(m_friendScrollView, FriendRow, friends.ConvertAll(each => (each.rid, each.avatar, each.name, each.level)));

    private void RefreshGuildScrollView(List<GuildMember> members) =>
        ShowRoles(m_guildScrollView, GuildRow, members.ConvertAll(each => (each.rid, each.avatar, each.name, each.level)));

    private void ShowRoles(TarvoScollView? view, string rowName, List<(long Id, int Avatar, string Name, int Level)> roles)
    {
        // Holds all ids before the rows are built in batches, so selecting all also takes in
        // players whose rows are still to come.
        _listed = roles.ConvertAll(role => role.Id);
        DisplayNoMember(roles.Count == 0);
        view?.ResetCameraPos();
        view?.InitScrollViewInBatch([new(0, roles.Count, (row, i) =>
        {
            // RoleOf depends on this form of name, the prefix and then the id.
            row.Name = rowName + roles[i].Id;
            row.SetLayer(Node.Layer, true);
            SetSprite(GetTrans(row, "headico"), GetHeadByAvatar(roles[i].Avatar, false));
            Write(row, "name", TextMarkup.Defuse(roles[i].Name));
            Write(row, "lv", $"Lv.{roles[i].Level}");
            // Looks at ridList when the row is built, so a tick set in the meantime shows.
            Show(row, "check", ridList.Contains(roles[i].Id));
        })], RowsAFrame);
        SetStateDisplay();
    }
}
