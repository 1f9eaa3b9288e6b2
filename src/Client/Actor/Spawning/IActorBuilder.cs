namespace Client;

/// <summary>Gives a kind of actor what differs from one life to the next.</summary>
public interface IActorBuilder
{
    /// <summary>Adds the components that the description asks for, before the life begins.</summary>
    void PreBuild(BaseSceneActor actor, object data);

    /// <summary>Prepares a model that has come.</summary>
    void Build(BaseSceneActor actor);

    /// <summary>Removes what <see cref="PreBuild"/> added.</summary>
    void Destroy(BaseSceneActor actor);
}
