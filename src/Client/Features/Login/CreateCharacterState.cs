namespace Client;

/// <summary>The player makes a new role, before a scene of its own.</summary>
public sealed class CreateCharacterState : BaseGameState
{
    private int _qualityBefore = QualitySys.UsualPreset;

    public override void Init() { }

    public override void Enter()
    {
        Preload();
        base.Enter();
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.create_role_ui_window, true);
        (_qualityBefore, QualitySys.Instance.EngineLevel) = (QualitySys.Instance.EngineLevel, QualitySys.BestPreset);
        if (Scenes.Find("Scene")?.Get<SceneShaderController>() is { } light)
        {
            light.Enabled = true;
        }
        AudioSys.Instance?.PlayMusic(AudioConstants.MUSIC_CREATE_ROLE);
        // At the login screen nobody restores a lost line, and the new hero would wait for ever.
        if (!CNetSys.Instance.CheckConnected())
        {
            CNetSys.Instance.NetStateConnect.ResetAutoConnect();
        }
    }

    public override void Leave()
    {
        QualitySys.Instance.EngineLevel = _qualityBefore;
        base.Leave();
    }

    public override EGameStateType GetStateType() => EGameStateType.CreateCharacterState;

    private static void Preload()
    {
        foreach (var row in TableLoader.Instance.All<ResPreload>())
        {
            if (row.SpecialUse == 1 && ResourceManager.Instance.LoadResource(row.Path, typeof(EngineObject)) is { } asset)
            {
                ResourceMgr.InsertAsset(asset, row.Path);
            }
        }
    }
}
