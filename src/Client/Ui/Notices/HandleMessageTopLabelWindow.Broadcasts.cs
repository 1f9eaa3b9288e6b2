using Line = Client.CChatSys.CSystemChatInoItem;

namespace Client;

public sealed partial class HandleMessageTopLabelWindow
{
    private const int FromTable = 1, FromGameMaster = 2;

    private List<Line> m_systemChatInfoList = [];

    /// <summary>The top line is free.</summary>
    private bool m_isChatInfoLineUpOver = true;

    /// <summary>No line has come in this frame.</summary>
    private bool m_isCanPlay;

    private static List<Line> NewLines => CChatSys.Instance.getSystemChatInfoList();

    protected override void OnFrame()
    {
        // Nothing stands before a beautiful picture.
        m_cameraStruct?.m_trans.OwnActive = !GameRoot.m_screenShotMode;
        if (PopupWindowManager.IsPictureTaken || NewPlayerGuideSys.Instance.IsTeaching)
        {
            EndFanfares();
        }
        m_isCanPlay = CChatSys.Instance == null || NewLines.Count == 0;
        if (m_isCanPlay)
        {
            return;
        }
        if (m_isChatInfoLineUpOver)
        {
            m_isChatInfoLineUpOver = false;
            StartNextLine();
        }
        NewLines.Clear();
    }

    private static SystemInformation? RowOf(Line line) => TableLoader.Instance.Find<SystemInformation>(line.m_msgId);

    private void CheckNewLine()
    {
        const int Patient = 3;
        const float DelaySeconds = 10;
        switch (NewLines.FirstOrDefault())
        {
            case { m_type: FromTable } line when RowOf(line) is { } row && (row.sort == 1 || m_isCanPlay):
                m_isCanPlay = false;
                if (row.sort != 1 && CChatSys.isDelayMsg)
                {
                    TimerSys.Instance.AddTimerEventByLeftTime(() => CChatSys.isDelayMsg = false, DelaySeconds);
                    break;
                }
                TakeNewLines();
                break;
            case { m_type: FromGameMaster, m_msgId: not Patient }:
                Fade(false);
                HideLine();
                TakeNewLines();
                break;
            case { m_type: FromGameMaster } when m_isCanPlay:
            case { m_type: 3 }:
                TakeNewLines();
                break;
        }
    }

    private void TakeNewLines()
    {
        StartNextLine();
        NewLines.Clear();
        m_isCanPlay = false;
    }

    private void StartNextLine()
    {
        if (m_systemChatInfoList.Count == 0 || !Node.Active || MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_SingleFuben
            or enPworldMapType.enPworldMapType_Jingzhou or enPworldMapType.enPworldMapType_SingleJingZhou or enPworldMapType.enPworldMapType_PVP)
        {
            return;
        }
        SetActive(m_noticeTrans2, false);
        var line = m_systemChatInfoList.GroupBy(line => line.m_type switch { FromTable => RowOf(line)?.sort, FromGameMaster => 1, _ => null })
            .LastOrDefault(sort => sort.Key != null)?.First() ?? m_systemChatInfoList[0];
        m_systemChatInfoList.Remove(line);
        Celebrate(line.m_msgId);
        StopRoutine(nameof(HideInTime));
        StartRoutine(HideInTime(), nameof(HideInTime));
        Show(line, RowOf(line)?.showType ?? 0);
    }

    private void Celebrate(int message)
    {
        switch (CFightInfoSys.Instance.getFightType() == FightType.TYPE_None ? message : 0)
        {
            case 26:
                Play("fx_flowers_paomadeng", 5);
                break;
            case 310 or 620:
                Play("fx_zhuanpan_fanzuang", EffectSeconds);
                break;
            case 274:
                Play("fx_serverLevelBreakthrough", 10);
                break;
            case 309:
                ServerLevelBreakthroughSys.Instance.ReqServelLevelInfo(null);
                break;
        }
    }

