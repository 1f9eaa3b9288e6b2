using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Protocol.Tests;

/// <summary>Makes records of any class with values in all their fields.</summary>
internal sealed class RandomRecords(int seed)
{
    public const int MaxDepth = 4;

    private readonly Random _random = new(seed);

    /// <summary>All messages and rows of a package, such as "tarvo".</summary>
    public static IEnumerable<Type> Classes(string package) =>
        typeof(Wire).Assembly.GetTypes().Where(t => t.Namespace == package && t.IsSubclassOf(typeof(WireRecord))).OrderBy(t => t.Name, StringComparer.Ordinal);

    public WireRecord Make(Type type, int depth = 0)
    {
        var record = (WireRecord)Activator.CreateInstance(type)!;
        foreach (var field in type.GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly))
        {
            if (field.GetValue(record) is IList list and not byte[])
            {
                for (var i = depth < MaxDepth ? _random.Next(3) : 0; i > 0; i--)
                {
                    list.Add(Value(field.PropertyType.GenericTypeArguments[0], depth));
                }
            }
            else if (field.SetMethod != null && (field.SetMethod.IsDefined(typeof(CompilerGeneratedAttribute)) || IsSparse(type)))
            {
                field.SetValue(record, Value(field.PropertyType, depth));
            }
        }
        return record;
    }

    /// <summary>Bodies with hundreds of fields keep them in a list, not in one place each.</summary>
    private static bool IsSparse(Type type) => type.GetField("_fields", BindingFlags.NonPublic | BindingFlags.Instance) != null;

    private object Value(Type type, int depth) => type switch
    {
        _ when type == typeof(int) => _random.Next(4) switch { 0 => 0, 1 => -_random.Next(), 2 => _random.Next(100), _ => _random.Next() },
        _ when type == typeof(long) => _random.NextInt64(-5, long.MaxValue),
        _ when type == typeof(uint) => (uint)_random.NextInt64(uint.MaxValue),
        _ when type == typeof(ulong) => (ulong)_random.NextInt64(),
        _ when type == typeof(float) => _random.NextSingle() * 1000,
        _ when type == typeof(double) => _random.NextDouble() * 1000,
        _ when type == typeof(bool) => _random.Next(2) == 0,
        _ when type == typeof(string) => new[] { "", "plain", "新野", "a\nb\"\\" }[_random.Next(4)],
        _ when type == typeof(byte[]) => new byte[] { 0, 255 },
        _ when type.IsEnum => Enum.GetValues(type).GetValue(_random.Next(Enum.GetValues(type).Length))!,
        _ => Make(type, depth + 1),
    };
}
