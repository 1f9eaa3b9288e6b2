namespace Client;

// What an actor's looks are told: body, weapons, wings, artifact and effects.

/// <summary>Hides or shows every mesh of the model and of the mount.</summary>
public record struct ActorDisappearEvent(bool isDisappear) : IActorComponentEvent;

public record struct ActorHideWeaponEvent(bool isHide, int disappearType = 0) : IActorComponentEvent;

public record struct ActorHideWingEvent(bool isHide) : IActorComponentEvent;

public record struct ActorHideShenqiEvent(bool isHide) : IActorComponentEvent;

/// <summary>The weapons take another shape, or their own again.</summary>
public record struct ActorMogrifyWeaponEvent : IActorComponentEvent;

/// <summary>The hero puts on or takes off a costume.</summary>
public record struct AvatarStatusChangeEvent(bool isAvatarHide, int newAvatarId, AvatarStatusChangeEvent.ChangeType type, bool isChangeNewSuit)
    : IActorComponentEvent
{
    public enum ChangeType
    {
        AvatarId = 0,
        AvatarHide = 1,
    }
}

/// <summary>The model to wear from now on.</summary>
public record struct ChangeAvatarEvent(bool isAvatarHide, int newAvatarId, bool isChangeNewAvatar, bool isChangeNewSuit) : IActorComponentEvent;

public record struct ChangeLayerEvent(bool isDefaultLayer, int wantedLayer = 0) : IActorComponentEvent;

/// <summary>Switches a player between the full model and the name alone.</summary>
public record struct ChangeModelEvent(bool m_isToNameObject) : IActorComponentEvent;

/// <summary>The server or the equipment gives other weapons.</summary>
public record struct ActorChangeWeaponEvent(SCAreaUpdateWeapon m_weaponInfo) : IActorComponentEvent;

/// <summary>Shows a weapon that the hero doesn't have.</summary>
public record struct ActorChangeAnyWeaponEvent(SCAreaUpdateWeapon m_weaponInfo) : IActorComponentEvent;

/// <summary>The weapons are swapped in a fight: the switch begins, or its first animation has ended.</summary>
public record struct ActorBattleChangeWeaponEvent(bool IsStart) : IActorComponentEvent;

/// <summary>0 for no wings.</summary>
public record struct ActorChangeWingEvent(int m_wingID) : IActorComponentEvent;

/// <summary>What floats beside a player from now on; null for nothing.</summary>
public record struct ActorChangeShenqiEvent(ShenqiShowState? shenqiShowState) : IActorComponentEvent;

public record struct SkillWeaponAnimEvent(string m_animName, bool m_isRepeated) : IActorComponentEvent;

/// <summary>Attaches an effect to a part of the model.</summary>
public struct AddFxEvent() : IActorComponentEvent
{
    public string fxName = "";

    /// <summary>The node to hang under; the model itself when empty.</summary>
    public string parentName = "";

    public float lifeTime;
    public Vector3 position;
    public Vector3 offsetPos;
    public Vector3 localEuler;
    public string fxResourcesPath = "";
    public bool isControl;
    public bool isFollow;

    /// <summary>It belongs to the looks, and takes no turn from the effects of blows.</summary>
    public bool isWorn;

    public long rid;

    /// <summary>To remove it by.</summary>
    public string keyWord = "";

    public Action? cb;
    public Action<InstanceObject>? initCB;
}

public record struct RemoveFxEvent(string key) : IActorComponentEvent;

/// <summary>An effect has switched itself off.</summary>
public record struct ActorDisableEffectEvent(ActorEffectController m_effectController, ActorComponent m_actorComponent) : IActorComponentEvent;

/// <summary>The hero rides on another player's mount, or leaves it.</summary>
public record struct AttachActorEvent(SceneActor? attachTo) : IActorComponentEvent;

/// <summary>The owner of the mount that the hero rides on has gone.</summary>
public record struct AttachNullEvent : IActorComponentEvent;

/// <summary>The map changed: the weapon may have to be shown or hidden.</summary>
public record struct MapChangeEvent : IActorComponentEvent;

/// <summary>Whether a patrol's field of view is shown.</summary>
public record struct UpdatePatrolMonsterViewEvent(bool m_showView) : IActorComponentEvent;

/// <summary>The weapon is in a state for some seconds.</summary>
public record struct WeaponAnimEvent(float m_playtTime, int m_state) : IActorComponentEvent;

/// <summary>The effect that a gathering point wears; endless without a life time.</summary>
public record struct AddCollectionFxEvent(string fxName, float lifeTime) : IActorComponentEvent;
