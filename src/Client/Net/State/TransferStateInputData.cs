namespace Client;

/// <summary>A received pack; matches every other one.</summary>
public sealed class TransferStateInputData(IPack? data) : TransferStateInput
{
    public readonly IPack? m_sData = data;

    public override bool Equals(object? o) => o is TransferStateInputData;

    public override int GetHashCode() => 0;
}
