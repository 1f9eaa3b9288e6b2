/*
 * Turns a method marked as a developer command into something that can be described, parsed for
 * and called. Read matches the typed words to the method's parameters and converts them, and Run
 * passes those values on behind the role. Values must come from Read, since Run doesn't check
 * them.
 */
using System.Globalization;
using System.Reflection;

namespace Server;

/// <summary>A method that is marked <see cref="GmAttribute"/>.</summary>
internal sealed class GmCommand(GmAttribute mark, Feature feature, MethodInfo method)
{
    /// <summary>
    /// The first parameter is the role, which Run supplies, so it is never typed.
    /// </summary>
    private readonly ParameterInfo[] _parameters = method.GetParameters()[1..];

    public string Help =>
        $"{string.Join(' ', _parameters.Select(word => word.IsOptional ? $"[{word.Name}]" : $"<{word.Name}>").Prepend(mark.Name))}: {mark.Help}";

    /// <summary>The values that the typed words stand for; null when they don't fit.</summary>
    public object?[]? Read(string line)
    {
        // With a last string parameter the split stops at the parameter count, so for (int id,
        // string text) "5 good day" gives "5" and "good day". Otherwise surplus words are split
        // off too, and the count below turns them down.
        var most = _parameters is [.., var last] && last.ParameterType == typeof(string) ? _parameters.Length : int.MaxValue;
        var words = line.Split(' ', most, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (words.Length > _parameters.Length || words.Length < _parameters.Count(word => !word.IsOptional))
        {
            return null;
        }
        try
        {
            return [.. _parameters.Select((word, i) => i < words.Length
                ? Convert.ChangeType(words[i], Nullable.GetUnderlyingType(word.ParameterType) ?? word.ParameterType, CultureInfo.InvariantCulture)
                : word.DefaultValue)];
        }
        catch (Exception fault) when (fault is FormatException or OverflowException)
        {
            return null;
        }
    }

    /// <summary>
    /// Without wrapping, a Refusal thrown by the method reaches the caller as itself.
    /// </summary>
    public string Run(Role role, object?[] values) =>
        method.Invoke(feature, BindingFlags.DoNotWrapExceptions, null, [role, .. values], null) as string ?? "Done.";
}
