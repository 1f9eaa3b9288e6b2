using System.Net;
using Engine;

namespace Game;

/// <summary>What the program was started with.</summary>
internal sealed record Arguments(string Content, string Data, string ServerData, DnsEndPoint? Server, string? Window, int? Map, string? View, string? Shot)
{
    public const string Help = """
        usage: play [--profile NAME] [--data FOLDER] [--content FOLDER] [--server ADDRESS:PORT] [--window NAME] [--map ID [--view PLACES]] [--walk SCENE] [--shot FILE]
          --profile   settings and an account of their own, for a second player on this machine
          --data      where settings and records are kept, in place of the usual folder
          --content   the built content, in place of the one beside the program
          --server    the directory of the game servers to play on, in place of this machine's own server
          --window    opens one window by its name; NAME:STATE in one of its states
          --map       signs in as a hero of its own and goes to a map
          --view      looks at the map from places of its own, not from behind the hero: "x y z pitch yaw", several with ";" between them
          --walk      walks through a scene by its name, such as "yewai", without signing in
          --shot      saves a picture of the game as a PNG and ends
        """;

    public string? Walk { get; private init; }

    /// <summary>Null, with the reason in words, when something is wrong with them.</summary>
    public static Arguments? Read(string[] args, out string problem)
    {
        problem = "";
        var values = new Dictionary<string, string>();
        for (var i = 0; i < args.Length; i += 2)
        {
            if (args[i] is not ("--profile" or "--data" or "--content" or "--server" or "--window" or "--map" or "--view" or "--walk" or "--shot"))
            {
                problem = $"\"{args[i]}\" is not known";
                return null;
            }
            if (i + 1 == args.Length)
            {
                problem = $"{args[i]} needs a value";
                return null;
            }
            values[args[i]] = args[i + 1];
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
        return new Arguments(
            values.GetValueOrDefault("--content") ?? BuiltContent(),
            data,
            Path.GetFullPath(Path.Combine(ownData ?? Path.GetDirectoryName(data)!, "server")),
            server,
            values.GetValueOrDefault("--window"),
            map,
            values.GetValueOrDefault("--view"),
            values.GetValueOrDefault("--shot"))
        {
            Walk = values.GetValueOrDefault("--walk"),
        };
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
