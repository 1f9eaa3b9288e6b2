using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Engine;

/// <summary>
/// Small settings under text keys. Kept in memory, so reading is cheap, and written some seconds after a change, or at once by
/// <see cref="Save"/>. Whole numbers read as fractions and the reverse. Safe from any thread.
/// </summary>
public static class Settings
{
    private const int SaveDelay = 3000;

    private static readonly Lock s_gate = new();
    private static readonly Timer s_saver = new(_ => Save());
    private static Dictionary<string, object>? s_values;
    private static string s_path = "";
    private static string s_folder = "";
    private static bool s_changed;

    public static bool Has(string key)
    {
        lock (s_gate)
        {
            return Values().ContainsKey(key);
        }
    }

    public static string GetText(string key, string otherwise = "") => Get(key) as string ?? otherwise;

    public static int GetInt(string key, int otherwise = 0) => Get(key) is double number ? (int)number : otherwise;

    public static float GetFloat(string key, float otherwise = 0) => Get(key) is double number ? (float)number : otherwise;

    public static void Set(string key, string value) => Put(key, value);

    public static void Set(string key, int value) => Put(key, (double)value);

    // Through its text, so that 0.1f is stored as 0.1.
    public static void Set(string key, float value) =>
        Put(key, float.IsFinite(value) ? double.Parse(value.ToString("R", CultureInfo.InvariantCulture), CultureInfo.InvariantCulture) : 0d);

    public static void Remove(string key)
    {
        lock (s_gate)
        {
            Changed(Values().Remove(key));
        }
    }

    public static void RemoveAll()
    {
        lock (s_gate)
        {
            Changed(Values().Count > 0);
            s_values!.Clear();
        }
    }

    /// <summary>Writes the settings if one has changed.</summary>
    public static void Save()
    {
        lock (s_gate)
        {
            // The data folder may be gone by now: it is not made again for this.
            if (!s_changed || !Directory.Exists(Path.GetDirectoryName(s_path)))
            {
                return;
            }
            JsonObject json = [];
            foreach ((var key, var value) in s_values!.OrderBy(pair => pair.Key, StringComparer.Ordinal))
            {
                json.Add(key, value is double number ? JsonValue.Create(number) : JsonValue.Create((string)value));
            }
            s_changed = !Files.Write(s_path, JsonSerializer.SerializeToUtf8Bytes(json, s_format));
        }
    }

    private static readonly JsonSerializerOptions s_format = new() { WriteIndented = true };

    /// <summary>Players edit the file by hand: the last of two equal keys counts, and a comma too many does no harm.</summary>
    private static readonly JsonDocumentOptions s_asTyped = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    private static object? Get(string key)
    {
        lock (s_gate)
        {
            return Values().GetValueOrDefault(key);
        }
    }

    private static void Put(string key, object value)
    {
        lock (s_gate)
        {
            if (!Values().TryGetValue(key, out var present) || !present.Equals(value))
            {
                s_values![key] = value;
                Changed(true);
            }
        }
    }

    private static void Changed(bool isChange)
    {
        if (isChange)
        {
            s_changed = true;
            s_saver.Change(SaveDelay, Timeout.Infinite);
        }
    }

    /// <summary>Read when first asked for, and again when the data folder has changed.</summary>
    private static Dictionary<string, object> Values()
    {
        if (s_values != null && s_folder == Folders.Data)
        {
            return s_values;
        }
        s_folder = Folders.Data;
        var path = s_path = Path.Combine(s_folder, "settings.json");
        s_changed = false;
        s_values = [];
        if (Files.Read(path) is { } content)
        {
            try
            {
                Read(content);
            }
            catch (Exception fault) when (fault is JsonException or InvalidOperationException)
            {
                Files.SetAside(path, fault.Message);
                Salvage(Encoding.UTF8.GetString(content));
            }
        }
        return s_values;
    }

    private static void Read(byte[] content)
    {
        // Of a stream, the mark that editors write at the beginning is passed over.
        using var json = JsonDocument.Parse(new MemoryStream(content), s_asTyped);
        foreach (var entry in json.RootElement.EnumerateObject())
        {
            switch (entry.Value.ValueKind)
            {
                case JsonValueKind.String: s_values![entry.Name] = entry.Value.GetString()!; break;
                case JsonValueKind.Number when entry.Value.TryGetDouble(out var number) && double.IsFinite(number):
                    s_values![entry.Name] = number;
                    break;
            }
        }
    }

    /// <summary>A typing error costs its own line, and not what the game remembers in the others, such as the guest's name.</summary>
    private static void Salvage(string text)
    {
        s_values!.Clear();
        foreach (var line in text.Split('\n'))
        {
            try
            {
                Read(Encoding.UTF8.GetBytes($"{{\n{line.Trim(' ', '\t', '\r', '\uFEFF', '{', '}', ',')}\n}}"));
            }
            catch (Exception fault) when (fault is JsonException or InvalidOperationException)
            {
                // This is the line.
            }
        }
        Changed(s_values.Count > 0);
    }
}
