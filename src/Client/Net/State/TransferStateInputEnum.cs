namespace Client;

/// <summary>An input that matches every other one with the same value.</summary>
public sealed class TransferStateInputEnum<E>(E eEvent) : TransferStateInput
    where E : struct, Enum
{
    public readonly E m_event = eEvent;

    public override bool Equals(object? o) => o is TransferStateInputEnum<E> other && EqualityComparer<E>.Default.Equals(m_event, other.m_event);

    public override int GetHashCode() => m_event.GetHashCode();
}
