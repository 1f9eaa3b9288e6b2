namespace Client;

/// <summary>One transition: on which input (null: on any), where to, and what must be done and accepted for it.</summary>
public sealed class TransferStateEntry<T>(TransferStateInput? input, T dstState, TransferStateBaseTransfer<T>? transfer)
{
    public readonly TransferStateInput? input = input;
    public readonly T dstState = dstState;
    public readonly TransferStateBaseTransfer<T>? transfer = transfer;
}
