namespace Client;

/// <summary>Marks labels of a template by number, so that their texts can be replaced when the template is created.</summary>
public sealed class UITextMarker : Component
{
    public List<LabelKeyValue> m_textMarks = [];

    /// <summary>Without one, the labels keep their texts.</summary>
    public static ITextReplacer? TextReplacer { get; set; }

    protected override void OnWake()
    {
        foreach (var mark in m_textMarks)
        {
            if (mark.m_label is { } label && TextReplacer?.ReplaceStr(mark.m_labelNum) is { Length: > 0 } text)
            {
                label.Text = text;
            }
        }
    }
}
