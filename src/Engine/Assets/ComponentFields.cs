/*
 * Finds a component's member by name through reflection and turns text into a value of that
 * member's type. TrySet looks up the member and asks TryConvert for the value, so the component is
 * touched only once the conversion has succeeded. TryConvert picks a branch by the exact type and
 * leaves vectors to TryNumbers. Numbers are read in the invariant culture, so "2.5" means the same
 * on every machine.
 */
using System.Globalization;
using System.Reflection;

namespace Engine;

/// <summary>Sets the public fields and properties of components from text, as model files and templates hold them.</summary>
public static class ComponentFields
{
    /// <summary>False, and nothing changes, when there is no such field or the text does not fit its type.</summary>
    public static bool TrySet(Component component, string field, string text)
    {
        const BindingFlags Public = BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase;
        // Readonly fields are passed over. When the field is missing or the text does not convert,
        // the search goes on with a property of that name.
        if (component.GetType().GetField(field, Public) is { IsInitOnly: false } plain && TryConvert(text, plain.FieldType, out var value))
        {
            plain.SetValue(component, value);
            return true;
        }
        if (component.GetType().GetProperty(field, Public) is { CanWrite: true } property && TryConvert(text, property.PropertyType, out value))
        {
            property.SetValue(component, value);
            return true;
        }
        return false;
    }

    /// <summary>Reads texts, numbers, "yes" and "no", enum members, colours ("ff8000") and vectors ("1 0 2.5").</summary>
    public static bool TryConvert(string text, Type type, out object? value)
    {
        // Stays null unless a branch succeeds, and the return value rests on that: a type without
        // a branch fails just as unreadable text does.
        value = null;
        var plain = CultureInfo.InvariantCulture;
        if (type == typeof(string))
        {
            value = text;
        }
        else if (type == typeof(float) && float.TryParse(text, plain, out var number))
        {
            value = number;
        }
        else if (type == typeof(int) && int.TryParse(text, plain, out var whole))
        {
            value = whole;
        }
        else if (type == typeof(bool) && text is ("yes" or "no" or "true" or "false"))
        {
            value = text is "yes" or "true";
        }
        else if (type.IsEnum && Enum.TryParse(type, text, ignoreCase: true, out var member))
        {
            value = member;
        }
        else if (type == typeof(Color) && Color.TryParse(text, out var colour))
        {
            value = colour;
        }
        else if (type == typeof(Vector2) && TryNumbers(text, 2) is { } two)
        {
            value = new Vector2(two[0], two[1]);
        }
        else if (type == typeof(Vector3) && TryNumbers(text, 3) is { } three)
        {
            value = new Vector3(three[0], three[1], three[2]);
        }
        else if (type == typeof(Vector4) && TryNumbers(text, 4) is { } four)
        {
            value = new Vector4(four);
        }
        return value is not null;
    }

    private static float[]? TryNumbers(string text, int count)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[count];
        for (var i = 0; i < count; i++)
        {
            // The word count is tested before words[i] is touched, so "1 0" for three numbers
            // gives null instead of running past the end.
            if (words.Length != count || !float.TryParse(words[i], CultureInfo.InvariantCulture, out numbers[i]))
            {
                return null;
            }
        }
        return numbers;
    }
}
