namespace Client;

/// <summary>
/// A problem that stops the game where it is, with the ways out that the player has. It needs neither windows nor tables, as those may
/// be what is missing.
/// </summary>
public sealed class Trouble
{
    private Trouble(string message, (string Label, Action Do)[] choices)
    {
        Message = message;
        Choices = choices;
    }

    /// <summary>What the player has to decide now; null when all is well.</summary>
    public static Trouble? Current { get; private set; }

    public string Message { get; }

    public IReadOnlyList<(string Label, Action Do)> Choices { get; }

    /// <summary>Puts a question to the player. A new one takes the place of the last.</summary>
    public static Trouble Ask(string message, params (string Label, Action Do)[] choices) => Current = new Trouble(message, choices);

    /// <summary>The problem has gone by itself.</summary>
    public void Dismiss()
    {
        if (Current == this)
        {
            Current = null;
        }
    }

    /// <summary>The player's decision. Whatever it does may lead to the next question.</summary>
    public void Choose(int index)
    {
        if (Current == this)
        {
            Dismiss();
            Choices[index].Do();
        }
    }
}
