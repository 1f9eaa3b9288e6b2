namespace Client;

/// <summary>What the mini heroes carry on their journeys.</summary>
public sealed partial class MiniHeroSys
{
    /// <summary>The places in a bundle, and those of them for each of its two kinds of things.</summary>
    internal const int BundlePlaces = 6, PlacesOfAKind = 3;

    internal const int Food = (int)ITEM_TYPE.TYPE_TravelFood, Gear = (int)ITEM_TYPE.TYPE_TravelItem;

    /// <summary>The bundle by its places: food first, and travel items from the fourth place on.</summary>
    public List<MiniHeroEquipData> GenerateMiniHeroEquipList(SCTravelCardInfo cardInfo)
    {
        List<MiniHeroEquipData> bundle = [];
        // What no table knows has no place.
        cardInfo.items.RemoveAll(item => TypeOf(item.id) == 0);
        cardInfo.items.Sort((one, other) => TypeOf(one.id) - TypeOf(other.id));
        foreach (var item in cardInfo.items.TakeWhile(_ => bundle.Count < BundlePlaces))
        {
            while (TypeOf(item.id) != Food && bundle.Count < PlacesOfAKind)
            {
                bundle.Add(new());
            }
            bundle.Add(new(item));
        }
        return bundle;
    }

    public bool CheckCurMiniHeroGearHasEmptyByType(MiniHeroData hero, int type) =>
        hero.equipList.Count(piece => TypeOf(piece.equipItemID) == type) < PlacesOfAKind;

    /// <summary>The place of a thing in the bundle of the current mini hero; 0 when it isn't there.</summary>
    public int FindCurMiniHeroGearHasEquipByID(int id) =>
        Math.Max(0, m_curMiniHero?.equipList.Take(BundlePlaces).ToList().FindIndex(piece => piece.equipItemID == id) ?? 0);

    /// <summary>Only checks; <see cref="SendUnEquipItemReq"/> takes things out.</summary>
    public void UnEquipTravelGear(int index)
    {
        if (m_curMiniHero?.equipList.ElementAtOrDefault(index) == null)
        {
            Log.Error("Error : The Equip has not equiped !");
        }
    }

    /// <param name="hero">Whose bundle.</param>
    /// <param name="item">What to put into it, from the bag.</param>
    public void EquipTravelGear(MiniHeroData hero, WeaponBagItem item)
    {
        const int FullOfFoodText = 6200014, FullOfItemsText = 6200015;
        if (item.m_travelEquip != null && CheckCurMiniHeroGearHasEmptyByType(hero, item.m_type))
        {
            SendEquipItemReq(hero, item.m_travelEquip, null, static () => Events.AddEvent(Event.MiniHeroEquipChange));
        }
        else if (item.m_type is Food or Gear)
        {
            BaseUI.ShowTips(item.m_type == Food ? FullOfFoodText : FullOfItemsText);
        }
    }

    /// <param name="hero">Whose bundle.</param>
    /// <param name="data">What goes in.</param>
    /// <param name="replaceData">What comes out for it, if anything.</param>
    /// <param name="cb">Runs when it is done.</param>
    public void SendEquipItemReq(MiniHeroData hero, MiniHeroEquipData data, MiniHeroEquipData? replaceData, Action? cb)
    {
        CSTravelEquip wish = new() { guid = hero.miniHeroID?.guid ?? 0, item_id = data.equipItemID };
        if (replaceData != null)
        {
            (wish.replace_rid, wish.replace_item_id) = (replaceData.belongRid, replaceData.equipItemID);
        }
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TRAVEL_EQUIP, new() { travelEquip = wish }, answer => OnBundle(answer, cb));
    }

    public void SendUnEquipItemReq(MiniHeroData hero, MiniHeroEquipData data, Action? cb) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_TRAVEL_UNEQUIP,
        new() { travelUnequip = new() { guid = hero.miniHeroID?.guid ?? 0, item_id = data.equipItemID, item_rid = data.belongRid } },
        answer => OnBundle(answer, cb));

    internal static int TypeOf(int item) => TableLoader.Instance.Find<ResItem>(item)?.type ?? 0;

    private void OnBundle(SCPackage answer, Action? cb)
    {
        if (answer.body?.travelCardInfo != null)
        {
            HandleMiniHeroEquipChange(answer);
            cb?.Invoke();
        }
    }

    private void HandleMiniHeroEquipChange(SCPackage push)
    {
        if (push.body?.travelCardInfo is { } card)
        {
            GetMiniHeroByGuid(card.guid)?.equipList = GenerateMiniHeroEquipList(card);
        }
    }
}
