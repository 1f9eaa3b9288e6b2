namespace Client.Tests;

/// <summary>What client, scripts and server have logged. An error fails the test that runs, unless it expects it.</summary>
public static class Logged
{
    private static readonly List<(LogLevel Level, string Text)> s_lines = [];
    private static readonly List<string> s_expected = [];

    public static void Add(LogLevel level, string text)
    {
        lock (s_lines)
        {
            if (level >= LogLevel.Warning && !s_expected.Exists(text.Contains))
            {
                s_lines.Add((level, text));
            }
        }
    }

    /// <summary>Until the test ends, lines with one of these pieces are as they should be.</summary>
    public static void Expect(params string[] pieces)
    {
        lock (s_lines)
        {
            s_expected.AddRange(pieces);
            s_lines.RemoveAll(line => pieces.Any(line.Text.Contains));
        }
    }

    /// <summary>The unexpected lines of at least that level; all are forgotten.</summary>
    public static string[] Take(LogLevel least)
    {
        lock (s_lines)
        {
            string[] lines = [.. s_lines.Where(line => line.Level >= least).Select(line => line.Text).Distinct()];
            s_lines.Clear();
            return lines;
        }
    }

    public static void Check()
    {
        if (Take(LogLevel.Error) is [_, ..] errors)
        {
            Assert.Fail($"Errors were logged:\n{string.Join('\n', errors)}");
        }
    }

    public static void ExpectNothing()
    {
        lock (s_lines)
        {
            s_expected.Clear();
        }
    }
}
