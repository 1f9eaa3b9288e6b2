namespace Client;

/// <summary>A label and the number of its mark. Two are equal when they mark the same label.</summary>
public sealed class LabelKeyValue
{
    [Stored] public Label? m_label;
    [Stored] public int m_labelNum;

    public static bool operator ==(LabelKeyValue? one, LabelKeyValue? other) => ReferenceEquals(one?.m_label, other?.m_label);

    public static bool operator !=(LabelKeyValue? one, LabelKeyValue? other) => !(one == other);

    public override bool Equals(object? obj) => obj is LabelKeyValue other && this == other;

    public override int GetHashCode() => m_label?.GetHashCode() ?? 0;
}
