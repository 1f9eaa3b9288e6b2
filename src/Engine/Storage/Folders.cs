namespace Engine;

/// <summary>Where the program's files lie. Set once at start; no path ends in a separator.</summary>
public static class Folders
{
    /// <summary>What ships with the program; never written to.</summary>
    public static string Package { get; private set; } = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>Settings, records and updated files of the current profile.</summary>
    public static string Data { get; private set; } = DefaultData("");

    public static void Set(string package, string data)
    {
        Package = Path.TrimEndingDirectorySeparator(Path.GetFullPath(package));
        Data = Path.TrimEndingDirectorySeparator(Path.GetFullPath(data));
        Directory.CreateDirectory(Data);
    }

    /// <summary>The usual data folder of this user. Each profile has its own; the unnamed one is the first.</summary>
    public static string DefaultData(string profile)
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        var name = profile is "" or "1" ? "profile-1" : "profile-" + profile;
        return Path.Combine(home.Length == 0 ? Path.GetTempPath() : home, "tarvo", Files.SafeName(name));
    }
}
