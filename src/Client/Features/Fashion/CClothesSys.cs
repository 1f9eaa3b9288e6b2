namespace Client;

/// <summary>
/// What players wear without a costume: the looks that the weakest piece of their equipment gives, or those of their calling. Also dresses
/// other players as the area server says.
/// </summary>
[RegisterSystem(typeof(CClothesSys), isInitNeed: false)]
public sealed class CClothesSys : TCoreSystem<CClothesSys>, IInitializeable
{
    private const string RedDataFile = "ClothRedData.bytes";

    private ClothRedData m_redData = new();

    /// <summary>No costume hides the equipment.</summary>
    public bool m_avatarHide => (FashionSys.Instance?.curWearFashionID ?? 0) == 0;

    public void Init()
    {
        EventSys.Instance.AddHandler(Event.UpdateOtherPlayerInfo, HandleOtherPlayerChangeSuit);
        LoadData();
    }

    /// <summary>The looks that the hero's own equipment gives.</summary>
    public int getCurSuitAvatarId() => GameActorManager.ThisInstance.GetHeroActor()?.attributeComponent is { scenePlayerData: { } hero } attributes
        ? getCurSuitAvatarId(hero.m_minstar, hero.m_minlevel, attributes.sex)
        : CAccMgr.Instance.Profession;

    /// <param name="mStar">The stars of the weakest piece.</param>
    /// <param name="mLevel">Has no influence.</param>
    /// <param name="sex">Whose looks.</param>
    public int getCurSuitAvatarId(int mStar, int mLevel, Sex sex)
    {
        var row = TableLoader.Instance.Find<ResEquipSuitBuff>(mStar);
        var look = sex switch { Sex.Female => row?.prefabFemale, Sex.Male => row?.prefab, _ => 0 };
        return FashionSys.OnHero(look ?? 0);
    }

    public string getCurSuitModelName() => ModelOf(getCurSuitAvatarId());

    public string getCurSuitModelName(int mStar, int mLevel, Sex sex) => ModelOf(getCurSuitAvatarId(mStar, mLevel, sex));

    public ResAvatar? getClothesItem(int model) => TableLoader.Instance.Find<ResAvatar>(model);

    public int GetAvatarProfession(int model) => getClothesItem(model)?.profession ?? 1;

    /// <summary>A change of equipment or its stars may change the looks.</summary>
    public void updateStarAndLevel(SCPackage msg, bool isEquipAwake)
    {
        if ((isEquipAwake ? msg.body?.equipAwakeRsp?.suit : msg.body?.equipSuitChangeRsp) is not { } suit)
        {
            return;
        }
        if (!isEquipAwake)
        {
            // What the forge completes, it celebrates first.
            EquipSys.Instance.historyMaxStarLevel = Math.Max(EquipSys.Instance.historyMaxStarLevel, suit.star);
        }
        if (GameActorManager.ThisInstance.GetHeroActor() is { } hero)
        {
            hero.attributeComponent.SetMinStartAndMinLevel(suit.star, suit.level);
            // The gems of a slot count only while a piece is worn there.
            hero.viewComponent.RefreshHalo();
            if (getCurSuitAvatarId() is var look && look != hero.m_CurrentPrefabID && m_avatarHide)
            {
                GameActorManager.ThisInstance.ChangePlayerModel(hero, (uint)look);
            }
        }
        EventSys.Instance.AddEvent(Event.RedPoint_CheckEvent, RedPointEventType.touxian);
    }

    /// <summary>The looks of the same kind for the hero's own sex.</summary>
    public int GetMatchedAvatarID(int original_id) =>
        (original_id % 1000) - (original_id % 10) + (CAccMgr.Instance.Sex == Sex.Female ? 2000 : 1000);

    /// <summary>Whether two players' costumes for weapons are the same.</summary>
    public static bool CompareWeaponAvatars(Dictionary<int, int>? dict1, Dictionary<int, int>? dict2) =>
        dict1 != null && dict2 != null && dict1.Count == dict2.Count && dict1.All(pair => dict2.TryGetValue(pair.Key, out var other) && other == pair.Value);

    /// <summary>The costume of the same name that is in a list: the item itself, else the last of its kind; -1 for none.</summary>
    public int GetSameNameClothes(Dictionary<int, CClothesItem> dic, CClothesItem item)
    {
        if (dic.ContainsKey(item.m_chothesId))
        {
            return item.m_chothesId;
        }
        var name = getClothesItem(item.m_chothesId)?.name;
        return dic.Keys.Where(id => name != null && getClothesItem(id)?.name == name).DefaultIfEmpty(-1).Last();
    }

    public void LoadData() => m_redData = TarvoTools.LoadFile<ClothRedData>(RedDataFile) ?? new();

    public void SavaData() => TarvoTools.SaveFile(RedDataFile, m_redData);

    /// <summary>The player has seen the wardrobe today.</summary>
    public void ReadData()
    {
        m_redData.day = Clock.Now.Day;
        SavaData();
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshMainUIRedPoint);
    }

    public string ModelOf(int look) => getClothesItem(look) is { prefeb.Length: > 0 } row ? row.prefeb : GameRoot.Instance!.DefalutClothesName;

    private void HandleOtherPlayerChangeSuit(SceneActor actor, SCAreaUpdateModelInfo update)
    {
        if (update.model is not { } model)
        {
            Log.Error("没有收到服务器下发的最小星星和最小等级");
            return;
        }
        if (actor.m_IsHero && TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.appearance_ui_window) == true)
        {
            return;
        }
        actor.attributeComponent.scenePlayerData?.m_avatar = model.avatar;
        if (model.avatar != actor.m_CurrentPrefabID)
        {
            GameActorManager.ThisInstance.ChangePlayerModel(actor, (uint)model.avatar);
        }
        Dictionary<int, int> weapons = [];
        foreach (var costume in model.avatar_weapons)
        {
            weapons[costume.set] = costume.id;
        }
        if (!CompareWeaponAvatars(actor.attributeComponent.WeaponAvatar, weapons))
        {
            actor.attributeComponent.WeaponAvatar = weapons;
        }
    }

    /// <summary>A costume in the wardrobe. The flags are 1 for yes.</summary>
    public sealed class CClothesItem(int id, int isLock)
    {
        public int m_chothesId = id;
        public int m_isLock = isLock;
        public int m_isWear;
        public int m_isOwn;
        public bool m_hasActivated;

        /// <summary>When it is gone; -1 for never.</summary>
        public long m_limitTime = -1;
    }

    /// <summary>What a costume adds to an attribute, now and on the next level.</summary>
    public sealed class CAttributeLabelData(string attriName, int curValue, int nextValue)
    {
        public string m_attriName = attriName;
        public int m_curValue = curValue;
        public int m_nextValue = nextValue;
    }
}
