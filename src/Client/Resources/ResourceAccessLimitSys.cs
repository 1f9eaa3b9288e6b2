namespace Client;

/// <summary>Keeps players of a small edition out of what has not been fetched yet, and tells them so. A whole edition allows everything.</summary>
[RegisterSystem(typeof(ResourceAccessLimitSys), isInitNeed: true)]
public sealed class ResourceAccessLimitSys : TCoreSystem<ResourceAccessLimitSys>, IInitializeable
{
    private const int HasGeneralKey = 9;
    private const int SafePlace = 10012;
    private const int MostPreviews = 4;
    private const int MostFunctionLevel = 15;
    private const int FirstLateTask = 1001271;
    private const int FirstMount = 101;

    /// <summary>The player has won a general, so the next one may need what is not there yet.</summary>
    public bool HasGetCard { get; private set; }

    private static bool IsWhole => StreammingPackageSys.IsStreammingPackageReady();

    public void Init() { }

    public void SetFlag_HasGetCard()
    {
        HasGetCard = true;
        CClientStore.Instance.CSClientSet(HasGeneralKey, "true");
    }

    public void RequestFlag_HasGetCard() =>
        CClientStore.Instance.CSClientGet(HasGeneralKey, msg => HasGetCard = msg.body?.clientstoreGetRsp?.value == "true");

    /// <summary>Where a player goes whose own place is not there yet.</summary>
    public Vector3 GetDefaultScenePos() =>
        TableLoader.Instance.Find<Restran>(SafePlace) is { } place ? new(place.posX, place.posY, place.posZ) : Vector3.Zero;

    public bool CheckAccessableAndTipIfNot() => Allow(false);

    public bool CheckGeneralAccessAndTipIfNot(bool forceDownloadIfOk) => Allow(false, forceDownloadIfOk);

    public bool CheckResourceAccessAndTipWhenGetNull() => Allow(false);

    /// <summary>Only the page of the daily tasks that needs the rest is closed.</summary>
    public bool CheckWindowAccessableAndTipIfNot(TarvoWindowEnum windowType, int windowState) =>
        Allow(windowType != TarvoWindowEnum.daily_task_ui_window || windowState != 2);

    public bool CheckSceneAccessAndTipIfNot(string sceneFile) => IsWhole || Allow(HasMap(sceneFile));

    public bool CheckTaskAccessableAndTipIfNot(int taskId) => Allow(taskId < FirstLateTask);

    public bool CheckMountAccessableAndTipIfNot(int mountId) => Allow(mountId == FirstMount);

    /// <summary>A small package has none of the guild's activities.</summary>
    public bool CheckCanAccessGuildMenuTypeIdAndTipIfNot(int activityType) => Allow(false);

    public bool CheckCanPreviewSkillWithIndexAndTipIfNot(int index) => Allow(index < MostPreviews);

    public bool IsFunctionAccessableAndTipIfNot(ResOpenNewFunctionAdvance func) => Allow(func.ConditionLevel < MostFunctionLevel);

    public bool CanAccessScene(int mapId) => IsWhole || (MapMgr.FindMap(mapId) is { } map && HasMap(map.clientFileName));

    public void TipGeneralCannotAccess() => TipCannotAccessAndDownloadStreamPkg(null, false);

    public void TipGeneralCannotAccessWithText(string text) => TipCannotAccessAndDownloadStreamPkg(text, false);

    /// <summary>Offers to fetch the rest of the game.</summary>
    /// <param name="text">What to say in place of the usual question.</param>
    /// <param name="forceDownloadIfOk">Also for a hero below the level at which fetching begins.</param>
    public void TipCannotAccessAndDownloadStreamPkg(string? text, bool forceDownloadIfOk)
    {
        const int OwnTexts = 12, OfferText = 2628001, EarlyOfferText = 2628025, FetchText = 2628004, LaterText = 2628005;
        var isEarly = Version.Device == DevicePlatform.Ios && Constants.IS_SMALL_PKG && Version.Instance.CheckIsPrePublish();
        HandleErrorWindow.m_contentStr = text ?? TextData.GetText(isEarly ? EarlyOfferText : OfferText, $"{StreammingPackageSys.Instance.SizeToFetch}");
        (HandleErrorWindow.m_okStr, HandleErrorWindow.m_cancelStr) = (TextData.GetText(FetchText), TextData.GetText(LaterText));
        HandleErrorWindow.m_okCallBack = (_, _) =>
        {
            if (forceDownloadIfOk || CAccMgr.Instance.Level >= StreammingPackageSys.downloadLimitLevel)
            {
                StreammingPackageSys.Instance.StartDownload();
            }
            else
            {
                BaseUI.ShowTips(EnumText.ET_PartNotHereYet);
            }
        };
        BaseUI.OpenWindow(TarvoWindowEnum.error_ui_window, OwnTexts, animated: !isEarly);
    }

    /// <summary>The weapon's model, or the plain one of its series while the model is missing; none when the series has no plain one.</summary>
    public string? GetAccessableWeaponName(string name, int series, bool isRight)
    {
        if (IsWhole || ResourceManager.Instance.PackageContainsResource($"Assets/Dornik/Resources/Prefab/Weapon/{name}.prefab"))
        {
            return name;
        }
        Log.Info($"cannot get weapon in smallPkg, use a default one:{name}");
        var plain = series switch
        {
            1 => "dadao_01_01",
            2 => "fazhang_01_01",
            3 => "shuangdao_01_01",
            4 => "bow_01_01",
            5 => isRight ? "qiangdun_qiang_01_01" : "qiangdun_dun_01_01",
            _ => null,
        };
        if (plain == null)
        {
            Log.Error($"weaponType incorrect:{series}");
        }
        return plain;
    }

    /// <summary>The pet's model, or a stand-in while the model is missing.</summary>
    public string GetAccessablePetPrefabName(string originName, ref RessType ressType, out bool accessable)
    {
        accessable = IsWhole || ResourceManager.Instance.PackageContainsResource(ResourceMgr.GetRessTypePath(ressType, originName));
        if (accessable)
        {
            return originName;
        }
        Log.Warning($"cannot get pet prefab in smallPkg, use a default one:{originName}");
        ressType = RessType.RT_Hero;
        return "NameObject";
    }

    private static bool HasMap(string file) => File.Exists(Path.Combine(TarvoTools.StreamPath, "MapFile", file + ".mapFile"));

    private bool Allow(bool isInSmallPackage, bool forceDownloadIfOk = false)
    {
        if (isInSmallPackage || IsWhole)
        {
            return true;
        }
        TipCannotAccessAndDownloadStreamPkg(null, forceDownloadIfOk);
        return false;
    }
}
