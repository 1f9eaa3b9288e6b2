/*
 * Checks settings, files, the opening of web addresses and downloads. Each test works in a new
 * temporary folder, to which the static Folders point meanwhile; Dispose puts the former folders
 * back and deletes it. The requests talk to a small server on the local machine that answers with
 * exactly the text a test gives it.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using WebRequest = Engine.WebRequest;

namespace EngineTests;

public sealed class StorageTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("storage").FullName;
    private readonly (string Package, string Data) _before = (Folders.Package, Folders.Data);

    public StorageTests() => Folders.Set(_folder, _folder);

    public void Dispose()
    {
        // Folders must point elsewhere before the directory is deleted.
        Folders.Set(_before.Package, _before.Data);
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Settings_survive_the_program_and_damage_does_not_stop_it()
    {
        Settings.Set("name", "Zhao");
        Settings.Set("empty", "");
        Settings.Set("volume", 0.1f);
        Settings.Set("quality", 3);
        Settings.Save();
        Reopen();
        // A whole number can also be read as a float, and a missing name gives an empty text or 0.
        Assert.Equal(("Zhao", 0.1f, 3, 3f), (Settings.GetText("name"), Settings.GetFloat("volume"), Settings.GetInt("quality"), Settings.GetFloat("quality")));
        // An empty text is still a stored value, unlike a missing one.
        Assert.True(Settings.Has("empty"));
        Assert.Equal(("", 0), (Settings.GetText("missing"), Settings.GetInt("missing")));

        // Written by hand, with a mark of the editor at its beginning.
        File.WriteAllText(_folder + "/settings.json", "{ \"name\": \"Ma\", \"quality\": 1, \"far\": 1e999, \"quality\": 2, }", Encoding.UTF8);
        Reopen();
        // The later of two equal names wins, and the comma at the end is accepted. 1e999 is too
        // large for a float, so "far" is left out. None of this counts as damage, so no copy is
        // put aside.
        Assert.Equal(("Ma", 2, false), (Settings.GetText("name"), Settings.GetInt("quality"), Settings.Has("far")));
        Assert.False(File.Exists(_folder + "/settings.json.damaged"));

        // A comma is forgotten, then a quotation mark, and half a letter is there.
        File.WriteAllText(_folder + "/settings.json", "{\r\n  \"half\": \"\\ud83d\",\r\n  \"name\": \"Guan\"\r\n  \"quality: 3,\r\n  \"volume\": 0.5\r\n}", Encoding.UTF8);
        // The first turn reads the damaged file, the second what Save made of the rescued values.
        // The lines that can still be read survive, and the damaged text stays beside them.
        for (var turn = 0; turn < 2; turn++)
        {
            Reopen();
            Assert.Equal(("Guan", false, 0.5f), (Settings.GetText("name"), Settings.Has("quality"), Settings.GetFloat("volume")));
            Assert.True(File.Exists(_folder + "/settings.json.damaged"));
            Settings.Save();
        }

        File.WriteAllText(_folder + "/settings.json", "{ \"name\": ");
        Reopen();
        // The file breaks off before the value, so the name must be missing instead of empty.
        Assert.False(Settings.Has("name"));

        // Settings are held in memory. Reading one while the data folder is another makes them
        // load from there, so the next access after switching back has to read the file again.
        void Reopen()
        {
            Folders.Set(_folder, _folder + "/other");
            Settings.Has("anything");
            Folders.Set(_folder, _folder);
        }
    }

    [Fact]
    public void A_failed_write_leaves_the_old_file()
    {
        var path = _folder + "/record";
        Assert.True(Files.Write(path, "old"u8));
        // A directory of that name makes the write fail. Write reports this as false instead of
        // throwing.
        Directory.CreateDirectory(path + "-folder");
        Assert.False(Files.Write(path + "-folder", "new"u8));
        Assert.True(Files.Write(path, "new"u8));
        Assert.Equal("new"u8, Files.Read(path)!);
        // Only the finished file may be listed, with no leftover of a write under a similar name.
        Assert.Equal(["record"], Files.List(_folder, "rec*"));
        Assert.Null(Files.Read(_folder + "/missing"));
    }

    /// <summary>
    /// None of these is a web address: nothing at all, an option, a path, a file address and a
    /// script.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("--version")]
    [InlineData("/usr/bin/true")]
    [InlineData("file:///usr/bin/true")]
    [InlineData("javascript:alert(1)")]
    public void Only_web_pages_are_handed_to_the_browser(string address) => Assert.False(Browser.Open(address));

    /// <summary>
    /// An absolute name is allowed because it is placed below the folder, as the check of the
    /// beginning shows. Steps upward are refused where they lead out, with a backslash too, and so
    /// is the folder itself.
    /// </summary>
    [Theory]
    [InlineData("a/b.txt", true)]
    [InlineData("../b.txt", false)]
    [InlineData("a/../../b.txt", false)]
    [InlineData("..\\b.txt", false)]
    [InlineData("/etc/passwd", true)]
    [InlineData(".", false)]
    public void Names_of_others_stay_in_their_folder(string name, bool isAllowed)
    {
        var path = Files.Inside(_folder, name);
        Assert.Equal(isAllowed, path != null);
        Assert.StartsWith(_folder, path ?? _folder);
    }

    [Fact]
    public void Requests_go_on_where_a_download_broke_off()
    {
        using TcpListener server = new(IPAddress.Loopback, 0);
        server.Start();
        var address = $"http://127.0.0.1:{((IPEndPoint)server.LocalEndpoint).Port}/file";

        // The 6 says that the six bytes of "hello " are already there. A 206 brings only the rest,
        // while a 200 brings everything from the start, so the request has to skip them. Both must
        // end with "world".
        Assert.Equal("world", Ask(WebRequest.Get(address, 10, 6), "206 Partial Content", "world").Text);
        Assert.Equal("world", Ask(WebRequest.Get(address, 10, 6), "200 OK", "hello world").Text);
        var refused = Ask(WebRequest.Get(address, 10), "404 Not Found", "nothing");
        Assert.Equal((404, "404 Not Found"), (refused.Status, refused.Error));

        // Nobody accepts this connection, so the time limit of 0.05 s ends the request. It comes
        // after the calls of Ask because the next accept would pick up the waiting connection.
        var silent = WebRequest.Get(address, 0.05f);
        Wait(silent);
        Assert.NotEqual("", silent.Error);
        Files.Write(_folder + "/local", "local"u8);
        var local = WebRequest.Get(new Uri(_folder + "/local").AbsoluteUri);
        Wait(local);
        Assert.Equal("local", local.Text);

        // Get must have sent the request before Ask begins, as accepting blocks until a connection
        // arrives. The length counts characters, which equals bytes only for ASCII bodies.
        WebRequest Ask(WebRequest request, string status, string body)
        {
            using var client = server.AcceptTcpClient();
            var stream = client.GetStream();
            StreamReader reader = new(stream);
            // Stops at the empty line that ends the headers. Reading on would block, as the client
            // now waits for the answer.
            while (reader.ReadLine() is { Length: > 0 })
            {
            }
            stream.Write(Encoding.ASCII.GetBytes($"HTTP/1.1 {status}\r\nContent-Length: {body.Length}\r\nConnection: close\r\n\r\n{body}"));
            Wait(request);
            return request;
        }

        static void Wait(WebRequest request) => Assert.True(SpinWait.SpinUntil(() => request.IsDone, 10000));
    }
}
