/*
 * Raises the boss warning event, with true where param1 is 1.
 */
namespace Client;

/// <summary>Warns of a boss.</summary>
public sealed class MonsterWarningTrigger : InstantTrigger
{
    protected override void Act() => Events.AddEventNow(Event.UI_Msg_ShowBossWarning, Row.param1 == 1);
}
