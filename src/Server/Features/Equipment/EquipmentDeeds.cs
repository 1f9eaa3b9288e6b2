/*
 * Carry what Wear and Learn tell the world about a hero.
 */
namespace Server;

public sealed record PieceWorn(Role Role, int Id, int Slot) : Deed(Role);

public sealed record SeriesLearnt(Role Role, int Series) : Deed(Role);
