/*
 * Answers false for any player id asked about in the melee.
 */
namespace Client;

/// <summary>The tournament's melee.</summary>
[Pending]
public sealed class WeaponKingMeleeMgrModule
{
    public bool CheckIfPlayerDead(long rid) => false;
}
