/*
 * Acting calls the shared audio system directly, without reading any row parameter.
 */
namespace Client;

/// <summary>Stops the music.</summary>
public sealed class StopBgMusicTrigger : InstantTrigger
{
    protected override void Act() => AudioSys.Instance.StopMusic();
}
