namespace Server;

/// <summary>A new name for a card, a deed or diamonds. Whoever shows names elsewhere hears the deed <see cref="Renamed"/>.</summary>
internal sealed class RenameCards(World world) : Feature
{
    /// <summary>The card that players give each other.</summary>
    public const int GiftCard = 100150;

    private const int Card = 101101, Price = 931001, Diamonds = 100;

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero == StagedHero.Veteran && world.Tables.Find<tarvo_resource.ResItem>(Card) != null)
        {
            role.Give(Card, 1);
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_RENAME)]
    private void Rename(Role role, CSRenameReq wish)
    {
        Refuse.If(wish.name == role.Name, CS_ERRNO.ERRNO_NAME_ALREADY_USE);
        Lot deeds = new(Card, (int)world.Constant(Price));
        role.Take([wish.isItem ? new(GiftCard, 1) : role.Has([deeds]) ? deeds : new(Items.BoundDiamonds, Diamonds)]);
        role.Rename(wish.name);
        world.Get<Places>().ShowAnew(role);
    }
}
