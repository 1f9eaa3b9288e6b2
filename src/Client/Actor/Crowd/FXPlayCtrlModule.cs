namespace Client;

/// <summary>Which effects play at the quality in force, and how many other players' do.</summary>
[Pending]
public sealed class FXPlayCtrlModule : ISystemModule
{
    public bool CheckEnableFXPlayType(SceneActor actor, FXPlayType fxType) => true;

    /// <summary>The variant of an effect to play; empty when it may not.</summary>
    public string CheckEnableFXPlayType(SceneActor actor, FXPlayType fxType, string resPath) => resPath;
}
