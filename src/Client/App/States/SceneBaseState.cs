namespace Client;

/// <summary>
/// The base of states that show a scene of an area server with the main screen. The scene counts as ready once the start data
/// (SceneBaseState.StartData.cs), the map and the hero are there.
/// </summary>
public abstract partial class SceneBaseState : BaseGameState
{
    /// <summary>The end of the scene's creation was told for this entry.</summary>
    protected bool m_InitSceneFinished;

    /// <summary>The main screen was built for this entry.</summary>
    protected bool m_hasInitUI;

    private PreLoadSys.PreLoadJob? m_preItem;

    /// <summary>What has come so far of all that the scene needs.</summary>
    internal StartData Received => m_initDataSwitch;

    public override void Init() { }

    public override void Enter() { }

    public override void Leave()
    {
        base.Leave();
        m_InitSceneFinished = m_hasInitUI = false;
        m_preItem = null;
    }

    public override void GameUpdate()
    {
        var maps = MapMgr.Instance;
        if (m_initDataSwitch != StartData.All || ProgressValue < 0.5f || maps.CurrentMapType == enPworldMapType.enPworldMapType_UnKnow)
        {
            return;
        }
        if (!m_InitSceneFinished)
        {
            EventSys.Instance.AddEvent(Event.EndCreateScene, (int)maps.GetOnlineMapTypeByID(maps.m_PreMapID));
            m_InitSceneFinished = true;
        }
        if (m_hasInitUI || ActorManager.Instance.GetHeroActor() == null)
        {
            return;
        }
        ProgressValue = 0.6f;
        CombatValue.InitCombatValue();
        m_preItem ??= PreLoadSys.Instance.PreLoadMap(null);
        if (m_preItem.IsFinish)
        {
            ProgressValue = 0.8f;
            m_preItem = null;
            InitUI();
            EventSys.Instance.AddEvent(Event.ChangeStateFinish);
        }
        else if (m_preItem.Count > 0)
        {
            ProgressValue = 0.6f + (0.2f * m_preItem.Index / m_preItem.Count);
        }
    }

    /// <summary>Builds the main screen.</summary>
    public void InitUI()
    {
        m_hasInitUI = true;
        if (!LocalSys.Instance.CheckIsPrePublish())
        {
            TarvoWindowMgr.Instance?.OpenMessageWindow();
        }
        TarvoWindowMgr.Instance?.RecoveryWindow();
        ActivityPopSys.Instance.OpenUpdateSwitch();
        EventSys.Instance.AddEventNow(Event.LoginReportEvt, DataEyeSys.EnumLoginEvt.ELE_MainCityLoading);
        SetMainCityWindow();
    }

    /// <summary>Shows that the hero has risen a level, as soon as no finished task is in front of it.</summary>
    public IEnumerator ShowPlayerLvUpWindow()
    {
        while (TaskSys.Instance.HasPopTaskWindow())
        {
            yield return null;
        }
        PopupWindowManager.getinstance().Unlock();
        PopupWindowManager.getinstance().PushWindow(new(TarvoWindowEnum.tip_lvlup_ui_window));
        EventSys.Instance.AddEvent(Event.RoleEquipChange);
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshMainWindow);
        CAccMgr.Instance.m_playerLvUp = false;
    }

    /// <summary>The state is entered and the loading picture may go.</summary>
    public void SetMainCityWindow()
    {
        base.Enter();
        ProgressValue = 1;
    }

    /// <summary>Features ask for what they may lack.</summary>
    public void InitOptionalData()
    {
        CCardSys.Instance.CheckNeedReqAgain();
        CIAPSys.Instance.CheckHasLeftMoney(null);
        OpenFunctionAdvanceSys.Instance.PullOpenedData();
    }
}
