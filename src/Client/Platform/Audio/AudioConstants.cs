namespace Client;

public static class AudioConstants
{
    public const string MUSIC_LOGIN = "Music/denglu";
    public const string MUSIC_CREATE_ROLE = "Music/zhucheng";
    public const string MusicGroup = "music";
    public const string EffectGroup = "effect";
}
