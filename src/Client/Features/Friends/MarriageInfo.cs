namespace Client;

/// <summary>A couple: who they are, since when, and what their wedding has brought them.</summary>
public sealed class MarriageInfo
{
    private const int Groom = 1, Bride = 2;

    public MarriageLevel level;
    public long serialID;
    public MarriagePartner groom = new(), bride = new();

    /// <summary>The moment of the wedding.</summary>
    public int date;

    public int ringID, titleID;
    public bool hadParade;

    /// <summary>The wedding clothes, which go by each one's sex.</summary>
    public int groomAvatar, brideAvatar;

    public int groomMount = -1, brideMount = -1;

    public MarriageInfo(SCMarryInfoRsp info)
    {
        MarriagePartner Spouse(int part) =>
            info.data.FindLast(entry => entry.c_type == part) is { } spouse ? new(spouse.mate_rid, spouse.name, (Sex)spouse.sex) : new();
        Initialize(info.serial_id, info.carat, Spouse(Groom), Spouse(Bride), info.marriage_time, info.is_celebrated);
    }

    public void Initialize(long serial_id, int carat, MarriagePartner newGroom, MarriagePartner newBride, int marriage_time, bool is_celebrated)
    {
        serialID = serial_id;
        level = (MarriageLevel)carat;
        groom = newGroom;
        bride = newBride;
        date = marriage_time;
        hadParade = is_celebrated;
        if (TableLoader.Instance.Find<ResWedding>(carat) is { } row)
        {
            int ClothesOf(MarriagePartner spouse) =>
                TableLoader.Instance.Find<ResItem>(spouse.sex == Sex.Male ? row.groom_avatarID : row.bride_avatarID)?.avatarID ?? 0;
            ringID = row.ringID;
            titleID = row.chenghaoid;
            groomAvatar = ClothesOf(groom);
            brideAvatar = ClothesOf(bride);
            (groomMount, brideMount) = (row.groom_car == 0 ? -1 : row.groom_car, row.bride_car == 0 ? -1 : row.bride_car);
        }
    }

    public MarriagePartner? GetPartner(long rid) => IsBride(rid) ? groom : IsGroom(rid) ? bride : null;

    public bool IsBride(long rid) => bride.rid == rid;

    public bool IsGroom(long rid) => groom.rid == rid;

    public bool IsBride() => IsBride(CAccMgr.Instance.RID);

    public bool IsGroom() => IsGroom(CAccMgr.Instance.RID);

    public bool IsPartner(long mRid, long oRid) => GetPartner(mRid)?.rid == oRid;

    public bool CheckParadeCondition() => level is MarriageLevel.medial or MarriageLevel.high;

    public bool CanParade() => !hadParade && CheckParadeCondition();

    public void EndParade() => hadParade = true;

    public int GetGroomMount() => groomMount;

    public int GetBrideMount() => brideMount;

    public int GetParadeMount() => IsGroom() ? GetGroomMount() : GetBrideMount();

    public int GetWeddingAvata() => IsGroom() ? groomAvatar : brideAvatar;
}
