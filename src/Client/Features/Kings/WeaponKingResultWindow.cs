/*
 * Presents the results that the server pushes at the end and then takes the hero out of the
 * tournament. InitWindow accepts the results and Show fills the prize, the list and the hero's own
 * line, then starts the countdown. OnFrame writes the remaining seconds on the button and calls
 * Leave at zero, the same way out that the button takes. m_canCountExitTime joins these steps: the
 * countdown runs only while it is set.
 */
namespace Client;

/// <summary>The end of the tournament: its kings, the hero's own line, and the way home, which opens by itself after some seconds.</summary>
public sealed class WeaponKingResultWindow : WindowRoot
{
    private Node? m_tipTran, m_sureBtnLabelTran, m_selfRankTran;
    private List<WeaponOfKingEndPushItem> m_rankInfos = [];
    private WeaponOfKingEndPushItem? m_selfRankInfo;
    private TarvoScollView? m_ScrollView;
    private List<CScrollConstruct> m_ScrollViewCC = [];
    /// <summary>
    /// The length of the wait, the seconds last written on the button, and the server's time when
    /// the wait began.
    /// </summary>
    private int m_exitTime, m_exitLeftTime, m_exitbeginTime;
    private bool m_canCountExitTime;

    public override void InitWindow(bool open, int state, bool animated, object? parameters)
    {
        base.InitWindow(open, state, animated, parameters);
        // Cleared on opening and closing alike, so that the deadline of an earlier showing cannot
        // send the hero away.
        m_canCountExitTime = false;
        if (!open)
        {
            return;
        }
        AudioSys.Instance.StopMusic();
        AudioSys.Instance.PlayEffect("Music/music_victory", default, 1);
        // Without results no countdown starts, and only the button leads out.
        if (parameters is SCWeaponOfKingEndPush results)
        {
            m_exitTime = WeaponKingSys.Instance.Times.Farewell;
            Show(results);
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "sureBtn")
        {
            Leave();
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_tipTran, m_sureBtnLabelTran, m_selfRankTran) = (GetTrans("tip"), GetTrans("sureBtn", "label"), GetTrans("selfRank"));
    }

    protected override void OnFrame()
    {
        const int LeaveText = 1600580;
        base.OnFrame();
        if (!m_canCountExitTime)
        {
            return;
        }
        // With a wait of 10 begun at 1000, the time 1003 leaves 7. At 1010 the button shows 0 and
        // Leave runs in the same frame.
        var left = m_exitTime + m_exitbeginTime - TimerSys.Instance.GetCurrentDateTime();
        // The label is rewritten only when the second changes. Show starts the last value at -1,
        // which no permitted value equals, so the first one gets written.
        if (left >= 0 && left != m_exitLeftTime)
        {
            m_exitLeftTime = left;
            SetLabel(m_sureBtnLabelTran, TextData.GetText(LeaveText, $"{left}"));
        }
        if (left <= 0)
        {
            m_exitLeftTime = 0;
            Leave();
        }
    }

    /// <summary>
    /// For type 1 the text's id is the series plus 1600500, so series 3 reads text 1600503. An
    /// unknown type gives null, which Show turns into an empty text.
    /// </summary>
    private static string? PrizeOf(SCWeaponOfKingEndPush results) => results.king_type switch
    {
        1 => TextData.GetText(results.series_id + 1600500),
        2 => WrapSys.WeaponKingSys_GeWomenCardName(results.series_id),
        _ => null,
    };

    private void Leave()
    {
        // Stops the countdown first, so that later frames do not leave a second time.
        m_canCountExitTime = false;
        WeaponKingSys.Instance.ExitWeaponKingMap();
        CloseSelf();
    }

    private void Show(SCWeaponOfKingEndPush results)
    {
        const int PrizeText = 1600579;
        // Has to be set before the list is filled, because InitRankInfo picks its item from here
        // by index.
        m_rankInfos = results.list;
        SetLabel(m_tipTran, TextData.GetText(PrizeText, PrizeOf(results) ?? ""));
        SetLabel(GetTrans("Label"), WeaponKingSys.Instance.GetWeaponKingText((int)EnumText.ET_KingsOfWeapons) ?? "");
        (m_exitbeginTime, m_exitLeftTime, m_canCountExitTime) = (TimerSys.Instance.GetCurrentDateTime(), -1, true);
        // The list is built at the first showing and kept; later results only refill it.
        m_ScrollView ??= MakeList();
        m_ScrollView.GetScrollView([new(0, m_rankInfos.Count, InitRankInfo)]);
        m_ScrollView.ResetScrollView(true);
        UpdateSelfRankInfo();
    }

    private TarvoScollView MakeList()
    {
        const int Gap = 5;
        var row = GetTrans("rank")!;
        SetActive(row, false);
        m_ScrollViewCC = [new(row, new(0, Gap), 1)];
        return new(GetTrans("ScrollViewRoot"), m_ScrollViewCC, ScrollViewDirection.SVD_Vertical, isSelfAdapt: true, specialScrollType: 1);
    }

    private void InitRankInfo(Node node, int index) => UpdateRankInfo(node, m_rankInfos[index]);

    private void UpdateRankInfo(Node? node, WeaponOfKingEndPushItem item)
    {
        if (TableLoader.Instance.Find<ResChengHao>(item.title_id) is { } title)
        {
            SetLabel(GetTrans(node, "title"), title.name);
        }
        Fill(node, item.name, item.level, item.guild_name);
        if (TableLoader.Instance.Find<ResAvatar>(item.avatar) is { } avatar)
        {
            SetSprite(GetTrans(node, "ico"), avatar.head1);
        }
    }

    private void UpdateSelfRankInfo()
    {
        const int NoPrizeText = 1600581, OwnAvatar = -1;
        // Null when the hero is not among those listed. His line is then filled from his account,
        // with a text in place of the title.
        m_selfRankInfo = m_rankInfos.Find(item => item.rid == CAccMgr.Instance.RID);
        if (m_selfRankInfo != null)
        {
            UpdateRankInfo(m_selfRankTran, m_selfRankInfo);
            return;
        }
        SetLabel(GetTrans(m_selfRankTran, "title"), TextData.GetText(NoPrizeText));
        // Without a hero actor on the map the guild stays empty.
        Fill(m_selfRankTran, CAccMgr.Instance.Name, CAccMgr.Instance.Level, ActorManager.Instance.GetHeroActor()?.attributeComponent.GetGuildName() ?? "");
        SetSprite(GetTrans(m_selfRankTran, "ico"), GetHeadByAvatar(OwnAvatar, false));
    }

    private void Fill(Node? line, string name, int level, string guild)
    {
        SetActive(GetTrans(line, "zone"), false);
        SetLabel(GetTrans(line, "name"), name);
        SetLabel(GetTrans(line, "lv"), $"{level}");
        SetLabel(GetTrans(line, "guild_name"), guild);
    }
}
