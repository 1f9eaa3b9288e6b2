/*
 * Takes a line from a role, checks it, and pushes it to those who read its channel now. Talk
 * builds the line, Deliver charges for it, stores it and picks the readers, and Push sends it to
 * them. What must be read later lies in two places: histories under a zone and a key, and whispers
 * to an absent reader in that reader's own Talker. Tell hands both out when a client asks for its
 * chat, and empties the whispers. Counters and waits in Talker decide when a line is refused or
 * costs something.
 */
namespace Server;

/// <summary>Passes lines on to their readers, keeps the last ones, and announces what other features have to say.</summary>
internal sealed class Chat(World world) : Feature
{
    /// <summary>
    /// The two values a line's type may have; Talk refuses others. Only Text enters a history.
    /// </summary>
    public const int Text = 1, Spoken = 2;

    /// <summary>
    /// EverywhereKey is negative so that it can't meet the world's key 0 or a guild's number, which
    /// is above 0. Remembered is the limit for one history, MostMissed for one reader's whispers.
    /// </summary>
    private const int EverywhereKey = -1, Remembered = 20, MostMissed = 100, FromTable = 1, FromGameMaster = 2, HornType = 21, SmallHorn = 20001,
        GreatHorn = 20002;
    /// <summary>
    /// These are numbers of constants, not the limits themselves: they go through Number before
    /// anything is compared with them.
    /// </summary>
    private const int HornLength = 30011, Length = 30012, WhisperLevel = 30016, VoiceVip = 30017, VoiceWait = 30018;

    [Stored("chat")]
    private sealed class Talker
    {
        /// <summary>
        /// Lines sent since the last NewDay, paid ones included. A resident's world lines are not
        /// counted.
        /// </summary>
        public int WorldLines, EverywhereLines;
        /// <summary>
        /// The first second at which the next line is accepted, by the world's clock. NewDay leaves
        /// these alone, so a wait runs on past the change of day.
        /// </summary>
        public int NextWorld, NextEverywhere, NextVoice;
        public List<ChatMessage> Missed = [];
    }

    /// <summary>Under a guild's number, or 0 for the world. What all zones hear has a place of its own.</summary>
    [Stored("chat-history")]
    private sealed class History
    {
        /// <summary>
        /// Oldest first. Keep relies on this when it cuts from the front, and Recall when it
        /// reverses.
        /// </summary>
        public List<ChatMessage> Lines = [];
    }

    [Stored("chat-broadcasts")]
    private sealed class Broadcasts
    {
        /// <summary>
        /// May still hold broadcasts that have ended: they go when the next one is added, so
        /// readers must look at time_end.
        /// </summary>
        public List<GMMessage> Running = [];
    }

    private Zone SharedPlace => world.ZoneOf(Zones.Newest);

    /// <summary>Shows a row of ResSystemInformation to everybody, at the top of the screen and in the chat.</summary>
    public void Announce(Zone zone, int row, params string[] words) => AnnounceTo(zone.Listeners, ChatTarget.None, row, words);

    /// <summary>Shows a row of ResSystemInformation to some, at the top of the screen and in one of their channels.</summary>
    public void AnnounceTo(IEnumerable<Role> readers, ChatTarget channel, int row, params string[] words) =>
        Push(readers, CS_CMD.CS_LOGIC_CMD_CHAT_SYSTEM_PUSH,
            new() { chatSystem = new() { msg_type = FromTable, mid = row, @params = { words }, target = (int)channel } });

    /// <summary>0 for none.</summary>
    public int GuildOf(Role role)
    {
        // Whoever hears GuildAsked writes the number into this same object. It is read on the next
        // line, so a hearer must answer before world.Tell returns, not later.
        GuildAsked question = new(role);
        world.Tell(question);
        return question.Guild;
    }

    /// <summary>
    /// Goes through Talk like a typed line, so the level, the length and the lack of a guild can
    /// refuse it too.
    /// </summary>
    public void SayToGuild(Role role, string words) => Talk(role, new() { type = Text, target = (int)ChatTarget.Guild, msg = words });

