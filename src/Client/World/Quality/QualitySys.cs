/*
 * Keeps a quality level for each kind of thing, and the number of other players shown, and turns
 * them into engine settings. Instance builds the object, and Init loads the stored levels or a
 * recommendation and hooks the handlers to the event system. SetQuality changes the dictionary
 * and, if asked, the settings; CommitQuality then carries the levels to the shaders and, through
 * EngineLevel, to the Graphics switches. SetTempQuality lays temporary levels over the player's,
 * and _levelsBefore holds what comes back when the last owner calls RemoveTempQualitySet. Manual
 * changes, new scenes and low frame rates arrive as events.
 */
namespace Client;

/// <summary>How much the device shows: a level for each kind of thing, chosen at the first start and then by the player.</summary>
public sealed partial class QualitySys
{
    /// <summary>Presets of the engine: the usual one, that for a single figure on a stage, and that for weak devices.</summary>
    public const int UsualPreset = 6, BestPreset = 7, LowPreset = 8;

    private const string StoredKey = "Dn2QualitySetting";
    private const string IntroducedKey = "Dn2QualitySetting_Introduce";
    private const string ScreenShowNumStr = "ScreenShowNumLevel";
    private const string HighKeyword = "_SceneQuality_High";
    private const int FewestPeopleConstant = 903101, FirstStepConstant = 903103, Steps = 4;
    private const int FewerPeopleText = 2300008, NoMoreAdviceText = 2300009, AdviceSeconds = 10;

    /// <summary>
    /// The index is the preset number: entries 6, 7 and 8 belong to UsualPreset, BestPreset and
    /// LowPreset, so the order must follow those constants.
    /// </summary>
    private static readonly string[] s_presets = ["", "", "", "", "", "", "TARVO", "TARVO_STAGE", "TARVO_LOW"];
    private static QualitySys? s_instance;

    /// <summary>
    /// Level by kind, both as numbers. InitQualitySet gives each kind below Num an entry and
    /// SetQuality adds none later, so lookups rely on that first filling.
    /// </summary>
    private readonly Dictionary<int, int> m_qualityDic = [];
    private readonly List<int> m_configPeopleShowNumList = [];
    private int m_configPeopleShowNumMin = 5;
    private int m_curpeopleShowNumLevel = 1;
    private int m_peopleShowNum = 40;
    private bool hasLowLevel;
    private Node? m_shadowRenderer;
    private bool m_isRefuseLowFpsIntroduce;
    private int m_noQualityTipsTime;

    /// <summary>What a temporary quality has replaced.</summary>
    private Dictionary<int, int>? _levelsBefore;
    /// <summary>
    /// A set, so an owner that asks twice still needs just one removal.
    /// </summary>
    private readonly HashSet<object> _owners = [];
    private QualityLevel m_lastQualtiyLevel = QualityLevel.Medium;
    /// <summary>
    /// A negative m_lastPeopleShowLevel means that no temporary number of people is in force;
    /// SavePeopleShowNumToDataBase and SetTempQuality both test for that.
    /// </summary>
    private int m_lastPeopleShowLevel = -1, _peopleBefore;

    private QualitySys() { }

    public static QualitySys Instance
    {
        get
        {
            if (s_instance == null)
            {
                // The field is set before Init runs, so code that Init reaches can ask for
                // Instance without starting a second construction.
                s_instance = new();
                s_instance.Init();
            }
            return s_instance;
        }
    }

    /// <summary>The scene has nothing that draws the hero's true shadow.</summary>
    public bool m_forceShadowLow { get; set; }

    /// <summary>How many other players are shown as full figures.</summary>
    public int ScreenShowNum { get => m_peopleShowNum; set => m_peopleShowNum = value; }

    /// <summary>The step, 0 to 3, that <see cref="ScreenShowNum"/> comes from.</summary>
    public int CurPeopleShowNumLevel { get => m_curpeopleShowNumLevel; set => m_curpeopleShowNumLevel = value; }

