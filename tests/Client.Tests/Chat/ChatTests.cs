using static Client.TarvoWindowEnum;

namespace Client.Tests;

public sealed class ChatTests(ClientFixture client) : TownTests(client)
{
    private static CChatSys Chat => CChatSys.Instance;

    private static RTVoiceChatSys Rooms => RTVoiceChatSys.Instance;

    private static ChatMainWindow Window => (ChatMainWindow)TarvoWindowMgr.Instance!.GetWindowRoot(chat_ui_window)!;

    private static TextField Field => Showing("msg_input_root/msg_input")!.Get<TextField>()!;

    public override void Dispose()
    {
        Microphone.StandIn = null;
        base.Dispose();
        Array.ForEach(Directory.GetFiles(Folders.Data, "PrivateChat_*"), File.Delete);
    }

    [Fact]
    public void Talks_shares_and_blows_a_horn()
    {
        Enter("veteran");
        Press("btn_more");
        Press("btn_world");
        Field.Value = "Look ";
        Press("btn_emotion");
        Press("1_emtionItem_1");
        Press("tab_prop");
        Press(Below(Showing("scroll_root")!).First(node => node.Name.Contains("_1_propItem")));
        Press(Below(Showing("scroll_root")!).First(node => node.Name.Contains("_0_propItem")));
        Press("tab_postion");
        Press("btn_send");
        Until(() => Lines(ChatMessageType.World).Count == 1);
        var line = Lines(ChatMessageType.World)[0];
        Assert.StartsWith("Look /e01[url=0][u]", line.m_content);
        Assert.Equal(["0", "1"], line.m_systemActionDic!.Keys);
        Assert.Single(Showing("0_chat_content_item_World/emotion_root")!.Children);
        Field.Value = "Too soon";
        Press("btn_send");
        Assert.Equal("Too soon", Field.Value);
        line.m_systemActionDic["0"]();
        Until(() => TarvoWindowMgr.Instance!.CheckWindowOpen(packsack_tips_ui_window));
        Press(Key.Escape);

        var horns = PackSys.Instance.GetItemByID(HornData.Great).num;
        Press("btn_roar");
        Field.Value = "Hear me!";
        Press("btn_send");
        Press("btn_hide");
        Until(() => Showing("bigHorn") != null);
        Assert.Equal(horns - 1, PackSys.Instance.GetItemByID(HornData.Great).num);
        Until(() => Showing("bigHorn") == null);
        BaseUI.OpenWindow(packsack_main_ui_window);
        Settle();
        Chat.AddRoarNewMsgItem(new SCChatTalkPush { msg = new() { rid = 77, name = "Echo", type = 1, msg = "Hear me too!", roar_id = HornData.Great } }, null);
        Settle();
        Press(Key.Escape);
        Until(() => Showing("bigHorn") != null);
        Gm("announce");
        Until(() => Lines(ChatMessageType.ChatSystem).Exists(news => news.m_content.Contains("Fortune")));

        Assert.Equal(1, Chat.GetWorldChatTimes());
        Gm("clock 5:30");
        Until(() => Chat.GetWorldChatTimes() == 0);
    }

