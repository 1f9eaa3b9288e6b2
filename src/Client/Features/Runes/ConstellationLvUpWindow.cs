namespace Client;

/// <summary>A plain window for a new star of a constellation. No window id runs it.</summary>
public sealed class ConstellationLvUpWindow : WindowRoot;
