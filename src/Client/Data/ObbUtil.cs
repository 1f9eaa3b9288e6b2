namespace QVLOCAL.Util;

/// <summary>Expansion files, which only phones have: here there is never one.</summary>
public static class ObbUtil
{
    public static string? GetExpansionFilePath() => null;

    public static string? GetMainOBBPath(string? expansionFilePath) => null;

    public static string? GetPatchOBBPath(string? expansionFilePath) => null;

    public static int GetObbVersion() => 0;

    public static string? GetPackageName() => null;
}
