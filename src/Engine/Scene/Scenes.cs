namespace Engine;

/// <summary>The loaded scenes. New top-level nodes go to the active one.</summary>
public static class Scenes
{
    private static readonly List<Scene> s_loaded = [];

    static Scenes() => Reset();

    /// <summary>Where scenes come from; set once at start.</summary>
    public static ISceneSource? Source { get; set; }

    public static Scene Active { get; private set; } = null!;

    /// <summary>Holds the nodes that outlive every other scene.</summary>
    public static Scene Kept { get; private set; } = null!;

    public static IReadOnlyList<Scene> Loaded => s_loaded;

    /// <summary>A scene is open and active; its components have woken but not started.</summary>
    public static event Action<Scene>? Entered;

    /// <summary>Loads a scene in place of the others, or beside them.</summary>
    public static SceneLoad Load(string name, bool alone = true)
    {
        SceneLoad load = new(name);
        if (Source is null || !Source.Has(name))
        {
            load.Fail($"There is no scene called \"{name}\".");
        }
        else
        {
            Routine.Start(null, load.Run(Source, alone), name);
        }
        return load;
    }

    public static void Unload(Scene scene)
    {
        if (scene != Kept && s_loaded.Remove(scene))
        {
            scene.Clear();
            if (scene == Active)
            {
                Active = s_loaded.Find(other => other != Kept) ?? NewScene("");
            }
        }
    }

    public static void MakeActive(Scene scene)
    {
        if (s_loaded.Contains(scene))
        {
            Active = scene;
        }
    }

    /// <summary>An active node by its name, or by a path from a top-level node, in any loaded scene.</summary>
    public static Node? Find(string name)
    {
        var slash = name.IndexOf('/');
        var first = slash < 0 ? name : name[..slash];
        foreach (var scene in s_loaded)
        {
            foreach (var root in scene.Roots)
            {
                var found = !root.Active ? null
                    : root.Name != first ? slash < 0 ? FindActive(root, name) : null
                    : slash < 0 ? root : root.Find(name[(slash + 1)..]);
                if (found is { Active: true })
                {
                    return found;
                }
            }
        }
        return null;
    }

    /// <summary>The first node with a tag, switched-off ones included.</summary>
    public static Node? FindByTag(string tag)
    {
        foreach (var scene in s_loaded)
        {
            foreach (var root in scene.Roots)
            {
                if (FindTag(root, tag) is { } found)
                {
                    return found;
                }
            }
        }
        return null;
    }

    internal static void Enter(Scene scene, bool alone)
    {
        if (alone)
        {
            foreach (var old in s_loaded.ToArray())
            {
                if (old != Kept)
                {
                    s_loaded.Remove(old);
                    old.Clear();
                }
            }
        }
        s_loaded.Add(scene);
        if (alone)
        {
            Active = scene;
        }
        scene.Open();
        foreach (var handler in Delegate.EnumerateInvocationList(Entered))
        {
            GameLoop.Guarded(() => handler(scene), $"entering the scene {scene.Name}");
        }
    }

    internal static void Reset()
    {
        foreach (var scene in s_loaded.ToArray())
        {
            scene.Clear();
        }
        s_loaded.Clear();
        Kept = NewScene("kept");
        Active = NewScene("");
    }

    private static Scene NewScene(string name)
    {
        Scene scene = new(name, true);
        s_loaded.Add(scene);
        return scene;
    }

    private static Node? FindActive(Node from, string name)
    {
        foreach (var child in from.Children)
        {
            if (child.Active && (child.Name == name ? child : FindActive(child, name)) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    private static Node? FindTag(Node from, string tag)
    {
        if (from.Tag == tag)
        {
            return from;
        }
        foreach (var child in from.Children)
        {
            if (FindTag(child, tag) is { } found)
            {
                return found;
            }
        }
        return null;
    }
}
