namespace Server.Tests;

public sealed class ChatRulesTests : IDisposable
{
    private const CS_CMD Talk = CS_CMD.CS_LOGIC_CMD_CHAT_TALK, Line = CS_CMD.SC_LOGIC_CMD_CHAT_TALK_PUSH, Info = CS_CMD.CS_LOGIC_CMD_CHAT_INFO;

    private readonly TestServer _server = new();

    public void Dispose() => _server.Dispose();

    [Theory]
    [InlineData("I <3 you", "I <3 you")]
    [InlineData("one\ntwo\\n", "onetwo")]
    [InlineData("<7#x#551#<5#Bun#100201#24#/>", "‹7#x#551#<5#Bun#100201#24#/>")]
    [InlineData("<3#Here#112#0#0#0##-1#/>", "<3#Here#112#0#0#0##-1#/>")]
    [InlineData("<7#x#551#/>", null)]
    [InlineData("<03#Here#112#0#0#0#evil.example#80#/>", null)]
    [InlineData("<3#Here#112#0#0#0#evil.example#80#/>", null)]
    [InlineData("<3#Here#112#0#0#0#127.0.0.1#22#/>", null)]
    [InlineData("", null)]
    public void Only_what_a_client_writes_is_passed_on(string sent, string? read)
    {
        var player = _server.Join("Lu Bu", StagedHero.Adept);
        Assert.Equal(read == null, player.Try(Talk, Say(ChatTarget.World, sent)) != 0);
        Assert.Equal(read, player.Heard(Line).SingleOrDefault()?.chatTalkPush.msg.msg);
    }

    [Fact]
    public void The_talk_of_the_residents_begins_with_something_else_each_time()
    {
        Assert.NotEqual(FirstWords(1), FirstWords(2));

        static string FirstWords(int seed)
        {
            using TestServer server = new(change: options => options with { Seed = seed });
            var player = server.Join("Lu Bu", StagedHero.Adept);
            player.Gm("residents 1");
            player.Gm("chatter");
            return Assert.Single(player.Heard(Line)).chatTalkPush.msg.msg;
        }
    }

    [Fact]
    public void A_line_is_paid_once_and_only_if_it_is_sent()
    {
        var player = _server.Join("Lu Bu", StagedHero.Adept);
        var (free, diamonds, horns) = (player.With(role => role.Patron.talkNum), player.Count(Items.BoundDiamonds), player.Count(20001));
        for (var i = 0; i <= free; i++)
        {
            player.Do(Talk, Say(ChatTarget.World, $"<5#Sword#-1#{new string('9', 900)}#/>"));
            Assert.Equal(CS_ERRNO.ERRNO_CHAT_TOO_OFTEN, player.Try(Talk, Say(ChatTarget.World, "again")));
            _server.Skip(TimeSpan.FromSeconds(10));
        }
        Assert.NotEqual(default, player.Try(Talk, Say(ChatTarget.World, new('x', 81))));
        Assert.NotEqual(default, player.Try(Talk, Say(ChatTarget.Horn, "with a bun", horn: 100201)));
        Assert.Equal(CS_ERRNO.ERRNO_CHAT_NO_SOCIATY, player.Try(Talk, Say(ChatTarget.Guild, "anybody?")));
        player.Do(Talk, Say(ChatTarget.Horn, "Hear me!", horn: 20001));
        Assert.Equal((diamonds - 2, horns - 1), (player.Count(Items.BoundDiamonds), player.Count(20001)));
    }

    [Fact]
    public void What_all_zones_hear_names_the_zone_and_is_remembered()
    {
        _server.Join("Lu Bu", StagedHero.Adept).Do(Talk, Say(ChatTarget.Everywhere, "Who dares?"));
        using Peer stranger = new(_server.Server, "Diao Chan", zone: 1);
        stranger.Do(CS_CMD.CS_LOGIC_CMD_NEW_USER, GameServerTests.NewHero("DiaoChan"));
        var line = Assert.Single(stranger.Do(Info).chatInfo.across_history);
        Assert.Equal(("Who dares?", "White Emperor City"), (line.msg, line.zone_name));
    }

    [Fact]
    public void A_missed_whisper_comes_once_and_to_its_reader_alone()
    {
        var (player, away, third) = (_server.Join("Lu Bu", StagedHero.Adept), _server.Join("Diao Chan"), _server.Join("Wang Yun"));
        away.Dispose();
        _server.Skip(TimeSpan.FromMinutes(10));
        player.Do(Talk, Say(ChatTarget.Private, "At dusk.", away.Id));
        Assert.Empty(player.Heard(Line).Concat(third.Heard(Line)));
        var back = _server.Join("Diao Chan");
        Assert.Equal("At dusk.", back.Do(Info).chatInfo.private_history.Single().msg);
        Assert.Empty(back.Do(Info).chatInfo.private_history);

        // A line may be dead before anybody knows.
        player.Do(Talk, Say(ChatTarget.Private, "Where are you?", away.Id));
        Assert.Equal("Where are you?", _server.Join("Diao Chan").Do(Info).chatInfo.private_history.Single().msg);
    }

