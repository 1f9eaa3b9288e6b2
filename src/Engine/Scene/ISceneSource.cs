using System.Collections;

namespace Engine;

/// <summary>Knows how to build scenes; installed in <see cref="Scenes.Source"/>.</summary>
public interface ISceneSource
{
    bool Has(string name);

    /// <summary>
    /// Fills the scene, a step a frame or so, and reports its progress from 0 to 1. Nothing in it wakes before the last step is done.
    /// </summary>
    IEnumerator Fill(Scene scene, Action<float> progress);
}
