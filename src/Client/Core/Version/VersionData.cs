/*
 * Carries its state in public fields, which System.Text.Json skips by default, so each one is
 * marked JsonInclude; a new field without the mark would be lost unless the serializer's options
 * include fields.
 */
using System.Text.Json.Serialization;

namespace Client;

/// <summary>What <see cref="Version"/> remembers from run to run.</summary>
public sealed class VersionData
{
    [JsonInclude] public List<string> versions = [];
    [JsonInclude] public string announce = "";
    [JsonInclude] public int platform;
    [JsonInclude] public EnumAppName m_appName = EnumAppName.dornik;
    [JsonInclude] public Dictionary<string, int> act_pop_versions = [];
    [JsonInclude] public Dictionary<string, string> m_packageInfo = [];
    [JsonInclude] public int m_questionnaireBeginTime;
    [JsonInclude] public bool m_questionnaireClicked;
}
