/*
 * Passes messages to the engine's log while IsDebugOut is true and drops them otherwise. The plain
 * log methods share Write, while LogException passes the fault itself on. FindShader does not
 * depend on the switch.
 */
namespace Client;

/// <summary>The switch through which the widgets' own tools write to the log and find shaders.</summary>
public static class DebugQv
{
    public delegate string? GetShaderCallBack(string name);

    /// <summary>Off, the tools are silent.</summary>
    public static bool IsDebugOut { get; set; }

    /// <summary>
    /// Can map a shader's name to another or refuse it with null; while unset, FindShader looks for
    /// the name as given.
    /// </summary>
    public static GetShaderCallBack? m_getShaderCb { get; set; }

    public static void Log(object message, EngineObject? context = null) => Write(Engine.Log.Info, message, context);

    public static void LogWarning(object message, EngineObject? context = null) => Write(Engine.Log.Warning, message, context);

    public static void LogError(object message, EngineObject? context = null) => Write(Engine.Log.Error, message, context);

    public static void LogException(Exception fault, EngineObject? context = null)
    {
        if (IsDebugOut)
        {
            Engine.Log.Exception(fault, NameOf(context));
        }
    }

    /// <summary>None when the engine has no such shader.</summary>
    public static string? FindShader(string name) => (m_getShaderCb == null ? name : m_getShaderCb(name)) is { } shader && Shaders.Has(shader) ? shader : null;

    private static void Write(Action<string> level, object message, EngineObject? context)
    {
        if (IsDebugOut)
        {
            // With a context the message follows its name, as in "root: text".
            level(context == null ? $"{message}" : $"{NameOf(context)}: {message}");
        }
    }

    /// <summary>
    /// A component is named after the node it sits on.
    /// </summary>
    private static string NameOf(EngineObject? context) => context switch { Node node => node.Name, Component part => part.Node.Name, _ => "" };
}
