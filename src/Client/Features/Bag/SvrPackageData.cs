namespace Client;

/// <summary>The packages that the server defines, made to look like rows of the tables.</summary>
public sealed class SvrPackageData
{
    /// <summary>The item that lends them its type, quality and description.</summary>
    private const int Template = 600000;

    private readonly Dictionary<int, packInfo> m_packInfoDic = [];

    public static SvrPackageData Instance { get; } = new();

    public void AddPackInfoToDic(packInfo info) => m_packInfoDic[info.id] = info;

    public packInfo? GetPackInfoFromDic(int id) => m_packInfoDic.GetValueOrDefault(id);

    public ResItem? GetResItem(int id)
    {
        if (GetPackInfoFromDic(id) is not { } info)
        {
            return null;
        }
        var template = TableLoader.Instance.Find<ResItem>(Template);
        var row = RowOf(info, template);
        if (template == null || (ITEM_TYPE)info.gifttype is ItemTypes.OfferPackage or ItemTypes.TimeGift or ITEM_TYPE.TYPE_WeaPonSLBag)
        {
            row.type = info.gifttype;
        }
        row.describe = template?.describe ?? "";
        return row;
    }

    /// <summary>The row as a shop shows it.</summary>
    public ResItem? GetGMMallResItem(int id) => GetPackInfoFromDic(id) is { } info ? RowOf(info, TableLoader.Instance.Find<ResItem>(Template)) : null;

    public AwardItem? GetAwardItem(int id) => GetPackInfoFromDic(id) is { } info ? AwardOf(info, (ITEM_TYPE)info.gifttype == ITEM_TYPE.TYPE_RandomBag) : null;

    public AwardItem? GetSvrAwardItem(int id, int type) => GetPackInfoFromDic(id) is { } info ? AwardOf(info, false) : null;

    /// <summary>The row of the item table, else that of a package.</summary>
    internal static ResItem? ItemOrPackage(int id) => TableLoader.Instance.Find<ResItem>(id) ?? Instance.GetResItem(id);

    private static ResItem RowOf(packInfo info, ResItem? template) => new()
    {
        ID = info.id,
        icon = info.icon,
        icon1 = info.icon,
        name = info.maintitle,
        describe = info.subtitle,
        value = info.value,
        type = template?.type ?? 0,
        quality = template?.quality ?? 0,
        canSale = template?.canSale ?? 0,
    };

    private static AwardItem AwardOf(packInfo info, bool withSubtitle)
    {
        var award = new AwardItem
        {
            ID = info.id,
            maintitle = info.maintitle,
            subtitle = withSubtitle ? info.subtitle : "",
            ico = info.icon,
            timelimit = info.timeout,
            needitem = info.cost is { } cost ? new() { id = cost.id, num = cost.num } : null,
        };
        award.item.AddRange(info.item.Select(line => new AwardItemItem { id = line.id, num = line.num }));
        return award;
    }
}
