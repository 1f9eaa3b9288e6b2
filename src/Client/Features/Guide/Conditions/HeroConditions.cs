/*
 * Decides whether guide conditions about the hero's progress hold: level, VIP level, skills,
 * signing in and tasks. Each class compares its numbered parameters with the live state of a
 * system singleton, so nothing is cached here. IsEligible gets the data of an event, which may be
 * null. Some classes ignore it and go straight to CheckParam, while others hand it to
 * IsToldOrTrue.
 */
namespace Client;

public sealed class NewPlayerGuideStepConditionPlayerLevelUp : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => CheckParam();

    public override bool CheckParam() => CAccMgr.Instance.Level >= GetIntParam(0);
}

public sealed class NewPlayerGuideStepConditionVIPLevelUp : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => IsToldOrTrue(npgtd, 0);

    public override bool CheckParam() => VipSys.Instance.GetVipLv() == GetIntParam(0);
}

/// <summary>The skill on a button, in a weapon's set, has reached a level.</summary>
public sealed class NewPlayerGuideStepConditionSkillLevelUp : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => CheckParam();

    /// <summary>
    /// When no skill is found, the level is null and the comparison false. With parameter 2 at 3,
    /// level 3 passes and level 2 doesn't.
    /// </summary>
    public override bool CheckParam() =>
        PSkillSys.Instance.GetSkillByWeaponAndBtnKey(PSkillSys.Instance.m_weaponList, GetIntParam(0), GetStringParam(1))?.m_level >= GetIntParam(2);
}

public sealed class NewPlayerGuideConditionObtainSkill : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => IsToldOrTrue(npgtd, 0);

    /// <summary>
    /// Without a tree for the current main weapon set the skill counts as not obtained.
    /// </summary>
    public override bool CheckParam() => PSkillSys.Instance.GetPSkillTreeByID(EquipSys.Instance.GetCurMainWeaponSet()) is { } tree
        && PSkillSys.Instance.GetSkillLvById([tree], GetIntParam(0)) > 0;
}

public sealed class NewPlayerGuideStepConditionCheckIn : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => GetBoolParam(0) == CAccMgr.Instance.CheckHasSign();
}

/// <summary>A task is within reach, taken, held at any level, or finished.</summary>
public sealed class NewPlayerGuideStepConditionCompleteTask : NewPlayerGuideStepCondition
{
    private const int Held = 1, Accepted = 2, HeldAtAnyLevel = 3;

    /// <summary>
    /// A CompleteTask event that carries parameters must contain this task's id as text, or it is
    /// refused before any state is looked up. Null data, other events and one without parameters go
    /// on to CheckParam.
    /// </summary>
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) =>
        !(npgtd?.m_type == NewPlayerGuideConditionType.CompleteTask && npgtd.GetParamsCount() > 0 && !npgtd.IsParamsContains(GetStringParam(0)))
            && CheckParam();

    /// <summary>
    /// Parameter 1 picks the test; any number but 1, 2 and 3 asks whether the task is complete.
    /// </summary>
    public override bool CheckParam() => GetIntParam(1) switch
    {
        Held => TaskSys.Instance.HasTask(GetIntParam(0)) != TaskStateType.TST_Unknow,
        Accepted => TaskSys.Instance.HasTask(GetIntParam(0)) == TaskStateType.TST_Accepted,
        HeldAtAnyLevel => TaskSys.Instance.HasTaskIgnoreLevel(GetIntParam(0)),
        _ => TaskSys.Instance.CheckIDComplete(GetIntParam(0)),
    };
}
