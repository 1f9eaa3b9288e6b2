/*
 * Shows the givers of the current host: three seats for the best, a scrolling list of all, and a
 * row for the player. Opening and each return of focus ask the server for the ranks; the answer
 * goes through Show, which sorts the list once and redraws all three parts from m_HostFansData.
 */
namespace Client;

/// <summary>Who has given the host most.</summary>
public sealed class HandleHostFansRankWindow : WindowRoot
{
    /// <summary>
    /// Medal nodes in order of place; the length also sets the number of seats.
    /// </summary>
    private static readonly string[] s_medals = ["bg_champion", "bg_sec", "bg_third"];

    private TarvoScollView? m_rankScrollView;
    private List<AnchorGiftRankItem> m_HostFansData = [];

    private static VoiceChannelInfo Host => RTVoiceChatSys.Instance.m_curVoiceChannelInfo;

    protected override void Opened(int state)
    {
        // Draws empty seats first, so that no ranks from an earlier opening are seen while the
        // answer is awaited.
        Show([]);
        InitWindowDetails();
    }

    public override void OnFucus()
    {
        base.OnFucus();
        InitWindowDetails();
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "btn_sendGift")
        {
            ChatMainWindow.HandleSendHostGift();
        }
    }

    private void InitWindowDetails()
    {
        SetLabel(GetTrans("winTitle"), TextData.GetText(HandleSendHostGiftWindow.TitleText, Host.host_name));
        GetRankLs();
    }

    private void GetRankLs()
    {
        if (Host.host_name.Length > 0)
        {
            CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_ANCHOR_GIFT_RANK, new() { anchorGiftRankReq = new() { anchor = (int)Host.host_rid } }, OnRanks);
        }
    }

    /// <summary>
    /// An answer without a list keeps what is shown.
    /// </summary>
    private void OnRanks(SCPackage answer) => Show(answer.body?.anchorGiftRankRes?.list ?? m_HostFansData);

    private void Show(List<AnchorGiftRankItem> fans)
    {
        // The seats and rows go by position, so the list has to be sorted before any of them is
        // drawn.
        m_HostFansData = [.. fans.OrderBy(fan => fan.rank)];
        HandleTopRankThree();
        HandleRankLs();
        SetMine();
    }

    private void HandleTopRankThree()
    {
        const int NobodyText = 2626047;
        for (var place = 1; place <= s_medals.Length; place++)
        {
            // Place 1 is index 0; a place that nobody holds gives null and shows the text for an
            // empty seat.
            var (seat, fan) = (GetTrans($"heroIocn{place}"), m_HostFansData.ElementAtOrDefault(place - 1));
            SetActive(GetTrans(seat, "host_exist"), fan != null);
            SetLabel(GetTrans(seat, "name"), fan?.name ?? TextData.GetText(NobodyText));
            if (fan != null)
            {
                LoadUISprite(GetTrans(seat, "heroIocn"), GetHeadByAvatar(fan.avatar, false));
                SetLabel(GetTrans(seat, "num"), fan.reward);
                SetLabel(GetTrans(seat, "area"), fan.zname);
            }
        }
    }

    private void HandleRankLs()
    {
        // Built once and then reused; later calls only hand over the new count.
        m_rankScrollView ??= new(GetTrans("rank_root", "rankScrollView"), GetTrans("paihangbang", "rank_item")!, default, ScrollViewDirection.SVD_Vertical);
        m_rankScrollView.GetScrollView([new CScrollGet(0, m_HostFansData.Count, InitRankInfo)]);
    }

    private void InitRankInfo(Node row, int index)
    {
        var fan = m_HostFansData[index];
        row.Name = $"fan_{index}";
        SetLabel(row.Find("label_name"), TextMarkup.Defuse(fan.name));
        SetLabel(row.Find("label_value"), $"{fan.reward}");
        SetLabel(row.Find("label_charm"), fan.zname);
        SetLabel(row.Find("label_num"), $"{fan.rank}");
    }

    private void SetMine()
    {
        // Null if the player is not in the list that was sent.
        var rank = m_HostFansData.Find(fan => fan.rid == CAccMgr.Instance.RID)?.rank;
        for (var i = 0; i < s_medals.Length; i++)
        {
            SetActive(GetTrans("charmItem", s_medals[i]), rank == i + 1);
        }
        SetLabel(GetTrans("charmItem", "label_num"), rank == null ? TextData.GetText(EnumText.ET_RankWindowRankDontRank) : $"{rank}");
        // The number gives way to a medal for places 1 to 3. Null does not match <= 3, so a player
        // without a rank sees the label with its text.
        SetActive(GetTrans("charmItem", "label_num"), rank is not <= 3);
    }
}
