namespace Client;

public static class TarvoSysInfo
{
    /// <summary>The memory of the device in MB.</summary>
    public static int SystemMemSize { get; private set; } = 1024;

    public static void Init() => SystemMemSize = Constants.SYSTEM_MEMORY;
}
