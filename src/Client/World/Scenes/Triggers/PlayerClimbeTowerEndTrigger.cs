/*
 * Stops the time counter before raising ClimbeTowerEnd; isExecute keeps a second run from doing
 * either again.
 */
namespace Client;

/// <summary>A floor of the tower is won.</summary>
public sealed class PlayerClimbeTowerEndTrigger : InstantTrigger
{
    private bool isExecute;

    protected override void Act()
    {
        if (!isExecute)
        {
            isExecute = true;
            SingleClimbeTowerMap.EndTimeCounter();
            Events.AddEventNow(Event.ClimbeTowerEnd, true);
        }
    }
}
