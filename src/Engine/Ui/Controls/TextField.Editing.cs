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
        string kept = _value[..start] + _value[end..];
        string added = Filtered(text, Limit > 0 ? Math.Max(Limit - kept.Length, 0) : int.MaxValue);
        if (added.Length > 0 || end > start)
        {
            Replace(kept.Insert(start, added), start + added.Length);
        }
    }

    private static void TakeKeys()
    {
        if (Focused is not { } field)
        {
            return;
        }
        LastTypedIn = Clock.Frame;
        field.TakeKeys(RawInput.Current);
    }

    private void TakeKeys(RawInput raw)
    {
        bool marks = raw.IsHeld(Key.LeftShift) || raw.IsHeld(Key.RightShift);
        bool commands = raw.IsHeld(Key.LeftControl) || raw.IsHeld(Key.RightControl) || raw.IsHeld(Key.LeftSuper) || raw.IsHeld(Key.RightSuper);
        if (raw.Text.Count > 0 && !commands)
        {
            Insert(new string([.. raw.Text]));
        }
        if (raw.Typed(Key.Left))
        {
            Go(!marks && _anchor != _caret ? Math.Min(_anchor, _caret) : commands ? WordStart(_caret - 1) : Before(_caret), marks);
        }
        if (raw.Typed(Key.Right))
        {
            Go(!marks && _anchor != _caret ? Math.Max(_anchor, _caret) : commands ? WordEnd(_caret + 1) : After(_caret), marks);
        }
        if (raw.Typed(Key.Home))
        {
            Go(IsMultiline && !commands ? _value.LastIndexOf('\n', Math.Max(_caret - 1, 0)) + 1 : 0, marks);
        }
        if (raw.Typed(Key.End))
        {
            int end = IsMultiline && !commands ? _value.IndexOf('\n', _caret) : -1;
            Go(end < 0 ? _value.Length : end, marks);
        }
        if (raw.Typed(Key.Backspace))
        {
            Delete(commands ? WordStart(_caret - 1) : Before(_caret));
        }
        if (raw.Typed(Key.Delete))
        {
            Delete(commands ? WordEnd(_caret + 1) : After(_caret));
        }
        if (commands)
        {
            TakeCommands(raw);
        }
        if (raw.WentDown(Key.Enter) || raw.WentDown(Key.PadEnter))
        {
            if (IsMultiline)
            {
                Insert("\n");
            }
            else
            {
                Submitted?.Invoke();
            }
        }
        if (raw.WentDown(Key.Escape))
        {
            Leave();
        }
        else if (raw.WentDown(Key.Tab))
        {
            FocusNext(marks);
        }
    }

    private void TakeCommands(RawInput raw)
    {
        if (raw.WentDown(Key.A))
        {
            (_anchor, _caret) = (0, _value.Length);
            ShowText();
        }
        if ((raw.WentDown(Key.C) || raw.WentDown(Key.X)) && _anchor != _caret && !IsPassword)
        {
            Clipboard.Text = _value[Math.Min(_anchor, _caret)..Math.Max(_anchor, _caret)];
            if (raw.WentDown(Key.X))
            {
                Insert("");
            }
        }
        if (raw.Typed(Key.V))
        {
            Insert(Clipboard.Text);
        }
    }

    /// <summary>The next field of the same window, in the order of the hierarchy.</summary>
    private void FocusNext(bool back)
    {
        Node window = Node.GetAbove<UIEventHandleProxy>()?.Node ?? Node.Root;
        List<TextField> fields = window.GetAllBelow<TextField>();
        int place = fields.IndexOf(this);
        if (place >= 0 && fields.Count > 1)
        {
            fields[(place + (back ? fields.Count - 1 : 1)) % fields.Count].Focus();
        }
    }

    private void Go(int place, bool marks)
    {
        _caret = Math.Clamp(place, 0, _value.Length);
        _anchor = marks ? _anchor : _caret;
        ShowText();
    }

    /// <summary>Deletes the marked part, or else what lies between the caret and a place.</summary>
    private void Delete(int place)
    {
        if (_anchor == _caret)
        {
            _anchor = Math.Clamp(place, 0, _value.Length);
        }
        Insert("");
    }

    private void Replace(string text, int caret)
    {
        _value = text;
        _anchor = _caret = caret;
        ShowText();
        foreach (Action handler in Delegate.EnumerateInvocationList(Changed))
        {
            GameLoop.Guarded(handler, $"the change of the text field \"{Node}\"");
        }
    }

    private string Filtered(string text, int room)
    {
        StringBuilder kept = new();
        foreach (char c in text)
        {
            bool isBreak = c is '\n' or '\r';
            bool isKept = isBreak ? IsMultiline && c == '\n' : !char.IsControl(c);
            if (isKept && Accepts?.Invoke(c) != false)
            {
                kept.Append(c);
            }
        }
        if (kept.Length > room)
        {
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
