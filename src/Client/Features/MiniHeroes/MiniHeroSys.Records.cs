namespace Client;

public sealed partial class MiniHeroSys
{
    /// <summary>One parent of a mini hero.</summary>
    [ScriptVisible]
    public sealed class MasterData(long id, int affinity, int avatar, string name)
    {
        public long rid = id;

        /// <summary>How much the mini hero likes this parent, in points.</summary>
        public int affinity = affinity;

        /// <summary>The row of the looks that the head is drawn from.</summary>
        public int avatar = avatar;
        public string name = name;
    }

    /// <summary>A thing in the bundle of a mini hero; without an item it only keeps a place free.</summary>
    [ScriptVisible]
    public sealed class MiniHeroEquipData
    {
        public int equipItemID;

        /// <summary>The parent who gave it.</summary>
        public long belongRid;

        /// <summary>How much farther the journey leads.</summary>
        public int distance;

        public MiniHeroEquipData() { }

        public MiniHeroEquipData(int id, long rid) => (equipItemID, belongRid) = (id, rid);

        public MiniHeroEquipData(SCTravelItem item) : this(item.id, item.rid) => distance = item.distance;
    }

    /// <summary>A picture card that a mini hero has brought home.</summary>
    [ScriptVisible]
    public sealed class PictureData
    {
        public bool active;
        public int pictureID;

        /// <summary>The city that it shows.</summary>
        public int belongCities;
        public string name = "";
        public int quality;

        /// <summary>Nobody has looked at it yet.</summary>
        public bool isNew;
        public string icon = "";
        public int level;

        /// <summary>What it gives at its level; null below level 1.</summary>
        public ResPictureLevelUp? resData;

        public PictureData() { }

        public PictureData(int pictureID, int level) : this(TableLoader.Instance.Find<ResPicture>(pictureID), level) { }

        public PictureData(ResPicture? row, int level)
        {
            this.level = level;
            if (row != null)
            {
                pictureID = row.ID;
                belongCities = row.citiesID;
                name = row.picture_name;
                quality = row.quality;
                icon = row.icon_name;
            }
            resData = level >= 1 ? RowOf(this) : null;
        }

        public static ResPictureLevelUp? RowOf(PictureData picture) =>
            TableLoader.Instance.Find<ResPictureLevelUp>(new PictureLevelUpID { quality = picture.quality, level = picture.level });

        public void ActivePicture() => (active, level, isNew) = (true, 1, true);
    }
}
