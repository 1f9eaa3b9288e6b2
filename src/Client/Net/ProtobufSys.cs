namespace Client;

/// <summary>Records bring their serializers with them, so there is nothing to set up.</summary>
public sealed class ProtobufSys;
