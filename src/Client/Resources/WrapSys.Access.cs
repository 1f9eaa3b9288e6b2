/*
 * Forwards script calls to StreammingPackageSys and ResourceAccessLimitSys, so that scripts need
 * neither the instances nor the extra arguments. Nothing is kept or decided here: the methods hand
 * their arguments on, and those with a result return the system's answer unchanged.
 */
namespace Client;

/// <summary>Whether a small package holds what a script wants to show.</summary>
public static partial class WrapSys
{
    public static bool StreammingPackageSys_IsStreammingPackageReady() => StreammingPackageSys.IsStreammingPackageReady();

    public static bool StreammingPackageSys_IsRewardPicked() => StreammingPackageSys.Instance.IsRewardPicked();

    public static void ResourceAccessSys_SetFlag_HasGetCard() => ResourceAccessLimitSys.Instance.SetFlag_HasGetCard();

    /// <summary>
    /// Scripts name only the window; the second argument is fixed at 0.
    /// </summary>
    public static bool ResourceAccessSys_CheckWindowAccessableAndTipIfNot(TarvoWindowEnum windowType) =>
        ResourceAccessLimitSys.Instance.CheckWindowAccessableAndTipIfNot(windowType, 0);

    public static bool ResourceAccessSys_CheckGeneralAccessAndTipIfNot() => ResourceAccessLimitSys.Instance.CheckGeneralAccessAndTipIfNot(false);

    public static bool ResourceAccessSys_CheckTaskAccessableAndTipIfNot(int taskId) => ResourceAccessLimitSys.Instance.CheckTaskAccessableAndTipIfNot(taskId);

    /// <summary>
    /// Ends in CheckMountAccessableAndTipIfNot, whose name differs from this one, so search for
    /// both.
    /// </summary>
    public static bool ResourceAccessSys_CanAccessMountAndTipIfNot(int mountId) => ResourceAccessLimitSys.Instance.CheckMountAccessableAndTipIfNot(mountId);

    public static void ResourceAccessSys_TipGeneralCannotAccess() => ResourceAccessLimitSys.Instance.TipGeneralCannotAccess();

    public static void ResourceAccessSys_TipGeneralCannotAccessWithText(string text) => ResourceAccessLimitSys.Instance.TipGeneralCannotAccessWithText(text);

    /// <summary>
    /// The two arguments are fixed at null and false; scripts can't set them.
    /// </summary>
    public static void ShowDownLoadResource() => ResourceAccessLimitSys.Instance.TipCannotAccessAndDownloadStreamPkg(null, false);
}
