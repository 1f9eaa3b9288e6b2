namespace Client;

/// <summary>What is fed to a <see cref="TransferState{T}"/>. This class itself matches only the very same object.</summary>
public class TransferStateInput;
