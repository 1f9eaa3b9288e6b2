namespace Server;

/// <summary>The residents talk now and then, answer whispers, and one of them hums.</summary>
internal sealed class Chatter(World world) : Feature
{
    private const string Hummer = "Jian Yong";

    private static readonly TimeSpan s_pause = TimeSpan.FromSeconds(45);

    private static readonly string[] s_remarks =
    [
        "Who else is off to the rebel camp? /e23", "The noodles at the Red Lantern are worth the walk. /e22", "Three tries at the forge, three failures. /e10",
        "My horse is faster than yours. It told me so. /e17", "Has anybody seen a goat? Brown, ill-tempered. /e18",
        "Strengthen your weapon first, the boots can wait.",
        "A new general has joined me! /e06", "They say the tower has thirty floors. /e13", "Good morning, province! /e01",
        "Looking for two more who can dodge. /e08",
        "The carp bite best in the west, behind the farms. /e21", "I only came to sell herbs. Now I own a halberd. /e19",
        "Soup first, brave later, says Widow Jiang. I am still on soup. /e22", "Asked the Nodding Guard for the way. He nodded. /e18",
        "Pebble says that I am a bridge and must stay here. /e08", "Little Dou has brought me three letters. One is mine. /e19",
        "Somebody eats Farmer Tian's turnips. He asks every day. /e20", "Never talk of cabbages to Farmer Tian. It is a family matter. /e14",
        "It hurts when I dodge. Doctor An says: dodge less. /e10", "Smith Tie looked at my sword and said hm. Twice. /e09",
        "Lady Hong admires my armour. I think. /e19", "My new suit is so black that I have lost my gloves on it. /e17",
        "Scholar Wen's board has a place for me. It is below the board. /e20", "Grandfather Mo has lost two wars. I am catching up. /e19",
        "Miss Su has a feeling about me and somebody. Who could it be? /e05", "Master Yun says that I breathe wrong. All these years! /e13",
        "Brother Bo told me to listen. I still do. What was it? /e18", "Auntie Lian knew that I would win. I had not set out yet. /e13",
        "Master Qing says that it will rain. He says so every day. /e08", "By the tenth floor of the tower, the soup is cold. /e20",
        "Half of us owe Mistress Hua for soup. The other half is hungry. /e02", "My general is stronger than I am. He is very polite about it. /e19",
        "Learned a second weapon. Now I can miss with both. /e03", "My horse is back from its training. It looks down on me. /e20",
        "Last in the horse race again. The horse blames the saddle. /e10", "Outbid once more. At least my diamonds came back. /e08",
        "The Wheel of Luck stopped one notch too late. It always does. /e11", "Wings are splendid until you want to lean on something. /e17",
        "Dodge first, ask questions later. /e21", "I only wanted some fresh air, and came back with a title. /e06",
        "Lost a duel, paid for the noodles, won a friend. /e22", "Guarded the rear in the Battle of Jing. Nobody came. I was ready. /e23",
        "Somebody sent me a rose. Now I have to wash my boots. /e24", "Won with half my health left. They call that a star. /e06",
    ];

    private static readonly string[] s_answers =
    [
        "Well met, {0}! /e01", "Is that so? Tell me more. /e18", "Ha! I was just thinking the same. /e02", "Ask me into your team and we'll see. /e04",
        "Over a bowl of tea, {0}, some day. /e22", "You can count on me. /e21",
    ];

    /// <summary>The remarks, in another order at each start: whoever plays every day would know it.</summary>
    private string[]? _remarks;
    private int _turn;
    private Role? _lastSpeaker;

    public override void Start(Zone zone)
    {
        if (world.HasResidents)
        {
            world.Every(s_pause, () => Remark(zone));
        }
    }

    private static void Say(Role resident, ChatTarget target, string words, long to = 0) =>
        resident.Ask(CS_CMD.CS_LOGIC_CMD_CHAT_TALK, new() { chatTalk = new() { type = Chat.Text, target = (int)target, msg = words, rid = to } });

    /// <summary>Two seconds of a tune of five notes.</summary>
    private static void Hum(Role resident, ChatTarget target, long to = 0)
    {
        const int Seconds = 2;
        int[] notes = [196, 220, 262, 294, 330, 294, 262, 262];
        var (samples, phase) = (new short[Seconds * Speex.Rate], 0.0);
        for (var i = 0; i < samples.Length; i++)
        {
            var place = (double)i * notes.Length / samples.Length;
            phase += Math.Tau * notes[(int)place] / Speex.Rate;
            samples[i] = (short)(7000 * Math.Sqrt(Math.Sin(Math.PI * (place % 1))) * (Math.Sin(phase) + (0.4 * Math.Sin(2 * phase))));
        }
        var voice = VoicePayload.Compress(VoicePayload.Pad(samples, out var length));
        resident.Ask(CS_CMD.CS_LOGIC_CMD_CHAT_TALK,
            new() { chatTalk = new() { type = Chat.Spoken, target = (int)target, rid = to, voice = voice, voice_time = Seconds, voice_length = length } });
    }

    private void Remark(Zone zone)
    {
        var residents = world.Get<Residents>().In(zone).FindAll(resident => resident != _lastSpeaker);
        if (residents.Count == 0 || zone.Online.TrueForAll(role => role.IsResident))
        {
            return;
        }
        var speaker = _lastSpeaker = residents[world.Chance.Next(residents.Count)];
        if (speaker.Name == Hummer && Speex.IsAvailable)
        {
            // In the world: what is said near by flies across the picture, and a tune has no words.
            Hum(speaker, ChatTarget.World);
        }
        else
        {
            _remarks ??= [.. s_remarks.OrderBy(_ => world.Chance.Next())];
            Say(speaker, ChatTarget.World, _remarks[_turn++ % _remarks.Length]);
        }
    }

    [ResidentHears(CS_CMD.SC_LOGIC_CMD_CHAT_TALK_PUSH)]
    private void Reply(Role resident, SCPackageBody push)
    {
        if (push.chatTalkPush.msg is not { target: (int)ChatTarget.Private } line || resident.Zone.FindRole(line.rid) is not { IsResident: false })
        {
            return;
        }
        world.Get<Residents>().Soon(resident, () =>
        {
            if (line.type == Chat.Spoken && Speex.IsAvailable)
            {
                Hum(resident, ChatTarget.Private, line.rid);
            }
            else
            {
                Say(resident, ChatTarget.Private, s_answers[_turn++ % s_answers.Length].Replace("{0}", line.name), line.rid);
            }
        });
    }

    [ResidentHears(CS_CMD.SC_LOGIC_CMD_ANCHOR_GIFT_PUSH)]
    private void Thank(Role resident, SCPackageBody push)
    {
        if (Hosts.HostOf(resident.Zone) == resident)
        {
            world.Get<Residents>().Soon(resident, () => Say(resident, ChatTarget.Host, $"Thank you, {push.anchorGiftPush.name}! /e05"));
        }
    }

    [Gm("chatter", "lets one of the residents say something now")]
    private void RemarkByCommand(Role role) => Remark(role.Zone);
}
