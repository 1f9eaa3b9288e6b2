namespace Client;

/// <summary>
/// Finds assets by kind and name, keeps each as a template with the instances made from it, and hands out instances: one that is
/// switched off is used again before a new one is made.
/// </summary>
public static class ResourceMgr
{
    private const string Template = ".prefab";

    private static readonly string[] s_folders =
    [
        "TarvoUI/Window/UIWindow/", "TarvoUI/Item/UIItem/", "TarvoUI/UICamera", "Prefab/monster/", "Prefab/SkillItem/",
        "Prefab/MapElement/", "Prefab/Weapon/", "Prefab/AnimatorController/", "Prefab/WeaponController/",
        "Prefab/AnimatorController/Monster/", "Prefab/Player/Hero/", "TarvoUI/Window/UIWindow/", "TarvoUI/Window/UIWindow/",
        "TarvoUI/Window/UIWindow/", "TarvoUI/Window/UIWindow/", "TarvoUI/Item/GuideItem/", "TarvoUI/Item/FightItem/",
        "TarvoUI/Item/CommonItem/", "TarvoUI/Window/UIWindow/", "Prefab/Player/Banner/", "TarvoUI/Item/ActivityItem/", "Prefab/Pet/",
        "Prefab/mount/", "Prefab/artifact/", "Prefab/Videos/", "Prefab/DrawDoFx/", "Prefab/wing/", "Prefab/SceneAnimation/",
        "TarvoUI/Item/PrefabRef/", "Common/Sounds/", "Common/Sounds/", "",
    ];

    /// <summary>The atlases that have their colour.</summary>
    private static readonly List<string> m_hasModifyAtalsName = [];

    private static Dictionary<RessKey, ResourceItem> m_ressDic = [];

    /// <summary>White until it is first needed.</summary>
    private static Color m_addColor = Color.White;

    public static string GetAssetPathByType(RessType ressType)
    {
        if (ressType is >= 0 and <= RessType.RT_None)
        {
            return s_folders[(int)ressType];
        }
        Log.Warning("[invalid ress type]" + ressType);
        return ressType.ToString();
    }

    public static string GetRessTypePath(RessType rt, string rn) =>
        PathUtils.ResourceRefPath + GetAssetPathByType(rt) + rn + rt switch { RessType.RT_Sound => ".mp3", RessType.RT_SoundMixer => ".mixer", _ => Template };

    public static string GetRessPath(RessKey rk) => GetAssetPathByType(rk.m_type) + rk.m_ressName;

    /// <summary>Loads without keeping a template of it here.</summary>
    public static EngineObject? LoadRes(RessType rt, string rn) => ResourceManager.Instance.LoadResource(GetRessTypePath(rt, rn), typeof(EngineObject));

    public static void LoadASyncRec(RessType rt, string rn, ResourceLoadedCallback callback) =>
        ResourceManager.Instance.LoadResourceAsync(GetRessTypePath(rt, rn), typeof(EngineObject), callback);

    /// <summary>Makes sure that a template is kept and hands over its holder; none when there is no such asset.</summary>
    /// <returns>The holder, or none when the load is under way or failed.</returns>
    public static OBContainer? InitContainer(RessType ressType, string ressName, RessStorgeType ressStorgeType, bool isSync, Action<OBContainer?>? action)
    {
        RessKey key = new(ressType, ressName);
        if (m_ressDic.TryGetValue(key, out var known))
        {
            action?.Invoke(known.m_obContainer);
            return known.m_obContainer;
        }
        if (!isSync)
        {
            LoadASyncRec(ressType, ressName, (asset, _, _, _) => action?.Invoke(asset == null ? null : Keep(key, asset, ressStorgeType).m_obContainer));
            return null;
        }
        var container = LoadRes(ressType, ressName) is { } loaded ? Keep(key, loaded, ressStorgeType).m_obContainer : null;
        action?.Invoke(container);
        return container;
    }

    public static EngineObject? InitAsset(
        RessType ressType, string ressName, RessStorgeType ressStorgeType = RessStorgeType.RST_Never, bool isSync = true) =>
        InitContainer(ressType, ressName, ressStorgeType, isSync, null)?.m_object;

    public static OBContainer? InitAssetWith2Param(RessType ressType, string ressName) =>
        InitContainer(ressType, ressName, RessStorgeType.RST_Never, true, null);

    public static ResourceItem? GetResourceItem(RessType ressType, string ressName) => m_ressDic.GetValueOrDefault(new RessKey(ressType, ressName));

    public static EngineObject? GetAsset(string fullPath) =>
        CheckAssets(fullPath) ?? ResourceManager.Instance.LoadResource(fullPath, typeof(EngineObject));

    public static EngineObject? CheckAssets(string fullPath) => m_ressDic.GetValueOrDefault(new RessKey(fullPath))?.m_obContainer.m_object;