    /// <summary>A line with all that tells who says it.</summary>
    public ChatMessage LineOf(Role role, string text = "")
    {
        var (model, (bubble, font)) = (role.Show().model, world.Get<ChatLooks>().WornBy(role));
        return new()
        {
            rid = role.Id,
            name = role.Name,
            zone_name = role.Zone.Name,
            level = role.Level,
            icon = model.avatar,
            vip = model.vip,
            touxian = model.touxian,
            break_state_level = model.break_state_level,
            cur_bubble = bubble,
            cur_font = font,
            type = Text,
            msg = text,
            msg_time = world.Now,
        };
    }

    public override void NewDay(Role role) => role.Get<Talker>().WorldLines = role.Get<Talker>().EverywhereLines = 0;

    public override void Stage(Role role, StagedHero hero)
    {
        // From level 30 on, the division gives at least one great horn. Level 65 gets 6 small and
        // 2 great ones.
        if (hero.Level >= 30)
        {
            role.Give(SmallHorn, hero.Level / 10);
            role.Give(GreatHorn, hero.Level / 30);
        }
    }

    internal static void Push(IEnumerable<Role> readers, CS_CMD command, SCPackageBody body)
    {
        foreach (var reader in readers)
        {
            reader.Push(command, body);
        }
    }

    /// <summary>The newest lines, as far as there is room.</summary>
    private static List<ChatMessage> Recall(Zone zone, int key, ref int room)
    {
        // Reversed first, so that the oldest lines are the ones left out when room runs short;
        // then turned back, as clients get them oldest first. The room used up here is missing for
        // the next call.
        var lines = Link.Fitting(zone.Find<History>(key)?.Lines.AsEnumerable().Reverse() ?? [], ref room);
        lines.Reverse();
        return lines;
    }

    private static void Keep(List<ChatMessage> lines, ChatMessage line, int most)
    {
        lines.Add(line);
        // With 21 lines and a limit of 20 one goes from the front. Below the limit the difference
        // is negative, which RemoveRange would not take, hence the Max.
        lines.RemoveRange(0, Math.Max(lines.Count - most, 0));
    }

    private static void Remember(Zone zone, int key, ChatMessage line)
    {
        if (line.type == Text)
        {
            // A history comes into being with its first line; until then Find gives null, which
            // Recall treats as empty.
            Keep((zone.Find<History>(key) ?? zone.Put(key, new History())).Lines, line, Remembered);
        }
    }

    /// <summary>Whether a banned word is in a text. For texts that stay to be read, which are refused then, not masked.</summary>
    public bool HoldsBannedWord(string text) => world.Tables.All<ResBannedChatWordsItem>().Any(row =>
        row.content.Trim() is { Length: > 0 } word && text.Contains(word, StringComparison.OrdinalIgnoreCase));

    private int Number(int constant) => (int)world.Constant(constant);

    [Answers(CS_CMD.CS_LOGIC_CMD_CHAT_INFO)]
    private Answer Tell(Role role)
    {
        var (talker, room) = (role.Get<Talker>(), Link.Room);
        // Whispers take their room first because no history holds them. Fitting returns the
        // leading ones that fit, so its count tells where the rest begins.
        var whispers = Link.Fitting(talker.Missed, ref room);
        foreach (var late in talker.Missed.Skip(whispers.Count))
        {
            // Each fits into a message of its own, as it once came.
            world.Later(() => role.Push(CS_CMD.SC_LOGIC_CMD_CHAT_TALK_PUSH, new() { chatTalkPush = new() { msg = late } }));
        }
        // The histories share what room is left, in the order written here: world, everywhere,
        // guild. Moving these lines changes which channel loses its older lines first.
        SCChatInfoRsp info = new()
        {
            world_times = talker.WorldLines,
            across_times = talker.EverywhereLines,
            world_history = { Recall(role.Zone, 0, ref room) },
            across_history = { Recall(SharedPlace, EverywhereKey, ref room) },
            guild_history = { GuildOf(role) is > 0 and var guild ? Recall(role.Zone, guild, ref room) : [] },
            private_history = { whispers },
            gm_messages = { role.Zone.Get<Broadcasts>().Running.FindAll(broadcast => broadcast.time_end > world.Now) },
        };
        // From here on the whispers count as told. Another request brings none until Deliver or
        // Recover adds some.
        talker.Missed = [];
        world.Get<ChatLooks>().Describe(role, info);
        return new SCPackageBody { chatInfo = info };
    }

