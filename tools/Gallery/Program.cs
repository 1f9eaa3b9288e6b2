/*
 * Reads the arguments, finds the cases by reflection, loads the skin and opens the window, in that
 * order, since a Screen needs both skin and window. Without a picture option it runs the window
 * until it closes; otherwise it opens each wanted case, lets it play and saves a picture. The exit
 * code is 0 for success, 1 if a picture could not be saved and 2 if the program could not start
 * its work.
 */
using Gallery;

// Gallery                             a window with all cases, to play with
// Gallery --case NAME [--shot FILE]   one of them, or its picture
// Gallery --shots FOLDER [PART]       pictures of all, or of those with PART in their name or group
const string Usage = "usage: Gallery [--case NAME] [--shot FILE] | --shots FOLDER [PART]";

string? name = null, shot = null, folder = null, part = null;
// Options go in pairs with their values. PART is the exception: it stands alone at the end, after
// --shots.
for (var i = 0; i < args.Length; i += 2)
{
    switch (args[i])
    {
        case "--case" when i + 1 < args.Length: name = args[i + 1]; break;
        case "--shot" when i + 1 < args.Length: shot = args[i + 1]; break;
        case "--shots" when i + 1 < args.Length: folder = args[i + 1]; break;
        case string other when folder is not null && i == args.Length - 1: part = other; break;
        default: return Complain(Usage);
    }
}

// A new case is found by itself if it has a constructor without parameters. The order by group
// matters: the list starts a heading wherever the group changes.
Case[] cases = [.. typeof(Case).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Case)) && !type.IsAbstract)
    .Select(type => (Case)Activator.CreateInstance(type)!).OrderBy(entry => entry.Group).ThenBy(entry => entry.Name)];
var chosen = cases.FirstOrDefault(entry => entry.Name == name);
// Catches an unknown name, and also --shot without a case.
if (name is not null && chosen is null || shot is not null && chosen is null)
{
    return Complain($"There is no such case. These are there: {string.Join(", ", cases.Select(entry => entry.Name))}");
}
if (!Skin.Load())
{
    return Complain("The skin is missing. Build it with:  dotnet run --project tools/ContentBuilder -- content build/content");
}
using var window = GameWindow.Open(new() { Title = "Gallery" }, out var problem);
if (window is null)
{
    return Complain(problem);
}
if (shot is null && folder is null)
{
    new Screen(cases, true).Open(chosen ?? cases[0]);
    window.Run();
    return 0;
}

Screen screen = new(cases, false);
var isSaved = true;
foreach (var entry in folder is null ? [chosen!] : cases.Where(entry => part is null || entry.Name.Contains(part) || entry.Group.Contains(part)))
{
    screen.Open(entry);
    screen.Hand.Wait();
    entry.Play(screen.Hand);
    screen.Hand.Wait(entry.Seconds);
    // Taken before the release, so a case may end its Play with the pointer held. One failed save
    // keeps isSaved false for the rest.
    Graphics.SaveShot(shot ?? Path.Combine(folder!, entry.Name + ".png"), done => isSaved &= done);
    screen.Hand.Wait();
    screen.Hand.Release();
}
return isSaved ? 0 : 1;

static int Complain(string problem)
{
    Console.Error.WriteLine(problem);
    return 2;
}
