/*
 * Turns the art into a list of independent build actions. Each one hands the part delegate a name,
 * the recipe files that belong to it and a callback that writes the results through its argument.
 * Calling Parts only lists files; drawing and encoding wait until an action runs and the delegate
 * calls back.
 */
namespace ContentBuilder;

/// <summary>All that is seen and heard: which parts there are and what each is made from.</summary>
internal static class Art
{
    /// <summary>
    /// Written into the output paths of the atlases, so its spelling decides where they land.
    /// </summary>
    private const string Atlases = "TarvoUI/Altas/Release/";

    /// <summary>The steps that make a part of the art. They do not need each other, so all processors can work.</summary>
    public static Action[] Parts(string content, Part part)
    {
        // The lists are taken once, and the actions share them without changing them. Some serve
        // several parts: the figures go into heads, looks, people and animations, so a change to
        // one concerns four parts.
        string[] people = Recipes.Files(content, "figures"), controllers = Recipes.Files(content, "controllers"), heads = Recipes.Files(content, "heads");
        string[] effects = Recipes.Files(content, "effects"), beasts = Recipes.Files(content, "beasts"), cameras = Recipes.Files(content, "cameras");
        string[] scores = Recipes.Files(content, "music"), maps = Recipes.Files(content, "maps");

        // A callback that is given recipe files has the same files in its part's list; maps, for
        // example, take the effects too and so list both. Paintings, sounds and music loop in
        // parallel inside their part, so Write is called from several threads at once.
        return
        [
            () => part("skin", [], to => to.Write(Atlases + "skin.atlas", Skin.Draw().Write)),
            () => part("icons", [], to => to.Write(Atlases + "icons.atlas", Icons.Draw().Write)),
            () => part("emotions", [], to =>
            {
                to.Write(Atlases + "chat.atlas", Emotions.Draw().Write);
                // Takes one sprite out of a sheet drawn anew, and so need not wait for the icons
                // part.
                to.Write("TarvoUI/Texture/Icons/icon_common_default.png", stream => SpriteSheet.SaveOne(Icons.Draw(), "ico_unknown", 2, stream));
            }),
            () => part("paintings", [], to =>
                Parallel.ForEach(Paintings.All, painting => to.Write($"streamingChannelRess/{painting.Name}.png", stream => stream.Write(painting.Draw())))),
            () => part("backdrop", [], to => to.Write("TarvoUI/Texture/fade_blur.png", stream => stream.Write(Paintings.Backdrop()))),
            () => part("heads", [.. people, .. heads], to => to.Write(Atlases + "heads.atlas", Portraits.Draw(people, heads).Write)),
            () => part("looks", people, to => to.Write(Atlases + "looks.atlas", Looks.Draw(people).Write)),
            () => part("sounds", [], to => Parallel.ForEach(Effects.All, effect =>
                to.Write($"Common/Sounds/{effect.Name}.wav", stream => stream.Write(SoundClip.EncodeWav(effect.Make().Data, 1, Sample.Rate))))),
            () => part("music", scores, to => Parallel.ForEach(scores, score =>
                to.Write($"Common/Sounds/Music/{Path.GetFileNameWithoutExtension(score)}.qoa", stream => Score.Play(score, stream)))),
            () =>
                part("figures", [], to => to.Write(FigurePicture.Name + ".png",
                    stream => stream.Write(Pictures.EncodePng(FigurePicture.Picture.Width, FigurePicture.Picture.Height, FigurePicture.Picture.Pixels)))),
            () => part("people", people, to => ModelParts.People(people, to)),
            () => part("beasts", beasts, to => ModelParts.Beasts(beasts, to)),
            () => part("weapons", [], ModelParts.Weapons),
            () => part("companions", [], Companions.Build),
            () => part("gatherings", [], Gatherings.Build),
            () => part("contraptions", [], Contraptions.Build),
            () => part("die", [], TowerDie.Build),
            () => part("scenery", [], ModelParts.Scenery),
            () => part("effects", effects, to => ModelParts.Effects(effects, to)),
            () => part("cameras", cameras, to => ModelParts.Cameras(cameras, to)),
            () => part("maps", [.. maps, .. effects], to => ModelParts.Maps(maps, effects, to)),
            () => part("animations", [.. people, .. controllers, .. Recipes.Files(content, "states")], to =>
            {
                // Both calls get the content folder besides their lists. The files of "states"
                // stand in the part's list although no argument carries them.
                ModelParts.Controllers(content, controllers, to);
                ModelParts.Moves(content, people, to);
            }),
        ];
    }
}
