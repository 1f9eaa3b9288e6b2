using System.Text.Json;
using Core.CAssetBundleData;

namespace Client;

public static class GameCoreUtils
{
    /// <summary>Reads a bundle map; none, and an error in the log, when the text is no such map.</summary>
    public static ABDesc? StrToResCABDataStructLs(string str)
    {
        try
        {
            return JsonSerializer.Deserialize(str, MapJson.Default.ABDesc);
        }
        catch (JsonException fault)
        {
            Log.Error($"A bundle map can't be read: {fault.Message}");
            return null;
        }
    }

    public static Component? GetOrAddComponent(Node? gb, Type type) => EngineObject.IsGone(gb) ? null : gb!.Get(type) ?? gb.Add(type);

    public static T? GetOrAddComponent<T>(Node? gb) where T : Component, new() => EngineObject.IsGone(gb) ? null : gb!.GetOrAdd<T>();
}
