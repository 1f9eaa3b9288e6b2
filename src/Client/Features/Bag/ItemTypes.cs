namespace Client;

/// <summary>The types of items that <see cref="ITEM_TYPE"/> has no name for.</summary>
public static class ItemTypes
{
    public const ITEM_TYPE Title = (ITEM_TYPE)30;
    public const ITEM_TYPE OfferPackage = (ITEM_TYPE)59;
    public const ITEM_TYPE TimeGift = (ITEM_TYPE)60;
    public const ITEM_TYPE RedPieces = (ITEM_TYPE)70;
    public const ITEM_TYPE WeaponLesson = (ITEM_TYPE)73;

    extension(ResItem row)
    {
        public ITEM_TYPE Kind => (ITEM_TYPE)row.type;

        /// <summary>The name in the colour of its quality.</summary>
        public string ColouredName => BaseUI.GetqulityColor(row.quality) + row.name;
    }
}
