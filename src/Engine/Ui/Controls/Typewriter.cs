namespace Engine;

/// <summary>Lets the text of the label on its node appear letter by letter. Starts over when switched on.</summary>
public sealed class Typewriter : Component
{
    public float CharactersPerSecond = 20;

    /// <summary>Called when the whole text stands.</summary>
    public Action? Finished;

    private float _shown;

    public bool IsTyping { get; private set; }

    /// <summary>Starts typing the label's present text.</summary>
    public void Restart()
    {
        if (Node.Get<Label>() is { } label)
        {
            _shown = label.ShownLetters = 0;
            IsTyping = true;
            Enabled = true;
        }
    }

    /// <summary>Shows the whole text now.</summary>
    public void FinishNow()
    {
        if (!IsTyping)
        {
            return;
        }
        IsTyping = false;
        Node.Get<Label>()?.ShownLetters = int.MaxValue;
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
        if (_shown >= label.LetterCount)
        {
            FinishNow();
        }
        else
        {
            label.ShownLetters = (int)_shown;
        }
    }
}
