namespace Client;

/// <summary>Writes the buffs of the hero on the screen, for developers.</summary>
public sealed class BuffView : Component
{
    public List<int> buffList = [];

    private Label? _text;

    protected override void OnFrame()
    {
        _text ??= Overlay.Add(new(0.01f, 0.3f), Color.White);
        _text.Text = string.Join('\n', buffList.Select(id => $"{id} {TableLoader.Instance.Find<ResBuff>(id)?.name}"));
    }

    protected override void OnDisabled()
    {
        _text?.Node.Destroy();
        _text = null;
    }
}
