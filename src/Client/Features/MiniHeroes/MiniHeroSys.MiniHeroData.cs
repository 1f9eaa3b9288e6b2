namespace Client;

public sealed partial class MiniHeroSys
{
    /// <summary>An owned mini hero, or one of a kind that nobody owns. The windows share it, and see its changes.</summary>
    [ScriptVisible]
    public sealed class MiniHeroData
    {
        /// <summary>The parent who adopted it.</summary>
        public MasterData? master;

        /// <summary>The second parent, if they are married.</summary>
        public MasterData? partner;

        /// <summary>It lives in the house, and may go on journeys.</summary>
        public bool isActive;
        public long buyTime;
        public long buy_rid;
        public SCTravelCardAction? m_state = new();

        /// <summary>What all its pictures give together, by the kind of attribute.</summary>
        public Dictionary<int, int> totalPictureAttrDic = [];
        public string name = "";

        /// <summary>Up to this second the player has read the guest book.</summary>
        public long readTime;
        public MiniHeroID? miniHeroID;
        public ResTravelMonster? resData;
        public List<PictureData> pictureList = [];

        /// <summary>Food in the first three places, then travel items.</summary>
        public List<MiniHeroEquipData> equipList = [];
        public int pictureTotalScore;

        /// <summary>Pieces of pictures; they raise the whole ones.</summary>
        public List<CSItem> pictureChips = [];

        /// <summary>The guest book, oldest first.</summary>
        public List<SCTravelMsg> messageList = [];

        /// <summary>The messages that tell of affinity.</summary>
        public List<SCTravelMsg> aff_messageList = [];

        /// <summary>A mini hero of a kind, whom nobody owns.</summary>
        public MiniHeroData(ResTravelMonster row) => resData = TableLoader.Instance.Find<ResTravelMonster>(row.ID);

        public MiniHeroData(SCTravelCardInfo netInfo)
        {
            miniHeroID = new(netInfo.id, netInfo.guid);
            name = netInfo.name ?? "";
            buyTime = netInfo.buy_time;
            isActive = netInfo.active;
            buy_rid = netInfo.buy_rid;
            (messageList, aff_messageList, readTime) = ([.. netInfo.msgs], [.. netInfo.aff_msgs], netInfo.read_msg_time);
            SetParents(netInfo);
            equipList = Instance.GenerateMiniHeroEquipList(netInfo);
            TakePictures(netInfo);
            // Those that it had before are no news.
            pictureList.ForEach(static picture => picture.isNew = false);
            m_state = netInfo.action;
            resData = TableLoader.Instance.Find<ResTravelMonster>(netInfo.id);
        }

        /// <summary>The parent who is not the player.</summary>
        internal MasterData? Other => master?.rid == CAccMgr.Instance.RID ? partner : master;

        internal MasterData? Own => master?.rid == CAccMgr.Instance.RID ? master : partner;

        private ResTravelRegion? Region => TableLoader.Instance.Find<ResTravelRegion>(resData?.regionID ?? 0);

        /// <summary>How far its road leads, as a part of the way to the last city; above 1 with much in the bundle.</summary>
        public float GetMiniHeroTravelDistancePercent() => Region?.city is [.., { distance: > 0 and var whole }]
            ? (resData!.distance + equipList.Sum(piece => piece.distance)) / (float)whole : 0;

        /// <summary>What the other parent has written since the player last looked.</summary>
        public int GetUnreadMessageNum() => messageList.Count(message => message.rid != CAccMgr.Instance.RID && message.time > readTime);

        public bool CheckHasPicture(int picID) => GetPicture(picID) != null;

        public PictureData? GetPicture(int id) => pictureList.Find(picture => picture.pictureID == id);

        public void SetPicHasView(int id) => GetPicture(id)?.isNew = false;

        /// <param name="index">The place of a city in the region.</param>
        public bool CheckHasCityPicture(int index) =>
            Region?.city.ElementAtOrDefault(index) is { } city && pictureList.Exists(picture => picture.belongCities == city.ID);

        public int GetCityIndex(int cityID) => Region?.city.FindIndex(city => city.ID == cityID) ?? -1;

        public void CaculatorPictureAttrDic()
        {
            pictureTotalScore = 0;
            totalPictureAttrDic.Clear();
            foreach (var row in pictureList.Select(PictureData.RowOf).OfType<ResPictureLevelUp>())
            {
                row.attr.ForEach(line => totalPictureAttrDic[line.type] = totalPictureAttrDic.GetValueOrDefault(line.type) + line.value);
                pictureTotalScore += row.score;
            }
        }

        /// <summary>Pictures and pieces as the server has them.</summary>
        internal void TakePictures(SCTravelCardInfo card)
        {
            pictureChips = card.pic_costs;
            pictureList = card.pics.ConvertAll(picture => new PictureData(picture.id, picture.level) { isNew = GetPicture(picture.id)?.isNew ?? true });
            CaculatorPictureAttrDic();
        }

        private void SetParents(SCTravelCardInfo card)
        {
            var (hero, marriage) = (CAccMgr.Instance, MarriageSys.Instance.GetCurMarriage());
            int AffinityOf(long rid) => card.affinitys.Find(line => line.rid == rid)?.affinity ?? 0;
            if (marriage == null)
            {
                if (card.affinitys.Exists(line => line.rid == hero.RID))
                {
                    master = new(hero.RID, AffinityOf(hero.RID), TableLoader.Instance.Find<ResAvatar>(hero.Profession)?.ID ?? 0, hero.Name);
                }
                else
                {
                    Log.Error("Data Error : The MiniHero is not yours!");
                }
                return;
            }
            MasterData groom = new(marriage.groom.rid, AffinityOf(marriage.groom.rid), marriage.groomAvatar, marriage.groom.name);
            MasterData bride = new(marriage.bride.rid, AffinityOf(marriage.bride.rid), marriage.brideAvatar, marriage.bride.name);
            var (mine, theirs) = marriage.groom.rid == hero.RID ? (groom, bride) : (bride, groom);
            (master, partner) = card.buy_rid == hero.RID ? (mine, theirs) : (theirs, mine);
        }
    }
}
