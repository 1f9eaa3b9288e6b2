namespace Client;

/// <summary>Starts the animation of a thing in the scene, at some point of it.</summary>
public sealed class ScenePlayAnim : Component
{
    public float startPlayTime;
    public string animName = "play";

    protected override void OnStart() => Node.Get<Animator>()?.Play(animName, startPlayTime);
}
