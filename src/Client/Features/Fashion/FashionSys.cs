using FashionLockType = Client.FashionState.FashionLockType;
using FashionType = Client.FashionState.FashionType;

namespace Client;

/// <summary>The hero's costumes for body, weapons and artifact: which there are, which he owns and which he wears.</summary>
[RegisterSystem(typeof(FashionSys), isInitNeed: false)]
public sealed partial class FashionSys : TCoreSystem<FashionSys>, IInitializeable, IResetable
{
    /// <summary>Looks below this id belong to callings and suits.</summary>
    public const int FirstCostume = 8000;

    private const string Dot = "shizhuang";
    private const int WeaponsConstant = 915207, ArtifactsConstant = 915208, ArtifactFunction = 105;

    /// <summary>The costume that the weapons of each series wear. The hero's actor holds this same map.</summary>
    public Dictionary<int, int> curWearWeaponAvatars { get; } = [];

    /// <summary>The series of which a costume can be activated.</summary>
    public readonly HashSet<int> weaponHasRedPoint = [];

    private readonly Dictionary<int, FashionState> m_fashionDic = [];
    private bool isShowRedPointCloth, isShowRedPointShenqi;

    /// <summary>The costume that he wears; 0 for none.</summary>
    public int curWearFashionID { get; private set; }

    public int curWearShenqiFashionID { get; private set; }

    private static SceneActor? Hero => ActorManager.Instance.GetHeroActor();

