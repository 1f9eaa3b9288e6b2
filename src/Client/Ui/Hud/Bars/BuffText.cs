namespace Client;

/// <summary>A word that pops up for a buff.</summary>
/// <param name="buffKind">0 for a buff, else a debuff.</param>
public sealed record BuffText(int buffKind, string buffText, SceneActor? creature);
