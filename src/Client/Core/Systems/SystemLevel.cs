/*
 * Grades game systems; one whose level was not set reads as Persistent, zero.
 */
namespace Client;

public enum SystemLevel
{
    Persistent = 0,
    Loading = 1,
    EnterGame = 2,
}
