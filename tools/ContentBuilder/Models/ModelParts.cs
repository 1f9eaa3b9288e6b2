/*
 * Turns recipes and the built-in lists into the model, controller, map and table files of the
 * game. Each public method handles one kind of content, and the path it writes to is made from the
 * name in the recipe. Most of them work through their lines in parallel, so Output and the readers
 * are called from several threads at once, and whatever the lines share has to be complete
 * beforehand. Effects and cameras go one after another through the private Write for lists.
 */
using System.Text;
using Protocol;

namespace ContentBuilder;

/// <summary>Builds the three-dimensional part of the content.</summary>
internal static class ModelParts
{
    public static void People(string[] recipes, Output to)
    {
        // Filled before the parallel loop and only read inside it. It holds the first word of each
        // hero's line, which has to equal Figure.Name for the second file to be written.
        HashSet<string> heroes = [.. Costumes.Heroes(recipes).Select(words => words[0])];
        Parallel.ForEach(Costumes.Lines(recipes), line =>
        {
            try
            {
                var figure = Figure.Read(line.Text);
                var model = Coarse.AddTo(Assembly.Person(figure));
                to.Write($"Prefab/{figure.Name}{ModelFile.Extension}", model.Write);
                if (heroes.Contains(figure.Name))
                {
                    // The same for the stage on which heroes are made.
                    to.Write($"Prefab/{figure.Name}_create{ModelFile.Extension}", model.Write);
                }
            }
            catch (InvalidDataException e)
            {
                // Adds the file and line to a bad recipe's message. Parallel.ForEach then hands it
                // on inside an AggregateException, so callers must look among the inner
                // exceptions.
                throw new InvalidDataException($"{line.File}({line.Number}): {e.Message}", e);
            }
        });
    }

    public static void Beasts(string[] recipes, Output to) => Parallel.ForEach(Recipes.Lines(recipes), line =>
    {
        (var name, var model) = Beast.Read(line.Text);
        WriteBeast(to, name, model);
    });

    /// <summary>A model that brings its own states.</summary>
    public static void WriteBeast(Output to, string name, ModelFile model)
    {
        to.Write($"Prefab/{name}{ModelFile.Extension}", Coarse.AddTo(model).Write);
        // Only the last part of the name counts here: "monster/wolf" gives "Monster/wolf" and
        // "Monster/wolf_simple", with the same states in both. Two beasts whose names end alike
        // would therefore write to the same controllers.
        foreach (var variant in (string[])["", "_simple"])
        {
            to.Write($"Prefab/AnimatorController/Monster/{name.Split('/')[^1]}{variant}{ClipFile.Extension}", stream => ClipFile.Write(stream, model.States));
        }
    }

    /// <summary>Gives each figure the states of its sheet, once for fights and once for its life in town.</summary>
    public static void Moves(string content, string[] recipes, Output to)
    {
        // "monster/npc_1 man moves=elder" becomes ("elder", "npc_1"). A line without "moves=" gets
        // an empty string and is dropped below. As the line is split at spaces, the value can name
        // just one sheet.
        IEnumerable<(string Moves, string Name)> figures = Recipes.Lines(recipes).Select(line => line.Text.Split(' '))
            .Select(words => (words.FirstOrDefault(w => w.StartsWith("moves=", StringComparison.Ordinal))?[6..] ?? "", words[0].Split('/')[^1]));
        // Grouping lets a sheet be read once, however many figures use it.
        Parallel.ForEach(figures.Where(f => f.Moves.Length > 0).GroupBy(f => f.Moves), sheet =>
        {
            var states = StateSheet.Read(Sheets(content, sheet.Key));
            foreach ((_, var name) in sheet)
            {
                to.Write($"Prefab/AnimatorController/Monster/{name}{ClipFile.Extension}", stream => ClipFile.Write(stream, states));
                to.Write($"Prefab/AnimatorController/Monster/{name}_simple{ClipFile.Extension}", stream => ClipFile.Write(stream, states));
            }
        });
    }

    /// <summary>
    /// The namespace is spelled out because the plain name would mean this method; the same goes
    /// for Scenery below.
    /// </summary>
    public static void Weapons(Output to) => Parallel.ForEach(ContentBuilder.Weapons.All, weapon =>
        to.Write($"Prefab/Weapon/{weapon.Name}{ModelFile.Extension}", Assembly.Weapon(weapon.Make(), weapon.Name).Write));

