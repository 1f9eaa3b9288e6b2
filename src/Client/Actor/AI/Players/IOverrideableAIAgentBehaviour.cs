namespace Client;

/// <summary>A battle's own answers for a hero who fights by himself; each says whether it counts.</summary>
public interface IOverrideableAIAgentBehaviour
{
    Vector3 GetDesPos_ForOverride_HandleMoveToPos(out bool shouldOverride);

    SceneActor? GetTarget_ForOverride(out bool shouldOverride);

    bool TargetExist_ForOverRide(out bool shouldOverride);
}
