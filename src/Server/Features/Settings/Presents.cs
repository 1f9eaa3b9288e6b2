namespace Server;

/// <summary>Gift codes, each once for a hero, and rename cards that one player buys for others.</summary>
internal sealed class Presents(World world) : Feature
{
    private const int MostReceivers = 200;

    [Stored("gift-codes")]
    private sealed class Redeemed
    {
        public List<int> Ids = [];
    }

    /// <summary>There is a present for fetching the rest of a small edition. Ours is whole from the start.</summary>
    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW), AddsTo(CS_CMD.CS_LOGIC_CMD_GET_PARCEL_PRIZE)]
    private static void TellOfParcel(Role role, SCPackageBody answer) => answer.getParcelPrize = new() { is_picked = true };

    /// <summary>Neither capitals nor blanks round it matter.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_CHANGE_CODE)]
    private Answer Redeem(Role role, CSChangeCodeReq wish)
    {
        var gift = world.Tables.All<ResGiftCode>().FirstOrDefault(row => row.code.Equals(wish.code?.Trim(), StringComparison.OrdinalIgnoreCase))
            .OrRefuse(CS_ERRNO.ERROR_GIFT_BAG_CODE_NOT_EXIST);
        Refuse.If(role.Get<Redeemed>().Ids.Contains(gift.ID), CS_ERRNO.ERROR_GIFT_BAG_CODE_EXCHANGED);
        role.Get<Redeemed>().Ids.Add(gift.ID);
        var lots = Lot.Of(gift.items);
        role.Give(lots);
        SCChangeCodeRsp answer = new();
        answer.items.AddRange(lots.Select(lot => lot.ToItem()));
        return new SCPackageBody { changeCodeRsp = answer };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_BAG_SEND_ITEM)]
    private void GiveCards(Role role, CSBagSendItemReq wish)
    {
        Refuse.Unless(wish.id == RenameCards.GiftCard && wish.rid.Count is > 0 and <= MostReceivers && !wish.rid.Contains(role.Id));
        var receivers = wish.rid.Distinct().Select(id => role.Zone.FindRole(id).OrRefuse(CS_ERRNO.ERRNO_ROLE_NOT_EXIST)).ToList();
        role.Take(Items.BoundDiamonds, receivers.Count * (int)world.Constant(EnumConstants.EC_CardPrice));
        receivers.ForEach(receiver => receiver.Give(wish.id, 1));
    }
}
