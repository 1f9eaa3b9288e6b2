using static Client.NewPlayerGuideModuleType;

namespace Client;

/// <summary>What others ask about the running guide.</summary>
public sealed partial class NewPlayerGuideSys
{
    public NewPlayerGuideModule? GetCurGuide() => m_curGuide;

    /// <summary>The number of the guide that runs; 0 for none.</summary>
    public int GetCurModule() => m_curGuide?.ID?.ModuleID ?? 0;

    /// <summary>A step shows something to the player now.</summary>
    public bool IsExecutingGuide() => CurStep is { m_isExec: true };

    public bool IsExecutingGuide1() => m_curGuide != null;

    /// <summary>A lesson is being given. The next step follows a moment after the last one.</summary>
    public bool IsInLesson => IsExecutingGuide() || (m_canUpdateTimeForSkip && m_updateTimeForSkipInterval < SecondsBetweenSteps);

    /// <summary>A lesson has the player's attention: nothing can be pressed but what it shows.</summary>
    public bool IsTeaching => CurStep is { m_isExec: true, m_execute.m_needLock: true };

    public bool IsExecutingFingerGuide() => IsExecutingGuide() && GetCurStepGuiderType() is 2 or 3;

    /// <summary>Whether the present step lets a house of the city be clicked.</summary>
    public bool CheckCanClickMainCityBuilding(string btn) => m_curGuide?.CheckCanClickMainCityBuilding(btn) != false;

    public bool CheckIsMainCity() => m_curGuide?.CheckIsMainCity() == true;

    public bool CheckCurGuideCanSkip() => m_curGuide?.m_data?.canSkip == 0;

    public bool CheckCurGuideHasNextStep() => NextEntry() != null;

    public bool CanGoToNextChapter() => GetCurModule() is not ((int)Module59 or (int)Module48);

    public bool CanSetAttackFalse() => GetCurModule() != (int)Module2;

    public bool CanWeaponStrongWindowRefresh() => GetCurModule() is not ((int)Module56 or (int)Module6);

    /// <summary>A piece that the bag shows first, or -1.</summary>
    public int NeedSortEquipBag() => GetCurModule() == (int)Module33 ? 829010 : -1;

    /// <summary>Another window lies over the one that the running step needs.</summary>
    public static bool CheckNeedStop() => WindowRoot.m_needClickWindow != TarvoWindowEnum.None
        && TarvoWindowMgr.Instance?.GetCurWindowRoot() is { m_currentWindowEnum: not TarvoWindowEnum.qipao_ui_window } top
        && top.m_currentWindowEnum != WindowRoot.m_needClickWindow;

    public void ClickedSkillBtn(string btn) => AddOnce(m_clickedSkillBtns, btn);

    public bool IsClickedSkillBtn(string btn) => m_clickedSkillBtns.Contains(btn);

    public int GetPrevStepGuiderType() =>
        m_curGuide == null || m_curStepID < 1 ? -1 : GuiderTypeOf(ChainOf(GetCurModule())?.ElementAtOrDefault(m_curStepID - 1));

    public int GetCurStepGuiderType() => GuiderTypeOf(m_curGuide);

    /// <summary>Only of a step that begins with what ends the present one.</summary>
    public int GetNextStepGuiderType() => NextEntry() is { } next && CurStep is { } step
        && step.m_end.Select(condition => condition.m_ID).SequenceEqual((next.GetCurStep()?.m_begin ?? []).Select(condition => condition.m_ID))
            ? GuiderTypeOf(next) : -1;

    public int GetCurStepID() => m_curStepID;

    public void SetCurStepID(int stepID) => m_curStepID = stepID;

    public void SetAutoTask(int autoTask) => m_autoTask = autoTask;

    /// <summary>No step has a target that only code can find.</summary>
    public bool IsExecuteIDSpecial(int executeID) => m_specialExecuteID.Contains(executeID);

    public static Node? GetSpecialBtn(int executeID, int type) => null;

    public static bool CheckCanUpdateTimeForSkip() => true;

    /// <summary>The guides' own log, which nobody reads here.</summary>
    public void ShowPlayerGuildLog(string str) { }

    public void DebugLog() { }

    public void HandleLevelEnd() { }

    public void HandleAutoCombat() { }

    private static int GuiderTypeOf(NewPlayerGuideModule? entry) => entry?.GetCurStep()?.m_execute.GetIntParam(0) ?? -1;
}
