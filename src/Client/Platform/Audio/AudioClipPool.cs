namespace Client;

/// <summary>The sound clips in use, by their name below the sound folder.</summary>
public static class AudioClipPool
{
    private static readonly Dictionary<string, SoundClip?> s_clips = [];

    /// <summary>None, said once in the log, when the content lacks it.</summary>
    public static SoundClip? Get(string name)
    {
        if (!s_clips.TryGetValue(name, out var clip))
        {
            clip = ResourceMgr.LoadRes(RessType.RT_Sound, name) as SoundClip;
            s_clips.Add(name, clip);
            if (clip == null)
            {
                Log.WarnOnce($"There is no sound called \"{name}\".");
            }
        }
        return clip;
    }

    public static void ClearSound() => s_clips.Clear();
}
