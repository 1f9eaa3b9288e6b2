/*
 * Completes when the level's state stands at exactly pass param1 and batch param2; a state beyond
 * them does not count.
 */
namespace Client;

/// <summary>Come as far as a pass and a batch.</summary>
public sealed class ReachPassnBatchTarget(ResSceneTarget row) : BaseSceneTarget(row, EEventType.SceneMoveToNextState)
{
    protected override bool Count(object? what)
    {
        // The event may carry the game type, whose state is then read from the scene controller,
        // or the state itself. Anything else becomes null and fails the next test.
        var gameState = what is CDefaultGameType ? SceneSys.Instance.curSceneController?.getCurrentState() : what as CBaseGameType.state;
        if (gameState?.m_pass != m_resSceneTarget.param1 || gameState.m_batch != m_resSceneTarget.param2)
        {
            return false;
        }
        Log.Info($"SGT_K_Pass:{gameState.m_pass} SGT_K_Batch:{gameState.m_batch}");
        Redraw();
        return true;
    }
}
