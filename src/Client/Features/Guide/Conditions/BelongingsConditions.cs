/*
 * Decides whether a guide step may go on by what the player owns or has equipped. A step's own
 * parameters are read by index, and CheckParam compares them with the present state of the pack,
 * cards or equipment. IsEligible either calls CheckParam directly, ignoring the event data, or
 * hands the data and some parameter indices to the inherited IsToldOrTrue.
 */
namespace Client;

public sealed class NewPlayerGuideStepConditionObtainItem : NewPlayerGuideStepCondition
{
    private const int EnoughForStar = 2;

    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => CheckParam();

    /// <summary>
    /// Parameter 2 picks the test. With parameters 501, 10, 0 the pack must hold at least 10 of
    /// item 501; with 2 in the last place the 10 is not read and the card system judges the amount.
    /// Other values give false.
    /// </summary>
    public override bool CheckParam() => GetIntParam(2) switch
    {
        0 or 1 => PackSys.Instance.GetItemByID(GetIntParam(0)).num >= GetIntParam(1),
        EnoughForStar => CCardSys.Instance.CheckItemEnoughToStarUp(GetIntParam(0)),
        _ => false,
    };
}

public sealed class NewPlayerGuideStepConditionEquipEquipment : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => IsToldOrTrue(npgtd, 0);

    /// <summary>
    /// Parameter 1 is a switch: when it is false, this check fails whatever is worn.
    /// </summary>
    public override bool CheckParam() => GetBoolParam(1) && EquipSys.Instance.CheckHasEquipedEquipByEquipID(GetIntParam(0));
}

public sealed class NewPlayerGuideStepConditionEvolveEquipment : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => IsToldOrTrue(npgtd, 0, 1);
}

public sealed class NewPlayerGuideStepConditionEquipSecondaryWeapon : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => CheckParam();

    /// <summary>
    /// Needs no parameter: having a weapon in the normal secondary place is enough.
    /// </summary>
    public override bool CheckParam() => EquipSys.Instance.GetSecondaryWeapon(WeaponSwapType.Normal) != null;
}

public sealed class NewPlayerGuideStepConditionObtainWeapon : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => IsToldOrTrue(npgtd, 0);

    public override bool CheckParam() => EquipSys.Instance.CheckHasUnlockWeapon(GetIntParam(0));
}

/// <summary>The kind of weapon that the hero began with.</summary>
public sealed class NewPlayerGuideStepConditionWeaponKind : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => IsToldOrTrue(npgtd, 0);

    public override bool CheckParam() => WrapSys.HolySys_GetMainWeaponType() == GetIntParam(0);
}
