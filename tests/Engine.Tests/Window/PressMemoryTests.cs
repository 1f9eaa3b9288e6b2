namespace EngineTests;

public sealed class PressMemoryTests
{
    /// <summary>What a frame finds out: whether the button is held (h), and a press reported (p), in the order in which it comes.</summary>
    [Theory]
    [InlineData("hp h - -", "1 1 0 0")]
    [InlineData("p - -", "1 0 0")]
    [InlineData("pp - - - -", "1 0 1 0 0")]
    [InlineData("hp hp h - -", "1 0 1 0 0")]
    [InlineData("h p h - -", "1 1 1 0 0")]
    [InlineData("p h h - -", "1 1 1 0 0")]
    [InlineData("h h - h -", "1 1 0 1 0")]
    public void Each_press_shows_once_however_quick_it_was(string found, string shown)
    {
        PressMemory memory = default;
        List<string> states = [];
        var isHeld = false;
        foreach (var frame in found.Split(' '))
        {
            // A report that comes alone says nothing about whether the button is still held.
            isHeld = frame.Contains('h') || frame == "p" && isHeld;
            memory.Note(isHeld, frame.Count(c => c == 'p'));
            states.Add(memory.Next() ? "1" : "0");
        }
        Assert.Equal(shown, string.Join(' ', states));
    }
}
