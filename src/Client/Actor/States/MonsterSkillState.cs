namespace Client;

/// <summary>A creature casts a skill.</summary>
[Pending]
public sealed class MonsterSkillState : ActorState
{
    public override int GetStateType() => ActorStateType.Skill;
}
