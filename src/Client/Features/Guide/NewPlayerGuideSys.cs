using System.Runtime.CompilerServices;
using static Client.NewPlayerGuideConditionType;

namespace Client;

/// <summary>
/// Leads new players step by step. Whoever sees something happen that a guide could wait for tells it here. A guide is a chain of entries
/// (<see cref="NewPlayerGuideModule"/>), and one runs at a time. This file takes in what happens; the others run the guides, keep how far the
/// player has come, count times, answer questions, and guide through the first fight.
/// </summary>
[RegisterSystem(typeof(NewPlayerGuideSys), isInitNeed: false)]
public sealed partial class NewPlayerGuideSys : TCoreSystem<NewPlayerGuideSys>, IInitializeable, IResetable, IUpdateable
{
    /// <summary>Off while the guide lets nothing be clicked.</summary>
    public static bool m_canClickBtn = true;

    /// <summary>Only the button that the guide points at can be clicked.</summary>
    public static bool m_needLockBtn = true;

    /// <summary>What some step waits for now.</summary>
    private readonly HashSet<NewPlayerGuideConditionType> m_needTriggerType = [];

    private readonly List<NewPlayerGuideTriggerData> m_npgtds = [];

    /// <summary>What came when the guide wasn't ready.</summary>
    private readonly List<NewPlayerGuideStepConditionData> m_holdNpgtds = [];

    private readonly List<NewPlayerGuideConditionSpType> m_needTriggerSpType = [];
    private readonly List<string> m_specialParams = [], m_clickedSkillBtns = [];
    private readonly List<int> m_specialExecuteID = [];

    /// <summary>A step is being begun or ended.</summary>
    private bool m_lock;

    /// <summary>What the hero was about to do, or did, when the running guide began. It goes on afterwards.</summary>
    private int _haltedTask;

    private static bool IsOff => LogUIMgr.IsAutoTest || Version.Instance.CheckIsPrePublish();

    public void Init()
    {
        m_cancelGuideTime = ConstantsData.GetValue(260002);
        if (Version.Instance.CheckIsPrePublish())
        {
            return;
        }
        var events = EventSys.Instance;
        events.AddHandler(Event.PlayerLevelUp, () => CheckGuideByLevel(SetCanBeTriggeredData));
        events.AddHandler(Event.GuideUIShowTimeEnd, OnGuideUIShowTimeEnd);
        events.AddHandler(Event.EnterStateFinish, OnChangeState);
        events.AddHandler(Event.EndCreateScene, LeaveBehind);
    }

    /// <summary>Nothing of a player's guides stays in memory, and nothing of them on the screen.</summary>
    public void Reset()
    {
        _haltedTask = 0;
        LeaveGuide();
        m_finishedGuides.Clear();
        m_unFinishedGuides.Clear();
        m_guides.Clear();
        m_holdNpgtds.Clear();
        m_npgtds.Clear();
        m_needTriggerType.Clear();
        m_needTriggerSpType.Clear();
        m_specialParams.Clear();
        m_clickedSkillBtns.Clear();
        m_tableDatas.Clear();
        m_preSteps.Clear();
        m_curStepID = 0;
        m_syncData = null;
        _sent = null;
        m_hasLoadAb = false;
        m_isWaitSrv = false;
        m_isWaitAddItem = false;
        m_lock = false;
        (m_inputCount, m_showTime, m_autoTask) = (0, -1, 0);
    }

    public void Update()
    {
        if (IsOff)
        {
            return;
        }
        UpdateTime();
        if (m_holdNpgtds.Count > 0)
        {
            TryHeld();
        }
        // What a trigger sets off may add others.
        for (var i = 0; i < m_npgtds.Count; i++)
        {
            if (m_npgtds[i] is { m_frame: > 0 } waiting && waiting.m_frame < Clock.Frame)
            {
                waiting.m_frame = TriggerDelay(waiting.m_npgtd) ? NewPlayerGuideTriggerData.Free : waiting.m_frame + 1;
            }
        }
        UpdatePerSecond();
        UpdateInput();
        UpdateIsContinueAutoTask();
    }

    /// <summary>Ask this first, and only then tell.</summary>
    public bool IsNeedTrigger(NewPlayerGuideConditionType npgct) => m_needTriggerType.Contains(npgct);

    [OverloadResolutionPriority(1)]
    public void Trigger(NewPlayerGuideConditionType npgtt, string[] values) => Trigger(new NewPlayerGuideStepConditionData(npgtt, values));