    public static void InsertAsset(EngineObject? ob, string fullPath)
    {
        if (ob != null)
        {
            m_ressDic.TryAdd(new RessKey(fullPath), new ResourceItem(ob, RessStorgeType.RST_Never));
        }
    }

    /// <summary>Hands out an instance, ready within the call: the first existing one that may be used again, or a new one.</summary>
    /// <param name="ressType">The kind of the template.</param>
    /// <param name="ressName">Its name.</param>
    /// <param name="ressStorgeType">How long the template is kept.</param>
    /// <param name="callback">Also gets the result.</param>
    /// <param name="overrideUseableFunc">Whether an existing instance may be handed out; by default when it is switched off.</param>
    public static EngineObject? GetInstantiateAsset(
        RessType ressType, string ressName, RessStorgeType ressStorgeType = RessStorgeType.RST_Never,
        Action<EngineObject?>? callback = null, Predicate<Node>? overrideUseableFunc = null)
    {
        RessKey key = new(ressType, ressName);
        if (!CheckRes(key, overrideUseableFunc))
        {
            m_ressDic.Remove(key);
        }
        if (!m_ressDic.ContainsKey(key))
        {
            InitAsset(ressType, ressName, ressStorgeType, true);
        }
        return InstantiateOb(key, callback, overrideUseableFunc);
    }

    /// <summary>Hands out an instance, with the first load spread over frames once the player has signed in.</summary>
    public static void GetAsyncInstantiateAsset(
        RessType ressType, string ressName, RessStorgeType ressStorgeType, Action<EngineObject?> callback, Predicate<Node>? overrideUseableFunc = null)
    {
        RessKey key = new(ressType, ressName);
        if (!CAccMgr.Instance.isRealUserInfo)
        {
            GetInstantiateAsset(ressType, ressName, ressStorgeType, callback);
        }
        else if (m_ressDic.ContainsKey(key))
        {
            InstantiateOb(key, callback, overrideUseableFunc);
        }
        else
        {
            InitContainer(ressType, ressName, ressStorgeType, false, container =>
            {
                if (container != null)
                {
                    InstantiateOb(key, callback, overrideUseableFunc);
                }
            });
        }
    }

    public static EngineObject? InstantiateOb(RessKey ressKey, Action<EngineObject?>? callback, Predicate<Node>? overrideUseableFunc)
    {
        if (!m_ressDic.TryGetValue(ressKey, out var item))
        {
            return null;
        }
        EngineObject? instance = FindUseable(item, overrideUseableFunc);
        if (instance == null && item.m_obContainer.m_object is { IsDestroyed: false } template)
        {
            instance = template is Node node ? node.Copy() : template;
            item.m_instanceList.Add(instance);
        }
        callback?.Invoke(instance);
        return instance;
    }

    /// <summary>Whether what is kept under a key can still give an instance.</summary>
    public static bool CheckRes(RessKey ressKey, Predicate<Node>? overrideUseableFunc) =>
        !m_ressDic.TryGetValue(ressKey, out var item) || FindUseable(item, overrideUseableFunc) != null || !EngineObject.IsGone(item.m_obContainer.m_object);

    public static bool IsUseable(Node go) => !go.OwnActive;

    /// <summary>Destroys all instances and lets go of the template.</summary>
    public static void Remove(RessType ressType, string ressName)
    {
        if (m_ressDic.Remove(new RessKey(ressType, ressName), out var item))
        {
            Empty(item);
        }
    }

    /// <summary>Destroys one instance; with the last one the template goes too.</summary>
    public static void DestroyObj(RessType ressType, string ressName, EngineObject? obj)
    {
        RessKey key = new(ressType, ressName);
        if (!m_ressDic.TryGetValue(key, out var item))
        {
            return;
        }
        var place = item.m_instanceList.FindLastIndex(instance => ReferenceEquals(instance, obj));
        if (place >= 0)
        {
            (item.m_instanceList[place] as Node)?.Destroy();
            item.m_instanceList.RemoveAt(place);
        }
        if (item.m_instanceList.Count == 0)
        {
            m_ressDic.Remove(key);
        }
    }

    /// <summary>Clears what the last level needed, or with <paramref name="isClearAll"/> everything.</summary>
    public static void Clear(bool isClearAll)
    {
        Dictionary<RessKey, ResourceItem> kept = [];
        foreach (var (key, item) in m_ressDic)
        {
            if (isClearAll || item.m_storgeType != RessStorgeType.RST_Always && !CheckIsUI(key.m_type))
            {
                Empty(item);
            }
            else
            {
                kept.Add(key, item);
            }
        }
        UITempClear();
        m_ressDic = kept;
        AudioClipPool.ClearSound();
    }

