namespace Gallery.Land;

/// <summary>People from the game's content, with a name above the head.</summary>
internal sealed class Cast
{
    /// <summary>Names in the world are drawn on a layer of their own.</summary>
    private const int PlateLayer = 20;

    private readonly AssetLibrary _content = new(new FolderPack(Skin.Folder));

    public Cast()
    {
        Layers.Name(13, "Ground");
        Layers.Name(14, "Building");
    }

    /// <summary>A template by its path; none when the content lacks it.</summary>
    public Node? Load(string path) => _content.Load(path) as Node;

    public Node Add(Node world, string model, string controller, Vector3 at, string name, Color colour, string weapon = "")
    {
        var figure = Load("Prefab/" + model)?.Copy(world) ?? new Node("stand-in", world);
        figure.Name = name;
        figure.Position = at;
        if (weapon.Length > 0 && figure.FindDeep("weaponNodeRight") is { } hand)
        {
            Load("Prefab/Weapon/" + weapon)?.Copy(hand);
        }
        figure.GetOrAdd<Animator>().Controller = Load("Prefab/AnimatorController/" + controller)?.Get<Animator>()?.Controller;
        figure.GetOrAdd<NavAgent>().Speed = 1.4f;
        AddPlate(figure, name, colour);
        return figure;
    }

    private static void AddPlate(Node figure, string name, Color colour)
    {
        Node plate = new("plate", figure) { Layer = PlateLayer, LocalPosition = new(0, 2.15f, 0) };
        plate.Add<Panel>();
        plate.Add<FaceEye>();
        var label = new Node("name", plate) { Layer = PlateLayer }.Add<Label>();
        label.FontSize = 24;
        label.Color = colour;
        label.Overflow = TextOverflow.Grow;
        label.Text = name;
        (label.Effect, label.EffectColor) = (TextEffect.Outline, new(0.1f, 0.07f, 0.05f, 0.8f));
    }
}
