namespace Client;

/// <summary>A step of a skill that shows or does something at its time.</summary>
[Pending]
public class BaseEffectInfo;
