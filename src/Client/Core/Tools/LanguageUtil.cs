/*
 * Turns index 0 into zh-CN and 1 into zh-TW; others throw.
 */
namespace Client;

public static class LanguageUtil
{
    private static readonly string[] LanguageCodeLs = ["zh-CN", "zh-TW"];

    public static string GetLanguageCode(int index) => LanguageCodeLs[index];
}
