namespace Client;

/// <summary>What makes the hero stronger within a level.</summary>
[Pending]
public sealed class ScenePowerUpComponent : ISceneComponent
{
    public bool isUpdate => false;

    public void Init() { }

    public void PreEnter() { }

    public void QuickEnter() { }

    public void Enter() { }

    public void Update() { }

    public void Leave() { }
}
