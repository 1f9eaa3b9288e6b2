/*
 * Tells other features that Summon hatched a pet or Feed fed one.
 */
namespace Server;

public sealed record PetHatched(Role Role, int Pet) : Deed(Role);

public sealed record PetFed(Role Role, int Food, int Count) : Deed(Role);
