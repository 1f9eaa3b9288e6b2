namespace Engine;

/// <summary>Lets the text of the label on its node appear letter by letter. Starts over when switched on.</summary>
public sealed class Typewriter : Component
{
    public float CharactersPerSecond = 20;

    /// <summary>Called when the whole text stands.</summary>
    public Action? Finished;

    private string _text = "";
    private float _shown;

    public bool IsTyping { get; private set; }

    /// <summary>Takes the label's present text and starts typing it.</summary>
    public void Restart()
    {
        if (Node.Get<Label>() is { } label)
        {
            _text = label.Text;
            _shown = 0;
            IsTyping = true;
            Enabled = true;
            Show(label);
        }
    }

    /// <summary>Shows the whole text now.</summary>
    public void FinishNow()
    {
        if (!IsTyping)
        {
            return;
        }
        _shown = _text.Length;
        IsTyping = false;
        if (Node.Get<Label>() is { } label)
        {
            label.Text = _text;
        }
        Finished?.Invoke();
    }

    protected override void OnEnabled()
    {
        if (!IsTyping)
        {
            Restart();
        }
    }

    protected override void OnFrame()
    {
        if (!IsTyping || Node.Get<Label>() is not { } label)
        {
            return;
        }
        _shown += CharactersPerSecond * Clock.SeenDelta;
        if (_shown >= _text.Length)
        {
            FinishNow();
        }
        else
        {
            Show(label);
        }
    }

    /// <summary>Never cuts a tag or a character of two parts in half.</summary>
    private void Show(Label label)
    {
        var count = (int)_shown;
        var open = count > 0 ? _text.LastIndexOf('[', count - 1) : -1;
        var close = open < 0 ? -1 : _text.IndexOf(']', open);
        if (label.Markup && close >= count && close - open <= 10)
        {
            count = close + 1;
            _shown = count;
        }
        if (count > 0 && count < _text.Length && char.IsHighSurrogate(_text[count - 1]))
        {
            count++;
        }
        label.Text = _text[..count];
    }
}
