/*
 * Decides whether a guide step may go on by the generals the player has, how far they are advanced
 * and where they stand. CheckParam compares the step's parameters with the card system's present
 * state, while IsEligible chooses between that and the event data it was handed. Where a parameter
 * names a mode or comparison, a value outside the listed ones gives false.
 */
namespace Client;

/// <summary>A general stands in a lineup.</summary>
public sealed class NewPlayerGuideStepConditionEquipCard : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => IsToldOrTrue(npgtd, 0);

    /// <summary>
    /// Parameter 1 is the key of the lineup and parameter 0 the general; a lineup that is not in
    /// the list gives false.
    /// </summary>
    public override bool CheckParam() => CCardSys.Instance.m_cardTeamList.GetValueOrDefault(GetIntParam(1))?.Contains(GetIntParam(0)) == true;
}

public sealed class NewPlayerGuideStepConditionEquipCardEquipment : NewPlayerGuideStepCondition
{
    /// <summary>
    /// In data of this type, "1" in place 0 has parameter 0 compared; failing that, "2" in place 1
    /// has 0 and 1 compared. Neither gives false.
    /// </summary>
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => npgtd?.m_type != m_type ? CheckParam()
        : npgtd.GetStringParam(0) == "1" ? CheckParam(npgtd, 0) : npgtd.GetStringParam(1) == "2" && CheckParam(npgtd, 0, 1);
}

public sealed class NewPlayerGuideStepConditionObtainCard : NewPlayerGuideStepCondition
{
    private const int ThatOne = 1, ThatMany = 2;

    /// <summary>
    /// Null data and data without parameters both go to the check of present state.
    /// </summary>
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => npgtd?.GetParamsCount() > 0 ? IsToldOrTrue(npgtd, 0, 1) : CheckParam();

    public override bool CheckParam() => GetIntParam(0) switch
    {
        ThatMany => CCardSys.Instance.GetEnableCardList().Count >= GetIntParam(1),
        ThatOne => CCardSys.Instance.CheckCardHasOwnedByID(GetIntParam(1)),
        _ => false,
    };
}

public sealed class NewPlayerGuideStepConditionHaveCard : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => CheckParam();

    public override bool CheckParam() => CCardSys.Instance.GetEnableCardByID(GetIntParam(0)) != null;
}

/// <summary>A general, or any for 0, is above (1), below (2) or at (3) a level of advance.</summary>
public sealed class NewPlayerGuideStepConditionCardEvolve : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => CheckParam();

    /// <summary>
    /// Parameter 1 is the comparison and 2 the level. With 0, 1, 3, a single enabled general at
    /// level 4 is enough; a named general who is not enabled gives false.
    /// </summary>
    public override bool CheckParam() => GetIntParam(0) is not 0 and var id
        ? CCardSys.Instance.GetEnableCardByID(id) is { } card && CheckLv(GetIntParam(1), card.m_advLevel, GetIntParam(2))
        : CCardSys.Instance.GetEnableCardList().Exists(card => CheckLv(GetIntParam(1), card.m_advLevel, GetIntParam(2)));

    public static bool CheckLv(int sign, int l, int r) => sign switch { 1 => l > r, 2 => l < r, 3 => l == r, _ => false };
}

/// <summary>The general in a place can be called.</summary>
public sealed class NewPlayerGuideStepConditionCallCard : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => CheckParam();

    /// <summary>
    /// Parameter 0 counts places from zero, and a place beyond the list does not throw.
    /// </summary>
    public override bool CheckParam() => CCardSys.Instance.GetCardBattleStateLs().ElementAtOrDefault(GetIntParam(0)) is { State: 0 };
}
