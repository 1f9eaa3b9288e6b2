/*
 * Collects checks of small helpers: containers, random numbers, dates, directions, versions, saved
 * files and the console. The tests do not build on each other. The time zone and the device are
 * shared settings, so the tests that change them set them back.
 */
namespace Client.Tests;

public sealed class ToolTests(ClientFixture client)
{
    [Fact]
    public void Ordered_dictionary_keeps_its_keys_in_order()
    {
        var log = "";
        // The second "a" changes the value from 5 to 3 in place, and the add callback does not
        // hear of it.
        var map = new TarvoDictionary<string, int>((k, v) => log += $"+{k}{v}", (k, v) => log += $"-{k}{v}") { { "a", 5 }, { "b", 1 }, { "a", 3 }, { "c", 2 } };
        map.SortByValue((x, y) => x.CompareTo(y));
        Assert.Equal(["b", "c", "a"], map.m_keys);
        map.RemoveAt(0);
        map["new"] = 9;
        // A value set through the indexer counts and can be read back, but ContainsKey does not
        // know it and neither callback is called, so "new" is absent from the log.
        Assert.Equal((3, false, 9), (map.Count, map.ContainsKey("new"), map["new"]));
        map.Clear();
        Assert.Equal("+a5+b1+c2-b1-c2-a3", log);
    }

    [Fact]
    public void Pools_grow_to_their_limit()
    {
        var made = 0;
        var pool = new ObjectPool<string>(2, 4, () => $"{++made}");
        // The fifth fetch finds all four objects handed out and gets null. Below, the object
        // stored last is fetched first.
        Assert.Equal(["1", "2", "3", "4", null], Enumerable.Range(0, 5).Select(_ => pool.Fetch()));
        pool.Store("4");
        Assert.Equal("4", pool.Fetch());
        pool.Store("4");
        pool.Store("3");
        Assert.Equal("3", pool.Fetch());

        var handle = new ObjectPoolRef<MemoryStream>(new ObjectsPool<MemoryStream>(1, 1));
        var stream = handle.FetchFromPool();
        // The handle keeps its object until it is returned, so a second fetch takes nothing more
        // from a pool limited to one.
        Assert.Same(stream, handle.FetchFromPool());
        handle.ReturnToPool();
        Assert.True(handle.IsInvalid());
        Assert.Same(stream, handle.FetchFromPool());
    }

    [Fact]
    public void Random_numbers_are_those_of_the_server()
    {
        var random = new QVRandom(new RandomSeed(1, 1, 1));
        // This is the Wichmann-Hill generator: the seeds are multiplied by 171, 172 and 170 modulo
        // their primes, and the result is the fraction of the sum of the quotients. The second
        // draw has the squares, whose sum lies between 2 and 3, hence the 2 taken off.
        Assert.Equal((171 / 30269d) + (172 / 30307d) + (170 / 30323d), random.random(), 12);
        Assert.Equal((29241 / 30269d) + (29584 / 30307d) + (28900 / 30323d) - 2, random.random(), 12);
    }

    [Fact]
    public void A_date_has_the_hour_that_the_clocks_showed_then()
    {
        var zone = client.Time.Zone;
        var (march, october) = (TimeZoneInfo.TransitionTime.CreateFloatingDateRule(new(1, 1, 1, 2, 0, 0), 3, 5, DayOfWeek.Sunday),
            TimeZoneInfo.TransitionTime.CreateFloatingDateRule(new(1, 1, 1, 3, 0, 0), 10, 5, DayOfWeek.Sunday));
        client.Time.Zone = TimeZoneInfo.CreateCustomTimeZone("summers", TimeSpan.FromHours(1), null, null, null,
            [TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(new(2000, 1, 1), DateTime.MaxValue.Date, TimeSpan.FromHours(1), march, october)]);
        try
        {
            // Noon UTC is 13 in January with an offset of one hour and 14 in July with the summer
            // hour added, so the offset must come from the converted date and not from today.
            Assert.Equal([13, 14], new DateTime[] { new(2030, 1, 7, 12, 0, 0), new(2030, 7, 7, 12, 0, 0) }
                .Select(noon => TarvoTools.ConvertIntDateTime((long)(noon - DateTime.UnixEpoch).TotalSeconds).Hour));
        }
        finally
        {
            client.Time.Zone = zone;
        }
    }