    /// <summary>The preset of the engine; it and the levels decide on the sun's shadows and on smooth edges.</summary>
    public int EngineLevel
    {
        get;
        set
        {
            // The setter works out the three switches from the levels of this moment, so the
            // preset has to be assigned again, even unchanged, after a level changes. The initial
            // value goes straight to the backing field and touches no switch.
            field = value;
            var isBest = value == BestPreset && !Graphics.IsSoftware;
            Graphics.Shadows = isBest || LevelOf(QualityType.CameraEffect) >= QualityLevel.High;
            Graphics.FigureShadows = isBest || LevelOf(QualityType.CameraEffect) >= QualityLevel.Perfect;
            Graphics.Smoothing = isBest || LevelOf(QualityType.SceneQuality) >= (Graphics.IsSoftware ? QualityLevel.Perfect : QualityLevel.Medium);
        }
    } = UsualPreset;

    public int GetQualityLevelByType(QualityType qualityType) => m_qualityDic[(int)qualityType];

    public void SetQualityLevel(QualityType qualityType, QualityLevel level, bool needStore) => SetQuality(qualityType, level, needStore);

    /// <summary>The picture follows at <see cref="CommitQuality"/>.</summary>
    public void SetQuality(QualityType qualityType, QualityLevel level, bool needStore)
    {
        if (!m_qualityDic.ContainsKey((int)qualityType))
        {
            return;
        }
        m_qualityDic[(int)qualityType] = (int)level;
        if (needStore)
        {
            // A stored choice made during a temporary quality also goes into the saved levels;
            // otherwise RemoveTempQualitySet would put the older level back over it.
            _levelsBefore?[(int)qualityType] = (int)level;
            // The presence of this key is what counts: InitQualitySet makes no recommendation once
            // it exists.
            Settings.Set(StoredKey, "");
            Settings.Set(qualityType.ToString(), (int)level);
        }
    }

    /// <summary>Gives all five kinds one level, and commits it.</summary>
    public void SetAllLevels(QualityLevel level, bool needStore)
    {
        for (QualityType kind = 0; kind < QualityType.Num; kind++)
        {
            SetQualityLevel(kind, level, needStore);
        }
        CommitQuality();
    }

    /// <summary>
    /// Needed after changes to CameraEffect as well as to SceneQuality, because assigning
    /// EngineLevel in SetTextureLevel also derives the shadow switches from it.
    /// </summary>
    public void CommitQuality()
    {
        SetShaderLevel();
        SetTextureLevel();
    }

    public void SetShaderLevel()
    {
        if (LevelOf(QualityType.SceneQuality) is >= 0 and < QualityLevel.Num and var level)
        {
            Shaders.SetKeyword(HighKeyword, level >= QualityLevel.High);
        }
    }

    public void SetTextureLevel()
    {
        if (hasLowLevel && LevelOf(QualityType.SceneQuality) is >= 0 and < QualityLevel.Num and var level)
        {
            EngineLevel = level == QualityLevel.Low ? LowPreset : UsualPreset;
        }
    }

    /// <summary>
    /// Memory is compared in MB with strict bounds: 6000 gives Perfect, 4000 gives Medium and 3499
    /// gives Low. The other platforms, and Android in the two excepted countries, get Low.
    /// </summary>
    public QualityLevel RecommendQualityForCurrentDevice() => Version.Device switch
    {
        DevicePlatform.Desktop => (QualityLevel)QualityBridge.GetQualityIntroduceConfigLevel(),
        DevicePlatform.Android when !Version.Instance.CheckIsVietnam() && !Version.Instance.CheckIsThailand() => Constants.SYSTEM_MEMORY switch
        {
            > 5999 => QualityLevel.Perfect,
            > 4000 => QualityLevel.High,
            > 3499 => QualityLevel.Medium,
            _ => QualityLevel.Low,
        },
        _ => QualityLevel.Low,
    };

