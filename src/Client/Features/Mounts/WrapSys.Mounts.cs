/*
 * Gives Lua static entry points to the mounts, nearly all of which pass straight on to MountSys.
 * Lua callbacks are wrapped in delegates, so MountSys needs to know nothing of LuaFunction. A few
 * methods add something of their own: a check before a request, a question to the player, a
 * formatted time, or data put in the pool for a window about to open.
 */
namespace Client;

public static partial class WrapSys
{
    /// <summary>
    /// Looked up at each use rather than stored, so the calls follow the current instance.
    /// </summary>
    private static MountSys Mounts => MountSys.Instance;

    public static MountInfo? MountSys_ActiveMount() => Mounts.ActiveMount;

    public static ResMount? MountSys_GetMountForId_Level(int id, int level) => Mounts.GetMountForId_Level(id, level);

    public static MountInfo? MountSys_OwnsMountForId(int id) => Mounts.OwnsMountForId(id);

    public static List<MountData> MountSys_GetOwnMountDataList() => Mounts.GetOwnMountDataList();

    /// <summary>
    /// The live list, not a copy; a reload refills it.
    /// </summary>
    public static List<MountData> MountSys_GetMountDataList() => Mounts.GetMountDataList();

    public static MountData? MountSys_GetMountDataByID(MountID ID) => Mounts.GetMountDataByID(ID);

    public static MountData MountSys_GetEquipSkillSpecie() => Mounts.GetEquipSkillMountData();

    /// <summary>
    /// Compares the entry's own id, not the species of its table row as the MountSys overload does,
    /// so an entry without a row is found too.
    /// </summary>
    public static MountData? MountSys_GetMountDataByID(int id) => Mounts.GetMountDataList().Find(mount => mount.id == id);

    public static void MountSys_ReloadMountDataList() => Mounts.ReloadMountDataList();

    public static bool MountSys_CheckIsEquip(MountData mount, int pos) => Mounts.CheckIsEquip(mount, pos);

    /// <summary>
    /// The function is called without a null check once MountStarUp invokes the callback, so Lua
    /// must pass one.
    /// </summary>
    public static void MountSys_MountStarUp(int mountId, LuaFunction func) => Mounts.MountStarUp(mountId, () => func.Call());

    public static void MountSys_MountEquipSet(int mountId, int pos, int equipId, LuaFunction func) =>
        Mounts.MountEquipSet(mountId, pos, equipId, () => func.Call());

    public static int MountSys_GetMountMaxStar(int mountId) => Mounts.GetMaxStar(mountId);

    public static void MountSys_SummonMount(int mountId) => Mounts.SummonMount(mountId);

    public static void MountSys_StartAdvMount(int mountId) => Mounts.StartAdvanceMount(mountId);

    public static void MountSys_FinishAdvImmediately(int mountId) => Mounts.FinishAdvMountImmediately(mountId);

    public static void MountSys_ReqMountWake(int mountId, bool isWake) => Mounts.ReqMountWake(mountId, isWake);

    public static void MountSys_MountEquipInfoSet(int mountId, int equipPos) => Mounts.MountEquipInfoSet(mountId, equipPos);

    public static void MountSys_ReqMountZhuling(int mountId)
    {
        // The request goes out only if CheckConsumeEnough returns false; true stops it, here and
        // in MountSys_AdvTips. The mount must also be owned.
        if (!Mounts.CheckConsumeEnough(mountId) && Mounts.CheckOwnsMountByID(mountId))
        {
            Mounts.ReqMountZhuling(mountId);
        }
    }

    public static void MountSys_PickMountAdvFlag(int mountId) => Mounts.PickMountAdvFlag(mountId);

    public static bool MountSys_CheckHasShangZhen(int mountID) => Mounts.CheckHasShangZhen(mountID);

    public static void MountSys_SwitchShangZhen(int checkIndex) => Mounts.SwitchShangZhen(checkIndex, true);

