namespace Client;

/// <summary>Leads new players step by step.</summary>
[Pending]
[RegisterSystem(typeof(NewPlayerGuideSys), isInitNeed: false)]
public sealed class NewPlayerGuideSys : TCoreSystem<NewPlayerGuideSys>, IInitializeable, IResetable, IUpdateable
{
    /// <summary>Off while the guide lets nothing be clicked.</summary>
    public static bool m_canClickBtn = true;

    public (int Module, int Step) GetCurGuide() => default;

    /// <summary>Only the button that the guide points at can be clicked.</summary>
    public static bool m_needLockBtn;

    public void Init() { }

    public void Release() { }

    public void Reset() { }

    public void Update() { }

    /// <summary>Whether the present step lets a house of the city be clicked.</summary>
    public bool CheckCanClickMainCityBuilding(string btn) => true;

    public void InitHorseMatchGuide() { }

    public void ResetHorseMatchGuide() { }

    public bool IsNeedTrigger(int conditionType) => false;

    public void Trigger(int conditionType, string[] parameters) { }

    /// <summary>Ends the running guide.</summary>
    public void Skip() { }

    public void ClickedSkillBtn(string name) { }

    public bool CanSetAttackFalse() => true;

    public bool CanWeaponStrongWindowRefresh() => true;

    public void CheckEndGuilde() { }

    public void ResetFuBenGuide() { }

    public void OnPullGuideDataSuc(SCPackage answer, bool isLogin) { }

    public void RemoveSpecialParam(string parameter) { }

    public bool isInNewPlayerGuide => false;

    public void InitFuBenGuide() { }

    public bool IsExecutingFingerGuide => false;

    public void FinishCurGuide(bool force) { }
}
