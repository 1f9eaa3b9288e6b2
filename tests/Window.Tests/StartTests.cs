using System.Diagnostics;
using SkiaSharp;

namespace WindowTests;

/// <summary>Starts the real program with a window of its own.</summary>
public sealed class StartTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("window").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void The_game_opens_and_ends_cleanly()
    {
        var (code, picture) = Play();
        Assert.Equal(0, code);
        Assert.True(CountColors(picture) > 20);
        Assert.True(File.Exists(_folder + "/data/ver"));
    }

    [Fact]
    public void Missing_data_is_said_in_the_window()
    {
        Directory.CreateDirectory(_folder + "/empty");
        var (code, picture) = Play("--content", _folder + "/empty");
        Assert.Equal(0, code);
        Assert.True(CountColors(picture) > 20);
    }

    [Fact]
    public void Unknown_arguments_are_refused() => Assert.Equal(2, Play("--nonsense", "1").Code);

    private (int Code, string Picture) Play(params string[] arguments)
    {
        var picture = _folder + "/picture.png";
        string[] all = [Path.Combine(AppContext.BaseDirectory, "Game.dll"), "--data", _folder + "/data", "--shot", picture, .. arguments];
        using var game = Process.Start("dotnet", all);
        if (!game.WaitForExit(60_000))
        {
            game.Kill();
            Assert.Fail("the game did not end");
        }
        return (game.ExitCode, picture);
    }

    private static int CountColors(string file)
    {
        using var picture = SKBitmap.Decode(file);
        return picture.Pixels.Distinct().Count();
    }
}
