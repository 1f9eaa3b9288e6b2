/*
 * Takes its place among the scene's components without doing anything: its methods are empty and
 * isUpdate is false, so SceneSys skips its Update.
 */
namespace Client;

/// <summary>The goals of the level.</summary>
[Pending]
public sealed class SceneTargetComponent : ISceneComponent
{
    public bool isUpdate => false;

    public void Init() { }

    public void PreEnter() { }

    public void QuickEnter() { }

    public void Enter() { }

    public void Update() { }

    public void Leave() { }
}
