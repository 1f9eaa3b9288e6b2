namespace Client.Tests;

/// <summary>One test for all windows, now and to come.</summary>
public sealed class TourTests(ClientFixture client) : Visit(client)
{
    /// <summary>The windows whose names stand in TOUR, or all; of these the share of this process, as TEST_SHARE says: "0/4".</summary>
    public static TheoryData<string> Stops()
    {
        var wanted = Environment.GetEnvironmentVariable("TOUR")?.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries) ?? [];
        var share = (Environment.GetEnvironmentVariable("TEST_SHARE") ?? "0/1").Split('/').Select(int.Parse).ToArray();
        return [.. Tour.All().Where(stop => wanted.Length == 0 || wanted.Contains(stop.Name) || wanted.Contains(WindowCatalog.Find(stop.Window)?.Template))
            .Select(stop => stop.Name).Distinct().Where((_, place) => place % share[1] == share[0])];
    }

    [Theory(SkipTestWithoutData = true)]
    [MemberData(nameof(Stops), DisableDiscoveryEnumeration = true)]
    public void Window_is_in_order(string window)
    {
        if (Tour.All().Where(stop => stop.Name == window).SelectMany(FindingsAt).Distinct().ToArray() is [_, ..] findings)
        {
            Assert.Fail(string.Join('\n', findings));
        }
    }
}
