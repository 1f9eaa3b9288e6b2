namespace Client;

public sealed partial class CIAPSys
{
    /// <summary>A product as this player sees it: it reads otherwise before its first purchase.</summary>
    public sealed class CDiamond
    {
        public readonly int ID, type, RMB, diamond, fRewardnum, norRewardnum, showRank, perDayGive, gifts_id, PublicGiftsID, Rewardnum;
        public readonly string name, icon, itemIcon, ProductID, Describe, productName = "";

        public CDiamond(DiamondInfo row)
        {
            var wasBought = VipSys.Instance.CheckProductEverBuy(row.ID);
            (ID, icon, itemIcon, type, RMB, diamond, Describe) = (row.ID, row.icon, row.itemicon, row.type, row.RMB, row.diamond, row.Describe);
            (fRewardnum, norRewardnum, showRank, perDayGive) = (row.fRewardnum, row.norRewardnum, row.showRank, row.perDayGive);
            (gifts_id, PublicGiftsID, Rewardnum, name) = (row.gifts_id, row.PublicGiftsID, row.Rewardnum, wasBought ? row.name : row.nameExt);
            ProductID = row.IOSProductID is { Length: > 0 } && (Edition.CheckisKoreaIos() || Edition.CheckIsPersia() || Edition.CheckIsNewAmericaAndroid())
                ? row.IOSProductID
                : wasBought ? row.ProductID : row.ProductExtID;
            if (type is 1 or 2 && Edition.CheckIsPrePublish() && Edition.CheckIsVellinChannel())
            {
                (productName, name) = (name, type == 2 ? "30元钻石包" : $"{RMB}元钻石箱");
            }
        }

        public string GetShowRMB() => FixShowRMB(RMB);
    }
}
