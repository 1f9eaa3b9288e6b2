/*
 * Looks names up in a dictionary built once per T on first use; for an unknown name Parse throws,
 * while TryParse returns false.
 */
using System.Diagnostics.CodeAnalysis;

namespace Client;

/// <summary>Finds the members of an enumeration by their exact names.</summary>
public static class EnumParser<T>
{
    /// <summary>
    /// Lazy keeps an exception from Build too, so a non-enum T fails on every call, even TryParse.
    /// </summary>
    private static readonly Lazy<Dictionary<string, T>> _dictionary = new(Build);

    public static T Parse(string name) => _dictionary.Value[name];

    public static bool TryParse(string name, [MaybeNullWhen(false)] out T value) => _dictionary.Value.TryGetValue(name, out value);

    private static Dictionary<string, T> Build()
    {
        if (!typeof(T).IsEnum)
        {
            throw new NotSupportedException($"Type {typeof(T).FullName} is not an enum.");
        }
        var names = Enum.GetNames(typeof(T));
        return names.ToDictionary(name => name, name => (T)Enum.Parse(typeof(T), name));
    }
}
