namespace Server;

/// <summary>Bubbles, which patrons earn or items buy, and fonts, which come with the patron's level.</summary>
internal sealed class ChatLooks(World world) : Feature
{
    /// <summary>The bubble and the font that everybody has.</summary>
    private const int Plain = 434001;
    private const int ByVip = 1, Bubble = 1, Font = 2, TicketType = 99, PeachTicket = 434001, NightTicket = 434002, NightBubble = 434006;

    [Stored("chat-looks")]
    private sealed class Looks
    {
        /// <summary>When each runs out; 0 for never.</summary>
        public Dictionary<int, int> Bubbles = [];
        public int Bubble, Font;
    }

    public (int Bubble, int Font) WornBy(Role role)
    {
        var looks = role.Get<Looks>();
        return (Has(looks, looks.Bubble) ? looks.Bubble : Plain, looks.Font == 0 ? Plain : looks.Font);
    }

    public void Describe(Role role, SCChatInfoRsp info)
    {
        var (looks, worn) = (role.Get<Looks>(), WornBy(role));
        info.bubbles = new()
        {
            cur_bubble_id = worn.Bubble,
            bubbles = { looks.Bubbles.Keys.Prepend(Plain).Where(id => Has(looks, id))
                .Select(id => new ActivedBubbles { bubble_id = id, end_time = looks.Bubbles.GetValueOrDefault(id) }) },
        };
        info.fonts = new()
        {
            cur_font_id = worn.Font,
            fonts = { world.Tables.All<ResChatFont>().Where(font => font.VIP <= role.Patron.ID).Select(font => new ActivedFonts { font_id = font.ID }) }
        };
    }

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero.Level >= 60)
        {
            role.Give([new(PeachTicket, 1), new(NightTicket, 1)]);
            Grant(role, role.Get<Looks>().Bubble = NightBubble, 0);
        }
    }

    private bool Has(Looks looks, int bubble) => bubble == Plain || (looks.Bubbles.TryGetValue(bubble, out var end) && (end == 0 || end > world.Now));

    private void Grant(Role role, int bubble, int seconds)
    {
        var bubbles = role.Get<Looks>().Bubbles;
        Refuse.If(bubble == Plain || bubbles.GetValueOrDefault(bubble, -1) == 0);
        bubbles[bubble] = seconds == 0 ? 0 : Math.Max(bubbles.GetValueOrDefault(bubble), world.Now) + seconds;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CHAT_BUBBLE_ACTIVE_BUBBLE)]
    private void Activate(Role role, CSChatBubbleActiveBubble wish)
    {
        var row = world.Tables.Find<ResChatBubble>(wish.bubble_id).OrRefuse();
        if (row.type == ByVip)
        {
            Refuse.If(role.Patron.ID < row.condition[0].param[0], CS_ERRNO.ERRNO_VIP_LEVEL_LESS);
            Grant(role, row.ID, 0);
            return;
        }
        var way = (row.condition.Find(way => role.Count(way.param[0]) >= way.param[1]) ?? row.condition[0]).param;
        role.Take(way[0], way[1]);
        Grant(role, row.ID, way.ElementAtOrDefault(2));
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CHAT_BUBBLE_SET)]
    private void Wear(Role role, CSChatBubbleSet wish)
    {
        var looks = role.Get<Looks>();
        Refuse.Unless(wish.type == Bubble ? Has(looks, wish.id) : wish.type == Font && world.Tables.Find<ResChatFont>(wish.id)?.VIP <= role.Patron.ID);
        (looks.Bubble, looks.Font) = wish.type == Bubble ? (wish.id, looks.Font) : (looks.Bubble, wish.id);
    }

    [Hears]
    private void OnTicket(ItemUsed deed)
    {
        if (deed.Item is { type: TicketType, attr: [var bubble, ..] attr })
        {
            Grant(deed.Role, bubble, attr.ElementAtOrDefault(1) * deed.Count);
            deed.HasEffect = true;
        }
    }
}
