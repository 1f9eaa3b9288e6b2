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
            ID = row.ID;
            icon = row.icon;
            itemIcon = row.itemicon;
            type = row.type;
            RMB = row.RMB;
            diamond = row.diamond;
            Describe = row.Describe;
            fRewardnum = row.fRewardnum;
            norRewardnum = row.norRewardnum;
            showRank = row.showRank;
            perDayGive = row.perDayGive;
            gifts_id = row.gifts_id;
            PublicGiftsID = row.PublicGiftsID;
            Rewardnum = row.Rewardnum;
            name = wasBought ? row.name : row.nameExt;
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
