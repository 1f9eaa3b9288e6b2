namespace Client;

/// <summary>Changes the mood of the music.</summary>
public sealed class SetBgMusicParamTrigger : InstantTrigger
{
    protected override void Act() => AudioSys.Instance.SetCurrentMusicParamters(Row.param1);
}
