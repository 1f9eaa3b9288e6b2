namespace Client;

/// <summary>A plain window for a new grade of a constellation. No window id runs it.</summary>
public sealed class ConstellationAdvWindow : WindowRoot;
