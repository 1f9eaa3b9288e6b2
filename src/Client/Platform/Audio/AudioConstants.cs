namespace Client;

public static class AudioConstants
{
    public const string MUSIC_LOGIN = "Music/denglu";
    public const string MUSIC_MAIN_CITY = "Music/zhucheng";
    public const string MUSIC_INSTANCE = "Music/zhandou";
    public const string MUSIC_INSTANCE_D1 = "Music/zhandou_d1";
    public const string MUSIC_INSTANCE_GUIDE = "Music/zhandou1";
    public const string MUSIC_CREATE_ROLE = "Music/zhucheng";
    public const string MusicGroup = "music";
    public const string EffectGroup = "effect";
    public const string AmbienceGroup = "Ambience";
    public const string VoiceGroup = "voice";

    /// <summary>What somebody says lies in this folder.</summary>
    public const string Speech = "Talk/";

    // Rows of the interface's sound table.
    public const int Click = 1, PageOpens = 2, PageCloses = 3, Failure = 6;
}
