namespace Client;

/// <summary>Marks a label of a template with the text that belongs to it. Labels fill themselves; this only keeps what an author noted.</summary>
public sealed class TextID : Component
{
    public int mTextID = -100000000;
    public string mText = "";
}
