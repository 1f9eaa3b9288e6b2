namespace Client;

/// <summary>One part of what lives in the scene of the current map.</summary>
public interface ISceneComponent
{
    /// <summary>Wants <see cref="Update"/> each frame.</summary>
    bool isUpdate { get; }

    /// <summary>Once.</summary>
    void Init();

    /// <summary>Runs for every scene before it is entered.</summary>
    void PreEnter();

    /// <summary>Runs when the scene is entered once more, in place of <see cref="Enter"/>.</summary>
    void QuickEnter();

    void Enter();

    void Update();

    void Leave();
}
