namespace Server;

/// <summary>Who is in which voice room, who may speak there, and the sound that goes from one to the others.</summary>
internal sealed class VoiceRooms(World world) : Feature
{
    private const int Guild = 1, Silent = 2, Team = 3, War = 4, Host = 5, Controlled = 1, Free = 2;
    private const int MostSpeakers = 942005, LongCallWait = 501512, CallWait = 501513;

    private readonly Dictionary<Role, Place> _places = [];
    private readonly List<Role> _speakers = [];
    private readonly HashSet<Place> _controlled = [];
    private readonly Dictionary<Place, int> _nextCalls = [];

    public override void Leave(Role role) => Quit(role);

    private static VoiceRidJob Entry(GuildPostAsked post) => new() { rid = (int)post.Role.Id, job = post.Job, commander_type = post.Commander };

    /// <summary>The hero's own room of a kind; null when he has no guild or no team.</summary>
    private Place? RoomOf(Role role, int kind) => kind switch
    {
        Guild or War => world.Get<Chat>().GuildOf(role),
        Team => Teams.Of(role)?.Id ?? 0,
        _ => kind == Host ? 1 : 0,
    } is > 0 and var id ? new(role.Zone, kind, id) : null;

    private Place Require(Role role, int kind) => RoomOf(role, kind).OrRefuse(kind == Team ? CS_ERRNO.ERRNO_CHAT_NO_TEAM : CS_ERRNO.ERRNO_CHAT_NO_SOCIATY);

    private Place Inside(Role role, int kind) => (_places.GetValueOrDefault(role) is { } room && room == RoomOf(role, kind) ? room : null).OrRefuse();

    /// <summary>Who is in a voice room, without those who have lost their place in the guild or team meanwhile.</summary>
    private List<Role> MembersOf(Place room) => [.. _places.Where(pair => pair.Value == room && RoomOf(pair.Key, room.Kind) == room).Select(pair => pair.Key)];

    private List<string> SpeakersOf(Place room) => [.. _speakers.Where(role => _places[role] == room).Select(role => role.Name)];

    private GuildPostAsked PostOf(Role role)
    {
        GuildPostAsked post = new(role);
        world.Tell(post);
        return post;
    }

    private bool Leads(Role role, int kind) =>
        kind == Team ? Teams.Of(role)?.Leader == role.Id : kind != Host && PostOf(role) is { Job: 1 or 2 } or { Commander: not 0 };

    private void Quit(Role role)
    {
        world.Keep(this);
        var spoke = _speakers.Remove(role);
        if (!_places.Remove(role, out var room))
        {
            return;
        }
        TellOf(role, room, hasLeft: true);
        if (spoke)
        {
            TellWhoStillSpeaks(room);
        }
    }

    private void TellOf(Role role, Place room, bool hasLeft)
    {
        var (members, post) = (MembersOf(room), PostOf(role));
        SCVoiceRoleNumPush news = new()
        {
            num = members.Count,
            name = role.Name,
            status = hasLeft ? 1 : 0,
            channel_type = room.Kind,
            job = post.Job,
            rid = (int)role.Id,
            commander_type = post.Commander
        };
        Chat.Push(members, CS_CMD.SC_LOGIC_CMD_VOICE_ROLE_NUM_PUSH, new() { voiceRoleNumPush = news });
    }

    private void TellWhoStillSpeaks(Place room, Role? except = null) => Chat.Push(
        MembersOf(room).Where(member => member != except), CS_CMD.SC_LOGIC_CMD_VOICE_END_SPEAK,
        new() { voiceEndSpeak = new() { channel_type = room.Kind, role_name_list = { SpeakersOf(room) } } });