    /// <summary>Before the first sign-in: settles on the level that suits the device. Signing in may always go on.</summary>
    public bool IsIntroduce()
    {
        if (!Settings.Has(IntroducedKey))
        {
            var level = QualityBridge.GetQualityIntroduceConfigLevel();
            SetAllLevels((QualityLevel)level, true);
            // No map is open yet that could say how many people go with the level.
            m_curpeopleShowNumLevel = GetResQualitySetConfig((int)enPworldMapType.enPworldMapType_MainCity, level)?.PeopleShowNum ?? m_curpeopleShowNumLevel;
            SetIntroduce();
            // HandleManualChange answers this and turns m_curpeopleShowNumLevel into a number of
            // people, which is why the step is set beforehand.
            EventSys.Instance.AddEventNow(Event.ManualChangeQuality);
        }
        return true;
    }

    public void SetIntroduce() => Settings.Set(IntroducedKey, 0);

    /// <summary>How many people go with a level on this map, and which step that is; what holds now where the table is silent.</summary>
    public int GetPeopleShowNumByQualtiyLevel(int qualtiyLevel, ref int showPeopleNumLevel)
    {
        // PeopleShowNum in the table is a step and not a head count. A missing row or a step
        // outside 0 to 3 leaves the ref argument as it was.
        if (RowAt(qualtiyLevel) is not { PeopleShowNum: >= 0 and < Steps } row)
        {
            return m_peopleShowNum;
        }
        showPeopleNumLevel = row.PeopleShowNum;
        return PeopleAt(showPeopleNumLevel);
    }

    public void SavePeopleShowNumToDataBase()
    {
        m_peopleShowNum = PeopleAt(m_curpeopleShowNumLevel);
        if (m_lastPeopleShowLevel < 0)
        {
            // A battle's own number goes with it.
            Settings.Set(ScreenShowNumStr, m_curpeopleShowNumLevel);
        }
    }

    /// <summary>For crowded battles, until each owner has called <see cref="RemoveTempQualitySet"/>. Nothing is stored.</summary>
    /// <param name="level">For all kinds.</param>
    /// <param name="peopleShowLevel">0 to 3; anything else leaves the people as they are.</param>
    /// <param name="owner">Who wants it.</param>
    public void SetTempQuality(QualityLevel level, int peopleShowLevel, object owner)
    {
        _owners.Add(owner);
        // Just the first owner saves the levels. If A and then B ask, B finds A's temporary levels
        // in force, and saving those would lose the player's own.
        _levelsBefore ??= new(m_qualityDic);
        m_lastQualtiyLevel = (QualityLevel)_levelsBefore[(int)QualityType.SceneQuality];
        SetAllLevels(level, false);
        if (peopleShowLevel is >= 0 and < Steps)
        {
            if (m_lastPeopleShowLevel < 0)
            {
                (m_lastPeopleShowLevel, _peopleBefore) = (m_curpeopleShowNumLevel, m_peopleShowNum);
            }
            ShowPeople(peopleShowLevel, PeopleAt(peopleShowLevel));
        }
    }

    /// <summary>The old levels come back with the last owner; who wants nothing changes nothing.</summary>
    public void RemoveTempQualitySet(object owner)
    {
        // With A and B registered, the removal of A leaves the levels that were set last in force;
        // an owner that is not registered is ignored.
        if (!_owners.Remove(owner) || _owners.Count > 0)
        {
            return;
        }
        foreach (var (kind, level) in _levelsBefore ?? [])
        {
            m_qualityDic[kind] = level;
        }
        CommitQuality();
        if (m_lastPeopleShowLevel >= 0)
        {
            (m_curpeopleShowNumLevel, m_peopleShowNum) = (m_lastPeopleShowLevel, _peopleBefore);
        }
        (_levelsBefore, m_lastPeopleShowLevel) = (null, -1);
        EventSys.Instance.AddEvent(Event.SetScreenPeopleNum);
    }

    /// <summary>The level of the scene before the temporary one.</summary>
    public QualityLevel GetLastQualityLevel() => m_lastQualtiyLevel;