    [Fact]
    public void What_is_typed_between_clicks_in_the_chat_is_written_and_no_order_to_the_hero()
    {
        Enter("veteran");
        Press("btn_more");
        var place = Hero!.viewComponent.position;
        Click("btn_world");
        Type(Key.D, "d");
        Click("btn_emotion");
        Click("1_emtionItem_1");
        Type(Key.S, "s");
        Click("btn_faces");
        Click("1_EmotionPage/0");
        Type(Key.A, "a");
        Assert.Equal("d/e01s/e01a", Field.Value);
        Click("btn_send");
        Until(() => Lines(ChatMessageType.World).Count == 1);
        Click("btn_all");
        Click("btn_world");
        Type(Key.W, "w");
        Assert.Equal((place.X, place.Z, "w"), (Hero.viewComponent.position.X, Hero.viewComponent.position.Z, Field.Value));

        // What he opens takes the keyboard, and Escape gives it back to the hero.
        Click("btn_emotion");
        Click("tab_redPacket");
        Until(() => Showing("hongbao_ui_window") != null);
        Press(Key.Escape);
        Until(() => Showing("hongbao_ui_window") == null);
        Click("msg_input");
        Press(Key.Escape);
        Type(Key.D, "d");
        Assert.NotEqual(place, Hero.viewComponent.position);

        // Who walks on beside a channel without a field has stopped writing.
        Click("msg_input");
        Click("btn_all");
        Type(Key.D, "d");
        Click("btn_world");
        Type(Key.D, "d");
        Assert.Equal("w", Field.Value);

        // A piece from his bag, too, is something to write about.
        EventSys.Instance.AddEvent(Event.SendShareProMsg, new WeaponBagItem { m_item = TableLoader.Instance.Find<ResItem>(HornData.Great) });
        Settle();
        Type(Key.D, "d");
        Assert.Matches(@"^w\[u\].+\[/u\] d$", Field.Value);

        void Click(string path)
        {
            var (min, max) = Showing(path)!.Get<Collider>()!.Bounds;
            ClickAt(Showing(path)!, (min + max) / 2);
            Settle();
        }

        void Type(Key key, string letter)
        {
            RawInput.Current.Set(key, true);
            RawInput.Current.Type(letter);
            _client.Frames();
            RawInput.Current.BeginFrame();
            _client.Frames(10);
            RawInput.Current.Set(key, false);
        }
    }

    [Fact]
    public void In_the_Arabic_edition_a_face_follows_its_words_to_the_left_and_English_ones_to_the_right()
    {
        const int RowHeight = 28;
        const string Peace = "\u0633\u0644\u0627\u0645";
        Enter("new");
        var row = CChatSys.Template("chat_content1_item").Copy();
        var label = row.FindDeep("txt_content")!.Get<Label>()!;
        RightToLeft.IsOn = true;
        try
        {
            var place = PlaceBehind(Peace);
            TextMeasurer.Use(label);
            var gap = label.Width - TextMeasurer.Measure(RightToLeft.Shape(Peace)).X;
            Assert.InRange(place, gap - RowHeight, gap - (RowHeight / 2));

            // A marked text runs from left to right there, also with a second row.
            Assert.InRange(PlaceBehind("Looking for two more who can dodge in the rain"), 0, label.Width / 2);
            Assert.True(label.IsReversed && label.Text.Contains('\n'));
        }
        finally
        {
            RightToLeft.IsOn = false;
            row.Destroy();
        }

        float PlaceBehind(string words)
        {
            var line = words + "/e01";
            Chat.ShowChatContent_ContainEmotion(row, line, Chat.ReplaceEmotionBySpace(line, RowHeight), RowHeight, EmotionType.PIXEL_30);
            return row.FindDeep("emotion_root")!.Children[0].LocalPosition.X;
        }
    }

