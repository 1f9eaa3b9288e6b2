namespace Client;

/// <summary>Carries out the steps of one kind, for all actors; what belongs to a cast stands in its steps.</summary>
public interface BaseEffectHandle
{
    /// <summary>A cast begins: queues copies of the skill's steps.</summary>
    /// <param name="cskill">What is cast.</param>
    /// <param name="skillSeq">The number of the cast.</param>
    /// <param name="repeatNum">How often its animation plays.</param>
    /// <param name="tempAnimLength">Seconds for each time.</param>
    /// <param name="fightLogic">Who casts.</param>
    void InitByCombo(CSkill cskill, int skillSeq, int repeatNum, float tempAnimLength, ActorFightLogicComponent fightLogic);

    void Execute(ActorFightLogicComponent componenet, BaseEffectInfo effecInfo);

    void Update(ActorFightLogicComponent componenet, BaseEffectInfo effecInfo);

    /// <summary>Also for a step that never began because its cast was cleared.</summary>
    void EndExecute(ActorFightLogicComponent componenet, BaseEffectInfo effecInfo, bool isForceStop);

    EffectExecuteType GetEffectExecuteType();
}
