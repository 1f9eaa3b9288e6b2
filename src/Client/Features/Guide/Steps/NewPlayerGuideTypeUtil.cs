/*
 * Turns the kind numbers of the guide's table into fresh, empty objects: conditions through a
 * dictionary of constructors, executions through a switch. The objects know nothing of their row
 * yet, so the caller has to fill them with Init before use. A kind that is not listed gives null
 * instead of an exception, so a new kind of condition or execution needs its entry here before
 * rows can use it.
 */
using static Client.NewPlayerGuideConditionType;

namespace Client;

/// <summary>Makes the object for a row by its kind.</summary>
public static class NewPlayerGuideTypeUtil
{
    /// <summary>
    /// Holds functions rather than finished objects because each condition keeps its own row's
    /// values. Init appends to m_params, so one object shared by two rows would carry the
    /// parameters of both, the second row's behind the first's. A kind entered twice would not
    /// fail: the later entry replaces the earlier.
    /// </summary>
    private static readonly Dictionary<NewPlayerGuideConditionType, Func<NewPlayerGuideStepCondition>> s_conditions = new()
    {
        [EnterScene] = () => new NewPlayerGuideStepConditionEnterScene(),
        [EquipEquipment] = () => new NewPlayerGuideStepConditionEquipEquipment(),
        [UIWindow] = () => new NewPlayerGuideStepConditionUIWindow(),
        [Door] = () => new NewPlayerGuideStepConditionDoor(),
        [PlayerLevelUp] = () => new NewPlayerGuideStepConditionPlayerLevelUp(),
        [SkillLevelUp] = () => new NewPlayerGuideStepConditionSkillLevelUp(),
        [EnterLevel] = () => new NewPlayerGuideStepConditionEnterLevel(),
        [CompleteLevel] = () => new NewPlayerGuideStepConditionCompleteLevel(),
        [ObtainItem] = () => new NewPlayerGuideStepConditionObtainItem(),
        [EquipCard] = () => new NewPlayerGuideStepConditionEquipCard(),
        [OpenSystem] = () => new NewPlayerGuideStepConditionOpenSystem(),
        [KillMonster] = () => new NewPlayerGuideStepConditionKillMonster(),
        [RageFull] = () => new NewPlayerGuideStepConditionRageFull(),
        [ObtainStar] = () => new NewPlayerGuideStepConditionObtainStar(),
        [EvolveEquipment] = () => new NewPlayerGuideStepConditionEvolveEquipment(),
        [MoneyLack] = () => new NewPlayerGuideStepConditionMoneyLack(),
        [CompleteTask] = () => new NewPlayerGuideStepConditionCompleteTask(),
        [EquipCardEquipment] = () => new NewPlayerGuideStepConditionEquipCardEquipment(),
        [ObtainCard] = () => new NewPlayerGuideStepConditionObtainCard(),
        [AddFriend] = () => new NewPlayerGuideStepConditionAddFriend(),
        [SendFlower] = () => new NewPlayerGuideStepConditionSendFlower(),
        [VIPLevelUp] = () => new NewPlayerGuideStepConditionVIPLevelUp(),
        [ClickButton] = () => new NewPlayerGuideStepConditionClickButton(),
        [ClickGuideBG] = () => new NewPlayerGuideStepConditionClickGuideBG(),
        [ObtaicSkill] = () => new NewPlayerGuideConditionObtainSkill(),
        [TriggerMonster] = () => new NewPlayerGuideStepConditionTriggerMonster(),
        [TriggerQTE] = () => new NewPlayerGuideStepConditionTriggerQTE(),
        [EquipedSecondaryWeapon] = () => new NewPlayerGuideStepConditionEquipSecondaryWeapon(),
        [Special] = () => new NewPlayerGuideStepConditionSpecial(),
        [ObtainWeapon] = () => new NewPlayerGuideStepConditionObtainWeapon(),
        [MonsterDistance] = () => new NewPlayerGuideStepConditionMonsterDistance(),
        [CheckIn] = () => new NewPlayerGuideStepConditionCheckIn(),
        [HaveCard] = () => new NewPlayerGuideStepConditionHaveCard(),
        [CardEvolve] = () => new NewPlayerGuideStepConditionCardEvolve(),
        [BeGuildLeader] = () => new NewPlayerGuideStepConditionBeGuildLeader(),
        [NextState] = () => new NewPlayerGuideStepConditionNextState(),
        [EnterFuben] = () => new NewPlayerGuideStepConditionEnterFuben(),
        [CallCard] = () => new NewPlayerGuideStepConditionCallCard(),
        [HaveGuild] = () => new NewPlayerGuideStepConditionHaveGuild(),
        [WeaponKind] = () => new NewPlayerGuideStepConditionWeaponKind(),
    };

    /// <summary>
    /// For an unlisted kind the lookup gives a null function, and the ?. turns that into a null
    /// result. Each call makes a new object.
    /// </summary>
    public static NewPlayerGuideStepCondition? ToConditionObject(NewPlayerGuideConditionType t) => s_conditions.GetValueOrDefault(t)?.Invoke();

    /// <summary>
    /// The cast checks nothing: a number without a matching kind passes through it, is not found in
    /// the dictionary and ends as null.
    /// </summary>
    public static NewPlayerGuideStepCondition? ToConditionObject(int t) => ToConditionObject((NewPlayerGuideConditionType)t);

    /// <summary>
    /// Null means that there is nothing to run for this kind, so callers must check before they
    /// call Init or Execute.
    /// </summary>
    public static NewPlayerGuideStepExecution? ToExecutionObject(NewPlayerGuideExecuteType t) => t switch
    {
        NewPlayerGuideExecuteType.ShowUI => new NewPlayerGuideStepExecutionShowUI(),
        NewPlayerGuideExecuteType.TriggerSp => new NewPlayerGuideStepTriggerSp(),
        _ => null,
    };

    /// <summary>
    /// A number outside the enum falls to the default case above and gives null.
    /// </summary>
    public static NewPlayerGuideStepExecution? ToExecutionObject(int t) => ToExecutionObject((NewPlayerGuideExecuteType)t);
}