    /// <param name="way">2 as a tip, 3 in the guild's chat only, else in the top line.</param>
    private void Show(Line line, int way)
    {
        const int FoundEquipment = 2, AsTip = 2, InGuild = 3;
        var chat = CChatSys.Instance;
        if (way == InGuild)
        {
            chat.AddChatSysMsgItem(chat.getTopShowMeg(line.m_msgId, line.m_para), ChatMessageType.Guild, LinkOf(line), SystemMsgType.SystemMsg_Guild,
                line.m_target);
            return;
        }
        if (line.m_type is not (FromTable or FromGameMaster))
        {
            return;
        }
        var (isOnTop, isFromTable) = (way != AsTip, line.m_type == FromTable);
        if (isOnTop && line is { m_type: FromTable, m_msgId: FoundEquipment, m_para.Count: > 1 } && EquipSys.GetEquipConfig(line.m_exId) is { } piece)
        {
            line.m_para[1] = GetQualityColor(piece.quality) + line.m_para[1];
        }
        var text = isFromTable ? chat.getTopShowMeg(line.m_msgId, line.m_para) : line.m_gmMsg?.msg ?? "";
        var shown = isFromTable ? text : "[d1ddec]" + text;
        SetActive(m_noticeTrans2, isOnTop);
        SetLabel(GetTrans(m_noticeTrans2, "txt_notice"), shown);
        if (isOnTop)
        {
            Fade(true);
        }
        else if (isFromTable)
        {
            ShowTips(text);
        }
        if (isOnTop && isFromTable)
        {
            chat.AddChatSysMsgItem(text, ChatMessageType.ChatSystem, LinkOf(line), SystemMsgType.SystemMsg_Guild, line.m_target, line.m_recTime);
        }
        else
        {
            chat.AddChatSysMsgItem(text, ChatMessageType.ChatSystem, null, SystemMsgType.SystemMsg_None, isOnTop ? line.m_target : ChatTargetType.None);
        }
        EventSys.Instance.AddEventNow(Event.UI_Msg_SyncSysMsgToWebview, 1, shown);
    }

    private void Fade(bool isIn) => PlayTweenCallBack(GetTrans(m_noticeTrans2, "txt_notice"), null, isIn);

    private void HideLine()
    {
        SetActive(m_noticeTrans2, false);
        EventSys.Instance.AddEventNow(Event.UI_Msg_SyncSysMsgToWebview, 2, null);
    }

    private IEnumerator HideInTime()
    {
        yield return Wait.Seconds(4);
        Fade(false);
        yield return Wait.Seconds(1);
        HideLine();
        m_isChatInfoLineUpOver = m_systemChatInfoList.Count == 0;
        StartNextLine();
    }

    /// <summary>What a click on the line does in the chat.</summary>
    private static Action? LinkOf(Line line)
    {
        const float StopDistance = 0.5f;
        const int Chest = 7101;
        var para = line.m_para;
        int Number(int at) => double.TryParse(para.ElementAtOrDefault(at), out var number) ? (int)number : 0;

        switch (line.m_msgId)
        {
            case 306 or 307:
                var box = TableLoader.Instance.Find<ResWeaponOfKingBox>(new ResWeaponOfKingBoxId
                {
                    id = Number(0),
                    box = 1,
                    type = (int)WeaponKingSys.Instance.WeaponKingConfigType
                });
                return () =>
                {
                    if (box?.pos is not { } pos || !WeaponKingSys.Instance.CanNavToBoxPos)
                    {
                        ShowTips(EnumText.ET_NotAtThisHour);
                        return;
                    }
                    AddNavTarget(TableLoader.Instance.Find<ResSceneCollection>(new SceneCollectionID { type = Chest })?.name ?? "");
                    EventSys.Instance.AddEvent(
                        Event.DORNIK2_PlayerGotoPos, new SceneNavRequest(new Vector3(pos.x, pos.y, pos.z) / 100, null, StopDistance, SceneNavType.Manual));
                };
            case 290:
                var hasWelcomed = false;
                return () =>
                {
                    if (!hasWelcomed)
                    {
                        hasWelcomed = true;
                        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_GUILD_WELCOME, new(), null);
                    }
                };
            case 304 when Number(2) != 0:
                return () => GuildSys.Instance.ApplyJoinGuild(Number(2), para[1]);
            case 304:
                Log.Error("Receive wrong guildCreate params");
                return null;
            case var _ when RowOf(line)?.ifgoahead == 1:
                return para.Count == 0 || Number(para.Count - 1) == -1 ? null
                    : () => OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId(Number(para.Count - 1));
            case var _ when para.Count > 7:
                var (map, place) = (Number(para.Count - 6), new Vector3(Number(para.Count - 5), Number(para.Count - 4), Number(para.Count - 3)) / 100);
                return () =>
                {
                    if (TableLoader.Instance.Find<ResSceneMap>(map) is { levelLimit: var needed } && CAccMgr.Instance.Level < needed)
                    {
                        ShowLevelTips((int)EnumText.ET_PlaceLevelTooLow, needed);
                        return;
                    }
                    HandleErrorWindow.Ask(TextData.GetText(EnumText.ET_GoThereNow), () =>
                    {
                        AddNavTarget(para[0]);
                        MapMgr.Instance.GoToMapBySafeTran(map, place, para[^2], Number(para.Count - 1), null, StopDistance, SceneNavType.Manual, true);
                    });
                };
            default:
                return null;
        }
    }
}
