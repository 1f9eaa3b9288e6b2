using Engine;

namespace ContentBuilder;

/// <summary>All that is seen and heard: which parts there are and what each is made from.</summary>
internal static class Art
{
    private const string Atlases = "TarvoUI/Altas/Release/";

    public static void Build(string content, Action<string, IEnumerable<string>, Action<Output>> part)
    {
        string people = Path.Combine(content, "figures.txt"), controllers = Path.Combine(content, "controllers.txt"), heads = Path.Combine(content, "heads.txt");
        string effects = Path.Combine(content, "effects.txt"), beasts = Path.Combine(content, "beasts.txt"), cameras = Path.Combine(content, "cameras.txt");
        string[] scores = Directory.GetFiles(Path.Combine(content, "music"), "*.txt"), maps = Directory.GetFiles(Path.Combine(content, "maps"), "*.txt");

        // They do not need each other, so all processors can work.
        Parallel.Invoke(
            () => part("skin", [], to => to.Write(Atlases + "skin.atlas", Skin.Draw().Write)),
            () => part("icons", [], to => to.Write(Atlases + "icons.atlas", Icons.Draw().Write)),
            () => part("emotions", [], to =>
            {
                to.Write(Atlases + "chat.atlas", Emotions.Draw().Write);
                to.Write("TarvoUI/Texture/Icons/icon_common_default.png", stream => SpriteSheet.SaveOne(Icons.Draw(), "ico_unknown", 2, stream));
            }),
            () => part("paintings", [], to => Parallel.ForEach(Paintings.All, painting => to.Write($"streamingChannelRess/{painting.Name}.png", stream => stream.Write(painting.Draw())))),
            () => part("heads", [people, heads], to => to.Write(Atlases + "heads.atlas", Portraits.Draw(people, heads).Write)),
            () => part("sounds", [], to => Parallel.ForEach(Effects.All, effect =>
                to.Write($"Common/Sounds/{effect.Name}.wav", stream => stream.Write(SoundClip.EncodeWav(effect.Make().Data, 1, Sample.Rate))))),
            () => part("music", scores, to => Parallel.ForEach(scores, score =>
                to.Write($"Common/Sounds/Music/{Path.GetFileNameWithoutExtension(score)}.qoa", stream => Score.Play(score, stream)))),
            () => part("people", [people], to => ModelParts.People(people, to)),
            () => part("beasts", [beasts], to => ModelParts.Beasts(beasts, to)),
            () => part("weapons", [], ModelParts.Weapons),
            () => part("companions", [], Companions.Build),
            () => part("scenery", [], ModelParts.Scenery),
            () => part("effects", [effects], to => ModelParts.Effects(effects, to)),
            () => part("cameras", [cameras], to => ModelParts.Cameras(cameras, to)),
            () => part("maps", [.. maps, effects], to => ModelParts.Maps(maps, effects, to)),
            () => part("animations", [people, controllers, .. Directory.GetFiles(Path.Combine(content, "states"))], to =>
            {
                ModelParts.Controllers(controllers, to);
                ModelParts.Moves(people, to);
            }));
    }
}
