namespace Client;

/// <summary>Has nothing to do: a level prepares its windows while it loads.</summary>
public sealed class ScenePreloadUITrigger : InstantTrigger
{
    protected override void Act() { }
}
