/*
 * Counts gathering events whose kind equals param1 until param2 of them have come. BaseSceneTarget
 * calls Count for each event and stops once it has returned true.
 */
namespace Client;

/// <summary>Gather so many of a kind.</summary>
public sealed class CollectionTarget(ResSceneTarget row) : BaseSceneTarget(row, EEventType.SceneCollectionDone)
{
    public int mCollectionTimes { get; private set; }

    protected override bool Count(object? what)
    {
        if (what is not TaskCollectionWindow.CollectShowData gathered || gathered.collType != m_resSceneTarget.param1)
        {
            return false;
        }
        Redraw();
        // Raised before comparing: with param2 at 3, the first two return false and the third
        // completes the objective.
        if (++mCollectionTimes < m_resSceneTarget.param2)
        {
            return false;
        }
        EventSys.Instance.AddEvent(Event.SingleFubenCollectionDone, gathered);
        return true;
    }
}