    public void Init()
    {
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, Dot, CheckRedPoint);
        EventSys.Instance.AddHandler(Event.BagChange, ChangeFashionState);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_AVATAR_EXPIRE_PUSH, OnExpired);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_AVATAR_NOTIFY_GET, OnObtained);
    }

    public void Reset()
    {
        (curWearFashionID, curWearShenqiFashionID) = (0, 0);
        curWearWeaponAvatars.Clear();
        m_fashionDic.Clear();
        ClearRedFlags();
        DropLists();
    }

    public void InitData(SCPackage msg)
    {
        InitFashionDic();
        if (msg.body?.avatarGetRsp is { } owned)
        {
            ResetFashionState(owned);
        }
    }

    public FashionState? GetFashionStateByID(int id) => m_fashionDic.GetValueOrDefault(id);

    public FashionState? GetCurFashionState() => GetFashionStateByID(curWearFashionID);

    public FashionState? GetCurShenqiState() => GetFashionStateByID(curWearShenqiFashionID);

    public FashionState? GetCurWeaponState(int weapon_set) => GetFashionStateByID(curWearWeaponAvatars.GetValueOrDefault(weapon_set));

    public List<string>? GetConditionsByID(int id) => GetFashionStateByID(id)?.m_conditions;

    public List<string>? GetAttributesByID(int id) => GetFashionStateByID(id)?.m_attributes;

    public bool isEnoughItem(int id, int num) => PackSys.Instance.GetItemByID(id).num >= num;

    public bool CheckWeaponAvatarAvailable() => ConstantsData.GetIntValue(WeaponsConstant) == 1;

    public bool IsOpenShenqiFashion() =>
        ConstantsData.GetIntValue(ArtifactsConstant) == 1 && OpenFunctionAdvanceSys.Instance.CheckConditionFitById(ArtifactFunction);

    public bool CheckRedPoint() => CheckRedPointCloth() || CheckRedPointWeapon() || CheckRedPointShenqi();

    public bool CheckRedPointCloth() => isShowRedPointCloth;

    public bool CheckRedPointWeapon() => weaponHasRedPoint.Any(EquipSys.Instance.CheckHasUnlockWeapon);

    public bool CheckRedPointShenqi() => isShowRedPointShenqi && OwnArtifact() != null;

    public bool CheckRedPointWeaponSet(int set) => weaponHasRedPoint.Contains(set) && EquipSys.Instance.CheckHasUnlockWeapon(set);

    /// <summary>The costume, else the looks of the suit.</summary>
    public int getCurAvatarID() => curWearFashionID != 0 ? OnHero(curWearFashionID) : CClothesSys.Instance.getCurSuitAvatarId();

    /// <summary>The hero's looks in some clothes, with his own head; 0 for his first ones.</summary>
    public static int OnHero(int clothes) => HeroLooks.In(CAccMgr.Instance.Profession, clothes);

    /// <summary>The model of some looks: 0 stands for those of the hero's calling, and unknown ones give a beginner's.</summary>
    public string getClothesModelName(int model) => CClothesSys.Instance.ModelOf(model == 0 ? CAccMgr.Instance.Profession : model);

    /// <summary>The model of what the hero wears; without a costume that of his calling: the suit does not count.</summary>
    public string getCurClothesModelName() => getClothesModelName(OnHero(curWearFashionID));

    /// <summary>The model that the hero is seen in.</summary>
    public string getCurShowClothesName() => Hero?.attributeComponent switch
    {
        { scenePlayerData: null } => getClothesModelName((int)ConstantsData.GetValue(EnumConstants.EC_PrologueLook)),
        { scenePlayerData: { } hero } when curWearFashionID != 0 => getClothesModelName(hero.m_avatar),
        _ => CClothesSys.Instance.getCurSuitModelName(),
    };

    /// <summary>The piece whose model a weapon's costume shows.</summary>
    public EquipData? getWeaponModelData(int model) => int.TryParse(CClothesSys.Instance.getClothesItem(model)?.prefeb, out var piece) ? new(piece) : null;

    /// <summary>The weapon that he is seen with: a costume, or the one that he holds.</summary>
    public EquipData? getCurShowWeaponEquip()
    {
        var held = EquipSys.Instance.GetMainWeapon(WeaponSwapType.Normal);
        return held?.m_tableData is { } row && curWearWeaponAvatars.TryGetValue(row.set, out var costume) ? getWeaponModelData(costume) ?? held : held;
    }

    /// <summary>Looks anew at what can be activated.</summary>
    public void ChangeFashionState()
    {
        ClearRedFlags();
        foreach (var state in m_fashionDic.Values)
        {
            if ((state.avatar.sex == 0 || IsOwnSex(state)) && !(state.IsUnlock && state.avatar.oriclothID != state.m_avatarID))
            {
                state.RefreshLockType(false);
            }
        }
        RefreshRedPoint();
        TellChange();
    }

    internal void MarkActivatable(FashionState state)
    {
        isShowRedPointCloth |= state.mFashionType == FashionType.Avatar;
        isShowRedPointShenqi |= state.mFashionType == FashionType.Shenqi;
        if (state.mFashionType == FashionType.Weapon)
        {
            weaponHasRedPoint.Add(state.avatar.weapon_set);
        }
    }

    private static bool IsOwnSex(FashionState state) => state.avatar.sex == (int)CAccMgr.Instance.Sex;

    private static void TellChange()
    {
        EventSys.Instance.AddEvent(Event.FashionStateChange);
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshHeadIcon);
    }

    private void RefreshRedPoint() => RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, Dot);

    private void ClearRedFlags()
    {
        (isShowRedPointCloth, isShowRedPointShenqi) = (false, false);
        weaponHasRedPoint.Clear();
    }

    private void InitFashionDic()
    {
        m_fashionDic.Clear();
        DropLists();
        foreach (var row in TableLoader.Instance.All<ResAvatar>().Where(row => row.ID >= FirstCostume && !HeroLooks.IsDressed(row.ID)))
        {
            m_fashionDic[row.ID] = new(row);
        }
    }

    private void ResetFashionState(SCAvatarGetRsp owned)
    {
        (curWearFashionID, curWearShenqiFashionID) = (owned.avatar, owned.fabao_id);
        DropLists();
        foreach (var state in m_fashionDic.Values)
        {
            (state.time, state.mLockType) = (0, FashionLockType.Lock);
        }
        owned.own.ForEach(costume => Own(costume.id, costume.timeout));
        curWearWeaponAvatars.Clear();
        foreach (var weapon in owned.avatar_weapons.Where(weapon => weapon.id != 0))
        {
            curWearWeaponAvatars[weapon.set] = weapon.id;
        }
        ChangeFashionState();
    }

    private void Own(int id, int timeout)
    {
        if (GetFashionStateByID(id) is { } state)
        {
            (state.time, state.mLockType) = (timeout != 0 ? timeout : FashionState.ForGood, FashionLockType.Unlock);
        }
    }
}
