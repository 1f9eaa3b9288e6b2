/*
 * Finds by reflection which of Component's hooks a class overrides, and caches the answer per type
 * as a bit mask that Has tests.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>
/// Each value is a bit position in HookSet's int, so values must stay below 32.
/// </summary>
internal enum Hook
{
    Wake,
    Enabled,
    Start,
    FixedStep,
    Frame,
    LateFrame,
    BeforeRender,
    AfterRender,
    ContactBegin,
    ContactStay,
    ContactEnd,
    Pause,
    Quit,
    Disabled,
    Destroyed,
}

/// <summary>Which hooks a class of component overrides, so that the loop calls no others.</summary>
internal readonly struct HookSet
{
    private static readonly ConcurrentDictionary<Type, HookSet> s_known = new();
    private readonly int _bits;

    private HookSet(int bits) => _bits = bits;

    public bool Has(Hook hook) => (_bits & 1 << (int)hook) != 0;

    public static HookSet Of(Type type) => s_known.GetOrAdd(type, static type =>
    {
        var bits = 0;
        // Climbs so that inherited overrides count, but stops before Component, whose own virtual
        // declarations would pass the test below.
        for (var at = type; at != typeof(Component) && at is not null; at = at.BaseType)
        {
            const BindingFlags Own = BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
            foreach (var method in at.GetMethods(Own))
            {
                // The base definition rules out a method that merely shares a hook's name, such as
                // one declared new.
                if (method.IsVirtual && method.Name.StartsWith("On", StringComparison.Ordinal) && Enum.TryParse(method.Name.AsSpan(2), out Hook hook)
                    && method.GetBaseDefinition().DeclaringType == typeof(Component))
                {
                    // OnFrame parses to Frame, value 4, and sets bit 16.
                    bits |= 1 << (int)hook;
                }
            }
        }
        return new HookSet(bits);
    });
}