    public void Trigger(NewPlayerGuideConditionType npgtt, List<int> values) => Trigger(new NewPlayerGuideStepConditionData(npgtt, values));

    public void Trigger(NewPlayerGuideConditionType npgtt, Dictionary<int, List<float>> values) => Trigger(new NewPlayerGuideStepConditionData(npgtt, values));

    /// <summary>Something happened. It counts from the next frame on, and is offered until somebody could look at it.</summary>
    public void Trigger(NewPlayerGuideStepConditionData npgtd)
    {
        if (IsOff)
        {
            return;
        }
        if (m_npgtds.Find(slot => slot.m_frame == NewPlayerGuideTriggerData.Free) is { } free)
        {
            (free.m_frame, free.m_npgtd) = (Clock.Frame, npgtd);
        }
        else
        {
            m_npgtds.Add(new(Clock.Frame, npgtd));
        }
    }

    /// <summary>Offers it now; false when it must be offered again.</summary>
    public bool TriggerImmediate(NewPlayerGuideStepConditionData? npgtd)
    {
        if (npgtd == null)
        {
            return true;
        }
        if (!CanTriggerImmediate())
        {
            AddHoldCondition(npgtd);
            return false;
        }
        if (TriggerEndNewPlayerFubenGuide(npgtd))
        {
            return false;
        }
        var needsAnew = false;
        var isTaken = m_curGuide == null ? TriggerImmediateNull(npgtd, ref needsAnew) : TriggerImmediateRunning(npgtd, ref needsAnew);
        if (needsAnew)
        {
            SetCanBeTriggeredData();
        }
        return isTaken;
    }

    public void NeedTriggerSp(NewPlayerGuideConditionSpType npgcst) => AddOnce(m_needTriggerSpType, npgcst);

    public bool IsNeedTriggerSp(NewPlayerGuideConditionSpType npgcst) => m_needTriggerSpType.Contains(npgcst);

    public void RemoveNeedTriggerSp(NewPlayerGuideConditionSpType npgcst) => m_needTriggerSpType.Remove(npgcst);

    public void AddSpecialParam(string param) => AddOnce(m_specialParams, param);

    public bool CheckSpecialParam(string param) => m_specialParams.Contains(param);

    public void RemoveSpecialParam(string param) => m_specialParams.Remove(param);

    private static void AddOnce<T>(List<T> list, T value)
    {
        if (!list.Contains(value))
        {
            list.Add(value);
        }
    }

    private void AddHoldCondition(NewPlayerGuideStepConditionData npgtd)
    {
        if (!m_holdNpgtds.Exists(held => held.Equals(npgtd)))
        {
            m_holdNpgtds.Add(npgtd);
        }
    }

    private void TryHeld()
    {
        if (!m_hasLoadAb)
        {
            TarvoWindowMgr.Instance?.InitWindowDic(TarvoWindowEnum.guide_ui_window, RessType.RT_GuideWindow, RessStorgeType.RST_Never);
        }
        var isTaken = m_holdNpgtds.ToArray().Select(TriggerImmediate).ToList();
        for (var i = isTaken.Count - 1; i >= 0; i--)
        {
            if (isTaken[i] && i < m_holdNpgtds.Count)
            {
                m_holdNpgtds.RemoveAt(i);
            }
        }
    }

    private bool TriggerDelay(NewPlayerGuideStepConditionData npgtd)
    {
        if (npgtd.m_type == Special)
        {
            AddSpecialParam(npgtd.GetStringParam(0));
        }
        return TriggerImmediate(npgtd);
    }

    /// <summary>Nothing begins while something else has the player's attention, or an answer is on its way.</summary>
    private bool CanTriggerImmediate()
    {
        if (m_lock)
        {
            return false;
        }
        var state = GameStateMgr.Instance.GetCurStateType();
        if (m_curGuide?.GetCurStep() is not { m_isExec: true, m_isEnd: false } && state == EGameStateType.MainCityState
            && (CAccMgr.Instance.m_playerLvUp || PopupWindowManager.getinstance().GetPopWindowNum() > 0))
        {
            CAccMgr.Instance.m_playerLvUp = false;
            return false;
        }
        return !(state == EGameStateType.GameState && CPlotSys.Instance.CheckIsPlayingPlot()) && !m_isWaitSrv && !m_isWaitAddItem
            && !HandleMessageWindow.m_isPlayingAnimation && !CFuBenSys.Instance.CheckInSaoDang();
    }
}
