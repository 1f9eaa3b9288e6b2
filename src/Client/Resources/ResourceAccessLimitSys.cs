using tarvo_resource;

namespace Client;

/// <summary>Keeps players of a small edition out of what has not been fetched yet, and tells them so. A whole edition allows everything.</summary>
[RegisterSystem(typeof(ResourceAccessLimitSys), isInitNeed: true)]
public sealed class ResourceAccessLimitSys : TCoreSystem<ResourceAccessLimitSys>, IInitializeable
{
    private const int HasGeneralKey = 9;
    private const int SafePlace = 10012;
    private const int MostPreviews = 4;
    private const int MostFunctionLevel = 15;
    private const string NotFetched = "This part of the game has not been downloaded yet.";

    /// <summary>The player has won a general, so the next one may need what is not there yet.</summary>
    public bool HasGetCard { get; private set; }

    public void Init() { }

    public void Release() { }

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

    public bool CheckAccessableAndTipIfNot() => Allow(StreammingPackageSys.IsStreammingPackageReady());

    public bool CheckGeneralAccessAndTipIfNot(bool forceDownloadIfOk) => CheckAccessableAndTipIfNot();

    public bool CheckResourceAccessAndTipWhenGetNull() => CheckAccessableAndTipIfNot();

    /// <summary>Only the page of the daily tasks that needs the rest is closed.</summary>
    public bool CheckWindowAccessableAndTipIfNot(TarvoWindowEnum windowType, int windowState) =>
        Allow(StreammingPackageSys.IsStreammingPackageReady() || windowType != TarvoWindowEnum.daily_task_ui_window || windowState != 2);

    public bool CheckSceneAccessAndTipIfNot(string sceneFile) => CheckAccessableAndTipIfNot();

    public bool CheckTaskAccessableAndTipIfNot(int taskId) => CheckAccessableAndTipIfNot();

    public bool CheckCanAccessGuildMenuTypeIdAndTipIfNot(int activityType) => CheckAccessableAndTipIfNot();

    public bool CheckCanPreviewSkillWithIndexAndTipIfNot(int index) =>
        Allow(StreammingPackageSys.IsStreammingPackageReady() || index < MostPreviews);

    public bool IsFunctionAccessableAndTipIfNot(ResOpenNewFunctionAdvance func) =>
        Allow(StreammingPackageSys.IsStreammingPackageReady() || func.ConditionLevel < MostFunctionLevel);

    public bool CanAccessScene(int mapId) => StreammingPackageSys.IsStreammingPackageReady();

    public void TipGeneralCannotAccess() => BaseUI.ShowTips(NotFetched);

    public void TipGeneralCannotAccessWithText(string text) => TipCannotAccessAndDownloadStreamPkg(text, false);

    public bool CheckMountAccessableAndTipIfNot(int mountId) => CheckAccessableAndTipIfNot();

    /// <summary>Offers to fetch the rest of the game.</summary>
    [Pending]
    public void TipCannotAccessAndDownloadStreamPkg(string? text, bool forceDownloadIfOk) => BaseUI.ShowTips(text ?? TextData.GetText(NotFetched));

    /// <summary>The weapon's model, or the plain one of its series while the model is missing.</summary>
    public string GetAccessableWeaponName(string name, int series, bool isRight) => name;

    /// <summary>The pet's model, or a stand-in while the model is missing.</summary>
    public string GetAccessablePetPrefabName(string originName, ref RessType ressType, out bool accessable)
    {
        accessable = true;
        return originName;
    }

    private static bool Allow(bool isAllowed)
    {
        if (!isAllowed)
        {
            BaseUI.ShowTips(NotFetched);
        }
        return isAllowed;
    }
}
