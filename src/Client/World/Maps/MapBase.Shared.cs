/*
 * Gives the kinds of map the helpers they share. The camera is built on first need, and its
 * opening mode is chosen from the last and the present kind; music waits in a routine until
 * loading is over; arrows and buffs reach the hero as component events. SaveLastMapInfo notes the
 * way back in MapMgr, and ContinueTaskInNewMap resumes tasks through a timer that MapMgr holds.
 * m_delayPlayMusicCo is static, so all kinds of map share one pending piece of music.
 */
namespace Client;

/// <summary>What all kinds of map can do: camera, music, the arrow that guides the hero, the way back.</summary>
public abstract partial class MapBase
{
    /// <summary>The effects on the picture of the camera behind the hero.</summary>
    public const string MainChain = "main";

    protected const int DefeatedByText = 2100001;
    protected const int MoneyText = 2100004;
    private const int AnybodyText = 416900;
    private const int PowerText = 2100005;
    private const int TimeOutText = 2100011;
    private const int TaskFailureText = 2100012;
    private const int ReviveSecondsConstant = 903001;
    private const int GaveUpPacket = 3000004;
    private const int GuildTask = 3020001;
    private const string CameraNode = "MainCameraGB";

    private static Routine? m_delayPlayMusicCo;

    protected static string DefeatedByAnybody() => TextData.GetText(DefeatedByText, TextData.GetText(AnybodyText));

    /// <summary>Remembers where the player is, to come back to after a level. Who goes from one level or battle to another keeps his way back.</summary>
    public static void SaveLastMapInfo()
    {
        var maps = MapMgr.Instance;
        // From a town into a level and on to a second level, the town stays remembered: in the
        // first level this returns before anything is overwritten.
        if (!maps.CheckIsPublicMap())
        {
            return;
        }
        maps.m_PreMapID = maps.CurrentMapID;
        if (MapMgr.PlaceOf(ActorManager.Instance?.GetHeroActor()) is { } place)
        {
            maps.m_PrePossition = place;
        }
    }

    public void ShowArrowToMonster() => Guide(new(false, PointType.PT_Monster, default));

    public void ShowArrowToTypeDes(PointType type, Vector3 des) => Guide(new(false, type, des));

    /// <summary>
    /// Goes the same way as showing an arrow: true as the first argument asks for removal, with no
    /// type or place.
    /// </summary>
    public void DestroyArrow() => Guide(new(true, PointType.PT_NONE, default));

    public void CheckAutoFight(bool isAutoFight) => ActorManager.Instance.GetHeroActor()?.SendActorComponentEvent(new ActorAIEvent(isAutoFight));

    /// <summary>Puts on the hero what his equipment, his legend weapon and his generals give him.</summary>
    public void InitLocalBuff()
    {
        EquipSys.Instance?.RefreshEquipBuff();
        LegendWeaponSys.Instance?.AddBuff();
        ActorManager.Instance.GetHeroActor()?.SendActorComponentEvent(new ActorAddCardBuffEvent(CCardSys.Instance.GetCurrentFightCardInstance()));
    }

