/*
 * Binds kinds of scene trigger to the event that wakes them, the class that judges that event, and
 * whether they work without a server. The binding sits in the attribute on the member, so Init and
 * TriggerTypeNum, which have none, name no event or condition.
 */
namespace Client;

/// <summary>What a trigger of a scene waits for.</summary>
public enum SceneTriggerConditionType
{
    [TriggerCondtionEvent(EEventType.SceneMoveToNextState, typeof(InitCondition), false)]
    Default = 0,

    Init = 1,

    /// <summary>
    /// An empty parameter or 0 in the row accepts any collider; otherwise the numbers must match.
    /// </summary>
    [TriggerCondtionEvent(EEventType.SceneTrigger_Collider, typeof(CheckParamIsZeroOrEqualsCondition), true)]
    CheckCollider = 2,

    [TriggerCondtionEvent(EEventType.SceneNextMonsterFinish, typeof(CheckNumEventArgs2Condition), true)]
    SceneNextMonsterFinish = 3,

    [TriggerCondtionEvent(EEventType.SceneBossDeath, typeof(InitCondition), false)]
    BossDeath = 4,

    /// <summary>
    /// Unlike CheckCollider, a 0 here is compared like any other number.
    /// </summary>
    [TriggerCondtionEvent(EEventType.SceneTrigger_FinishTalk, typeof(CheckParam1IntCondition), true)]
    CheckPlotFinishInt = 5,

    [TriggerCondtionEvent(EEventType.SceneTrigger_InitSceneOver, typeof(InitCondition), false)]
    SceneTrigger_InitSceneOver = 11,

    [TriggerCondtionEvent(EEventType.SceneTrigger_ScenPlayAnim_Finish, typeof(CheckNameCondition), false)]
    SceneTrigger_ScenePlayFinish = 12,

    [TriggerCondtionEvent(EEventType.SceneTrigger_PlayerPlayAnim_Finish, typeof(CheckNameCondition), false)]
    SceneTrigger_PlayerPlayFinish = 13,

    [TriggerCondtionEvent(EEventType.MoveCameraEnd, typeof(CheckNameCondition), false)]
    SceneTrigger_CameraPlayFinish = 14,

    [TriggerCondtionEvent(EEventType.CheckTimerNextMoster, typeof(CheckEnemyNumCondition), false)]
    SceneTrigger_Kill_Monster = 15,

    [TriggerCondtionEvent(EEventType.SceneTrigger_MonsterPlayAnim_Finish, typeof(CheckNameCondition), false)]
    SceneTrigger_MonsterPlayFinish = 18,

    [TriggerCondtionEvent(EEventType.SceneTrigger_ActorInitDone, typeof(ActorIsMonsterCondition), false)]
    SceneTrigger_InitMonsterComplete = 19,

    [TriggerCondtionEvent(EEventType.SceneMonsterDeath, typeof(ActorIsNPCCondition), false)]
    SceneTrigger_NPCInProtectionKilled = 20,

    [TriggerCondtionEvent(EEventType.SceneCollectionDone, typeof(InitCondition), false)]
    SceneTrigger_CollectionCollected = 22,

    /// <summary>
    /// Compares the gathered kind with the row, whereas SceneTrigger_CollectionCollected fires on
    /// its event alone.
    /// </summary>
    [TriggerCondtionEvent(EEventType.SingleFubenCollectionDone, typeof(CollectionDoneCondition), false)]
    SceneTrigger_SingleFubenCollectionDone = 23,

    [TriggerCondtionEvent(EEventType.CityBattle_EnterBattleState, typeof(InitCondition), false)]
    SceneTrigger_CityBattleEnterBattleState = 24,

    /// <summary>
    /// One above the highest kind, not a count: 6 to 10, 16, 17 and 21 have no member.
    /// </summary>
    TriggerTypeNum = 25,
}
