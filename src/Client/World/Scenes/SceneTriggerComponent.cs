namespace Client;

/// <summary>What happens when the hero comes somewhere or something has been done.</summary>
[Pending]
public sealed class SceneTriggerComponent : ISceneComponent
{
    public bool isUpdate => false;

    public void Init() { }

    public void PreEnter() { }

    public void QuickEnter() { }

    public void Enter() { }

    public void Update() { }

    public void Leave() { }
}
