/*
 * Numbers four states of a city battle from 0 to 3.
 */
namespace Client;

public enum CityBattleState
{
    Declare,
    Prepare,
    Battle,
    Rest,
}
