/*
 * Copies the languages' JSON files byte for byte into the output, and stops with an exception at
 * the first one that does not parse.
 */
using System.Text.Json;

namespace ContentBuilder;

/// <summary>Ships what languages change in templates: languages/ar/help_ui_window.json.</summary>
internal static class LanguageFiles
{
    public static string[] Sources(string content) => Directory.GetFiles(Path.Combine(content, "languages"), "*.json", SearchOption.AllDirectories);

    public static void Build(string[] files, Output to)
    {
        foreach (var file in files)
        {
            var text = File.ReadAllBytes(file);
            try
            {
                // Parsed for the check alone; the bytes read above are what is written.
                JsonDocument.Parse(text).Dispose();
            }
            catch (JsonException fault)
            {
                throw new InvalidDataException($"{file}: {fault.Message}", fault);
            }
            // The folder names the language: languages/ar/help_ui_window.json becomes
            // Table/XUIData/ar/ar_help_ui_window.bytes.
            var language = Path.GetFileName(Path.GetDirectoryName(file))!;
            to.Write($"Table/XUIData/{language}/{language}_{Path.GetFileNameWithoutExtension(file)}.bytes", stream => stream.Write(text));
        }
    }
}
