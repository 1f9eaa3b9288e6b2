namespace Client;

/// <summary>Runs the steps of the skills that the actor casts.</summary>
[Pending]
public sealed class ActorFightLogicComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;

    public bool GetSkillSuperArmor() => false;

    public bool GetPVPSuperArmor() => false;
}
