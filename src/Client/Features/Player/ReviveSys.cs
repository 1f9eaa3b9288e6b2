namespace Client;

/// <summary>Ways back to one's feet.</summary>
[Pending]
[RegisterSystem(typeof(ReviveSys), isInitNeed: false)]
public sealed class ReviveSys : TCoreSystem<ReviveSys>
{
    /// <summary>What the hero pays to rise on the spot; null when there is no such way.</summary>
    public ResReviveItem? GetReviveItem(RevieType type) => null;

    public void Revive(RevieType type) { }

    public void ReviveInSafeZone() { }

    public void SetReviveState(SceneActor actor, bool isFullHealth) { }
}
