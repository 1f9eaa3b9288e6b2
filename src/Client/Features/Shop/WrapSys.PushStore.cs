namespace Client;

/// <summary>Offers that the shop makes by itself, picked by the hero's level and by how much of a patron he is.</summary>
public static partial class WrapSys
{
    /// <summary>The first of three constants: the highest patron level of each class.</summary>
    private const int PushStoreClasses = 1160001;

    /// <summary>Nothing needs preparing: class and level are worked out whenever they are asked for, so none outlasts its hero.</summary>
    public static void PushStoreSys_Init() { }

    /// <summary>1 to 3; -1 for patrons above all classes.</summary>
    public static int PushStoreSys_GetHeroPlayerType() =>
        Enumerable.Range(1, 3).FirstOrDefault(type => VipSys.Instance.GetVipLv() <= ConstantsData.GetIntValue(PushStoreClasses + type - 1), -1);

    /// <summary>The level, rounded up to tens.</summary>
    public static int PushStoreSys_GetHeroLevel() => (CAccMgr_Level + 9) / 10 * 10;

    public static ResPushStore? PushStoreSys_GetResPushStore(int type, int playerType, int level, int param) =>
        TableLoader.Instance.Find<ResPushStore>(new ResPushStoreID(playerType, level, type, param));

    public static ResPushStore? PushStoreSys_GetHeroResPushStore(int type, int param) =>
        PushStoreSys_GetResPushStore(type, PushStoreSys_GetHeroPlayerType(), PushStoreSys_GetHeroLevel(), param);

    public static void PushStoreSys_AddHeroPushStore(int type, int param) => PushStoreSys_AddHeroPushStore(PushStoreSys_GetHeroResPushStore(type, param));

    public static void PushStoreSys_AddHeroPushStore(ResPushStore? resPushStore)
    {
        if (resPushStore != null)
        {
            EventSys.Instance.AddEvent(Event.AddToPushStore, resPushStore.mallId, resPushStore.needNum);
        }
    }
}
