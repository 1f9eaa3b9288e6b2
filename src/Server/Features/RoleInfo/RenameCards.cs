namespace Server;

/// <summary>A new name for a card. Whoever shows names elsewhere hears the deed <see cref="Renamed"/>.</summary>
internal sealed class RenameCards(World world) : Feature
{
    private const int Card = 101101, Price = 931001;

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
        role.Take(Card, (int)world.Constant(Price));
        role.Rename(wish.name);
        world.Get<Places>().ShowAnew(role);
    }
}
