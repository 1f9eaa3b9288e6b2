/*
 * Pieces text together in one static StringBuilder, step by step or in a single call. Stepwise,
 * the first Append passes needClear or follows Clear, later ones add at the end, and GetString
 * copies the text out without emptying the builder. BuildString does all of this at once, so it
 * wipes a text that is still being pieced together.
 */
using System.Text;

namespace Client;

/// <summary>
/// One builder shared by the main thread. It holds one text at a time: read the text before calling anything else that fills it.
/// </summary>
public static partial class CommonStringBuilder
{
    public static StringBuilder m_sb { get; } = new();

    public static void Clear() => m_sb.Clear();

    public static string GetString() => m_sb.ToString();

    public static void Append(bool value, bool needClear = false) => Ready(needClear).Append(value);

    public static void Append(byte value, bool needClear = false) => Ready(needClear).Append(value);

    public static void Append(char value, bool needClear = false) => Ready(needClear).Append(value);

    public static void Append(char[]? value, bool needClear = false) => Ready(needClear).Append(value);

    public static void Append(decimal value, bool needClear = false) => Ready(needClear).Append(value);

    public static void Append(double value, bool needClear = false) => Ready(needClear).Append(value);

    public static void Append(float value, bool needClear = false) => Ready(needClear).Append(value);

    public static void Append(int value, bool needClear = false) => Ready(needClear).Append(value);

    public static void Append(long value, bool needClear = false) => Ready(needClear).Append(value);

    public static void Append(sbyte value, bool needClear = false) => Ready(needClear).Append(value);

    public static void Append(short value, bool needClear = false) => Ready(needClear).Append(value);

    public static void Append(string? value, bool needClear = false) => Ready(needClear).Append(value);

    public static void Append(uint value, bool needClear = false) => Ready(needClear).Append(value);

    public static void Append(ulong value, bool needClear = false) => Ready(needClear).Append(value);

    public static void Append(ushort value, bool needClear = false) => Ready(needClear).Append(value);

    /// <summary>
    /// Has no needClear, so it adds to whatever is held; a fresh text needs Clear first.
    /// </summary>
    public static void AppendFormat(string format, params object?[] args) => m_sb.AppendFormat(format, args);

    /// <summary>
    /// The result also stays in the builder, so a later Append without needClear continues it.
    /// </summary>
    public static string BuildString(params ReadOnlySpan<string?> parts)
    {
        m_sb.Clear();
        foreach (var part in parts)
        {
            // A null part adds nothing.
            m_sb.Append(part);
        }
        return m_sb.ToString();
    }

    /// <summary>
    /// Clear empties and returns the same builder, so callers can chain onto either branch: with
    /// "ab" held, Append(7) leaves "ab7" and Append(7, true) leaves "7".
    /// </summary>
    private static StringBuilder Ready(bool needClear) => needClear ? m_sb.Clear() : m_sb;
}
