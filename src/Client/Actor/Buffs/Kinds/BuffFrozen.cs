namespace Client;

/// <summary>Frozen in the middle of a move.</summary>
public sealed class BuffFrozen(ResBuff row) : ControlBuff(row);