    public static void Maps(string[] recipes, string[] effects, Output to)
    {
        // Effects under "Scenery/" can be used by maps. The list is completed first, since the
        // maps read it side by side.
        List<(string Name, ModelFile Model)> known =
            [.. effects.SelectMany(EffectSheet.Read).Where(effect => effect.Name.StartsWith("Scenery/", StringComparison.Ordinal))];
        Parallel.ForEach(recipes, recipe => Write(MapRecipe.Read(recipe, known), to));
    }

    private static void Write(MapRecipe map, Output to)
    {
        to.Write($"Scenes/{map.Name}{ModelFile.Extension}", map.Scene.Write);
        foreach (var (name, file) in map.Files)
        {
            to.Write($"MapFile/{name}.mapFile", stream => stream.Write(Wire.Encode(file)));
        }
        // The path comes from the client's own class, so that writer and reader agree on it.
        to.Write(Client.SceneNodeDataList.FileOf(map.Name), stream => stream.Write(Wire.Encode(map.Distances())));
        // Null means that the map is not streamed; then neither the table nor the templates are
        // written.
        if (map.Streaming() is { } streaming)
        {
            to.Write($"Table/SceneData/{map.Name}.sceneData", stream => stream.Write(Wire.Encode(streaming)));
            Write(map.StreamedTemplates, to);
        }
        // The game asks for a template with the picture on it; twice the metres give its size.
        to.Write($"TarvoUI/Texture/BgImg/map/map_{map.Name}.png", stream => stream.Write(map.Picture()));
        to.Write($"TarvoUI/Texture/BgImg/map/{map.Name}.xml", stream => stream.Write(Encoding.UTF8.GetBytes(
            FormattableString.Invariant($"<texture name=\"{map.Name}\" texture=\"map_{map.Name}\" size=\"{map.Sheet * 2} {map.Sheet * 2}\"/>\n"))));
    }

    /// <summary>
    /// DistinctBy keeps the first of equal names, so an effect from Read wins over one of the same
    /// name from ReadLighter. Swapping the two would reverse that.
    /// </summary>
    public static void Effects(string[] recipes, Output to) =>
        Write(recipes.SelectMany(EffectSheet.Read).Concat(recipes.SelectMany(EffectSheet.ReadLighter)).DistinctBy(effect => effect.Name), to);

    public static void Cameras(string[] recipes, Output to) => Write(recipes.SelectMany(CameraSheet.Read), to);

    private static void Write(IEnumerable<(string Name, ModelFile Model)> models, Output to)
    {
        // The models arrive lazily: a sheet is read when the loop reaches it, after those of
        // earlier sheets have been handed to Output.
        foreach ((var name, var model) in models)
        {
            to.Write($"Prefab/{name}{ModelFile.Extension}", model.Write);
        }
    }

    public static void Scenery(Output to) => Parallel.ForEach(ContentBuilder.Scenery.All, thing =>
        to.Write($"Prefab/Scenery/{thing.Name}{ModelFile.Extension}", Assembly.Thing(thing.Make().Inscribe(), thing.Name, solid: true).Write));

    /// <summary>
    /// Each line of the lists names some controllers and the sheets that they are made of, later ones on top:
    /// "male_dadao male_dadao_simple: dadao".
    /// </summary>
    public static void Controllers(string content, string[] lists, Output to) => Parallel.ForEach(Recipes.Lines(lists), line =>
    {
        // A line needs its colon, as the sheets are taken from the second side. The space after
        // the colon does no harm, because Sheets drops empty entries.
        var sides = line.Text.Split(':');
        var states = StateSheet.Read(Sheets(content, sides[1]));
        foreach (var name in sides[0].Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            to.Write($"Prefab/AnimatorController/{name}{ClipFile.Extension}", stream => ClipFile.Write(stream, states));
        }
    });

    /// <summary>
    /// Keeps the order of the names, which decides whose states end up on top.
    /// </summary>
    private static IEnumerable<string> Sheets(string content, string names) =>
        names.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(name => Path.Combine(content, "states", name + ".txt"));
}
