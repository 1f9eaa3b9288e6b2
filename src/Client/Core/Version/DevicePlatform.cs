namespace Client;

public enum DevicePlatform
{
    Desktop,
    Android,
    Ios,
}
