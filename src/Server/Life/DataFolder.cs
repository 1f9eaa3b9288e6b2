namespace Server;

/// <summary>Finds out whether a folder can hold what the game saves.</summary>
public static class DataFolder
{
    /// <summary>Less room than this would not last a minute.</summary>
    private const int LeastRoom = 256 * 1024;

    private static readonly string[] s_files = [DatabaseFile.Name, DatabaseFile.Name + "-wal", DatabaseFile.Name + "-shm"];

    /// <summary>Makes the folder if need be. Says what is wrong with it, in words for the player; null when nothing is.</summary>
    /// <param name="isServers">Players sign in there, at a socket whose path may not be long.</param>
    public static string? Trouble(string folder, bool isServers = false)
    {
        var trouble = "can't be made";
        try
        {
            _ = isServers ? AccountListener.AddressIn(folder) : null;
            Directory.CreateDirectory(folder);
            if (Array.Find(s_files, name => Directory.Exists(Path.Combine(folder, name))) is { } name)
            {
                return $"A folder named {name} stands where your heroes are saved. Please move it out of {folder}.";
            }
            trouble = "is read-only";
            foreach (var file in Directory.GetFiles(folder, DatabaseFile.Name))
            {
                File.OpenHandle(file, FileMode.Open, FileAccess.Write, FileShare.ReadWrite).Dispose();
            }
            using var probe = File.Create(Path.Combine(folder, $"probe-{Path.GetRandomFileName()}"), 1, FileOptions.DeleteOnClose);
            trouble = "is on a disk that is full";
            probe.Write(new byte[LeastRoom]);
            return null;
        }
        catch (ArgumentOutOfRangeException)
        {
            return $"The path of the data folder {folder} is too long: nobody could sign in.";
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            const int NoSpace = 28, OverQuota = 122;
            return $"The data folder {folder} {(fault.HResult is NoSpace or OverQuota ? "is on a disk that is full" : trouble)}, so nothing could be saved. ({fault.Message})";
        }
    }
}