    /// <summary>Lets go of the pictures that texture widgets below a node show.</summary>
    public static void ClearGameobjectTexture(Node? gb)
    {
        foreach (var view in gb?.GetAllBelow<TextureView>(withInactive: true) ?? [])
        {
            view.Texture?.DestroyNow();
        }
    }

    public static void UITempRemove(string windowName) => PrefabDataTools.m_UITemp?.FindDeep(windowName)?.Destroy();

    public static void UITempClear()
    {
        foreach (var child in PrefabDataTools.m_UITemp?.Children.ToArray() ?? [])
        {
            if (child.Name.Contains("ui_window"))
            {
                child.Destroy();
            }
        }
    }

    public static bool CheckIsUI(RessType ressType) =>
        ressType is RessType.RT_Window or RessType.RT_GuideWindow or RessType.RT_FightWindow or RessType.RT_CommonWindow
            or RessType.RT_ActivityWindow or RessType.RT_LoadingUI || CheckIsUIItem(ressType);

    public static bool CheckIsUIItem(RessType ressType) =>
        ressType is RessType.RT_UIItem or RessType.RT_GuideUIItem or RessType.RT_FightUIItem or RessType.RT_CommonUItem or RessType.RT_ActivityItem;

    public static bool CheckCanAlwaysStore(RessType ressType) => CheckIsUI(ressType);

    public static bool CheckAllCanAlwaysStore() => false;

    public static bool CheckCanUIAlwaysStore() => true;

    public static RessStorgeType GetCacheStoreType() => RessStorgeType.RST_Always;

    /// <summary>Only the authoring editor reads interface resources from elsewhere.</summary>
    public static bool CheckIsEditorUIRess(RessType ressType) => false;

    /// <summary>Prepares a fresh template for the current language.</summary>
    public static void ProcessLocalUI(string ressName, OBContainer ob) => InitUIJsonData(ressName, ob, false);

    /// <summary>Applies the stored data of the language, first to the templates that this one refers to.</summary>
    public static void InitUIJsonData(string ressName, OBContainer? obContainer, bool childNeedClone)
    {
        if (obContainer?.m_object == null)
        {
            return;
        }
        foreach (var reference in (obContainer.m_object as Node)?.GetAllBelow<PrefabRef>(withInactive: true) ?? [])
        {
            if (reference.path.Length > 0 && reference.path != ressName)
            {
                InitUIJsonData(reference.path, new OBContainer(LoadRes(RessType.RT_PrefabRef, reference.path)), true);
            }
        }
        obContainer.m_object = PrefabDataTools.ApplyPrefabDataForResource(ressName, obContainer.m_object, childNeedClone);
    }

    /// <summary>One edition, before it is published, colours all its pictures by chance.</summary>
    private static void HandleResroucesGet(Node? gb)
    {
        var edition = Version.Instance;
        if (gb == null || !edition.CheckISBakIpaPre() || edition.CheckIsRuvexChannel() || edition.CheckIsOversea())
        {
            return;
        }
        static float Part() => Dice.Shared.Range(0.5f, 1f);
        foreach (var atlas in gb.GetAllBelow<Sprite>(true).Select(sprite => sprite.Atlas))
        {
            if (atlas == null || m_hasModifyAtalsName.Contains(atlas.Name))
            {
                continue;
            }
            if (m_addColor == Color.White)
            {
                m_addColor = new(Part(), Part(), Part(), 1);
            }
            m_hasModifyAtalsName.Add(atlas.Name);
            atlas.Tint = m_addColor;
        }
    }

    private static ResourceItem Keep(RessKey key, EngineObject asset, RessStorgeType ressStorgeType)
    {
        if (m_ressDic.TryGetValue(key, out var known))
        {
            return known;
        }
        ResourceItem item = new(asset, ressStorgeType);
        ProcessLocalUI(key.m_ressName, item.m_obContainer);
        if (CheckIsUI(key.m_type))
        {
            HandleResroucesGet(item.m_obContainer.m_object as Node);
        }
        m_ressDic.Add(key, item);
        return item;
    }

    /// <summary>The first instance that may be handed out again. Those that were destroyed elsewhere leave the list.</summary>
    private static Node? FindUseable(ResourceItem item, Predicate<Node>? useable)
    {
        for (var i = 0; i < item.m_instanceList.Count; i++)
        {
            if (item.m_instanceList[i] is not Node node)
            {
                continue;
            }
            if (node.IsDestroyed || node.IsLeaving)
            {
                item.m_instanceList.RemoveAt(i--);
            }
            else if (useable?.Invoke(node) ?? IsUseable(node))
            {
                return node;
            }
        }
        return null;
    }

    private static void Empty(ResourceItem item)
    {
        item.m_instanceList.ForEach(instance => (instance as Node)?.Destroy());
        item.m_instanceList.Clear();
        item.m_obContainer.Destory();
    }
}
