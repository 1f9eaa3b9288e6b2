/*
 * Turns key strokes into caret moves and edits of the focused field. TakeKeys passes the strokes
 * of a frame to Take, which moves through Go or edits through Insert and Delete. Both edits end in
 * Replace, which stores the text, collapses the marked part and tells the Changed handlers.
 * Positions count UTF-16 units of _value, and the helpers at the end keep single steps from
 * landing inside a surrogate pair.
 */
using System.Text;

namespace Engine;

public sealed partial class TextField
{
    /// <summary>Where the marked part begins and ends; equal when nothing is marked. The caret is at one of its ends.</summary>
    private int _anchor;
    private int _caret;
    private double _pressedAt;

    /// <summary>Puts a text in place of the marked part, as if it was typed.</summary>
    public void Insert(string text)
    {
        int start = Math.Min(_anchor, _caret), end = Math.Max(_anchor, _caret);
        var kept = _value[..start] + _value[end..];
        // The marked part makes room first: with a limit of 10, a full field and 3 characters
        // marked, 3 new ones fit.
        var added = Filtered(text, Limit > 0 ? Math.Max(Limit - kept.Length, 0) : int.MaxValue);
        // An empty text still removes the marked part, which Delete and cutting rely on. With
        // nothing marked either, no handler is called.
        if (added.Length > 0 || end > start)
        {
            Replace(kept.Insert(start, added), start + added.Length);
        }
    }

    private static void TakeKeys()
    {
        if (Focused is null)
        {
            return;
        }
        LastTypedIn = Clock.Frame;
        var strokes = RawInput.Current.Strokes;
        // A key may hand the keyboard on, or give it up.
        for (var i = 0; i < strokes.Count; i++)
        {
            Focused?.Take(strokes[i]);
        }
    }

    private void Take(Stroke stroke)
    {
        (var marks, var commands) = (stroke.Marks, stroke.Commands);
        switch (stroke.Key)
        {
            case Key.None:
                Insert(stroke.Letter.ToString());
                break;
            case Key.Left:
                // With a marked part and no marking key, the caret only jumps to its near end: for
                // 2 to 5, Left goes to 2 and Right to 5.
                Go(!marks && _anchor != _caret ? Math.Min(_anchor, _caret) : commands ? WordStart(_caret - 1) : Before(_caret), marks);
                break;
            case Key.Right:
                Go(!marks && _anchor != _caret ? Math.Max(_anchor, _caret) : commands ? WordEnd(_caret + 1) : After(_caret), marks);
                break;
            case Key.Home:
                // Searches from before the caret, since a break right at the caret ends the
                // current line. In "ab\ncd" with the caret at 5 it finds 2 and goes to 3.
                Go(IsMultiline && !commands ? _value.LastIndexOf('\n', Math.Max(_caret - 1, 0)) + 1 : 0, marks);
                break;
            case Key.End:
                var end = IsMultiline && !commands ? _value.IndexOf('\n', _caret) : -1;
                Go(end < 0 ? _value.Length : end, marks);
                break;
            case Key.Backspace:
                Delete(commands ? WordStart(_caret - 1) : Before(_caret));
                break;
            case Key.Delete:
                Delete(commands ? WordEnd(_caret + 1) : After(_caret));
                break;
            case Key.V when commands:
                Insert(Clipboard.Text);
                break;
            // The order of cases matters: those above act again while a key is held, those below
            // only on its first stroke.
            case var _ when stroke.IsRepeat:
                break;
            case Key.A when commands:
                (_anchor, _caret) = (0, _value.Length);
                ShowText();
                break;
            // For a password no case matches, so copying and cutting do nothing.
            case Key.C or Key.X when commands && _anchor != _caret && !IsPassword:
                Clipboard.Text = _value[Math.Min(_anchor, _caret)..Math.Max(_anchor, _caret)];
                if (stroke.Key == Key.X)
                {
                    Insert("");
                }
                break;
            case Key.Enter or Key.PadEnter when IsMultiline:
                Insert("\n");
                break;
            case Key.Enter or Key.PadEnter:
                Submitted?.Invoke();
                break;
            case Key.Escape:
                Leave();
                break;
            case Key.Tab:
                FocusNext(marks);
                break;
        }
    }