    public void InitShadowRenderer()
    {
        if (m_shadowRenderer == null)
        {
            m_shadowRenderer = Scenes.Find(ShadowQualityController.NodeName);
        }
        // Either event arrives at ForceShadowLow, which records whether the node is missing and
        // then asks for ChangeShadow, so ReloadShadowRenderer runs again.
        EventSys.Instance.AddEvent(m_shadowRenderer != null ? Event.UnlockShadowLow : Event.LockShadowLow);
    }

    public void ReloadShadowRenderer()
    {
        if (m_shadowRenderer != null)
        {
            m_shadowRenderer.SetActive(GetShadowCondition() == ShadowCondition.RealTimeShadow);
            m_shadowRenderer.Get<ShadowQualityController>()?.ReloadShadow();
        }
    }

    public void CheckNeedUnloadAssets() => MapMgr.Instance?.QualitySetNow = false;

    /// <summary>Below the high level, what drifts before the camera is left out.</summary>
    public void SetCameraFX()
    {
        if (LevelOf(QualityType.SceneQuality) > QualityLevel.Medium)
        {
            return;
        }
        foreach (var child in Scenes.Find("MainCameraGB")?.GetBelow<Camera>()?.Node.Children ?? [])
        {
            if (child.Tag == "Fx")
            {
                child.SetActive(false);
            }
        }
    }

    /// <summary>Offers the next lower level, or on the lowest one fewer people.</summary>
    public void HandleLowFPSWarning()
    {
        var now = TimerSys.Instance.GetCurrentDateTime();
        if (m_isRefuseLowFpsIntroduce || now < m_noQualityTipsTime)
        {
            return;
        }
        // Set before the loading check, so a warning during loading also starts the pause. The
        // constant is multiplied by 60: a value of 5 moves the next possible advice 300 on.
        m_noQualityTipsTime = now + (60 * ConstantsData.GetIntValue(EnumConstants.Quality_OpenTipsWindowInterval));
        if (GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoadingState)
        {
            return;
        }
        var (level, step) = (LevelOf(QualityType.SceneQuality), 0);
        if (level > QualityLevel.Low)
        {
            // The level is captured now, so accepting later sets one below the level at the time
            // of the offer. It isn't stored, and the next start reads the stored one.
            Advise((int)EnumText.ET_DeviceStruggles, () =>
            {
                SetAllLevels(level - 1, false);
                EventSys.Instance.AddEventNow(Event.ManualChangeQuality);
            });
        }
        else if (GetPeopleShowNumByQualtiyLevel(GetQualityLevelByType(QualityType.PlayerQuality), ref step) is var people && people < m_peopleShowNum)
        {
            Advise(FewerPeopleText, () => ShowPeople(step, people));
        }
    }

    private void Init()
    {
        // Comes first, because whatever asks for a level further down indexes the dictionary
        // filled here.
        InitQualitySet();
        var events = EventSys.Instance;
        events.AddHandler(Event.EndCreateScene, HandleEndCreateScene);
        events.AddHandler(Event.ManualChangeQuality, HandleManualChange);
        events.AddHandler(Event.ChangeShadow, ReloadShadowRenderer);
        events.AddHandler(Event.LockShadowLow, () => ForceShadowLow(true));
        events.AddHandler(Event.UnlockShadowLow, () => ForceShadowLow(false));
        events.AddHandler(Event.LowFPSWarning, HandleLowFPSWarning);
        SystemManager.Instance.RegisterUpdate(Update);
        // Must precede CommitQuality, which assigns EngineLevel only once hasLowLevel is set.
        InitQualityLevel();
        CommitQuality();
        InitFogSetup();
        InitAmbientColorSetup();
        ReloadShadowRenderer();
        InitPeopleShowNum();
    }

    private void InitQualitySet()
    {
        // Decided once before the loop: storing the first kind creates the key, and a test inside
        // the loop would then skip the remaining kinds.
        QualityLevel? first = Settings.Has(StoredKey) ? null : RecommendQualityForCurrentDevice();
        for (QualityType kind = 0; kind < QualityType.Num; kind++)
        {
            // Makes the entry that SetQuality insists on, so it can't be left out even when a
            // recommendation replaces it. A kind without a stored value starts at Perfect, and
            // values out of range are clamped.
            m_qualityDic[(int)kind] = Math.Clamp(Settings.GetInt(kind.ToString(), (int)QualityLevel.Perfect), 0, (int)QualityLevel.Perfect);
            if (first is { } level)
            {
                SetQuality(kind, level, true);
            }
        }
    }

