using System.Text;

namespace Engine;

/// <summary>One thing typed: a key that went down or repeats, or else a letter.</summary>
/// <param name="Marks">With Shift.</param>
/// <param name="Commands">With Control, or the system's own key.</param>
public readonly record struct Stroke(Key Key, Rune Letter = default, bool Marks = false, bool Commands = false, bool IsRepeat = false)
{
    internal static bool IsShift(Key key) => key is Key.LeftShift or Key.RightShift;

    internal static bool IsCommand(Key key) => key is Key.LeftControl or Key.RightControl or Key.LeftSuper or Key.RightSuper;

    /// <summary>
    /// Puts keys and letters back into one row. The window library tells each in its order, but apart: so every key that writes is
    /// followed by the next letter, and letters without a key, as from an input method, come last.
    /// </summary>
    /// <param name="isHeld">Whether a key was held before all these.</param>
    /// <param name="isStillHeld">Whether it is held after them.</param>
    public static void Merge(List<Key> keys, List<Rune> letters, Func<Key, bool> isHeld, Func<Key, bool> isStillHeld, List<Stroke> into)
    {
        Modifier shift = new(IsShift, isHeld, isStillHeld), command = new(IsCommand, isHeld, isStillHeld);
        int next = 0, silent = keys.Count(Writes) - letters.Count;
        foreach (var key in keys)
        {
            bool marks = shift.IsOn(key), commands = command.IsOn(key);
            if (!Writes(key))
            {
                into.Add(new(key, default, marks, commands));
            }
            else if (commands && silent > 0)
            {
                silent--;
                into.Add(new(key, default, marks, true));
            }
            else if (next < letters.Count)
            {
                into.Add(new(Key.None, letters[next++]));
            }
        }
        into.AddRange(letters.Skip(next).Select(letter => new Stroke(Key.None, letter)));
    }

    /// <summary>Keys of the main block are numbered by their signs; 320 to 334 are the digits and signs of the pad.</summary>
    private static bool Writes(Key key) => (int)key is (>= ' ' and < 256) or (>= 320 and <= 334);

    /// <summary>Nobody tells when such a key was let go in between. Then it counts for one key.</summary>
    private struct Modifier(Func<Key, bool> isOne, Func<Key, bool> isHeld, Func<Key, bool> isStillHeld)
    {
        private static readonly Key[] s_all = [Key.LeftShift, Key.RightShift, Key.LeftControl, Key.RightControl, Key.LeftSuper, Key.RightSuper];

        private readonly bool _stays = s_all.Where(isOne).Any(isStillHeld);
        private bool _isOn = s_all.Where(isOne).Any(isHeld);

        public bool IsOn(Key key)
        {
            var isOn = _isOn || isOne(key);
            _isOn = isOn && (_stays || s_all.Contains(key));
            return isOn;
        }
    }
}
