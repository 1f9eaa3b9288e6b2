/*
 * Checks what a hero is given from outside: gift codes, and a card that another player buys for
 * him. Both must work once and no more, which the counts in the bag prove.
 */
namespace Server.Tests;

public sealed class PresentTests
{
    private const int Card = 100150;

    [Fact]
    public void A_code_works_once_for_each_hero()
    {
        using var server = new TestServer();
        var (first, second) = (server.Join(), server.Join("Diao Chan"));
        static CS_ERRNO Redeem(Peer player, string code) => player.Try(CS_CMD.CS_LOGIC_CMD_CHANGE_CODE, new() { ChangeCodeReq = new() { code = code } });

        // Blanks around the code and small letters are accepted, and the second try shows that
        // both spellings are one code. The other hero can still use it.
        Assert.Equal(
            [0, CS_ERRNO.ERROR_GIFT_BAG_CODE_EXCHANGED, 0, CS_ERRNO.ERROR_GIFT_BAG_CODE_NOT_EXIST],
            (CS_ERRNO[])[Redeem(first, " silkroad "), Redeem(first, "SILKROAD"), Redeem(second, "SILKROAD"), Redeem(second, "SILK")]);
        Assert.Equal(3, first.Count(428900));
    }

    [Fact]
    public void A_card_is_paid_for_once_reaches_who_is_away_and_renames_him()
    {
        using var server = new TestServer();
        var (giver, friend) = (server.Join(), server.Join("Diao Chan"));
        giver.Gm($"item {Items.BoundDiamonds} 300");
        var diamonds = giver.Count(Items.BoundDiamonds);
        friend.Dispose();
        // The friend is named twice on purpose: he must be charged for and served once. Diamonds
        // themselves cannot be sent.
        CSBagSendItemReq gift = new() { id = Items.Diamonds, rid = { friend.Id, friend.Id } };
        Assert.NotEqual(default, giver.Try(CS_CMD.CS_LOGIC_CMD_BAG_SEND_ITEM, new() { bagSendItemReq = gift }));
        gift.id = Card;
        giver.Do(CS_CMD.CS_LOGIC_CMD_BAG_SEND_ITEM, new() { bagSendItemReq = gift });
        Assert.Equal(diamonds - 100, giver.Count(Items.BoundDiamonds));

        friend = server.Join("Diao Chan");
        friend.Do(CS_CMD.CS_LOGIC_CMD_RENAME, new() { RenameReq = new() { name = "Moon", isItem = true } });
        // No card is left after the renaming, so exactly one had arrived while he was away.
        Assert.Equal(("Moon", 0), (friend.With(role => role.Name), friend.Count(Card)));
    }
}
