using TarvoArabFixer;

namespace Client;

/// <summary>Shows what is typed into the text field on its node in the order and the forms of Arabic. The field's value stays as typed.</summary>
public sealed class InputArabicFixer : Component
{
    private TextField? _input;
    private string _shown = "";

    protected override void OnStart()
    {
        _input = Node.Get<TextField>();
        if (_input != null && Label is { } label)
        {
            label.Markup = false;
            AlignRight(label);
        }
    }

    protected override void OnFrame()
    {
        // After each change the field writes its text anew: the part round the caret, or a password's dots.
        if (_input is { IsDestroyed: false, Value.Length: > 0 } input && Label is { } label && label.Text != _shown)
        {
            label.Text = _shown = ArabicTextFix.FixArabText(label.Text, out var hasArab);
            label.IsReversed = hasArab != RightToLeft.IsOn;
            AlignRight(label);
            input.ShowCaret();
        }
    }

    private Label? Label => _input?.Label ?? Node.GetBelow<Label>(withInactive: true);

    /// <summary>A text that runs from the right counts its sides from there.</summary>
    private static void AlignRight(Label label) => label.Alignment = label.IsReversed != RightToLeft.IsOn ? TextAlignment.Left : TextAlignment.Right;
}
