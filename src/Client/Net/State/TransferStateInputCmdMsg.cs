namespace Client;

/// <summary>A received message; matches every other one of the same command.</summary>
public sealed class TransferStateInputCmdMsg<C, M>(C cmd, M? data = default) : TransferStateInput
    where C : struct
{
    public readonly C m_eCmd = cmd;
    public readonly M? m_sMsg = data;

    public override bool Equals(object? o) => o is TransferStateInputCmdMsg<C, M> other && m_eCmd.Equals(other.m_eCmd);

    public override int GetHashCode() => m_eCmd.GetHashCode();
}