    [Fact]
    public void Long_lines_and_voices_keep_nobody_from_the_chat()
    {
        var (player, away) = (_server.Join("Lu Bu", StagedHero.Veteran), _server.Join("Diao Chan"));
        for (var i = 0; i < 20; i++)
        {
            player.Do(Talk, Say(ChatTarget.World, $"<5#{i}#-1#{new string('9', 3900)}#/>"));
            _server.Skip(TimeSpan.FromSeconds(10));
        }
        for (var i = 1; i <= 4; i++)
        {
            player.Do(Talk, new() { chatTalk = new() { type = Chat.Spoken, target = (int)ChatTarget.Private, rid = away.Id, voice = new byte[20000], voice_time = i } });
            _server.Skip(TimeSpan.FromSeconds(20));
        }
        var back = _server.Join("Diao Chan");
        var info = back.Do(Info).chatInfo;
        Assert.Equal([1, 2, 3, 4], info.private_history.Concat(back.Heard(Line).Select(push => push.chatTalkPush.msg)).Select(line => line.voice_time));
        Assert.NotNull(info.bubbles);
        Assert.StartsWith("<5#19#", back.Do(Info).chatInfo.world_history[^1].msg);
    }

    [Fact]
    public void A_timed_bubble_costs_its_item_and_runs_out()
    {
        const int Night = 434006, Paper = 434002;
        var player = _server.Join("Lu Bu");
        CSPackageBody unlock = new() { chatBubbleActive = new() { bubble_id = Night } };
        Assert.NotEqual(default, player.Try(CS_CMD.CS_LOGIC_CMD_CHAT_BUBBLE_ACTIVE_BUBBLE, unlock));
        player.With(role => role.Give(Paper, 1));
        player.Do(CS_CMD.CS_LOGIC_CMD_CHAT_BUBBLE_ACTIVE_BUBBLE, unlock);
        player.Do(CS_CMD.CS_LOGIC_CMD_CHAT_BUBBLE_SET, new() { chatBubbleSet = new() { id = Night, type = 1 } });
        Assert.Equal((0, Night), (player.Count(Paper), player.Do(Info).chatInfo.bubbles.cur_bubble_id));
        _server.Skip(TimeSpan.FromDays(8));
        Assert.Equal(434001, player.Do(Info).chatInfo.bubbles.cur_bubble_id);
    }

    [Fact]
    public void Only_the_host_is_heard_in_his_room_and_only_there()
    {
        var (host, fan, outside) = (_server.Join("Lu Bu"), _server.Join("Diao Chan"), _server.Join("Wang Yun"));
        host.Gm("host");
        foreach (var peer in (Peer[])[host, fan])
        {
            peer.Do(CS_CMD.CS_LOGIC_CMD_VOICE_ENTER_CHANNEL, new() { voiceEnterChannel = new() { channel_type = 5 } });
        }
        foreach (var peer in (Peer[])[host, fan, outside])
        {
            peer.Do(VoiceRelay.Say, new() { chatTalk = new() { voice = [1, 2, 3] } });
        }
        Assert.Equal([0, 1, 0], new[] { host, fan, outside }.Select(peer => peer.Heard(VoiceRelay.Hear).Count));

        // What is said while a fan's line is dead crowds out no news.
        for (var i = 0; i < 600; i++)
        {
            host.Do(VoiceRelay.Say, new() { chatTalk = new() { voice = [1, 2, 3] } });
        }
        using Peer back = new(_server.Server, "Diao Chan", isReconnect: true, heard: fan.LastHeard);
        back.Do(Info);
        Assert.Empty(back.Heard(VoiceRelay.Hear));
    }

    [Fact]
    public void A_voice_is_unpacked_only_so_far()
    {
        Assert.Equal(80000, VoicePayload.Decompress(VoicePayload.Compress(new byte[5_000_000])).Length);
        Assert.Empty(VoicePayload.Decompress([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11]));
    }

    private static CSPackageBody Say(ChatTarget target, string words, long to = 0, int horn = 0) =>
        new() { chatTalk = new() { type = 1, target = (int)target, msg = words, rid = to, roar_id = horn } };
}
