namespace Client.Tests;

/// <summary>What the veteran has and sees outlives his session, and the server's.</summary>
public sealed class RestartTests(ClientFixture client) : Visit(client)
{
    /// <summary>What chance draws, what counts up while it is read, and what ends as time goes by.</summary>
    private static readonly string[] s_changing =
        ["choujiang_ui_window", "combatVauleTips_ui_window", "cross_sale_ui_window", "jingzhou_play_ui_window", "loading_ui_window", "rename_ui_window"];

    /// <summary>The task panel puts first what came last, by the second; after signing in all comes at once.</summary>
    private static readonly string[] s_withTasks = ["primary_ui_window", "play_ui_window"];

    [Fact]
    public void Every_window_reads_the_same_after_the_server_was_killed()
    {
        Enter("veteran");
        var before = Read();
        SignOut();
        // At the same time of the day, or clocks would differ.
        _client.Time.Now = MadeUpTime.Start;
        _world.Restart();
        EnterAgain("veteran");
        Until(() => IsInTown);
        var after = Read();
        Assert.InRange(before.Count(page => page.Value.Count > 0), 300, int.MaxValue);
        var changes = before.Where(page => !s_changing.Any(page.Key.StartsWith) && !page.Value.SequenceEqual(after.GetValueOrDefault(page.Key, [])))
            .Select(page => $"{page.Key}: [{string.Join(" | ", page.Value)}] became [{string.Join(" | ", after.GetValueOrDefault(page.Key, []))}]").ToArray();
        Assert.True(changes.Length == 0, string.Join('\n', changes));
    }

    /// <summary>All texts of all windows that need no command, whose guests and teams are gone with the server.</summary>
    private Dictionary<string, List<string>> Read()
    {
        Dictionary<string, List<string>> texts = [];
        Skip(MadeUpTime.Start.AddMinutes(1) - _client.Time.Now);
        Settle();
        foreach (var stop in Tour.All().Where(stop => stop is { IsBeforeLogin: false, Commands: [] }))
        {
            foreach (var state in stop.When?.Invoke() == false ? [] : stop.States)
            {
                var page = TextsOf(stop, state);
                texts[$"{stop.Name}:{state}"] = s_withTasks.Contains(stop.Name) ? [.. page.Order(StringComparer.Ordinal)] : page;
            }
        }
        return texts;
    }
}
