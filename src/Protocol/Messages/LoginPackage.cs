namespace login;

public partial class SCPackage
{
    /// <summary>Answers are the same when they answer the same command, whatever their numbers and bodies.</summary>
    public override bool Equals(object? other) => other is SCPackage package && package.head.cmd == head.cmd;

    public override int GetHashCode() => (int)head.cmd;
}
