using System.Net;

namespace Game;

/// <summary>What the program was started with.</summary>
internal sealed record Arguments(string Content, string Data, string ServerData, DnsEndPoint? Server, string? Window, int? Map, string? View, string? Shot)
{
    public const string Help = """
        usage: play [--profile NAME] [--data FOLDER] [--content FOLDER] [--server ADDRESS:PORT] [--developer] [--hero NAME]
                    [--window NAME] [--map ID [--view PLACES]] [--walk SCENE] [--shot FILE] [--shots FOLDER] [--microphone FILE] [--watch]
          --profile   settings and an account of their own, for a second player on this machine
          --data      where settings and records are kept, in place of the usual folder
          --content   the built content, in place of the one beside the program
          --server    the directory of the game servers to play on, in place of this machine's own server
          --developer the GM button and the console (F12); this machine's server obeys their commands
          --hero      plays "new", "adept" (level 30) or "veteran" (level 60), in a world apart from your own
          --window    opens one window by its name; NAME:STATE in one of its states. The hero is the veteran unless another is named
          --map       goes to a map or into a dungeon, with the same hero
          --view      looks at the map from places of its own, not from behind the hero: "x y z pitch yaw", several with ";" between them
          --walk      walks through a scene by its name, such as "yewai", without signing in
          --shot      saves a picture of the game as a PNG and ends
          --shots     saves pictures of all windows, or of those that --window names with "," between them, and sheets of twelve
          --microphone  a wav file that is heard in place of the microphone
          --watch     shows changed code, windows, texts and scripts while the game runs
        """;

    public bool IsDeveloper { get; init; }

    /// <summary>The staged hero who is signed in.</summary>
    public string? Hero { get; init; }

    /// <summary>The account of the staged hero: each profile has its own, so that two of a kind can meet.</summary>
    public string? Account { get; init; }

    /// <summary>Changed sources are taken over while the game runs.</summary>
    public bool IsWatched { get; init; }

    public string? Walk { get; init; }

    public string? Shots { get; init; }

    public string? Microphone { get; init; }

    /// <summary>The hero is only looked at: his world is made for this run, and thrown away after it.</summary>
    public bool IsPassing => Hero != null && (Shot ?? Shots ?? Window) != null;

    /// <summary>Null, with the reason in words, when something is wrong with them.</summary>
    public static Arguments? Read(string[] args, out string problem)
    {
        problem = "";
        var values = new Dictionary<string, string>();
        for (var i = 0; i < args.Length; i++)
        {
            if (args[i] is "--developer" or "--watch")
            {
                values[args[i]] = "";
                continue;
            }
            if (args[i] is not ("--profile" or "--data" or "--content" or "--server" or "--hero" or "--window" or "--map" or "--view" or "--walk" or "--shot"
                or "--shots"
                or "--microphone"))
            {
                problem = $"\"{args[i]}\" is not known";
                return null;
            }
            if (i + 1 == args.Length)
            {
                problem = $"{args[i]} needs a value";
                return null;
            }
            values[args[i]] = args[++i];
        }
        var hero = values.GetValueOrDefault("--hero") ?? (values.Keys.Any(key => key is "--window" or "--map" or "--shots") ? "veteran" : null);
        if (hero is not (null or "new" or "adept" or "veteran") || (hero != null && values.ContainsKey("--server")))
        {
            problem = "The heroes are \"new\", \"adept\" and \"veteran\", and live on this machine's server only";
            return null;
        }
        DnsEndPoint? server = null;
        if (values.TryGetValue("--server", out var address))
        {
            var colon = address.LastIndexOf(':');
            if (colon < 1 || !ushort.TryParse(address[(colon + 1)..], out var port))
            {
                problem = $"--server needs an address and a port, like game.example:7011, not \"{address}\"";
                return null;
            }
            server = new(address[..colon], port);
        }
        int? map = null;
        if (values.TryGetValue("--map", out var number))
        {
            if (!int.TryParse(number, out var id))
            {
                problem = $"--map needs the number of a map, not \"{number}\"";
                return null;
            }
            map = id;
        }
        // All profiles share one server.
        var ownData = values.GetValueOrDefault("--data");
        var profile = values.GetValueOrDefault("--profile", "");
        var data = ownData == null ? Folders.DefaultData(profile)
            : profile is "" or "1" ? ownData : Path.Combine(ownData, Files.SafeName($"profile-{profile}"));
        var apart = hero == null ? "" : "staged";
        Arguments arguments = new(
            values.GetValueOrDefault("--content") ?? BuiltContent(),
            Path.Combine(data, apart),
            Path.GetFullPath(Path.Combine(ownData ?? Path.GetDirectoryName(data)!, apart, "server")),
            server,
            values.GetValueOrDefault("--window"),
            map,
            values.GetValueOrDefault("--view"),
            values.GetValueOrDefault("--shot"))
        {
            IsDeveloper = values.ContainsKey("--developer"),
            IsWatched = values.ContainsKey("--watch"),
            Hero = hero,
            Account = profile is "" or "1" ? hero : $"{hero}-{profile}",
            Walk = values.GetValueOrDefault("--walk"),
            Microphone = values.GetValueOrDefault("--microphone"),
            Shots = values.GetValueOrDefault("--shots"),
        };
        return arguments.IsPassing ? arguments with { ServerData = Directory.CreateTempSubdirectory("tarvo").FullName } : arguments;
    }

    /// <summary>"build/content" of the nearest folder above the program that has one; else the one beside the program.</summary>
    private static string BuiltContent()
    {
        for (var folder = AppContext.BaseDirectory; folder != null; folder = Path.GetDirectoryName(folder))
        {
            var content = Path.Combine(folder, "build", "content");
            if (Directory.Exists(content))
            {
                return content;
            }
        }
        return Folders.Package;
    }
}
