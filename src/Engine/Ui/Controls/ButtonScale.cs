namespace Engine;

/// <summary>Gives way while pressed, for nodes that tell their clicks in another way than <see cref="ButtonMessage"/>.</summary>
public sealed class ButtonScale : PressScaler;
