/*
 * Lets scripts mute, pause and play audio through the AudioSys singleton, which holds the state.
 * The mute properties read a value but write through a Set method, so AudioSys takes part in each
 * change.
 */
namespace Client;

/// <summary>Music and sounds.</summary>
public static partial class WrapSys
{
    public static bool AudioSys_IsMusicMute
    {
        get => AudioSys.Instance.IsMusicMute;
        set => AudioSys.Instance.SetMusicMute(value);
    }

    public static bool AudioSys_IsEffectMute
    {
        get => AudioSys.Instance.IsEffectMute;
        set => AudioSys.Instance.SetEffectMute(value);
    }

    public static void AudioSys_PlayEffect(string effectName) => AudioSys.Instance.PlayEffect(effectName);

    public static void AudioSys_PauseMusic() => AudioSys.Instance.PauseMusic();

    public static void AudioSys_ResumeMusic() => AudioSys.Instance.ResumeMusic();

    public static void AudioSys_StopMusic() => AudioSys.Instance.StopMusic();

    public static void AudioSys_HandleShock() => AudioSys.Instance.HandleShock();

    /// <summary>
    /// The three fixed sounds go through AudioSys_PlayEffect, so a change there affects them too.
    /// </summary>
    public static void playDaoShuMusic() => AudioSys_PlayEffect("UI/UI_daoshu");

    public static void playGeZiMusic() => AudioSys_PlayEffect("UI/UI_gezi");

    public static void kaohuo_yaoshaizi() => AudioSys_PlayEffect("UI/UI_shaizi");
}
