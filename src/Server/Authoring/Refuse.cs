/*
 * Ends an action by throwing when a condition or a missing value forbids it; the attributes tell
 * the compiler what holds afterwards, so callers need no further null check.
 */
using System.Diagnostics.CodeAnalysis;

namespace Server;

/// <summary>Short ways to throw a <see cref="Refusal"/>.</summary>
public static class Refuse
{
    public static void If([DoesNotReturnIf(true)] bool condition, CS_ERRNO error = CS_ERRNO.COMMON_UNDEFINED) => Unless(!condition, error);

    public static void Unless([DoesNotReturnIf(false)] bool condition, CS_ERRNO error = CS_ERRNO.COMMON_UNDEFINED)
    {
        if (!condition)
        {
            throw new Refusal(error);
        }
    }

    public static T OrRefuse<T>([NotNull] this T? value, CS_ERRNO error = CS_ERRNO.COMMON_UNDEFINED) where T : class =>
        value ?? throw new Refusal(error);
}
