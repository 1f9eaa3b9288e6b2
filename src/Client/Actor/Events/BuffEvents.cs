namespace Client;

// Buffs that come and go.

/// <summary>Adds one buff, or several when <see cref="m_buffId"/> is 0.</summary>
public struct ActorAddBuffEvent : IActorComponentEvent
{
    public SceneActor? m_fromActor;
    public SceneActor? m_targetActor;
    public int m_buffId;
    public List<int>? m_buffIds;
    public int m_caseId;
    public int m_triggerSkillID;
    public bool m_isRTPVP;
    public BuffCauseType m_causeType;
    public EnumCenterType m_centerType;
    public bool m_isFxTrigger;
    public int m_clientKey;
    public Node? m_trans;
}

/// <summary>Adds buffs that only this client knows.</summary>
public record struct ActorAddLoclBuffEvent(ActorAddBuffEvent buff, object? m_param = null) : IActorComponentEvent;

/// <summary>The server adds a buff.</summary>
public record struct ActorAddNetBuff(int m_buffId, long m_SourceSeq) : IActorComponentEvent;

/// <summary>The server lets a buff take effect.</summary>
public record struct ActorNetBuffExcuteEvent(int m_buffId, SceneActor? m_FromActor) : IActorComponentEvent;

/// <summary>The server ends a buff; all of them for -1.</summary>
public record struct ActorNetRemoveBuffEvent(int m_buffId, long m_SourceActorSeq) : IActorComponentEvent;

public record struct ActorRemoveBuffEvent(int m_buffId) : IActorComponentEvent
{
    public const int ClearAllBuffFlag = -1;
    public const int ClearAllExceptShopFlag = -2;
}

public record struct ActorRemoveBuffByType(BuffCauseType type) : IActorComponentEvent;

/// <summary>Adds the buffs of the generals in the lineup.</summary>
public record struct ActorAddCardBuffEvent(List<CCardSys.CCard> list) : IActorComponentEvent;

/// <summary>Takes the buffs of a pet off and, with <see cref="isAdd"/>, puts them on anew.</summary>
public record struct ActorAddPetBuffEvent(PetSys.PetData petData, bool isAdd) : IActorComponentEvent;

public record struct ActorTempBuffEvent(BaseBuff buffObject, bool isAreaEffect, bool isClearFx, bool isAreaBuffTrigger) : IActorComponentEvent;

/// <summary>A hit brings buffs.</summary>
public record struct TriggerBuffEvent(BuffCauseType causeType, SceneActor attacker, CDamageInfo damangeInfo, List<int>? buffList) : IActorComponentEvent;

/// <summary>Removes what the buffs show, not the buffs.</summary>
public record struct ClearBuffEffectEvent : IActorComponentEvent;

/// <summary>A buff that hurts asks for a reaction.</summary>
public record struct ActorBuffDamageEvent(bool mBuffSkillDamage, int mBuffhardType, float mBuffhardValue, Vector3 mBuffDamageDir) : IActorComponentEvent;

public record struct ActorUpdateHardEvent(bool isBuff) : IActorComponentEvent;

/// <summary>A buff asks for its carrier to rise with a share of his health.</summary>
public record struct ActorResurrectEvent(float percent, bool isBuff) : IActorComponentEvent;

/// <summary>What a buff that hurts has asked for is over.</summary>
public record struct ActorResetBuffDamageEvent : IActorComponentEvent;

/// <summary>A general was called, and brings his buffs.</summary>
public record struct ActorSummonCardBuff(CCardSys.CCard m_card) : IActorComponentEvent;