    /// <summary>Minutes as days, hours and minutes.</summary>
    public static string MountSys_TotalTimeCost(int time)
    {
        const int Hour = 60, Day = 1440;
        static string Part(int count, int unit) => count + TextData.GetText(unit);
        // Days and hours appear only once the time reaches them, minutes in every case. 1500 gives
        // 1 day, 1 hour and 0 minutes: 1500 / 1440 is 1, the remaining 60 / 60 is 1, and 1500 % 60
        // is 0. 45 gives minutes alone.
        return (time >= Day ? Part(time / Day, 7760) : "") + (time >= Hour ? Part(time % Day / Hour, 7761) : "") + Part(time % Hour, 7762);
    }

    /// <summary>Asks before a mount's training begins.</summary>
    public static void MountSys_AdvTips(int mountId)
    {
        const int QuestionText = 2400126;
        // No question is asked for a mount that isn't owned or is at the top level, where the next
        // row is null.
        if (!Mounts.CheckConsumeEnough(mountId) && Mounts.OwnsMountForId(mountId) is { } mount
            && Mounts.GetMountForId_Level(mountId, mount.adv + 1) is { } next)
        {
            // Training starts only from the confirming callback. The time shown is that of the
            // next level's row, because that is the level being trained for.
            HandleErrorWindow.Ask(TextData.GetText(QuestionText, MountSys_TotalTimeCost(next.Time).TrimEnd()), () => Mounts.StartAdvanceMount(mountId), null,
                TextData.GetText(EnumText.ET_OneMoment));
        }
    }

    public static bool MountSys_InShareMount() => Mounts.InShareMount(true);

    public static void MountSys_OpenAdvSuccessWindow(int mountId) => Mounts.OpenAdvSuccessWindow(mountId);

    public static bool MountSys_IsChengkeState() => Mounts.IsChengkeState(true);

    public static int MountSys_GetCurMaxAdvMountIDAndLevel() => Mounts.curMaxAdvMountIDAndLevel;

    public static int MountSys_CalMountScore(MountData mount) => Mounts.CalMountScore(mount);

    public static int MountSys_CalMountScoreByDetail(MountData mount, int adv, int zhuling, int wakeLv, int wakeProgress) =>
        Mounts.CalMountScore(mount, adv, zhuling, wakeLv, wakeProgress);

    /// <summary>
    /// Includes mounts in training and those whose training is complete, which GetOwnMountDataList
    /// leaves out because it takes the idle ones only.
    /// </summary>
    public static List<MountData> AdventureBattleSys_GetOwnedMountList() => Mounts.GetMountDataList().FindAll(mount => mount.m_state != MountState.MS_Locked);

    public static int GetMountSkillID() => Mounts.SkillID;

    public static void RequestChangeSkill(MountData data, LuaFunction func) => Mounts.RequestChangeSkill(data, () => func.Call());

    /// <summary>Calls the function once the hero is on foot.</summary>
    public static void CheckRideState(LuaFunction luaFunc)
    {
        // Without a hero of this type the function is not called at all, so Lua must not count on
        // an answer.
        if (ActorManager.Instance.GetHeroActor() is PlayerActor)
        {
            Mounts.ChangeRideState(false, true, () => luaFunc.Call());
        }
    }

    /// <summary>
    /// Takes the row of the top level, not of the level the player has reached.
    /// </summary>
    public static ResMount? WildBossSys_GetMount(int id) => Mounts.GetMountForId_Level(id, ResMount.TopLevel);

    public static void WildBossSys_OpenCardGetWindow(int mountId)
    {
        // The data goes in before the window opens, so it is there from the window's first moment.
        // The record is made up for display and isn't added to the owned mounts.
        UITempDataPool.InsetData(EnumUITempData.ETD_NewMount, new MountInfo { id = mountId, adv = 1 });
        BaseUI.OpenWindow(TarvoWindowEnum.teshudiaoluo_ui_window);
    }
}
