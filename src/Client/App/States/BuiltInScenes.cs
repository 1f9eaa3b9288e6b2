namespace Client;

/// <summary>
/// Offers the scenes that the game can't do without, empty unless the content has them too, so that a damaged package still leads to
/// the login screen.
/// </summary>
public sealed class BuiltInScenes(ISceneSource? content) : ISceneSource
{
    private static readonly string[] s_names = ["Dummy", "Login", "Greate"];

    public bool Has(string name) => content?.Has(name) == true || s_names.Contains(name);

    public IEnumerator Fill(Scene scene, Action<float> progress) => content?.Has(scene.Name) == true ? content.Fill(scene, progress) : Nothing();

    private static IEnumerator Nothing()
    {
        yield break;
    }
}
