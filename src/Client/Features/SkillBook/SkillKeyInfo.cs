namespace Client;

/// <summary>A slot of the skill book: its button, and from which level on the hero has it.</summary>
public sealed record SkillKeyInfo(int index, string key, int unLockLevel);
