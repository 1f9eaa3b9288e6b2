/*
 * Turns the text of attributes into values of a given type, and words what a type expects for the
 * messages about text that doesn't fit. The general Parse chooses a branch by the type; what no
 * branch knows goes to ParseList, which splits the text at commas and calls Parse again for each
 * element. Numbers are read in the invariant culture, so a template means the same under any
 * system language. Fonts, atlases and textures are looked up by name in UiResources.
 */
using System.Globalization;

namespace Engine;

/// <summary>Makes values of what stands in a template's attributes.</summary>
internal static class TemplateValue
{
    public static bool IsYes(string? text) => text is "yes" or "true" or "1";

    /// <summary>"tween-position" is written for TweenPosition.</summary>
    public static string ClassName(string tag) =>
        string.Concat(tag.Split('-', StringSplitOptions.RemoveEmptyEntries).Select(part => char.ToUpperInvariant(part[0]) + part[1..]));

    /// <summary>
    /// Completes messages of the form "x" is no ... . Enum names are shown as Attribute spells
    /// them, which Parse reads back because it drops the hyphens.
    /// </summary>
    public static string Describe(Type type) =>
        type.IsEnum ? $"{type.Name} ({string.Join(", ", Enum.GetNames(type).Select(Attribute))})" :
        type == typeof(bool) ? "yes or no" :
        type == typeof(Color) ? "colour (rrggbb or rrggbbaa)" :
        type == typeof(Vector2) ? "pair of numbers" :
        type == typeof(Vector3) || type == typeof(Vector4) ? "row of numbers" :
        type == typeof(KeyCurve) ? "list of keys (time, value, and the slopes before and after)" :
        type == typeof(int) ? "whole number" :
        type == typeof(float) || type == typeof(double) ? "number" : type.Name;

    public static bool Parse(string text, out float value) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);

    public static bool Parse(string text, out int value) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value);

    /// <summary>
    /// Look at the result before using value, which may be filled even on false: one number for a
    /// Vector2 leaves a vector there and is still refused.
    /// </summary>
    public static bool Parse(Type type, string text, out object? value)
    {
        value = null;
        if (type == typeof(string))
        {
            value = text.Replace("\\n", "\n");
        }
        else if (type == typeof(bool))
        {
            value = IsYes(text);
            // The value is false both for "no" and for a word that isn't known; the result tells
            // them apart.
            return (bool)value || text is "no" or "false" or "0";
        }
        else if (type.IsEnum)
        {
            // "top-left" becomes "topleft" and matches TopLeft, as case is ignored. Enum.TryParse
            // would take numbers too, so text that begins with a digit is refused. Empty text
            // fails in TryParse, before text[0] is reached.
            return Enum.TryParse(type, text.Replace("-", ""), true, out value) && !char.IsDigit(text[0]);
        }
        else if (type == typeof(Color))
        {
            var isColor = Color.TryParse(text, out var color);
            value = color;
            return isColor;
        }
        else if (type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Vector4))
        {
            Span<float> numbers = stackalloc float[4];
            // From two numbers up to this many are accepted: a Vector3 may be written with two or
            // three, but not with one or four.
            int most = type == typeof(Vector2) ? 2 : type == typeof(Vector3) ? 3 : 4, count = 0;
            foreach (var part in text.AsSpan().SplitAny(' ', ','))
            {
                // A comma followed by a space leaves an empty part between them.
                if (text.AsSpan()[part].IsEmpty)
                {
                    continue;
                }
                // The count is checked first, so a number too many never gets a place in the span.
                if (count == most || !float.TryParse(text.AsSpan()[part], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[count++]))
                {
                    return false;
                }
            }
            value = most == 2 ? new Vector2(numbers[0], numbers[1]) : most == 3 ? new Vector3(numbers[0], numbers[1], numbers[2]) : new Vector4(numbers);
            return count >= 2;
        }
        else if (type == typeof(Font) || type == typeof(BitmapFont) || type == typeof(Atlas) || type == typeof(Texture))
        {
            value = type == typeof(Font) ? UiResources.Font(text) : type == typeof(BitmapFont) ? UiResources.BitmapFont(text) :
                type == typeof(Atlas) ? UiResources.Atlas(text) : UiResources.Texture(text);
            return value is not null;
        }
        else if (type == typeof(KeyCurve))
        {
            // Each key is read as a Vector4. Commas part the keys, so only spaces can part the
            // numbers in one: "0 0, 0.5 1" is two keys.
            if (!ParseList(typeof(Vector4[]), text, out var keys))
            {
                return false;
            }
            value = new KeyCurve([.. ((Vector4[])keys!).Select(key => new CurveKey(key.X, key.Y, key.Z, key.W))]);
        }
        else if (type.IsPrimitive)
        {
            // Serves the remaining primitive types, such as int, float or byte. ChangeType throws
            // on bad text or a number out of range, and that becomes false here.
            try
            {
                value = Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
            }
            catch (Exception fault) when (fault is FormatException or OverflowException or InvalidCastException)
            {
                return false;
            }
        }
        else
        {
            return ParseList(type, text, out value);
        }
        return true;
    }

    private static bool ParseList(Type type, string text, out object? value)
    {
        value = null;
        var element = type.IsArray ? type.GetElementType() : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)
            ? type.GetGenericArguments()[0] : null;
        if (element is null)
        {
            return false;
        }
        // Empty text gives an empty list, not a failure. Elements can't contain commas themselves:
        // "1 2, 3 4" is two pairs.
        var parts = text.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        var array = Array.CreateInstance(element, parts.Length);
        for (var i = 0; i < parts.Length; i++)
        {
            if (!Parse(element, parts[i], out var part))
            {
                // One bad element refuses the whole list, and value stays null.
                return false;
            }
            array.SetValue(part, i);
        }
        // The list is made by its constructor that copies a sequence. As array is declared as
        // Array, it is passed as one argument and not spread out.
        value = type.IsArray ? array : Activator.CreateInstance(type, array);
        return true;
    }

    /// <summary>
    /// "TopLeft" becomes "top-left"; the first capital gets no hyphen.
    /// </summary>
    private static string Attribute(string name) =>
        string.Concat(name.Select((c, i) => char.IsUpper(c) && i > 0 ? "-" + char.ToLowerInvariant(c) : char.ToLowerInvariant(c).ToString()));
}
