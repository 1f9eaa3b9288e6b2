namespace Client;

/// <summary>A message of some kind; matches every other one of that kind.</summary>
public sealed class TransferStateInputMsg<M>(M? data = default) : TransferStateInput
{
    public readonly M? m_sMsg = data;

    public override bool Equals(object? o) => o is TransferStateInputMsg<M>;

    public override int GetHashCode() => 0;
}
