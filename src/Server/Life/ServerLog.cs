namespace Server;

/// <summary>The server's log. When it is full it becomes the old log, in place of the one before. Safe from any thread.</summary>
internal sealed class ServerLog(string folder, TimeProvider time)
{
    public const string Name = "server.log";
    public const int MostBytes = 1 << 20;

    private const int LongestLine = 8000;

    private readonly string _path = Path.Combine(folder, Name);
    private readonly Lock _gate = new();

    public void Write(string line)
    {
        lock (_gate)
        {
            try
            {
                if (new FileInfo(_path) is { Exists: true, Length: >= MostBytes })
                {
                    File.Move(_path, _path + ".old", overwrite: true);
                }
                File.AppendAllText(_path, $"{time.GetLocalNow():yyyy-MM-dd HH:mm:ss.fff} {line.AsSpan(0, Math.Min(line.Length, LongestLine))}\n");
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
            {
                // The disk is full: the players are told that with their next request.
            }
        }
    }
}
