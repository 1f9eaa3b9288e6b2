namespace Client;

/// <summary>The actor casts a skill.</summary>
[Pending]
public sealed class SkillState : ActorState
{
    public CCombo? CurrentCombo => null;

    public override int GetStateType() => ActorStateType.Skill;
}
