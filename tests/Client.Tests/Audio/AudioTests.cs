using System.Numerics;

namespace Client.Tests;

public sealed class AudioTests(ClientFixture client) : TownTests(client)
{
    private const string Cry = "Voice/Male/s_male_hited_1", Blow = "SFX/swing_light", Victory = "music_victory", Defeat = "music_defeat";

    private static AudioSys Audio => AudioSys.Instance;

    [Fact]
    public void A_crowd_neither_roars_nor_drowns_the_heros_own_blows()
    {
        Enter("new");
        var here = Hero!.viewComponent.position;
        for (var i = 40; i > 0; i--)
        {
            Audio.PlayEffect(Cry, here + new Vector3(i, 0, 0));
        }
        _client.Frames();
        Assert.Equal(1, Assert.Single(Playing(Cry)).Position.X - here.X, 3);

        // However slow the pictures are, blows in two of them are two.
        Audio.PlayEffect(Blow, here);
        _client.Frames(1, 0.1);
        Audio.PlayEffect(Blow, here);
        _client.Frames(1, 0.1);
        Assert.Equal(2, Playing(Blow).Length);

        // Others take all the room that there is. Each is a different sound, but for a little: no two are as high.
        for (var i = 0; i < 28; i++)
        {
            Audio.PlayEffect("SFX/thunder", here + new Vector3(9, 0, i));
            _client.Frames(6);
        }
        var crowd = Playing("SFX/thunder");
        Assert.InRange(crowd.Length, 20, 24);
        Assert.Equal(crowd.Length, crowd.Select(voice => voice.Pitch).Distinct().Count());
        Audio.PlayEffect(Blow, here);
        _client.Frames(4);
        var own = Assert.Single(Playing(Blow));
        Assert.Equal((1, 1), (own.Volume, own.Pitch));
        Assert.All(crowd, voice => Assert.InRange(voice.Volume, 0, 0.75f));
        Assert.Equal(crowd.Length - 1, crowd.Count(voice => voice.IsPlaying));
    }

    [Theory]
    [InlineData(TarvoWindowEnum.win_fuben_ui_window, 0, Victory)]
    [InlineData(TarvoWindowEnum.arena_finish_ui_window, 0, Victory)]
    [InlineData(TarvoWindowEnum.climbetowerjiesuan_ui_window, 1, Victory)]
    [InlineData(TarvoWindowEnum.citybattle_jiesuan_ui_window, 0, Victory)]
    [InlineData(TarvoWindowEnum.shilian_jiesuan_ui_window, 0, Victory)]
    [InlineData(TarvoWindowEnum.lose_ui_window, (int)LoseCause.TimeOut, Defeat)]
    public void Music_makes_way_for_fanfare_and_dirge(TarvoWindowEnum result, int state, string piece)
    {
        Enter("veteran");
        Until(() => Playing("/Music/") is [var town] && town.Clip.Name.EndsWith(AudioConstants.MUSIC_MAIN_CITY, StringComparison.Ordinal));
        Open(result, state);
        _client.Frames(12, 0.1);
        Assert.EndsWith(piece, Assert.Single(Playing("/Music/")).Clip.Name);
        if (piece == Defeat)
        {
            // He gets up again.
            TarvoWindowMgr.Instance!.SetWindowStatus(result, false);
            _client.Frames(12, 0.1);
            Assert.True(Assert.Single(Playing("/Music/")).Loops);
        }
    }

    [Fact]
    public void Who_signs_out_as_soon_as_he_has_come_hears_no_more_of_the_town()
    {
        Enter("new");
        SignOut();
        _client.Frames(20, 0.1);
        Assert.EndsWith(AudioConstants.MUSIC_LOGIN, Assert.Single(Playing("/Music/")).Clip.Name);
    }

    [Fact]
    public void Music_is_lower_while_somebody_speaks()
    {
        Enter("new");
        Until(() => Playing("/Music/").Length == 1);
        _client.Frames(12, 0.1);
        float Music() => Assert.Single(Playing("/Music/")).Volume;
        var usual = Music();
        NewPlayerGuideSys.PlayGuideAudio(-1, "Talk/guide_teacher_hello");
        Until(() => Music() < usual / 2, 1);
        Assert.Single(Playing("/Talk/"));
        Until(() => Music() == usual, 5);
        Assert.Empty(Playing("/Talk/"));
    }

    [Fact]
    public void With_both_switches_off_there_is_silence()
    {
        Enter("new");
        var voice = CChatSys.GetClipData(new float[Speex.Rate], out var length);
        bool IsSpokenMessageHeard()
        {
            CChatSys.Instance.CheckAndPlayAudio(
                new("", ChatMessageType.World) { m_type = CChatSys.VoiceLine, m_roleId = 77, m_voice = voice, voice_length = length, voice_time = 1 });
            Settle();
            return CChatSys.Instance.IsPlaying();
        }
        Assert.True(IsSpokenMessageHeard());
        Until(() => !CChatSys.Instance.IsPlaying());
        Audio.SetMusicMute(true);
        Audio.SetEffectMute(true);
        Audio.PlayEffect(Blow);
        Assert.False(IsSpokenMessageHeard());
        Assert.Empty(Playing(""));
        Audio.SetMusicMute(false);
        Audio.SetEffectMute(false);
    }

    [Fact]
    public void Pages_are_heard_and_what_was_refused_but_no_journey()
    {
        Enter("adept");
        BaseUI.OpenWindow(TarvoWindowEnum.packsack_main_ui_window);
        _client.Frames(2);
        Assert.Single(Playing("UI/open"));
        _client.Frames(90);
        BaseUI.OpenWindow(TarvoWindowEnum.CardSys_ui_window);
        _client.Frames(2);
        Assert.Empty(Playing("UI/open"));
        Press(Key.Escape);
        TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.packsack_main_ui_window, false);
        Until(() => Playing("UI/close").Length == 1, 2);
        void BeRefused() => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_MOUNT_UP, new() { mountUp = new() { mountid = -1 } }, null);
        BeRefused();
        Until(() => Playing("UI/failure").Length == 1, 2);
        BeRefused();
        _client.Frames(30);
        Assert.Single(Playing("UI/failure"));
        Until(() => Playing("/UI/").Length == 0);

        HashSet<string> heard = [];
        GmCommands.Send("map 113");
        Until(() =>
        {
            heard.UnionWith(Playing("/UI/").Select(voice => voice.Clip.Name));
            return MapMgr.Instance is { CurrentMapID: 113, m_ChangeMapEnd: true } && HandleLoadingWindow.m_loadingOver;
        });
        Assert.Empty(heard);
    }

    private static Voice[] Playing(string name) =>
        [.. Sounds.Voices.Where(voice => voice is { IsPlaying: true, IsPaused: false, Volume: > 0 } && voice.Clip.Name.Contains(name))];
}
