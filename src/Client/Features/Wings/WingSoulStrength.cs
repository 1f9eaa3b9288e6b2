namespace Client;

/// <summary>An attribute of a soul has grown.</summary>
/// <param name="wingId">The series.</param>
/// <param name="Grade">The soul.</param>
/// <param name="attrIndex">The attribute that was asked for.</param>
/// <param name="info">What the server said.</param>
/// <param name="oldLv">The level before.</param>
public sealed record WingSoulStrength(int wingId, int Grade, int attrIndex, SCWingSoulStrengthen? info, int oldLv);
