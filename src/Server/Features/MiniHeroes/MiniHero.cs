namespace Server;

/// <summary>A mini hero, kept once under its number, whether it has one parent or two.</summary>
[Stored("mini-hero")]
internal sealed class MiniHero
{
    /// <summary>All that both parents may know of it.</summary>
    public SCTravelCardInfo Card = new();

    public int RenamedAt, Journeys;

    /// <summary>Up to when each parent has read the guest book.</summary>
    public Dictionary<long, int> ReadAt = [];

    public bool IsOut => Card.action?.is_out == true;

    public SCTravelCardAffinity? AffinityOf(Role parent) => Card.affinitys.Find(line => line.rid == parent.Id);

    /// <summary>The mini hero as one of its parents sees it.</summary>
    public SCPackageBody For(Role parent)
    {
        SCTravelCardInfo card = new()
        {
            guid = Card.guid,
            id = Card.id,
            name = Card.name,
            buy_rid = Card.buy_rid,
            buy_time = Card.buy_time,
            active = Card.active,
            action = Card.action ?? new(),
            read_msg_time = ReadAt.GetValueOrDefault(parent.Id),
        };
        card.pics.AddRange(Card.pics);
        card.affinitys.AddRange(Card.affinitys);
        card.items.AddRange(Card.items);
        card.pic_costs.AddRange(Card.pic_costs);
        card.msgs.AddRange(Card.msgs);
        card.aff_msgs.AddRange(Card.aff_msgs);
        return new() { travelCardInfo = card };
    }

    public void AddPieces(int kind, int count)
    {
        if (Card.pic_costs.Find(pieces => pieces.id == kind) is { } pieces)
        {
            pieces.num += count;
        }
        else
        {
            Card.pic_costs.Add(new(kind, count));
        }
    }

    /// <summary>One that it has already comes apart.</summary>
    public void AddPicture(ResPicture picture)
    {
        const int PiecesOfAPicture = 6;
        if (Card.pics.Exists(known => known.id == picture.ID))
        {
            AddPieces(picture.cost_id, PiecesOfAPicture);
        }
        else
        {
            Card.pics.Add(new() { id = picture.ID, level = 1 });
        }
    }
}
