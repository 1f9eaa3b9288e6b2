using System.Diagnostics.CodeAnalysis;

namespace Client;

public static class NullUtil
{
    public static bool IsNull([NotNullWhen(false)] object? o) => o is null;

    /// <summary>Null, or destroyed by the engine.</summary>
    public static bool IsNull([NotNullWhen(false)] EngineObject? o) => EngineObject.IsGone(o);
}
