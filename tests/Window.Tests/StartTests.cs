/*
 * Runs Game.dll in a process of its own and judges it by exit code, error output and the picture
 * it saves. Each test has a temporary folder for data, picture and records. PlayWith puts that
 * folder's path on the command line, and EndServer later recognises leftover processes by it.
 * Dispose ends those first and then deletes the folder.
 */
using System.Diagnostics;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace WindowTests;

/// <summary>Starts the real program with a window of its own.</summary>
public sealed class StartTests : IDisposable
{
    /// <summary>
    /// Holds the error output of the latest run; PlayWith overwrites it.
    /// </summary>
    private string _errors = "";
    private readonly string _folder = Directory.CreateTempSubdirectory("window").FullName;

    public void Dispose()
    {
        EndServer();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void The_game_opens_and_ends_cleanly()
    {
        var (code, picture) = Play();
        Assert.Equal(0, code);
        // A window left blank would give a single colour, so more than 20 show that something was
        // drawn.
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
    public void An_old_graphics_driver_is_said_in_words()
    {
        // Mesa then reports version 3.2, just below the 3.3 that the message names.
        var (code, _) = PlayWith(new() { ["MESA_GL_VERSION_OVERRIDE"] = "3.2" });
        Assert.Equal(1, code);
        Assert.Contains("offers no OpenGL 3.3", _errors);
    }

    /// <summary>The runtime records every connection, from the start to the town and the end: the game's in one file, its server's in another.</summary>
    [Fact]
    public void Nothing_leaves_the_machine()
    {
        Assert.Equal(0,
            PlayWith(new()
            {
                ["DOTNET_EnableEventPipe"] = "1",
                ["DOTNET_EventPipeOutputPath"] = _folder + "/record{pid}",
                ["DOTNET_EventPipeConfig"] = "System.Net.Sockets:0xffff:4"
            }, "--hero", "adept").Code);
        // Latin1 turns each byte into one character, so binary records can be searched as text.
        // Strings in them are UTF-16, and dropping the zero bytes below makes their ASCII
        // readable.
        var text = string.Concat(Directory.GetFiles(_folder, "record*").Select(record => System.Text.Encoding.Latin1.GetString(File.ReadAllBytes(record))));
        var peers = Regex.Matches(text.Replace("\0", ""), @"InterNetwork(V6)?:\d+:\{[\d,]*\}").Select(match => match.Value).ToList();
        // Assert.All passes on an empty list, so a record without connections has to fail here.
        Assert.NotEmpty(peers);
        Assert.All(peers, peer => Assert.Matches(@"^InterNetwork:16:\{\d+,\d+,127,|,255,255,127,|(,0){19},1,", peer));
    }

    [Fact]
    public void Unknown_arguments_are_refused() => Assert.Equal(2, Play("--nonsense", "1").Code);

    private (int Code, string Picture) Play(params string[] arguments) => PlayWith([], arguments);

    private (int Code, string Picture) PlayWith(Dictionary<string, string> environment, params string[] arguments)
    {
        var picture = _folder + "/picture.png";
        ProcessStartInfo start = new("dotnet",
            [Path.Combine(AppContext.BaseDirectory, "Game.dll"), "--data", _folder + "/data", "--shot", picture, .. arguments]);
        foreach (var (name, value) in environment)
        {
            // Adds to the environment inherited from the test process, or replaces single values
            // in it.
            start.Environment[name] = value;
        }
        start.RedirectStandardError = true;
        using var game = Process.Start(start)!;
        // Reading comes before waiting: a game that filled the pipe would block, and neither side
        // would ever go on.
        _errors = game.StandardError.ReadToEnd();
        // It gives up by itself; a busy machine only makes it slow.
        game.WaitForExit();
        return (game.ExitCode, picture);
    }

    /// <summary>It outlives the game by a moment, and would go on writing while its folder is deleted.</summary>
    private void EndServer()
    {
        foreach (var server in Process.GetProcessesByName("dotnet").Where(IsOurs))
        {
            server.Kill();
            server.WaitForExit();
        }

        bool IsOurs(Process process)
        {
            try
            {
                // The command line holds the folder's path, whose name is unique to this test, so
                // other dotnet processes, such as the test host, are left alone.
                return File.ReadAllText($"/proc/{process.Id}/cmdline").Contains(_folder);
            }
            catch (IOException)
            {
                // It has just ended.
                return false;
            }
        }
    }

    private static int CountColors(string file)
    {
        using var picture = SKBitmap.Decode(file);
        return picture.Pixels.Distinct().Count();
    }
}
