namespace Client;

/// <summary>Gives marked labels their texts.</summary>
public interface ITextReplacer
{
    string ReplaceStr(string text);

    string ReplaceStr(int mark);
}
