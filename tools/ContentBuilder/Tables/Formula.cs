/*
 * Evaluates an arithmetic text by recursive descent, straight to a double with no tree in between.
 * Evaluate starts Sum, which reaches Value through Product and Power, so that the deeper method
 * binds tighter; parentheses and function arguments lead back to Sum. All of them move the shared
 * _place forward through _text, and Take skips blanks on both sides of a sign. With ID = 4, "100 +
 * 12 * ID^1.5" gives 100 + 12 * 8 = 196.
 */
using System.Globalization;

namespace ContentBuilder;

/// <summary>Works out "100 + 12 * ID^1.5": + - * / ^, parentheses, min, max, floor, ceil, round, and names of numbers.</summary>
internal struct Formula
{
    private readonly string _text;
    private readonly Func<string, double> _number;
    private int _place;

    private Formula(string text, Func<string, double> number) => (_text, _number) = (text, number);

    public static double Evaluate(string text, Func<string, double> number)
    {
        var formula = new Formula(text, number);
        var result = formula.Sum();
        // Text left over is an error: "2 3" yields 2 with _place at 2, and the message quotes "3".
        return formula._place == text.Length ? result : throw new FormatException($"\"{text}\" can't be worked out from \"{text[formula._place..]}\" on");
    }

    private double Sum()
    {
        var result = Product();
        while (true)
        {
            if (Take('+'))
            {
                result += Product();
            }
            else if (Take('-'))
            {
                result -= Product();
            }
            else
            {
                return result;
            }
        }
    }

    private double Product()
    {
        var result = Power();
        while (true)
        {
            if (Take('*'))
            {
                result *= Power();
            }
            else if (Take('/'))
            {
                result /= Power();
            }
            else
            {
                return result;
            }
        }
    }

    private double Power()
    {
        // The sign covers the whole power, so -2^2 is -(2^2) = -4. The exponent comes from Power
        // too, which allows 2^-1 and groups from the right: 2^3^2 is 2^9 = 512.
        if (Take('-'))
        {
            return -Power();
        }
        var result = Value();
        return Take('^') ? Math.Pow(result, Power()) : result;
    }

    private double Value()
    {
        if (Take('('))
        {
            var inner = Sum();
            Expect(')');
            return inner;
        }
        var start = _place;
        while (_place < _text.Length && (char.IsLetterOrDigit(_text[_place]) || _text[_place] is '.' or '_'))
        {
            _place++;
        }
        var word = _text[start.._place];
        Blanks();
        // Neither a sign nor an exponent is accepted here, so "1e5" isn't a number but a name for
        // _number.
        if (double.TryParse(word, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var number))
        {
            return number;
        }
        if (word.Length == 0)
        {
            throw new FormatException($"\"{_text}\" misses a number at {start + 1}");
        }
        return Take('(') ? Function(word) : _number(word);
    }

    private double Function(string name)
    {
        var first = Sum();
        double? second = Take(',') ? Sum() : null;
        Expect(')');
        // With a second number, round goes to the nearest multiple of it: round(13, 5) rounds 2.6
        // to 3 and gives 15. Halves go away from zero.
        return (name, second) switch
        {
            ("min", { } other) => Math.Min(first, other),
            ("max", { } other) => Math.Max(first, other),
            ("floor", null) => Math.Floor(first),
            ("ceil", null) => Math.Ceiling(first),
            ("round", null) => Math.Round(first, MidpointRounding.AwayFromZero),
            ("round", { } step) => Math.Round(first / step, MidpointRounding.AwayFromZero) * step,
            _ => throw new FormatException($"there is no {name} with {(second == null ? "one number" : "two numbers")}"),
        };
    }

    private void Expect(char sign)
    {
        if (!Take(sign))
        {
            throw new FormatException($"\"{_text}\" misses a \"{sign}\"");
        }
    }

    private bool Take(char sign)
    {
        Blanks();
        if (_place < _text.Length && _text[_place] == sign)
        {
            _place++;
            Blanks();
            return true;
        }
        return false;
    }

    private void Blanks()
    {
        while (_place < _text.Length && _text[_place] == ' ')
        {
            _place++;
        }
    }
}
