namespace Client;

/// <summary>Questions to one kind of phone, which a desktop answers with no.</summary>
public static class NativeUtils
{
    public static bool IsIphoneX() => false;

    public static bool IsFileExsits(string path) => false;
}
