namespace Client;

// Onto the course and back. A race takes the hero's skill keys, his PvP mode and the picture's quality, and gives them back.
public sealed partial class RideMatchSys
{
    private const int WayToStart = 50001, PeopleShowLevel = 3;

    /// <summary>An entry that has led nowhere after so many seconds has failed.</summary>
    private const double EntrySeconds = 5;

    private static readonly enPworldMapType[] s_courses = [enPworldMapType.enPworldMapType_HorseRace, enPworldMapType.enPworldMapType_SingleHorseRace];

    /// <summary>The last four have no buttons on the course, but they have keys, and would throw the hero off his horse.</summary>
    private static readonly string[] s_forbiddenKeys = ["X", "1", "2", "3", "4", "5", "6", "Q", "Z"];

    private PvpModel m_tempPvpModelState = PvpModel.Peace;
    private bool _holdsSettings, _wasOnCourse, _wantsHorse, _ridesLentHorse, _cameOnFoot;
    private double _setOutTime;

    /// <summary>The scene of a race is prepared, and not left yet.</summary>
    public bool m_isEnterRideScene { get; set; }

    public int GetMapTransID() => WayToStart;

    /// <summary>The server has taken the sign-up.</summary>
    public void EnterRideMatch(SCPackage msg)
    {
        TakeSettings(enPworldMapType.enPworldMapType_HorseRace);
        if (msg.body?.areaEnterNotify is { } order)
        {
            MapMgr.Instance.GoToOnlineMapBySer(order.aid, order.pos, order.pword_id, order.ip, order.port);
        }
        else
        {
            MapMgr.Instance.GoToMap(GetMapTransID(), null);
        }
    }

    public void EnterSingleRideMatch()
    {
        if (TableLoader.Instance.Find<Restran>(GetMapTransID()) is not { } way)
        {
            return;
        }
        TakeSettings(enPworldMapType.enPworldMapType_SingleHorseRace);
        Possition place = new(new(way.posX, way.posY, way.posZ), way.rotY);
        MapMgr.Instance.GoToMap(
            new(way.arriveMapID, place) { enterGuildId = GuildSys.Instance.GetSelfGuildID(), mapType = enPworldMapType.enPworldMapType_SingleHorseRace },
            null, false);
    }

    public void InitBanSkillKeyInput(enPworldMapType mapType)
    {
        if (s_courses.Contains(mapType))
        {
            Array.ForEach(s_courses, course => Array.ForEach(s_forbiddenKeys, key => FightInput.Instance?.RegisterForbiddenSkill(course, key)));
        }
    }

    /// <summary>The hero, who lives in free mode, is at peace for the length of a race. The server doesn't know it.</summary>
    public bool HoldsPeace => m_tempPvpModelState == PvpModel.Free;

    public void ExitRideMatch()
    {
        RestorePvpMode();
        if (!m_isEnterRideScene || !IsOnCourse)
        {
            return;
        }
        var hasFinished = LogicModuleInstance is { HasFinished: true };
        GiveSettingsBack();
        UnRegsiterLogciModule();
        GiveHorseBack();
        if (m_isInSinglePlay)
        {
            if (!hasFinished && SingleModuleInstance is { IsGameOver: false })
            {
                // Or his task would send him back at once.
                TaskSys.Instance.SetAutoTaskState(false);
            }
            LogQuitGame();
            SendLogData();
            MapMgr.Instance.ExitCurMap(null);
        }
        else
        {
            NetModuleInstance.SendRideMatchQuitReq();
        }
        EventSys.Instance.AddEvent(Event.RideMatch_ResetSystem);
    }

    public void GiveSettingsBack()
    {
        RestorePvpMode();
        if (_holdsSettings)
        {
            _holdsSettings = false;
            QualitySys.Instance.RemoveTempQualitySet(this);
            FreeSkillKeys();
        }
    }

    private static void FreeSkillKeys() => Array.ForEach(s_courses, course => FightInput.Instance?.UnRegisterAllForbiddenSkill(course));

    private void TakeSettings(enPworldMapType mapType)
    {
        (_holdsSettings, _setOutTime) = (true, Clock.RealTime);
        InitBanSkillKeyInput(mapType);
        if (PVPSys.Instance.HeroPVPState == PvpModel.Free)
        {
            (m_tempPvpModelState, PVPSys.Instance.HeroPVPState) = (PvpModel.Free, PvpModel.Peace);
        }
        QualitySys.Instance.SetTempQuality(QualityLevel.Low, PeopleShowLevel, this);
    }

    private void RestorePvpMode()
    {
        if (m_tempPvpModelState == PvpModel.Free)
        {
            (m_tempPvpModelState, PVPSys.Instance.HeroPVPState) = (PvpModel.Peace, PvpModel.Free);
        }
    }

    /// <summary>An entry can end without a word, and the course can be left by other roads than <see cref="ExitRideMatch"/>.</summary>
    private void WatchTheWay()
    {
        if (IsOnCourse != _wasOnCourse)
        {
            _wantsHorse = _wasOnCourse = IsOnCourse;
            if (!_wasOnCourse)
            {
                ForgetRace();
            }
            else if (!_holdsSettings)
            {
                TakeSettings(MapMgr.Instance.CurrentMapType);
            }
        }
        if (_wasOnCourse)
        {
            MountHero();
        }
        else if (_holdsSettings && Clock.RealTime > _setOutTime + EntrySeconds)
        {
            GiveSettingsBack();
        }
    }

    private void ForgetRace()
    {
        GiveSettingsBack();
        UnRegsiterLogciModule();
        GiveHorseBack();
        m_curRideMatchTimeType = RideMatchCountTimeType.None;
        EventSys.Instance.AddEventNow(Event.RideMatch_ResetSystem);
    }

    /// <summary>Everybody starts in the saddle; who owns no mount is lent one.</summary>
    private void MountHero()
    {
        if (!_wantsHorse || !MapMgr.Instance.m_ChangeMapEnd
            || ActorManager.Instance.GetHeroActor() is not PlayerActor { viewComponent.LoadState: ActorLoadState.Ready })
        {
            return;
        }
        var mounts = MountSys.Instance;
        (_wantsHorse, _ridesLentHorse, _cameOnFoot) = (false, !mounts.CheckHasOwnMounts(), !mounts.IsRide);
        if (_ridesLentHorse)
        {
            mounts.RideSpecialMount(new() { id = ConstantsData.GetIntValue(EnumConstants.EC_LentHorse), adv = 1 }, null);
        }
        else
        {
            mounts.ChangeRideState(true, false, null);
        }
    }

    private void GiveHorseBack()
    {
        if (_ridesLentHorse)
        {
            MountSys.Instance.ExecuteChangeMount(false, false, null);
        }
        else if (_cameOnFoot)
        {
            MountSys.Instance.ChangeRideState(false, true, null);
        }
        _ridesLentHorse = _cameOnFoot = false;
    }
}