    /// <summary>Whispers are told again. A client that has them on file leaves them out.</summary>
    [Hears]
    private static void Recover(SignedInAnew deed)
    {
        var whispers = deed.Unheard.Where(push => push.Command == (int)CS_CMD.SC_LOGIC_CMD_CHAT_TALK_PUSH)
            .Select(push => Wire.Decode<SCPackageBody>(push.Body).chatTalkPush.msg).Where(line => line.target == (int)ChatTarget.Private).ToList();
        if (whispers.Count > 0)
        {
            // In front, because these were pushed while he still counted as online, before those
            // that Deliver kept in his absence. MostMissed is not applied here; the next Keep cuts
            // the list down.
            deed.Role.Get<Talker>().Missed.InsertRange(0, whispers);
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CHAT_TALK)]
    private void Talk(Role role, CSChatTalkReq wish)
    {
        var target = (ChatTarget)wish.target;
        var level = target == ChatTarget.Private ? Number(WhisperLevel) : 1;
        Refuse.If(role.Level < level, CS_ERRNO.ERRNO_LEVEL_LESS);
        var line = LineOf(role, ChatText.Checked(wish.msg ?? "", Number(target == ChatTarget.Horn ? HornLength : Length), world.AreaPort));
        (line.target, line.type) = (wish.target, wish.type);
        // Looks at the text after ChatText.Checked, so one that is empty by then is refused as
        // well. A spoken line may come without text.
        Refuse.Unless(wish.type == Spoken || (wish.type == Text && line.msg.Length > 0));
        if (wish.type == Spoken)
        {
            Refuse.Unless(wish is { voice.Length: > 0 and <= VoicePayload.MostSamples, voice_time: >= 1 and <= VoicePayload.MostSeconds });
            Refuse.If(role.Patron.ID < Number(VoiceVip), CS_ERRNO.ERRNO_VIP_LEVEL_LESS);
            // Comes after the checks, so that a voice line refused by them does not start the
            // wait.
            Wait(ref role.Get<Talker>().NextVoice, VoiceWait);
            (line.voice, line.voice_time, line.voice_length) = (wish.voice, wish.voice_time, wish.voice_length);
        }
        // Deliver must finish first: it may refuse the line, and it sets roar_id on the line that
        // is pushed.
        Push(Deliver(role, wish, line), CS_CMD.SC_LOGIC_CMD_CHAT_TALK_PUSH, new() { chatTalkPush = new() { msg = line } });
    }

    /// <summary>A member greets the newcomer whom the guild's channel has announced.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_WELCOME)]
    private void Welcome(Role role) => SayToGuild(role, "Welcome!");

    /// <summary>Takes what the channel costs, keeps the line where that is done, and says who reads it now.</summary>
    private IEnumerable<Role> Deliver(Role role, CSChatTalkReq wish, ChatMessage line)
    {
        var (talker, zone) = (role.Get<Talker>(), role.Zone);
        switch ((ChatTarget)wish.target)
        {
            case ChatTarget.World:
                Wait(ref talker.NextWorld, (int)EnumConstants.EC_ChatWorldTimeVal);
                // Compares the count before this line: with a talkNum of 10, lines one to ten are
                // free and the eleventh costs. For a resident the test stops early, so nothing is
                // counted or taken.
                if (!role.IsResident && talker.WorldLines++ >= role.Patron.talkNum)
                {
                    role.Take(Items.BoundDiamonds, (int)world.Constant(EnumConstants.EC_ChatWorldCost));
                }
                Remember(zone, 0, line);
                return zone.Listeners;
            case ChatTarget.Everywhere:
                // Payment comes before Remember, so a line that can't be paid for never reaches
                // the history.
                PayEverywhere(role, talker);
                Remember(SharedPlace, EverywhereKey, line);
                return world.Listeners;
            case ChatTarget.Guild:
                var guild = GuildOf(role);
                Refuse.If(guild == 0, CS_ERRNO.ERRNO_CHAT_NO_SOCIATY);
                Remember(zone, guild, line);
                // Guild numbers are compared within the sender's zone, where the history lies too.
                return zone.Listeners.FindAll(other => GuildOf(other) == guild);
            case ChatTarget.Team:
                return world.Get<Teams>().MembersOf(Teams.Of(role).OrRefuse(CS_ERRNO.ERRNO_CHAT_NO_TEAM));
            case ChatTarget.Area or ChatTarget.BattleRoom:
                // Who is in no room reads his line alone.
                return world.Get<Places>().VisitorOf(role)?.Room.Visitors.ConvertAll(visitor => visitor.Role) ?? [role];
            case ChatTarget.Horn:
                line.roar_id = (int)wish.roar_id;
                // The item's number comes from the client, so its type is checked before one is
                // taken. An unknown number finds no row and is refused too.
                Refuse.Unless(world.Tables.Find<ResItem>(line.roar_id)?.type == HornType);
                role.Take(line.roar_id, 1);
                return zone.Listeners;
            case ChatTarget.Host:
                return zone.Listeners;
            default:
                // Turns away target numbers that no case knows; what follows is for whispers.
                Refuse.Unless((ChatTarget)wish.target == ChatTarget.Private);
                var reader = zone.FindRole(wish.rid).OrRefuse(CS_ERRNO.ERRNO_CHAT_NOT_ONLINE);
                Refuse.If(!reader.IsOnline && line.type == Spoken, CS_ERRNO.ERRNO_CHAT_NOT_ONLINE);
                // The sender gets no error: the line is dropped, neither pushed nor kept.
                if (Friends.Blocks(reader, role.Id))
                {
                    return [];
                }
                if (!reader.IsOnline)
                {
                    // Only text gets this far, as a spoken line to an absent reader was refused
                    // above.
                    Keep(reader.Get<Talker>().Missed, line, MostMissed);
                }
                return reader.IsOnline ? [reader] : [];
        }
    }