    [Answers(CS_CMD.CS_LOGIC_CMD_VOICE_ENTER_CHANNEL)]
    private Answer Join(Role role, CSVoiceEnterChannel wish)
    {
        var room = wish.channel_type == Silent ? null : Require(role, wish.channel_type);
        Quit(role);
        if (room == null)
        {
            return Answer.Done;
        }
        _places[role] = room;
        TellOf(role, room, hasLeft: false);
        return new SCPackageBody
        {
            voiceEnterChannel = new()
            {
                channel_type = room.Kind,
                speak_type = _controlled.Contains(room) ? Controlled : Free,
                role_name_list = { SpeakersOf(room) },
                channel_man = { MembersOf(room).ConvertAll(member => Entry(PostOf(member))) },
            },
        };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_VOICE_REQUEST_TO_SPEAK)]
    private void Speak(Role role, CSVoiceRequestToSpeak wish)
    {
        var room = Inside(role, wish.channel_type);
        Refuse.If(room.Kind == Host || (_controlled.Contains(room) && !Leads(role, room.Kind)), CS_ERRNO.ERRNO_CHAT_SILENT);
        if (!_speakers.Contains(role))
        {
            Refuse.If(SpeakersOf(room).Count >= world.Constant(MostSpeakers), CS_ERRNO.ERRNO_CHAT_SILENT);
            _speakers.Add(role);
        }
        Chat.Push(MembersOf(room), CS_CMD.SC_LOGIC_CMD_VOICE_REQUEST_TO_SPEAK,
            new() { voiceRequestToSpeak = new() { channel_type = room.Kind, role_name_list = { SpeakersOf(room) } } });
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_VOICE_END_SPEAK)]
    private void FallSilent(Role role, CSVoiceEndSpeak wish)
    {
        if (_speakers.Remove(role))
        {
            TellWhoStillSpeaks(_places[role], except: role);
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_VOICE_SWITCH_SPEAK_MODE)]
    private void SetMode(Role role, CSVoiceChangeSpeakMode wish)
    {
        var room = Inside(role, wish.channel_type);
        Refuse.Unless(room.Kind == Guild && Leads(role, Guild) && wish.speak_type is Controlled or Free);
        _controlled.Remove(room);
        if (wish.speak_type == Controlled)
        {
            _controlled.Add(room);
            _speakers.RemoveAll(speaker => _places[speaker] == room);
        }
        Chat.Push(MembersOf(room), CS_CMD.SC_LOGIC_CMD_VOICE_SWITCH_SPEAK_MODE,
            new() { voiceChangeSpeakMode = new() { channel_type = Guild, speak_type = wish.speak_type } });
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_VOICE_CALL_ROLE_CD)]
    private Answer TellWait(Role role, CSVoiceCallRoleCD wish) =>
        new SCPackageBody { voiceCallRoleCD = new() { outTS = _nextCalls.GetValueOrDefault(Require(role, wish.channel_type)) } };

    [Answers(CS_CMD.CS_LOGIC_CMD_VOICE_CALL_ROLE)]
    private void Call(Role role, CSVoiceCallRole wish)
    {
        var room = Require(role, wish.channel_type);
        Refuse.Unless(Leads(role, room.Kind));
        Refuse.If(world.Now < _nextCalls.GetValueOrDefault(room), CS_ERRNO.ERRNO_CD_TIME);
        _nextCalls[room] = world.Now + (int)world.Constant(room.Kind == War ? LongCallWait : CallWait);
        Chat.Push(
            role.Zone.Online.Where(other => other != role && _places.GetValueOrDefault(other) != room && RoomOf(other, room.Kind) == room),
            CS_CMD.SC_LOGIC_CMD_VOICE_CALL_ROLE,
            new() { voiceCallRole = new() { job = PostOf(role).Job, role_name = role.Name, channel_type = room.Kind } });
    }

    /// <summary>Pieces that were on their way when the speaker stopped are dropped without a word.</summary>
    [Answers(VoiceRelay.Say)]
    private void Relay(Role role, CSChatTalkReq piece)
    {
        if (piece.voice is { Length: > 0 and <= VoiceRelay.PieceSamples } && _places.TryGetValue(role, out var room) && room == RoomOf(role, room.Kind)
            && (room.Kind == Host ? Hosts.HostOf(role.Zone) == role : _speakers.Contains(role)))
        {
            SCPackageBody sound = new() { chatTalkPush = new() { msg = new() { rid = role.Id, name = "", voice = piece.voice } } };
            MembersOf(room).FindAll(member => member != role).ForEach(member => member.Push(VoiceRelay.Hear, sound, isForNow: true));
        }
    }

    [ResidentHears(CS_CMD.SC_LOGIC_CMD_VOICE_CALL_ROLE)]
    private void Come(Role resident, SCPackageBody push) => world.Get<Residents>().Soon(
        resident, () => resident.Ask(CS_CMD.CS_LOGIC_CMD_VOICE_ENTER_CHANNEL,
            new() { voiceEnterChannel = new() { channel_type = push.voiceCallRole.channel_type } }));

    private sealed record Place(Zone Zone, int Kind, int Id);
}
