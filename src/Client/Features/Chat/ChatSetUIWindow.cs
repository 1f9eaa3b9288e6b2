/*
 * Lets the player change the chat's switches on the copy in m_chatSetsDic. Opened first finds the
 * tick of each box and then shows the copy's values; Click flips a tick and its value together.
 * Save hands the copy to CChatSys and tells listeners, while closing any other way drops it, after
 * a question if something differs from the stored values.
 */
namespace Client;

/// <summary>What the player reads, hears and sees flying. It changes a copy, which is kept when he confirms.</summary>
public sealed class ChatSetUIWindow : WindowRoot
{
    /// <summary>
    /// Has to hold the switches before Opened runs: a key missing here gets no tick set, and a
    /// click on its box does nothing.
    /// </summary>
    public static Dictionary<string, bool> m_chatSetsDic = [];

    /// <summary>The switch of each box.</summary>
    private static readonly Dictionary<string, string> s_boxes = new()
    {
        ["world_box"] = ChatSetKey.ReceiveWorld,
        ["service_box"] = ChatSetKey.ReceiveService,
        ["sociaty_box"] = ChatSetKey.ReceiveGuild,
        ["team_box"] = ChatSetKey.ReceiveTeam,
        ["private_box"] = ChatSetKey.ReceivePrivate,
        ["recruit_box"] = ChatSetKey.ReceiveRecruit,
        ["chatSys_box"] = ChatSetKey.ReceiveSystem,
        ["command_box"] = ChatSetKey.ReceiveArea,
        ["private_voice_box"] = ChatSetKey.PlayPrivate,
        ["team_voice_box"] = ChatSetKey.PlayTeam,
        ["sociaty_voice_box"] = ChatSetKey.PlayGuild,
        ["world_voice_box"] = ChatSetKey.PlayWorld,
        ["service_voice_box"] = ChatSetKey.PlayService,
        ["area_voice_box"] = ChatSetKey.PlayArea,
        ["area_Barrage_box"] = ChatSetKey.FlyArea,
        ["world_Barrage_box"] = ChatSetKey.FlyWorld,
        ["team_Barrage_box"] = ChatSetKey.FlyTeam,
        ["sociaty_Barrage_box"] = ChatSetKey.FlyGuild,
    };

    /// <summary>
    /// From switch to tick node, the reverse direction of s_boxes. Null where the node isn't found.
    /// </summary>
    private Dictionary<string, Node?> m_chatSetTransDic = [];

    /// <summary>
    /// A key that the copy lacks counts as unchanged, because the stored value stands in for it.
    /// </summary>
    public static bool IsChatSetChange() =>
        CChatSys.Instance.GetChatSets().Any(stored => m_chatSetsDic.GetValueOrDefault(stored.Key, stored.Value) != stored.Value);

    protected override void Opened(int state)
    {
        GameAnalyzeSys.Instance.AddDataPacket(2302001);
        // Must come before InitChatSetWindow, which looks up the ticks gathered here.
        setUIElement();
        InitChatSetWindow();
    }

    /// <summary>
    /// Puts new dictionaries in place rather than emptying the old, so a receiver that still holds
    /// the saved copy keeps its content.
    /// </summary>
    protected override void Closed(int state) => (m_chatSetTransDic, m_chatSetsDic) = ([], []);

    public override void HandleClickBtnClose()
    {
        const int DiscardText = 62019;
        if (IsChatSetChange())
        {
            HandleErrorWindow.Ask(TextData.GetText(DiscardText), () => CloseSelf());
        }
        else
        {
            CloseSelf();
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name is "btn_cancel" or "bg_blk")
        {
            HandleClickBtnClose();
        }
        else if (obj.Name == "btn_sure")
        {
            Save();
        }
        else if (s_boxes.TryGetValue(obj.Name, out var key) && m_chatSetsDic.TryGetValue(key, out var isOn))
        {
            // Flips the local value and the tick; the dictionary changes only with the assignment
            // that follows.
            SetBoxClick(m_chatSetTransDic[key], ref isOn);
            m_chatSetsDic[key] = isOn;
        }
    }

    public void SetBoxClick(Node? mark, ref bool isOn) => SetActive(mark, isOn = !isOn);

    private void setUIElement()
    {
        // ToDictionary throws on a repeated key, so a switch may belong to one box only.
        m_chatSetTransDic = s_boxes.ToDictionary(box => box.Value, box => GetTrans(box.Key, "ico"));
        SetActive("service_box", CChatSys.IsNeedVietamAllChat());
        SetActive("service_voice_box", CChatSys.IsNeedVietamAllChat());
        SetActive(GetTrans("bullet_screen", "title4"), true);
    }

    private void InitChatSetWindow()
    {
        foreach (var (key, isOn) in m_chatSetsDic)
        {
            SetActive(m_chatSetTransDic.GetValueOrDefault(key), isOn);
        }
    }

    private void Save()
    {
        // On this channel the listed voice switches are stored as off, whatever the boxes showed.
        if (Version.Instance.CheckIsKoreaChannel())
        {
            Array.ForEach([ChatSetKey.PlayArea, ChatSetKey.PlayPrivate, ChatSetKey.PlayWorld, ChatSetKey.PlayGuild, ChatSetKey.PlayTeam],
                key => m_chatSetsDic[key] = false);
        }
        // The copy is stored before RefreshChatSet and the event, so both follow the new values.
        // Closing comes last because Closed replaces m_chatSetsDic.
        CChatSys.Instance.SaveChatSets(m_chatSetsDic);
        CChatSys.Instance.RefreshChatSet();
        EventSys.Instance.AddEventNow(Event.UI_Msg_ChangeChatSet, m_chatSetsDic);
        CloseSelf();
    }
}
