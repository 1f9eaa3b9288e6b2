/*
 * Hands param3 to AudioSys as the music to play.
 */
namespace Client;

/// <summary>Plays music.</summary>
public sealed class PlayBgMusicTrigger : InstantTrigger
{
    protected override void Act() => AudioSys.Instance.PlayMusic(Row.param3);
}