    [Fact]
    public void Directions_travel_as_sixteen_bits()
    {
        Assert.Equal([0, 16384, 32768], new[] { Vector3.UnitZ, Vector3.UnitX, -Vector3.UnitZ }.Select(TarvoTools.CompressMoveDir));
        // A full turn is 65535 steps, so 16384 gives 16384 * 360 / 65535, a little over 90.
        Assert.Equal(90.0014f, TarvoTools.UncompressMovEulerAngel(16384).Y, 3);
        Assert.Equal([-170f, 180, 180, 170], new[] { 190f, 540, -180, -190 }.Select(TARVOVector3.WrapTo180));
        // Half the way would be 2.5, 45 and -40. The first is raised but stops at its target 5;
        // the others are held to 10 and -10, which is shown as 350.
        Assert.Equal([5f, 10, 350],
            new[] { (0f, 5f), (0, 90), (0, -80) }.Select(a => TarvoTools.LerpAngleClamp(a.Item1, a.Item2, 0.5f, 8, 10)).Select(a => (a + 360) % 360));
    }

    /// <summary>
    /// The order of the arguments matters when one is shorter: "1.2" equals "1.2.3", but "1.2.3" is
    /// newer than "1.2". In the last row the part that is no number ranks below 1.
    /// </summary>
    [Theory]
    [InlineData("1.2", "1.2.3", 0)]
    [InlineData("1.2.3", "1.2", 1)]
    [InlineData("", "1.0.0", -1)]
    [InlineData("1.0.0", "", 1)]
    [InlineData("1.10.0", "1.9.9", 1)]
    [InlineData("1.x.0", "1.1.0", -1)]
    public void Versions_compare_as_numbers(string a, string b, int order) => Assert.Equal(order, Version.CompareVersion(a, b));

    [Theory]
    [InlineData("google", "1003", DevicePlatform.Android, 666001)]
    [InlineData("google", "1003", DevicePlatform.Ios, 666004)]
    [InlineData("google", null, DevicePlatform.Android, 0)]
    [InlineData("debug", "1103", DevicePlatform.Desktop, 1)]
    [InlineData("debug", "1004", DevicePlatform.Desktop, 900000)]
    [InlineData("vellin_oppo", "1087", DevicePlatform.Android, 182000)]
    [InlineData("unknown", "1087", DevicePlatform.Android, 0)]
    public void Labels_name_the_channel(string label, string? appId, DevicePlatform device, int channel)
    {
        Version.Device = device;
        Assert.Equal(channel, ChannelTable.Find(label, appId));
        Version.Device = DevicePlatform.Desktop;
    }

    [Fact]
    public void Records_outlive_damage()
    {
        Assert.True(TarvoTools.SaveFile("Seeds.bytes", new RandomSeed(1, 2, 3)));
        Assert.Equal([1, 2, 3], TarvoTools.LoadFile<RandomSeed>("Seeds.bytes")!.seed);
        File.WriteAllBytes(client.DataFolder + "/Seeds.bytes", [1, 2, 3]);
        Assert.Null(TarvoTools.LoadFile<RandomSeed>("Seeds.bytes"));
        // The unreadable file is kept under another name, and loading gives null instead of
        // throwing.
        Assert.True(File.Exists(client.DataFolder + "/Seeds.bytes.damaged"));
        Assert.False(TarvoTools.SaveFile("../outside.bytes", new RandomSeed(1, 2, 3)));
    }

    [Fact]
    public void A_crash_leaves_a_report()
    {
        CrashReporter.SetUserId("42");
        CrashReporter.Write(new InvalidOperationException("no such horse"));
        // The dot matches no line break, so the message must stand on the line right after the
        // player's.
        Assert.Matches(@"player 42\n.*no such horse", File.ReadAllText(CrashReporter.ReportFile));
        File.Delete(CrashReporter.ReportFile);
    }

    [Fact]
    public void Newer_package_drops_old_downloads()
    {
        var download = client.DataFolder + "/Lua/old.lua";
        Files.Write(download, [1]);
        Version.Instance.SetPackageVersion(GameStart.PACKAGE_VERSION);
        Assert.True(File.Exists(download));
        // Recording another version makes the next call see a change of package, which deletes the
        // downloads; the call above saw none and kept them.
        Version.Instance.SetVersion(VersionType.PackageVersion, "2.3.6");
        Version.Instance.SetPackageVersion(GameStart.PACKAGE_VERSION);
        Assert.False(File.Exists(download));
    }

    /// <summary>
    /// A line must begin with "cli" to reach a command, and a command that lacks its arguments can
    /// answer with an empty text.
    /// </summary>
    [Theory]
    [InlineData("cli table loadall", "Done.")]
    [InlineData("cli table", "")]
    [InlineData("cli systemLog resource 0", "Done.")]
    [InlineData("table loadall", "invalid client gm cmd")]
    public void Console_hands_lines_to_their_commands(string line, string answer) => Assert.Equal(answer, ClientConsole.Run(line));
}
