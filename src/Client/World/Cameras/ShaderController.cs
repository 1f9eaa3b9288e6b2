namespace Client;

/// <summary>How a figure takes the light: hits flash, near lamps colour it.</summary>
[Pending]
public sealed class ShaderController : Component;
