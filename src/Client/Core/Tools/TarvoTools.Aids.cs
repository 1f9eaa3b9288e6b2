using System.Runtime.CompilerServices;

namespace Client;

public static partial class TarvoTools
{
    /// <summary>Has the code of the envelopes compiled, so that the first real message needn't wait for that.</summary>
    public static void WarmupSerializer()
    {
        static void Warm<T>() where T : WireRecord, new() => Wire.Decode<T>(Wire.Encode(new T()));

        Warm<CSPackageBody>();
        Warm<SCPackageBody>();
        Warm<login.CSPackage>();
        Warm<login.SCPackage>();
        Warm<tarvo_dir.CSPackage>();
        Warm<tarvo_dir.SCPackage>();
    }

    /// <summary>Marks where a stretch begins, for builds with a profiler.</summary>
    public static void ProfileTime(string name) { }

    public static void ProfileTimeEnd(string name) { }

    public static int GetLineNum([CallerLineNumber] int line = 0) => line;

    public static string GetCurSourceFileName([CallerFilePath] string file = "") => file;

    public static bool CheckLoadAllAB() => false;
}
