namespace Protocol;

/// <summary>Bytes from a peer or a file are not what they should be. Whoever reads them drops the packet or the file.</summary>
public sealed class WireException(string message, Exception? cause = null) : Exception(message, cause);