    private void PayEverywhere(Role role, Talker talker)
    {
        // Free is the first of a row of constants, one for each Patron.ID: ID 3 reads 30023. IDs
        // must stay below 16, since 30036 is already Currency.
        const int EverywhereWait = 30019, Free = 30020, Currency = 30036, Cheap = 30037, Dear = 30038, CheapLines = 30039;
        Wait(ref talker.NextEverywhere, EverywhereWait);
        // With 5 free lines the sixth gives over = 0 and is the first to cost. If CheapLines is
        // 10, over from 0 to 10 pays Cheap, and from 11 on Dear.
        if (talker.EverywhereLines++ - Number(Free + role.Patron.ID) is >= 0 and var over)
        {
            role.Take(Number(Currency), Number(over > Number(CheapLines) ? Dear : Cheap));
        }
    }

    /// <summary>A second less than the client waits, whose clock may run ahead.</summary>
    private void Wait(ref int next, int constant)
    {
        Refuse.If(world.Now < next, CS_ERRNO.ERRNO_CHAT_TOO_OFTEN);
        // With a constant of 10, a line at second 100 sets next to 109, and a line at 109 passes.
        // Each caller hands in its own field, so the channels don't hold each other up.
        next = world.Now + Number(constant) - 1;
    }

    [Gm("broadcast", "shows words to everybody, every so many seconds for so many seconds")]
    private void Broadcast(Role role, int every = 30, int seconds = 120, string words = "The gate closes at dusk.")
    {
        Refuse.If(every < 1);
        GMMessage broadcast = new() { msg = words, interval = every, time_begin = world.Now, time_end = world.Now + seconds };
        var all = role.Zone.Get<Broadcasts>();
        // Kept as well as pushed, so that who asks for his chat before time_end gets it from Tell.
        all.Running = [.. all.Running.Where(old => old.time_end > world.Now), broadcast];
        Push(role.Zone.Listeners, CS_CMD.CS_LOGIC_CMD_CHAT_SYSTEM_PUSH, new() { chatSystem = new() { msg_type = FromGameMaster, gm_message = broadcast } });
    }

    [Gm("announce", "shows a row of the announcements, with the hero's name in it")]
    private void AnnounceByCommand(Role role, int row = 36) => Announce(role.Zone, row, role.Name, "a fine sword", "5");

    [Gm("withdraw", "takes every line with these words out of the chat")]
    private void Withdraw(Role role, string words = "")
    {
        // The whole text must match as it was stored, after ChatText.Checked. Guild histories of
        // the zone are searched too; whispers in Missed are not.
        role.Zone.All<History>().Union(SharedPlace.All<History>()).ToList().ForEach(history => history.Lines.RemoveAll(line => line.msg == words));
        Push(role.Zone.Listeners, CS_CMD.SC_LOGIC_CMD_CHAT_DELETE_PUSH, new() { chatDeletePush = new() { msg = words } });
    }
}
