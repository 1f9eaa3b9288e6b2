using System.Collections;

namespace Engine;

/// <summary>A scene on its way. Wait for it in a routine, or ask it each frame.</summary>
public sealed class SceneLoad : Wait
{
    internal SceneLoad(string name) => Name = name;

    public string Name { get; }

    /// <summary>0 to 1.</summary>
    public float Progress { get; private set; }

    /// <summary>Empty when all went well.</summary>
    public string Error { get; private set; } = "";

    /// <summary>The loaded scene; none until loading is done, and when it failed.</summary>
    public Scene? Scene { get; private set; }

    public bool IsDone { get; private set; }

    public override bool IsOver => IsDone;

    internal void Fail(string error)
    {
        Error = error;
        IsDone = true;
        Log.Error(error);
    }

    internal IEnumerator Run(ISceneSource source, bool alone)
    {
        Scene scene = new(Name, false);
        var steps = source.Fill(scene, done => Progress = Math.Clamp(done, 0, 1) * 0.95f);
        while (true)
        {
            try
            {
                if (!steps.MoveNext())
                {
                    break;
                }
            }
            catch (Exception fault)
            {
                Log.Exception(fault, $"loading the scene {Name}");
                scene.Clear();
                Fail($"The scene \"{Name}\" can't be loaded: {fault.Message}");
                yield break;
            }
            yield return steps.Current;
        }
        Scenes.Enter(scene, alone);
        yield return null;
        Progress = 1;
        Scene = scene;
        IsDone = true;
    }
}