    private void InitQualityLevel()
    {
        hasLowLevel = s_presets.Contains("TARVO_LOW");
        Graphics.FigureLayers = Layers.Mask("Player", "Enemy", "OnlineEnemy", "Weapon", "SafeArea", "Fx");
    }

    private void InitPeopleShowNum()
    {
        m_configPeopleShowNumMin = ConstantsData.GetIntValue(FewestPeopleConstant);
        // Reads the four constants 903103 to 903106 in the order of the steps. AddRange appends,
        // so a second run would double the list.
        m_configPeopleShowNumList.AddRange(Enumerable.Range(FirstStepConstant, Steps).Select(id => (int)ConstantsData.GetValue(id)));
        if (Settings.Has(ScreenShowNumStr))
        {
            m_curpeopleShowNumLevel = Settings.GetInt(ScreenShowNumStr);
            m_peopleShowNum = PeopleAt(m_curpeopleShowNumLevel);
        }
    }

    private QualityLevel LevelOf(QualityType kind) => (QualityLevel)GetQualityLevelByType(kind);

    /// <summary>
    /// A step outside the list counts as 0 and so gives the minimum. With a minimum of 5, an entry
    /// of 35 gives 40, and one of -8 gives -3, which is replaced by 5.
    /// </summary>
    private int PeopleAt(int step) =>
        m_configPeopleShowNumList.ElementAtOrDefault(step) + m_configPeopleShowNumMin is >= 0 and var people ? people : m_configPeopleShowNumMin;

    private void ShowPeople(int step, int people)
    {
        (m_curpeopleShowNumLevel, m_peopleShowNum) = (step, people);
        EventSys.Instance.AddEvent(Event.SetScreenPeopleNum);
    }

    private void HandleManualChange()
    {
        m_peopleShowNum = GetPeopleShowNumByQualtiyLevel(GetQualityLevelByType(QualityType.PlayerQuality), ref m_curpeopleShowNumLevel);
        SavePeopleShowNumToDataBase();
        // Only towns are loaded anew; elsewhere the spots under the figures would stay beside the sun's shadows.
        EventSys.Instance.AddEvent(Event.ChangeShadow);
    }

    private void HandleEndCreateScene()
    {
        const string Timing = "-----------------EndCreateScene E-------------------";
        TimeProfiler.BeginTimer(Timing);
        // Has to look for the node first, since ReloadShadowRenderer does nothing while there is
        // none.
        InitShadowRenderer();
        ReloadShadowRenderer();
        CheckNeedUnloadAssets();
        SetCameraFX();
        TimeProfiler.EndTimerAndLog(Timing);
    }

    private void ForceShadowLow(bool isLow)
    {
        m_forceShadowLow = isLow;
        EventSys.Instance.AddEvent(Event.ChangeShadow);
    }

    /// <summary>
    /// NoticeRefusal is joined in front of the accepting action and also stands alone for a
    /// refusal, so m_select counts for either answer.
    /// </summary>
    private void Advise(int text, Action accept)
    {
        (HandleQualityTipsWindow.m_contentStr, HandleQualityTipsWindow.m_time) = (TextData.GetText(text), AdviceSeconds);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.image_ui_window, true);
        (HandleQualityTipsWindow.m_okFunc, HandleQualityTipsWindow.m_noFunc) = (NoticeRefusal + accept, NoticeRefusal);
    }

    private void NoticeRefusal()
    {
        if (HandleQualityTipsWindow.m_select)
        {
            // Not written to the settings, so the advice stays off for this run alone.
            m_isRefuseLowFpsIntroduce = true;
            BaseUI.ShowTips(TextData.GetText(NoMoreAdviceText));
        }
    }
}