    public void QuitFuBenAndReviveIfNeed()
    {
        GameAnalyzeSys.Instance.AddDataPacket(GaveUpPacket);
        // Giving up comes first. A dead hero is then revived, while one who lives skips that; the
        // window and the automatic task are ended in both cases.
        SceneSys.Instance.curSceneController?.GiveupAndQuitFuben();
        if (ActorManager.Instance.GetHeroActor() is { StateType: ActorStateType.Dead })
        {
            ReviveSys.Instance.OnHeroRevive((int)RevieType.OutFuben_Rvive);
        }
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.lose_ui_window, false);
        TaskSys.Instance.SetAutoTaskState(false);
    }

    /// <summary>Sees to it that there is a camera that follows the hero.</summary>
    public void InitCamera()
    {
        // An existing node is taken as it is; only a missing one is built, with camera and
        // effects. GetOrAdd below keeps repeated calls from adding a second FollowCamera, and Init
        // runs each time.
        if (Scenes.Find(CameraNode) is not { } root)
        {
            root = new(CameraNode);
            Node eye = new("Main Camera", root) { Tag = "MainCamera" };
            eye.Add<Camera>();
            eye.Add<PostprocessChainBehavior>().Chain = MainChain;
        }
        root.GetOrAdd<FollowCamera>().Init();
    }

    public void InitShadowRenderComponent() => Scenes.Find(ShadowQualityController.NodeName)?.GetOrAdd<ShadowQualityController>();

    public void InitCameraAngle()
    {
        // Made first, so that there is a camera when the queued event is handled.
        InitCamera();
        EventSys.Instance.AddEvent(Event.InitCameraAngle, StartModeOfCamera());
    }

    /// <summary>Goes on with the task at hand a second after the player has arrived.</summary>
    public void ContinueTaskInNewMap()
    {
        var maps = MapMgr.Instance;
        // An earlier timer is stopped, so that two quick switches don't resume the task twice.
        maps.StopCurContinueTaskTimer();
        maps.CurContinueTaskTimer = TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                // 0 means that no timer waits; this one has just fired.
                maps.CurContinueTaskTimer = 0;
                var tasks = TaskSys.Instance;
                // The next task may begin in the main city, or in a guild's territory if its
                // hastask equals GuildTask. If it has begun, the steps below are left out.
                if (ContinueAutoTask(maps.IsInMainCity() || (maps.IsInGuildLord() && tasks.nextTask?.hastask == GuildTask)))
                {
                    return;
                }
                if (maps.isOnlineleFuben() && tasks.GetTaskByMap(maps.CurrentLevelID) is { } bound)
                {
                    tasks.RunTaskAfterEnterMap(bound, maps.CurrentMapType);
                }
                if (YaBiaoSys.Instance.IsFllowing)
                {
                    YaBiaoSys.Instance.AutoFollowCar();
                }
            },
            1);
    }

    /// <summary>Lets tasks that run by themselves go on; true when the next one has begun.</summary>
    /// <param name="mayBeginNext">The next task can be done from here.</param>
    internal static bool ContinueAutoTask(bool mayBeginNext)
    {
        // The pattern covers both a missing TaskSys and one that is not in automatic mode.
        if (TaskSys.Instance is not { m_isInAutoTask: true } tasks)
        {
            return false;
        }
        if (mayBeginNext && tasks.nextTask is { } next && tasks.CheckTaskCanAutoRun(next))
        {
            tasks.RunAfterArrival(next);
            return true;
        }
        // The current task goes on if it can run by itself or is the one marked in
        // m_needRunTaskId. The result is false even so, since true is kept for the next task, and
        // ContinueTaskInNewMap then goes on with its other steps.
        if (tasks.currentTask is { } task && (tasks.CheckTaskCanAutoRun(task) || task.ID == tasks.m_needRunTaskId))
        {
            tasks.RunTaskAfterEnterMap(task, MapMgr.Instance.CurrentMapType);
        }
        return false;
    }

    /// <summary>A story is told there, in which the camera stays as it is.</summary>
    internal static bool IsStory(enPworldMapType type) =>
        type == enPworldMapType.enPworldMapType_SinglePlot || (type == enPworldMapType.enPworldMapType_OnlienFuben && OnlineFubenMap.Instance.m_IsPlot);

    /// <summary>Plays one of several pieces of music.</summary>
    protected static void RandomMusicPlay(bool savePreMusic, string[] musics)
    {
        // With no pieces given, the present music is left alone.
        if (musics.Length > 0)
        {
            AudioSys.Instance.PlayMusic(musics[Dice.Shared.Next(musics.Length)], savePreMusic);
        }
    }

    /// <summary>Ends a switch for which the scene stays.</summary>
    protected static void FinishWithoutLoading(enPworldMapType type)
    {
        // Nothing is loaded, so these two events are sent from here; whoever waits for the end of
        // the switch depends on them.
        EventSys.Instance.AddEvent(Event.EndCreateScene, (int)type);
        EventSys.Instance.AddEvent(Event.ChangeStateFinish);
    }

    protected static void CloseSkillPreview()
    {
        if (TarvoWindowMgr.Instance is { } windows && windows.CheckWindowOpen(TarvoWindowEnum.skill_preview_ui_window))
        {
            windows.SetWindowStatus(TarvoWindowEnum.skill_preview_ui_window, false);
        }
    }

    private static void Guide(ArrowEvent arrow) => ActorManager.Instance?.GetHeroActor()?.SendActorComponentEvent(arrow);

    private static int StartModeOfCamera()
    {
        const int Usual = 0, Duel = 1, AsBefore = 2, Battle = 3, Race = 4;
        var (last, now) = (MapMgr.Instance.m_LastMapType, MapMgr.Instance.CurrentMapType);
        // The first arm that fits wins, so order counts. A story followed by PVP gives Battle, not
        // AsBefore; a story followed by a single horse race gives AsBefore, not Race. Town to mine
        // keeps the view as well, while a level without a story to the town gives Usual.
        return now switch
        {
            // Two sides face each other there; the map's own view would show one of them a wall.
            enPworldMapType.enPworldMapType_PVP or enPworldMapType.enPworldMapType_Jingzhou or enPworldMapType.enPworldMapType_GuildCityBattle => Battle,
            _ when IsStory(last) || IsStory(now) => AsBefore,
            _ when IsTown(last) && IsTown(now) => AsBefore,
            enPworldMapType.enPworldMapType_SingleHorseRace => Race,
            enPworldMapType.enPworldMapType_WeaponKingArena => Duel,
            _ => Usual,
        };
    }

    private static bool IsTown(enPworldMapType type) => type is enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine;

    /// <summary>The player signs out, perhaps before the map's music has begun.</summary>
    internal static void ForgetMusic() => m_delayPlayMusicCo?.Stop();

    private static void PlayMusicOf(enPworldMapType type)
    {
        // Stopping the former routine keeps the last map's music from starting over this one's.
        m_delayPlayMusicCo?.Stop();
        m_delayPlayMusicCo = GameRoot.StartMonoCoroutine(DelayPlayMusic(type));
    }

    private static IEnumerator DelayPlayMusic(enPworldMapType type)
    {
        // Both conditions must hold. With the scene complete but progress at 0.9 it still waits, a
        // frame at a time.
        while (!LoadingState.m_loadSceneComplete || BaseGameState.ProgressValue < 1)
        {
            yield return null;
        }
        yield return Wait.Seconds(0.5f);
        // Kinds without a case, such as enPworldMapType_WeaponKingArena, start no music here.
        switch (type)
        {
            case enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_GuildLord or enPworldMapType.enPworldMapType_HorseRace
                or enPworldMapType.enPworldMapType_SingleHorseRace or enPworldMapType.enPworldMapType_Mine:
                AudioSys.Instance.PlayMusic(AudioConstants.MUSIC_MAIN_CITY);
                break;
            case enPworldMapType.enPworldMapType_OnlienFuben or enPworldMapType.enPworldMapType_PVP or enPworldMapType.enPworldMapType_SingleArena
                or enPworldMapType.enPworldMapType_SingleClimbeTower or enPworldMapType.enPworldMapType_GuoGuanZhanJiang
                or enPworldMapType.enPworldMapType_Mystery:
                RandomMusicPlay(false, [AudioConstants.MUSIC_INSTANCE, AudioConstants.MUSIC_INSTANCE_D1]);
                break;
            case enPworldMapType.enPworldMapType_SingleFuben or enPworldMapType.enPworldMapType_Jingzhou
                or enPworldMapType.enPworldMapType_SingleJingZhou:
                var isUnderground = !CAccMgr.Instance.isRealUserInfo || MapMgr.m_isDiGong;
                // Read just above and then cleared, so that one setting serves one map only.
                MapMgr.m_isDiGong = false;
                AudioSys.Instance.PlayMusic(isUnderground ? AudioConstants.MUSIC_INSTANCE_GUIDE : AudioConstants.MUSIC_INSTANCE);
                break;
            default:
                break;
        }
        m_delayPlayMusicCo = null;
    }

    private static void AddRevival(LoseWindowConfig config, RevieType type, int title, int spentTimes)
    {
        var (revives, isMoney) = (ReviveSys.Instance, type == RevieType.Money_Revive);
        // An offer is added only if its button exists and isUse is 1; null and other values leave
        // it out.
        if ((isMoney ? revives.m_stRevieInfo.btnInfo_coin : revives.m_stRevieInfo.btnInfo_power) is not { isUse: 1 } cost)
        {
            return;
        }
        Action revive = isMoney ? revives.MoneyRevive : revives.PowerRevive;
        // Only the money offer has a countdown and a timeoutAction, so it can run without a click;
        // the one for power gets 0 and null.
        config.buttonConfigs.Add(new()
        {
            title = TextData.GetText(title),
            revive = cost,
            spendTime = spentTimes,
            clickAction = revive,
            reviveType = type,
            countDown = isMoney ? (int)ConstantsData.GetValue(ReviveSecondsConstant) : 0,
            timeoutAction = isMoney ? revive : null,
        });
    }
}