    /// <summary>The next field of the same window, in the order of the hierarchy.</summary>
    private void FocusNext(bool back)
    {
        var window = Node.GetAbove<UIEventHandleProxy>()?.Node ?? Node.Root;
        var fields = window.GetAllBelow<TextField>();
        var place = fields.IndexOf(this);
        if (place >= 0 && fields.Count > 1)
        {
            // Adding Count - 1 steps back without a negative remainder: of three fields, the first
            // goes back to (0 + 2) % 3, the last.
            fields[(place + (back ? fields.Count - 1 : 1)) % fields.Count].Focus();
        }
    }

    private void Go(int place, bool marks)
    {
        // Callers may pass places just outside the text, such as -1 from Before(0). While marking,
        // the anchor stays, so the marked part grows or shrinks with the caret.
        _caret = Math.Clamp(place, 0, _value.Length);
        _anchor = marks ? _anchor : _caret;
        ShowText();
    }

    /// <summary>Deletes the marked part, or else what lies between the caret and a place.</summary>
    private void Delete(int place)
    {
        if (_anchor == _caret)
        {
            // Marks what is to go, so that Insert removes it. Backspace at the start clamps to 0,
            // marks nothing and changes nothing.
            _anchor = Math.Clamp(place, 0, _value.Length);
        }
        Insert("");
    }

    private void Replace(string text, int caret)
    {
        _value = text;
        _anchor = _caret = caret;
        ShowText();
        // Runs after the value and the caret are set, so a handler sees the finished state and may
        // edit again.
        foreach (var handler in Delegate.EnumerateInvocationList(Changed))
        {
            GameLoop.Guarded(handler, $"the change of the text field \"{Node}\"");
        }
    }

    private string Filtered(string text, int room)
    {
        StringBuilder kept = new();
        foreach (var c in text)
        {
            var isBreak = c is '\n' or '\r';
            // A carriage return is dropped even in a multiline field, so a pasted "\r\n" becomes
            // one "\n". Tabs go as control characters.
            var isKept = isBreak ? IsMultiline && c == '\n' : !char.IsControl(c);
            if (isKept && Accepts?.Invoke(c) != false)
            {
                kept.Append(c);
            }
        }
        if (kept.Length > room)
        {
            // Never cuts a surrogate pair in half: two letters and a pair with room for 3 are cut
            // to 2.
            kept.Length = room > 0 && char.IsHighSurrogate(kept[room - 1]) ? room - 1 : room;
        }
        return kept.ToString();
    }

    private int Before(int place) => place > 1 && char.IsLowSurrogate(_value[place - 1]) ? place - 2 : place - 1;

    private int After(int place) => place < _value.Length - 1 && char.IsHighSurrogate(_value[place]) ? place + 2 : place + 1;

    private int WholeCharacter(int place)
    {
        place = Math.Clamp(place, 0, _value.Length);
        return place > 0 && place < _value.Length && char.IsLowSurrogate(_value[place]) ? place - 1 : place;
    }

    /// <summary>
    /// Skips blanks backwards, then the word before them. Take passes the caret less one: in "one
    /// two", a caret at 4 starts from the blank at 3 and ends at 0.
    /// </summary>
    private int WordStart(int place)
    {
        place = Math.Clamp(place, 0, _value.Length);
        while (place > 0 && place < _value.Length && char.IsWhiteSpace(_value[place]))
        {
            place--;
        }
        while (place > 0 && !char.IsWhiteSpace(_value[place - 1]))
        {
            place--;
        }
        return place;
    }

    /// <summary>
    /// Take passes the caret plus one, so a caret at the end of a word gets past the blank: in "one
    /// two", 3 leads to 7.
    /// </summary>
    private int WordEnd(int place)
    {
        place = Math.Clamp(place, 0, _value.Length);
        while (place < _value.Length && !char.IsWhiteSpace(_value[place]))
        {
            place++;
        }
        return place;
    }
}
