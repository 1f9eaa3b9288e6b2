using TarvoArabFixer;

namespace Client;

/// <summary>Shows what is typed into the text field on its node in the order and the forms of Arabic. The field's value stays as typed.</summary>
public sealed class InputArabicFixer : Component
{
    private TextField? _input;
    private string _last = "";
    private string _shown = "";

    protected override void OnStart()
    {
        _input = Node.Get<TextField>();
        if (_input is not { } input)
        {
            return;
        }
        Take(input.Value);
        if (Label is { } label)
        {
            (label.Alignment, label.Markup) = (TextAlignment.Right, false);
        }
    }

    protected override void OnFrame()
    {
        if (_input is not { IsDestroyed: false } input)
        {
            return;
        }
        if (input.Value != _last)
        {
            Take(input.Value);
        }
        if (_last.Length > 0 && Label is { } label && label.Text != _shown)
        {
            label.Text = _shown;
        }
    }

    private Label? Label => _input?.Label ?? Node.GetBelow<Label>(withInactive: true);

    private void Take(string value) => (_last, _shown) = (value, ArabicTextFix.FixArabText(value));
}