    [Fact]
    public void A_whisper_is_answered_kept_and_shown_to_no_other_hero()
    {
        Enter("veteran");
        var partner = Whisper();
        Field.Value = "Psst";
        Press("btn_send");
        Until(() => Showing("1_chat_content_item_Private") != null);
        var times = Chat.GetPrivateChatListByRoleID(partner).Select(line => line.m_recTime.ToString("T")).ToArray();
        SignOut();
        Enter("adept");
        Assert.Empty(Chat.GetPrivateChatRoleList());
        OpenChat(1);
        Assert.NotEmpty(TextOf("selectTips"));
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown);
        Assert.Equal([true, false], Chat.GetPrivateChatListByRoleID(partner).Select(line => line.m_content == "Psst"));
        Assert.Equal(times, Chat.GetPrivateChatListByRoleID(partner).Select(line => line.m_recTime.ToString("T")));
        Assert.Equal(0, Chat.unreadPrivateChatCount);
    }

    [Fact]
    public void A_line_that_the_server_refuses_is_in_its_field_again()
    {
        const int Nobody = 987654;
        Enter("veteran");
        Chat.AddPrivateChatRole(new(Nobody, "Nobody", 10, 101, 0, 0, 0));
        ChatMainWindow.m_select_privateChat_roleID = Nobody;
        OpenChat(1);
        Field.Value = "Psst";
        Press("btn_send");
        Until(() => HandleErrTipsWindow.m_contentStr == TextData.GetText((int)CS_ERRNO.ERRNO_CHAT_NOT_ONLINE));
        Assert.Equal("Psst", Field.Value);

        HandleErrTipsWindow.m_contentStr = "";
        _world.LogicPlug.Delay = static () => 0.5;
        Press("btn_send");
        Press("btn_world");
        Until(() => HandleErrTipsWindow.m_contentStr == TextData.GetText((int)CS_ERRNO.ERRNO_CHAT_NOT_ONLINE));
        Assert.Equal("", Field.Value);

        // Nor is one lost to a quick phrase.
        Press("btn_sociaty");
        Field.Value = "Half a li";
        Press("btn_emotion");
        Press("tab_wordExpression");
        Press(Below(Showing("scroll_root")!).First(node => node.Name.Contains("_wordExpressionItem")));
        Until(() => Lines(ChatMessageType.Guild).Count == 1);
        Assert.Equal("Half a li", Field.Value);
    }

    [Fact]
    public void A_phrase_that_has_to_be_paid_for_is_all_that_the_world_reads()
    {
        Enter("veteran");
        Gm($"item {ItemIds.BoundDiamonds} {-PackSys.Instance.GetDiamond()}");
        while (Chat.CheckHasWorldChatTimes())
        {
            Chat.AddWorldChatTimes();
        }
        OpenChat();
        Press("btn_world");
        Field.Value = "Half a li";
        Field.Focus();
        Press("btn_emotion");
        Press("tab_wordExpression");
        Press(Below(Showing("scroll_root")!).First(node => node.Name.Contains("_wordExpressionItem")));
        Assert.False(Field.IsFocused);
        Press("btn_ok");
        Until(() => Lines(ChatMessageType.World).Count == 1);
        Assert.NotEqual("Half a li", Lines(ChatMessageType.World)[0].m_content);
        Assert.Equal("Half a li", Field.Value);
    }

    [Fact]
    public void Who_whispers_first_is_there_and_counts_until_his_talk_is_thrown_away()
    {
        Enter("veteran");
        Gm("residents 1");
        Settle();
        OpenChat();
        Press("btn_private");
        _world.Server.Run(world => world.Online.Find(role => role.IsResident)!
            .Ask(CS_CMD.CS_LOGIC_CMD_CHAT_TALK, new() { chatTalk = new() { type = 1, msg = "Psst", target = (int)ChatTargetType.Private, rid = CAccMgr.Instance.RID } }));
        Until(() => Showing("status/onLineBtn") != null);
        Press("btn_world");
        Assert.Equal("1", TextOf("btn_private/ico_new/Label"));
        Press("btn_private");
        Press("private_chat_close_btn");
        Press("btn_world");
        Assert.Null(Showing("btn_private/ico_new"));
    }

    [Fact]
    public void A_shared_place_leads_into_the_right_guilds_grounds_and_out_of_no_level()
    {
        Enter("veteran");
        Gm("guilds 2");
        var guilds = GuildSys.Instance;
        foreach (var guild in new[] { guilds.GetSelfGuildID(), 2 })
        {
            guilds.GoToGuildLord(null, null, guild, "Guild", false);
            Until(() => IsIn(guild));
            var place = ChatMainWindow.GetPostionString();
            Gm("map 4");
            Until(() => IsInTown && MapMgr.Instance is { CanSendMapReq: true, CurrentMapID: 4 });
            CChatSys.GetShareMsgCallBack(place)!();
            Press("YesBtn");
            Until(() => IsIn(guild));
        }
        var there = ChatMainWindow.GetPostionString();
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(1011101, false), null, false);
        Until(() => MapMgr.Instance.isSingleFuben() && MapMgr.Instance.m_ChangeMapEnd);
        Assert.False(ChatMainWindow.CheckBtnCanClick("tab_postion"));
        CChatSys.GetShareMsgCallBack(there)!();
        Assert.False(HandleErrorWindow.m_isOpen);

        bool IsIn(int guild) => MapMgr.Instance is { m_ChangeMapEnd: true } maps && maps.IsInGuildLord() && GuildLordMap.Instance.NowGuildID == guild;
    }

    [Fact]
    public void Red_packets_of_before_are_listed_with_the_latest_and_one_in_the_chat_opens_beside_its_words_too()
    {
        Enter("veteran");
        Gm("packet");
        Gm("packet");
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown);
        Gm("packet");
        Open(hongbao_ui_window, 2);
        Until(() => Showing("hongbao_2/common_close") != null);
        Press(Key.Escape);

        OpenChat();
        Press("btn_world");
        var card = Showing("0_chat_content_item_World/bg_hongbao")!;
        ClickAt(card, card.ToWorldExact(new(-12, -12, 0)));
        Until(() => RedPacketSys.Instance.day_get_count == 1);
    }

    [Fact]
    public void A_packet_with_a_pass_phrase_opens_for_as_long_as_it_has_shares()
    {
        Enter("veteran");
        Gm("residents");
        _world.Server.Run(world =>
        {
            var sender = world.Online.Find(role => role is { IsResident: true, Level: > 30 })!;
            sender.Give(Server.Items.Diamonds, 1000);
            sender.Ask(CS_CMD.CS_REDPACKET_SEND, new()
            {
                redPacketSend = new() { data = new() { enType = 2, enPlace = 2, money = new() { count = 500 }, count = 5, content = "Peach", bCmd = true } },
            });
        });
        Until(() => Lines(ChatMessageType.World).Exists(static line => line.isRedPacketMsg));
        var open = RedPacketSys.RedPacketPool.Instance.GetPoolList(RedPacketSys.RedPacketPool.Status.CanOpen, RedPacketSys.RPSendPos.World)!;
        for (var minute = 0; minute <= 20; minute++)
        {
            open.Check();
        }
        Assert.Equal(0, open.itemCount);
        var click = Lines(ChatMessageType.World).Find(static line => line.isRedPacketMsg)!.m_systemActionDic![CChatSys.RedPacketKey];
        click();
        Press("btn_copy");
        Press("btn_open");
        Until(() => RedPacketSys.Instance.day_get_count == 1);
        click();
        Assert.Equal("You have opened this one already.", HandleErrTipsWindow.m_contentStr);
    }

    [Fact]
    public void Who_has_only_copper_horns_blows_those()
    {
        Enter("veteran");
        OpenChat();
        Press("btn_roar");
        _world.Server.Run(static world =>
        {
            var role = world.Find(CAccMgr.Instance.RID)!;
            Array.ForEach([HornData.Great, HornData.Small], horn => role.Take(horn, role.Count(horn)));
            role.Give(HornData.Small, 1);
        });
        Until(() => PackSys.Instance.GetItemByID(HornData.Small).num == 1);
        Settle();
        Field.Value = "Hear me!";
        Press("btn_send");
        Until(() => PackSys.Instance.GetItemByID(HornData.Small).num == 0);

        // Once he has chosen one, no other is blown in its place.
        Gm($"item {HornData.Small} 1");
        Press("btn_hornChoice");
        Press($"hornItem_{HornData.Great}_0");
        Gm($"item {ItemIds.Gold} 1");
        Settle();
        Field.Value = "Hear me!";
        Press("btn_send");
        Assert.Equal(TextData.GetText(HornData.NoneText), HandleErrTipsWindow.m_contentStr);
        Assert.Equal(1, PackSys.Instance.GetItemByID(HornData.Small).num);

        // It is the chosen one that he sees how to get.
        Assert.True(Reads(HornData.Great));
        Press(Key.Escape);
        Gm($"item {HornData.Small} -1");
        Gm($"item {HornData.Great} 1");
        Press("btn_hornChoice");
        Press($"hornItem_{HornData.Small}_0");
        Press("btn_send");
        Assert.True(Reads(HornData.Small));

        // Nor after he has closed the chat.
        Press(Key.Escape);
        Press("btn_hide");
        OpenChat();
        Press("btn_roar");
        Field.Value = "Hear me!";
        Press("btn_send");
        Settle();
        Assert.Equal(1, PackSys.Instance.GetItemByID(HornData.Great).num);

        static bool Reads(int horn) => OpenWindows().Where(static window => window.m_currentWindowEnum is packsack_tips_ui_window or quicktobuy_ui_window)
            .SelectMany(static window => Below(window.Node))
            .Any(node => node.Get<Label>()?.Text.Contains(TableLoader.Instance.Find<ResItem>(horn)!.name) == true);
    }

    [Fact]
    public void A_full_page_keeps_each_row_with_its_line_and_turns_by_a_drag()
    {
        Enter("veteran");
        OpenChat();
        for (var i = 0; i < 1100; i++)
        {
            Chat.AddWorldNewMsgItem(new SCChatTalkPush { msg = new() { rid = 77, name = "Echo", type = 1, msg = $"line {i}" } }, null);
            _client.Frames(i % 25 == 0 || i > 1090 ? 1 : 0);
        }
        Settle();
        var rows = Showing("scroll_view_root/scroll_view_root")!.Children;
        Assert.Equal(Enumerable.Range(1060, 40).Select(i => $"line {i}"), rows.Select(row => Window.GetChatItemInfo(row)!.m_content));
        Assert.Equal("line 101", Chat.GetChatItemByTypeAndIndex(ChatMessageType.All, 0)!.m_content);
        rows[0].Parent!.Parent!.LocalPosition = new(0, -200, 0);
        Window.HandleDrag();
        Assert.Equal("line 1059", Window.GetChatItemInfo(rows[^1])!.m_content);
    }

    [Fact]
    public void A_spoken_whisper_is_filed_once_and_the_answer_is_played()
    {
        Enter("veteran");
        var partner = Whisper();
        Microphone.StandIn = Tone();
        Chat.StartRecord();
        Until(() => Chat.GetRecordFloatTime() > 2.2f);
        Chat.StopRecord();
        var heard = CChatSys.SpeexDecompress(CChatSys.Decompress(CChatSys.GetClipData(Chat.GetSamplesFromAudioClip(), out var length)!), length);
        Assert.Equal((24000, 0), (heard.Length, Microphone.OpenCount));
        Assert.InRange(heard[4000..12000].Max(), 0.3f, 0.7f);
        ChatInput.SendChatMsgReq(InputType.VOICE, ChatTargetType.Private, "", partner: Chat.GetPrivateChatRoleByIndex(0));
        Until(() => Chat.GetPrivateChatListByRoleID(partner).Exists(line => line is { m_type: CChatSys.VoiceLine, voice_time: 2 }));
        Assert.Equal([partner], Chat.GetPrivateChatRoleIDList());
        Until(() => !Chat.IsPlaying());
        Press("record");
        Assert.True(Chat.IsPlaying());
        Skip(TimeSpan.FromMinutes(1));
        ChatInputVoice.SendVoiceMsg(ChatMessageType.World);
        ChatInputVoice.SendVoiceMsg(ChatMessageType.World);
        Until(() => Lines(ChatMessageType.World).Count > 0);
        Settle();
        Assert.Single(Lines(ChatMessageType.World));
    }

    [Fact]
    public void The_microphone_is_open_only_while_the_room_shows_it()
    {
        Enter("veteran");
        Microphone.StandIn = new("none", [], 1, 8000);
        TeamSys.Instance.CreateTeamByTeamID(new() { type = 1, index = 1 }, false, () => { });
        Until(TeamSys.Instance.HasTeam);
        Press("btn_radio");
        Press("channel_3");
        Until(() => Rooms.CurState == RTVoiceChatSys.EnumChatState.Entered);
        _client.Frames(30, 0.05);
        Assert.True(Showing("mic_On") == null && HandleErrTipsWindow.m_contentStr.StartsWith("No microphone"));
        Microphone.StandIn = Tone();
        Press("bg_Mic");
        Until(() => Showing("mic_On") != null);
        Assert.Equal(1, Microphone.OpenCount);
        Press("bg_Mic2");
        Assert.Equal(0, Microphone.OpenCount);
        Rooms.PauseVoiceChat();
        _client.Frames(30, 0.05);
        Rooms.ResumeVoiceChat();
        Until(() => Rooms is { IsInVoiceChatChannel: true, CurState: RTVoiceChatSys.EnumChatState.Entered });
        _client.Frames(30, 0.05);
        Assert.Equal(0, Microphone.OpenCount);
        Press("bg_Mic");
        Assert.Equal(1, Microphone.OpenCount);
        SignOut();
        Assert.Equal(0, Microphone.OpenCount);
    }

    [Fact]
    public void Listens_to_the_host_and_gives_sweets()
    {
        Enter("veteran");
        Gm("residents 2");
        OpenChat();
        Press("btn_host");
        Press("btn1");
        Until(() => Rooms.IsIn(ChatMessageType.Host) && Rooms.CurState == RTVoiceChatSys.EnumChatState.Entered);
        var before = ((RelayedVoice)Rooms.Service).Heard;
        _world.Server.Run(world =>
        {
            var host = world.Find(Rooms.m_curVoiceChannelInfo.host_rid)!;
            host.Ask(CS_CMD.CS_LOGIC_CMD_VOICE_ENTER_CHANNEL, new() { voiceEnterChannel = new() { channel_type = 5 } });
            host.Ask(VoiceRelay.Say, new() { chatTalk = new() { voice = Speex.Encode(new short[VoiceRelay.PieceSamples]) } });
        });
        Until(() => ((RelayedVoice)Rooms.Service).Heard == before + VoiceRelay.PieceSamples);
        Press("btn2");
        Press("gift_3");
        Press("btn");
        Until(() => Lines(ChatMessageType.Host).Count == 2);
        Assert.Equal(40, PackSys.Instance.GetItemByID(101201).num);
        var next = _world.Server.Run(world => world.Online.Find(role => role.IsResident && role.Id != Rooms.m_curVoiceChannelInfo.host_rid)!);
        Gm($"host {next.Name}");
        Until(() => Rooms.m_curVoiceChannelInfo.host_rid == next.Id && Rooms.CurState == RTVoiceChatSys.EnumChatState.Entered);
        _client.Frames(30, 0.05);
        Assert.True(Rooms.IsIn(ChatMessageType.Host));
        Gm("host nobody");
        Until(() => !Rooms.IsInVoiceChatChannel);
    }

    private static List<CChatSys.ChatMessageItem> Lines(ChatMessageType channel) => Chat.GetChatDataList(channel, 999, false);

    private static SoundClip Tone() => new("tone", [.. Enumerable.Range(0, 8000).Select(i => MathF.Sin(i * MathF.Tau * 250 / 8000) / 2)], 1, 8000);

    /// <summary>Clicks with the pointer itself, which also hits what lies there.</summary>
    private void ClickAt(Node node, Double3 place)
    {
        var pixel = node.GetAbove<WindowRoot>()!.m_cameraStruct!.m_camera.WorldToScreen(place);
        RawInput.Current.Pointer = new(pixel.X, pixel.Y);
        foreach (var isDown in (bool[])[true, false])
        {
            RawInput.Current.Set(MouseButton.Left, isDown);
            _client.Frames();
            RawInput.Current.BeginFrame();
        }
    }

    /// <summary>Without the lines that the tour puts into it.</summary>
    private void OpenChat(int state = 0)
    {
        BaseUI.OpenWindow(chat_ui_window, state);
        Settle();
    }

    /// <summary>Opens the talk with a resident.</summary>
    private long Whisper()
    {
        Gm("residents 1");
        Settle();
        var partner = _world.Server.Run(world => world.Online.Find(role => role.IsResident)!.Id);
        Chat.AddPrivateChatRole(new(partner, "Liao Hua", 10, 101, 0, 0, 0));
        ChatMainWindow.m_select_privateChat_roleID = partner;
        OpenChat(1);
        return partner;
    }
}
